/**
 * A text that breaks between its phrases alone, where its element says `word-break: keep-all`.
 * WebKit needs to be told of the places: it breaks after no comma that is as wide as a character.
 */
export const byPhrase = (text: string) => text.replace(/[，、。；：！？…][」』”’）]*(?![，、。；：！？…」』”’）]|$)/g, '$&\u200B')
