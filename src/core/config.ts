import { version } from '../../package.json'
import { isIPhone } from '@/platform/phone'
import { withOrigin } from '@/platform/screen'

/** What a deployment may set, by build variables. */
const { VITE_VERSION_URL, VITE_INVITE_URL, VITE_SHARE_URL, VITE_SERVICE_URL, VITE_APP_ID, VITE_APP_TOKEN, VITE_CHANNEL, VITE_BRAND, VITE_CLOSE_ACCOUNT } = import.meta.env

export const VERSION = version
/** In Chinese, as the AI is told it. */
export const APP_NAME = `${VITE_BRAND || 'Velmora'}梅花六爻国学助手`
export const VERSION_URL: string = VITE_VERSION_URL || 'version.json'
export const INVITE_URL: string = VITE_INVITE_URL || ''
/** Where the code on a shared card leads. Without it the card has none. */
export const SHARE_QR_URL: string = VITE_SHARE_URL || ''

/** Comes from an app store, where nothing may be said of buying outside of it. An iPhone gets its apps nowhere else. */
export const isStoreChannel = isIPhone() || ['googleplay', 'appstore'].includes(String(VITE_CHANNEL))

/** The account service. Without an address there are only guests. */
export const serviceConfig = {
  BASE_URL: withOrigin(VITE_SERVICE_URL || '').replace(/\/+$/, ''),
  /** What this app is called there. */
  APP_ID: String(VITE_APP_ID || 'vlmq'),
  /** Tells the service that a call comes from this app. */
  APP_TOKEN: String(VITE_APP_TOKEN || ''),
} as const

/** Whatever needs an account is offered only where there can be one. */
export const hasService = Boolean(serviceConfig.BASE_URL)

/** People close their account in the account centre. Elsewhere they write to the operator. */
export const closesInCentre = hasService && VITE_CLOSE_ACCOUNT === 'centre'
