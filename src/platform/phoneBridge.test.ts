/*
 * Tests the phone's side of the platform code with every mocked plugin played by one fake `phone`
 * object. Each fake method gives its usual answer unless the test has put another under its name
 * in `says`, and written files land in a map that the tests can inspect. Modules are imported
 * inside the tests, after the globals are stubbed, so each test starts with fresh module state.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest'
import { useFakeStorage } from './fakeStorage'

/** A phone that answers as it is told; what it isn't told, it does. */
const { says, phone, system } = vi.hoisted(() => {
  const says: Record<string, () => unknown> = {}
  const files = new Map<string, string>()
  const system = { platform: 'android' }
  // The answer is looked up at the call, so a test may set it late. Running it inside `then` turns
  // a throw into a rejection, as a plugin's asynchronous failure would arrive.
  const answer = (name: string, usual: (options: never) => unknown) => vi.fn((options: never) => Promise.resolve().then(() => (says[name] ?? usual)(options)))
  const phone = {
    files,
    share: answer('share', () => ({})),
    getPhoto: answer('getPhoto', () => ({ webPath: 'data:image/png;base64,AAAA' })),
    getAlbums: answer('getAlbums', () => ({ albums: [{ name: 'Velmora', identifier: 'album-1' }] })),
    createAlbum: answer('createAlbum', () => ({})),
    savePhoto: answer('savePhoto', () => ({})),
    writeFile: answer('writeFile', ({ path, data }: { path: string; data: string }) => (files.set(path, data), { uri: `file:///${path}` })),
    rename: answer('rename', ({ from, to }: { from: string; to: string }) => (files.set(to, files.get(from)!), files.delete(from))),
    readFile: answer('readFile', ({ path }: { path: string }) => {
      // The wording matters: `readStoreCopy` takes a message with "exist" for a missing copy and
      // rethrows others.
      if (!files.has(path)) throw new Error('File does not exist.')
      return { data: files.get(path) }
    }),
  }
  return { says, phone, system }
})

vi.mock('@capacitor/core', () => ({ Capacitor: { getPlatform: () => system.platform } }))
vi.mock('@capacitor/share', () => ({ Share: phone }))
vi.mock('@capacitor/camera', () => ({ Camera: phone, CameraSource: {}, CameraResultType: {} }))
vi.mock('@capacitor-community/media', () => ({ Media: phone }))
vi.mock('@capacitor/filesystem', () => ({ Filesystem: phone, Directory: {}, Encoding: {} }))

const fail = (message: string) => () => {
  throw new Error(message)
}

beforeEach(() => {
  // `phone.ts` holds on to the bridge it has loaded; without this reset, that would carry over
  // into the next test.
  vi.resetModules()
  vi.useFakeTimers()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  // Gives the same data URL for any blob. The microtask leaves `onload` to be called after
  // `readAsDataURL` has returned.
  vi.stubGlobal('FileReader', class {
    result = 'data:image/png;base64,AAAA'
    onload = () => {}
    readAsDataURL = () => queueMicrotask(() => this.onload())
  })
  phone.files.clear()
  // Emptied in place, since the fake methods hold on to this very object.
  for (const name of Object.keys(says)) delete says[name]
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

const picture = new Blob(['x'], { type: 'image/png' })

describe('the phone is asked, and may say no', () => {
  // The bridge tells the outcomes apart by the message: "Share canceled" matches /cancel/i and
  // gives "dismissed", "No app for this" doesn't and gives "failed".
  test.each([
    ['granted', undefined, 'shared'],
    ['cancelled', fail('Share canceled'), 'dismissed'],
    ['failed', fail('No app for this'), 'failed'],
  ] as const)('sharing a picture: %s', async (_what, answer, outcome) => {
    if (answer) says.share = answer
    const { sharePicture } = await import('./share')
    expect(await sharePicture(picture, 'day.png', 'Today')).toBe(outcome)
  })

  // In the second row the album list stays empty even after `createAlbum`, so the picture is saved
  // with an undefined album and still counts as saved.
  test.each([
    ['granted', {}, true],
    ['an album that is made first', { getAlbums: () => ({ albums: [] }) }, true],
    ['refused', { savePhoto: fail('accessDenied') }, false],
  ])('saving a picture: %s', async (_what, answers, saved) => {
    Object.assign(says, answers)
    const { savePicture } = await import('./share')
    expect(await savePicture(picture, 'day.png')).toBe(saved)
  })

  test('an iPhone is asked to add one picture, never for the albums', async () => {
    system.platform = 'ios'
    // Were either of these asked, its rejection would make `savePicture` give false.
    says.getAlbums = says.createAlbum = fail('accessDenied')
    const { savePicture } = await import('./share')
    expect(await savePicture(picture, 'day.png')).toBe(true)
    expect(phone.savePhoto).toHaveBeenLastCalledWith({ path: 'data:image/png;base64,AAAA', albumIdentifier: undefined, fileName: 'day' })
    // `beforeEach` doesn't reset the platform, so later tests rely on this.
    system.platform = 'android'
  })

  test.each([
    ['taken', undefined, true],
    ['cancelled', fail('User cancelled photos app'), false],
  ] as const)('a photo: %s', async (_what, answer, isTaken) => {
    if (answer) says.getPhoto = answer
    const { pickPicture } = await import('./pickPicture')
    expect(Boolean(await pickPicture('camera'))).toBe(isTaken)
  })
})

test('a store that the phone has emptied comes back at the next start, but for what opens the account', async () => {
  useFakeStorage({ vlmq_token: '"t"' })
  const { keepStoreCopy, restoreStore } = await import('./storeCopy')
  const { removeStored, writeStored } = await import('./store')
  // The token is named as a key to leave out, so with nothing else stored no file is expected at
  // first.
  keepStoreCopy({ without: async () => ['vlmq_token'] })
  removeStored('nothing')
  await vi.advanceTimersByTimeAsync(2500)
  expect([...phone.files.keys()]).toEqual([])
  writeStored('velmora_history', [{ id: 'r1' }])
  await vi.advanceTimersByTimeAsync(2500)
  // The copy is written as "store.new.json" and then renamed, so one name remains.
  expect([...phone.files.keys()]).toEqual(['store.json'])

  // A fresh, empty store plays the phone that has cleared the old one; the files stay.
  const store = useFakeStorage()
  await restoreStore()
  expect({ ...store }).toEqual({ velmora_history: '[{"id":"r1"}]' })
  expect(restoreStore()).toBeUndefined()
})

test('a copy that can not be read at the moment is not written over', async () => {
  phone.files.set('store.json', '{"kept":"1"}')
  useFakeStorage()
  // This message matches neither "exist" nor "no such", so the read rejects instead of reporting
  // that there is no copy.
  says.readFile = fail('I/O error')
  const { keepStoreCopy, restoreStore } = await import('./storeCopy')
  const { writeStored } = await import('./store')
  await restoreStore()
  keepStoreCopy({ without: async () => [] })
  writeStored('new', 2)
  await vi.advanceTimersByTimeAsync(2500)
  expect(phone.files.get('store.json')).toBe('{"kept":"1"}')
})

test('a phone knows itself again, and a new one does not', async () => {
  const { isKnownPhone } = await import('./phoneBridge')
  // The first call finds no mark and writes it, the second reads it. The awaits in the array run
  // in order.
  expect([await isKnownPhone(), await isKnownPhone()]).toEqual([false, true])
})

test('a web site never asks for the bridge', async () => {
  // Without the shell's global, `isPhone` is false and `onPhone` returns before it imports the
  // bridge.
  vi.stubGlobal('Capacitor', undefined)
  const { onPhone } = await import('./phone')
  const use = vi.fn()
  expect(onPhone(use)).toBeUndefined()
  expect(use).not.toHaveBeenCalled()
})
