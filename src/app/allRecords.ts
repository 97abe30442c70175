/** The declarations of every room, for whoever asks for all records; those of `core/` come with the app itself. */
import.meta.glob('../*/**/*Records.ts', { eager: true })
