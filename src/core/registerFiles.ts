import { registerParts } from './i18n'

/** For tests: has the texts of some files at hand, `…/<namespace>.<locale>.json`, as `import.meta.glob` gives them. */
export function registerFiles(files: Readonly<Record<string, object>>) {
  for (const [path, texts] of Object.entries(files)) {
    const [, namespace, locale] = /([^/.]+)\.([^/.]+)\.json$/.exec(path)!
    registerParts({ [locale!]: { [namespace!]: texts } })
  }
}
