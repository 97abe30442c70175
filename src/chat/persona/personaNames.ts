/*
 * Looks up the name and description of a persona among the app's texts.
 */
import { t } from '@/core/i18n'
import { CUSTOM_PERSONA_ID, DEFAULT_PERSONA_ID } from './aiPersona'

/**
 * "custom" gives `aiChat.persona.customName`, "star-gazer" gives
 * `aiChat.persona.names.star-gazer`.
 */
const textOf = (id: string, own: string, group: string) => t(`aiChat.persona.${id === DEFAULT_PERSONA_ID || id === CUSTOM_PERSONA_ID ? id + own : `${group}.${id}`}`)

export const personaNameOf = (id: string) => textOf(id, 'Name', 'names')
export const personaDescOf = (id: string) => textOf(id, 'Desc', 'descs')
