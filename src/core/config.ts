import { version } from '../../package.json'

/** What a deployment may set, by build variables. */
const { VITE_VERSION_URL, VITE_INVITE_URL } = import.meta.env

export const VERSION = version
export const APP_NAME = 'Velmora梅花六爻国学助手'
export const VERSION_URL: string = VITE_VERSION_URL || 'version.json'
export const INVITE_URL: string = VITE_INVITE_URL || ''
