/** Makes both phone projects afresh and looks whether the app is in them. Part of npm test. */
import assert from 'node:assert/strict'
import { spawnSync } from 'node:child_process'
import { readFileSync } from 'node:fs'

const { status, stderr, stdout } = spawnSync('node', ['scripts/phones.mjs'], { encoding: 'utf8' })
assert.equal(status, 0, stdout + stderr)

const text = (file) => readFileSync(file, 'utf8')
const RES = 'android/app/src/main/res'
const IOS = 'ios/App/App'

/** Width and height of a PNG. */
function sizeOf(file) {
  const png = readFileSync(file)
  return [png.readUInt32BE(16), png.readUInt32BE(20)]
}

for (const page of ['android/app/src/main/assets/public', `${IOS}/public`]) {
  const [, entry] = /src="\.\/(assets\/[^"]+\.js)"/.exec(text(`${page}/index.html`))
  assert(text(`${page}/${entry}`).length > 10_000, `${page} holds no app`)
}
assert.match(text(`${RES}/values/strings.xml`), /<string name="app_name">Velmora国学<\/string>/)
assert.match(text(`${IOS}/Info.plist`), /<string>Velmora国学<\/string>/)

const permissions = [...text('android/app/src/main/AndroidManifest.xml').matchAll(/uses-permission android:name="([^"]+)"/g)].map(([, name]) => name)
assert.deepEqual(permissions, ['android.permission.INTERNET'])
assert.deepEqual([...text(`${IOS}/Info.plist`).matchAll(/<key>(NS\w+UsageDescription)<\/key>\s*<string>[^<]{10,}<\/string>/g)].map(([, key]) => key), [
  'NSCameraUsageDescription',
  'NSPhotoLibraryUsageDescription',
  'NSPhotoLibraryAddUsageDescription',
])

assert.deepEqual(sizeOf(`${RES}/mipmap-xxxhdpi/ic_launcher.png`), [192, 192])
assert.deepEqual(sizeOf(`${IOS}/Assets.xcassets/AppIcon.appiconset/AppIcon-512@2x.png`), [1024, 1024])
console.log('Both phone projects hold the app with its icons and permissions.')
