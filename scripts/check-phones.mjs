/** Makes both phone projects in a folder of its own, publishes a second time, and looks whether all that the app needs is in them. Part of npm test. */
import assert from 'node:assert/strict'
import { spawnSync } from 'node:child_process'
import { existsSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { REASONS } from './phones/words.js'

const HOME = 'node_modules/.cache/phones'
const ANDROID = `${HOME}/android/app`
const RES = `${ANDROID}/src/main/res`
const IOS = `${HOME}/ios/App`

const text = (file) => readFileSync(file, 'utf8')

/** Each part stands there so many times, as it does after a first run and after any other. */
function assertHas(file, parts) {
  for (const [part, times] of Object.entries(parts)) assert.equal(text(file).split(part).length - 1, times, `${part} in ${file}`)
}

/** An address of the account service makes an app with accounts. */
function makeProjects(service) {
  const { status, stderr, stdout } = spawnSync('node', ['scripts/phones.mjs', '--into', HOME], { encoding: 'utf8', env: { ...process.env, VITE_BRAND: '', VITE_SERVICE_URL: service } })
  assert.equal(status, 0, stdout + stderr)
}

/** Width and height of a PNG. */
function sizeOf(file) {
  const png = readFileSync(file)
  return [png.readUInt32BE(16), png.readUInt32BE(20)]
}

rmSync(HOME, { recursive: true, force: true })
makeProjects('')
const MANIFEST = `${IOS}/App/PrivacyInfo.xcprivacy`
assertHas(MANIFEST, { NSPrivacyCollectedDataTypeLinked: 0 })

// The next version comes: what was put into the project stays, and the numbers follow.
const [major, minor, patch] = JSON.parse(text('package.json')).version.split('.').map(Number)
const number = major * 10_000 + minor * 100 + patch
writeFileSync(`${ANDROID}/upload-keystore.jks`, 'a key')
writeFileSync(`${ANDROID}/build.gradle`, text(`${ANDROID}/build.gradle`).replace(`versionCode ${number}`, 'versionCode 1'))
makeProjects('https://accounts.example/')
assert.equal(text(`${ANDROID}/upload-keystore.jks`), 'a key')
assertHas(`${ANDROID}/build.gradle`, { [`versionCode ${number}\n`]: 1, [`versionName "${major}.${minor}.${patch}"`]: 1 })
assertHas(`${IOS}/App.xcodeproj/project.pbxproj`, {
  [`CURRENT_PROJECT_VERSION = ${number};`]: 2,
  [`MARKETING_VERSION = ${major}.${minor}.${patch};`]: 2,
  'IPHONEOS_DEPLOYMENT_TARGET = 16.4;': 4,
  'InfoPlist.strings in Resources */,': 1,
  'PrivacyInfo.xcprivacy in Resources */,': 1,
  'path = PrivacyInfo.xcprivacy;': 1,
  'TARGETED_DEVICE_FAMILY = 1;': 2,
})

for (const page of [`${ANDROID}/src/main/assets/public`, `${IOS}/App/public`]) {
  const [, entry] = /src="\.\/(assets\/[^"]+\.js)"/.exec(text(`${page}/index.html`))
  assert(text(`${page}/${entry}`).length > 10_000, `${page} holds no app`)
}

// What the stores and the phones ask for.
assert(Number(/targetSdkVersion = (\d+)/.exec(text(`${HOME}/android/variables.gradle`))[1]) >= 36)
const manifest = text(`${ANDROID}/src/main/AndroidManifest.xml`)
assert.deepEqual([...manifest.matchAll(/uses-permission android:name="([^"]+)"/g)].map(([, name]) => name), ['android.permission.INTERNET'])
for (const [rules, times] of [['backup_rules', 1], ['data_extraction_rules', 2]]) {
  assert(manifest.includes(`="@xml/${rules}"`))
  assertHas(`${RES}/xml/${rules}.xml`, { '<include domain="file" path="store.json" />': times, '<include': times })
}
assertHas(MANIFEST, { NSPrivacyCollectedDataTypeEmailAddress: 1, '<key>NSPrivacyTracking</key>\n<false/>': 1 })
for (const name of Object.keys(JSON.parse(text('package.json')).dependencies)) {
  // Plug-ins say in their documents which of the phone's functions they must give reasons for.
  const readme = `node_modules/${name}/README.md`
  const asked = existsSync(readme) ? text(readme).match(/(?<=<string>)(NSPrivacyAccessedAPICategory\w+|[0-9A-F]{4}\.\d)(?=<)/g) : []
  for (const reason of asked ?? []) assert(text(MANIFEST).includes(`<string>${reason}</string>`), `${name} asks for ${reason} in ${MANIFEST}`)
}
assertHas(`${IOS}/App/Info.plist`, { ITSAppUsesNonExemptEncryption: 1, UIInterfaceOrientationPortrait: 1, UIInterfaceOrientationLandscape: 0 })
assertHas(`${RES}/values/styles.xml`, { '"windowSplashScreenBackground">#F8F3ED<': 1 })
assertHas(`${ANDROID}/src/main/java/app/velmora/MainActivity.java`, { SCREEN_ORIENTATION_PORTRAIT: 1, 'extends BridgeActivity {\n': 1 })
assertHas(`${IOS}/App/Info.plist`, Object.fromEntries(Object.keys(REASONS.en).map((name) => [`<key>${name}</key>`, 1])))
for (const [language, reasons] of Object.entries(REASONS)) assertHas(`${IOS}/App/${language}.lproj/InfoPlist.strings`, Object.fromEntries(Object.entries(reasons).map(([name, reason]) => [`${name} = "${reason}"`, 1])))
assertHas(`${IOS}/App/SceneDelegate.swift`, { 'rootViewController = MainViewController()': 1, 'class MainViewController': 1, 'allowsBackForwardNavigationGestures = true': 1 })

// "国学" says something to Chinese readers alone.
assertHas(`${RES}/values/strings.xml`, { 国学: 0 })
assertHas(`${RES}/values-zh/strings.xml`, { 国学: 2 })
assertHas(`${IOS}/App/en.lproj/InfoPlist.strings`, { 国学: 0 })

assert.deepEqual(sizeOf(`${RES}/mipmap-xxxhdpi/ic_launcher.png`), [192, 192])
assert.deepEqual(sizeOf(`${IOS}/App/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png`), [1024, 1024])
console.log('Both phone projects hold the app with its version, icons and permissions, and keep what else lies in them.')
