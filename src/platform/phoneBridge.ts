import { Media } from '@capacitor-community/media'
import { App } from '@capacitor/app'
import { Camera, CameraResultType, CameraSource } from '@capacitor/camera'
import { Capacitor } from '@capacitor/core'
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem'
import { Haptics, ImpactStyle } from '@capacitor/haptics'
import { Share } from '@capacitor/share'
import { StatusBar, Style } from '@capacitor/status-bar'
import { TextZoom } from '@capacitor/text-zoom'

// What a web view can't do, or does poorly. Only `phone.ts` loads this.

/** Named as the app is beneath its icon. */
const ALBUM = String(import.meta.env.VITE_BRAND || 'Velmora')
const STORE = 'store.json'
const NEW_STORE = 'store.new.json'
/** Longer than this is no tick but a buzz. */
const TICK = 50

/** The back button of Android; without a listener it would leave the app with a sheet open. */
export const onBackButton = (listener: () => void) => void App.addListener('backButton', listener)

export const leaveApp = () => App.minimizeApp()

/** Words on the bar are dark in every theme. */
export async function colorBars(color: string) {
  await StatusBar.setStyle({ style: Style.Light })
  if (Capacitor.getPlatform() === 'android') await StatusBar.setBackgroundColor({ color })
}

export const buzz = (duration: number) => (duration > TICK ? Haptics.vibrate({ duration }) : Haptics.impact({ style: ImpactStyle.Light }))

/** The size of text set for the whole phone. The web view's own enlarging is switched off, so that it doesn't count twice. */
export async function readTextScale(): Promise<number> {
  const { value } = await TextZoom.getPreferred()
  await TextZoom.set({ value: 1 })
  return value
}

// ---------- Pictures ----------

function toDataUrl(picture: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error ?? new Error('The picture could not be read.'))
    reader.readAsDataURL(picture)
  })
}

const isCancel = (error: unknown) => /cancel/i.test(String((error as Error).message))

export async function share(data: { title: string; text?: string; url?: string; files?: string[] }): Promise<'shared' | 'dismissed' | 'failed'> {
  try {
    await Share.share(data)
    return 'shared'
  } catch (error) {
    return isCancel(error) ? 'dismissed' : 'failed'
  }
}

/** Other apps get a file. The phone clears it away when it needs the space. */
export async function sharePicture(picture: Blob, name: string, title: string) {
  try {
    const { uri } = await Filesystem.writeFile({ path: name, data: await toDataUrl(picture), directory: Directory.Cache })
    return await share({ title, files: [uri] })
  } catch {
    return 'failed'
  }
}

async function findAlbum() {
  const { albums } = await Media.getAlbums()
  return albums.find(({ name }) => name === ALBUM)?.identifier
}

/** Android takes pictures into an album alone. On an iPhone who asks for albums asks for all pictures, so there it's the library. */
async function albumForPictures() {
  if (Capacitor.getPlatform() !== 'android') return undefined
  const known = await findAlbum()
  if (known) return known
  await Media.createAlbum({ name: ALBUM })
  return findAlbum()
}

/** False when the user or the phone says no. */
export async function savePicture(picture: Blob, name: string): Promise<boolean> {
  try {
    const [path, albumIdentifier] = await Promise.all([toDataUrl(picture), albumForPictures()])
    await Media.savePhoto({ path, albumIdentifier, fileName: name.replace(/\.\w+$/, '') })
    return true
  } catch {
    return false
  }
}

/** Undefined when the user doesn't choose one, or doesn't allow it. */
export async function pickPicture(from: 'album' | 'camera'): Promise<Blob | undefined> {
  try {
    const source = from === 'camera' ? CameraSource.Camera : CameraSource.Photos
    const { webPath } = await Camera.getPhoto({ source, resultType: CameraResultType.Uri, width: 1600, quality: 90 })
    return webPath ? await (await fetch(webPath)).blob() : undefined
  } catch {
    return undefined
  }
}

// ---------- The copy of the store ----------

/** The new copy takes the old one's place when it is whole. */
export async function writeStoreCopy(text: string) {
  await Filesystem.writeFile({ path: NEW_STORE, data: text, directory: Directory.Data, encoding: Encoding.UTF8 })
  await Filesystem.rename({ from: NEW_STORE, to: STORE, directory: Directory.Data })
}

/** Undefined when there is none; rejects when there may be one. */
export async function readStoreCopy(): Promise<string | undefined> {
  try {
    const { data } = await Filesystem.readFile({ path: STORE, directory: Directory.Data, encoding: Encoding.UTF8 })
    return typeof data === 'string' ? data : undefined
  } catch (error) {
    if (/exist|no such/i.test(String((error as Error).message))) return undefined
    throw error
  }
}

/** False on a phone that was set up from the backup of another one. The mark lies where no backup looks; a phone may clear it away when it needs the space. */
export async function isKnownPhone(): Promise<boolean> {
  const mark = { path: 'known-phone', directory: Directory.Cache, encoding: Encoding.UTF8 }
  try {
    await Filesystem.readFile(mark)
    return true
  } catch {
    await Filesystem.writeFile({ ...mark, data: 'yes' })
    return false
  }
}
