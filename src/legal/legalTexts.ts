/** A clause or a part of one. Its words may lead on: `[words](8)` to a section, `[words](privacy)` to a document. */
type LegalBlock =
  | { t: 'p'; text: string }
  | { t: 'list'; items: { marker: string; label?: string; text: string }[] }
  | { t: 'warning'; title?: string; text: string }
  | ({ t: 'contact' } & Contact)

export interface Contact {
  emailLabel: string
  email: string
  websiteLabel: string
  website: string
}

export interface LegalSection {
  number: string
  title: string
  blocks: LegalBlock[]
}
