import { shallowRef } from 'vue'

/** The guide of a tab page that somebody wants to see again. Other pages are told by their address. */
export const askedGuide = shallowRef<'house'>()
