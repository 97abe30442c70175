/** The declarations of every room, for whoever asks for all records. */
import '@/core/settings'
import '@/core/themeManager'

import.meta.glob('../*/**/*Records.ts', { eager: true })
