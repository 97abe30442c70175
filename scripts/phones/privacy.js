/** What Apple's store is told of the app's data. People read the same in the privacy policy: src/legal/texts/privacy.*.json */

/** What plug-ins ask of the phone, each with the reason that the plug-in's own document names. */
const ASKED = { FileTimestamp: ['C617.1'] }

/** What an account brings to its service: name and address, readings with their questions, the game, and when the service was used. Without a service nothing leaves the phone. */
const COLLECTED = {
  EmailAddress: ['AppFunctionality'],
  UserID: ['AppFunctionality'],
  OtherUserContent: ['AppFunctionality'],
  GameplayContent: ['AppFunctionality'],
  ProductInteraction: ['AppFunctionality', 'Analytics'],
  OtherDiagnosticData: ['AppFunctionality', 'Analytics'],
}

const TYPE = 'NSPrivacyCollectedDataType'
const API = 'NSPrivacyAccessedAPI'

function write(value) {
  if (typeof value === 'boolean') return `<${value}/>`
  if (typeof value === 'string') return `<string>${value}</string>`
  if (Array.isArray(value)) return `<array>\n${value.map(write).join('\n')}\n</array>`
  return `<dict>\n${Object.entries(value).map(([key, inner]) => `<key>${key}</key>\n${write(inner)}`).join('\n')}\n</dict>`
}

/** The text of PrivacyInfo.xcprivacy. */
export const privacyManifest = ({ hasService }) => `<?xml version="1.0" encoding="UTF-8"?>
<!DOCTYPE plist PUBLIC "-//Apple//DTD PLIST 1.0//EN" "http://www.apple.com/DTDs/PropertyList-1.0.dtd">
<plist version="1.0">
${write({
  NSPrivacyTracking: false,
  NSPrivacyTrackingDomains: [],
  [`${TYPE}s`]: Object.entries(hasService ? COLLECTED : {}).map(([kind, purposes]) => ({
    [TYPE]: TYPE + kind,
    [`${TYPE}Linked`]: true,
    [`${TYPE}Tracking`]: false,
    [`${TYPE}Purposes`]: purposes.map((purpose) => `${TYPE}Purpose${purpose}`),
  })),
  [`${API}Types`]: Object.entries(ASKED).map(([kind, reasons]) => ({ [`${API}Type`]: `${API}Category${kind}`, [`${API}TypeReasons`]: reasons })),
})}
</plist>
`
