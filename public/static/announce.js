/*
 * Announcements on any web page:
 *
 *   <script src="https://app.example/static/announce.js" data-app="vlmq" data-service="https://accounts.example"></script>
 *
 * Shows what the account service announces for an app, until the reader has seen it. Without `data-service` the service
 * is asked where this file comes from. Whatever goes wrong, the page stays as it is. Pages in any encoding may include it,
 * so all other signs than those of ASCII are written by their numbers.
 */
;(() => {
  const { app, service } = document.currentScript.dataset
  const origin = service || new URL(document.currentScript.src).origin
  if (!app) return

  const SEEN = 'tessly.ann.v1'
  const WORDS = {
    zh: ['\u6715\u77e5\u9053\u4e86', '\u5173\u95ed\u8fd9\u6761\u516c\u544a'],
    en: ['Duly noted', 'Close this notice'],
    ja: ['\u3046\u3080\u3001\u627f\u77e5\u3057\u305f', '\u3053\u306e\u304a\u77e5\u3089\u305b\u3092\u9589\u3058\u308b'],
    ko: ['\uc9d0\uc774 \uc54c\uc558\ub178\ub77c', '\uc774 \uacf5\uc9c0 \ub2eb\uae30'],
  }
  const LOOKS = {
    important: 'background: #fdecea; border: 1px solid #e57373; color: #8b1a1a',
    notice: 'background: #fff8e1; border: 1px solid #ffca28; color: #6d4c08',
  }

  /** Which version of each announcement the reader has closed. */
  function readSeen() {
    try {
      const seen = JSON.parse(localStorage.getItem(SEEN))
      return seen && typeof seen === 'object' ? seen : {}
    } catch {
      return {}
    }
  }

  function remember({ id, version }) {
    try {
      localStorage.setItem(SEEN, JSON.stringify({ ...readSeen(), [id]: version }))
    } catch {
      // A private window keeps nothing.
    }
  }

  function element(name, style, ...inside) {
    const made = document.createElement(name)
    made.style.cssText = style
    made.append(...inside)
    return made
  }

  function rowOf({ level, title = '', body = '' }, close) {
    const isImportant = level === 'important'
    const [word, hint] = WORDS[(document.documentElement.lang || navigator.language).slice(0, 2)] ?? WORDS.zh
    const button = element('button', 'flex: none; align-self: center; padding: 11px 14px; border: 1px solid; border-radius: 6px; background: none; color: inherit; font: inherit; cursor: pointer', word)
    button.type = 'button'
    button.title = hint
    button.onclick = close
    const row = element(
      'div',
      `display: flex; justify-content: space-between; gap: 12px; padding: 10px 14px; font: 13px/1.6 system-ui, sans-serif; ${LOOKS[isImportant ? 'important' : 'notice']}`,
      element(
        'div',
        'min-width: 0; overflow-wrap: anywhere',
        element('div', 'font-size: 13.5px; font-weight: 600', (isImportant ? '\ud83d\udce2 ' : '') + title),
        element('div', 'font-size: 12.5px; opacity: 0.85; white-space: pre-line', body),
      ),
      button,
    )
    row.className = 'tessly-ann-item'
    return row
  }

  function show(announcements) {
    const box = element('div', 'position: sticky; top: 0; z-index: 2147483000')
    box.className = 'tessly-ann'
    for (const announcement of announcements) {
      const row = rowOf(announcement, () => {
        remember(announcement)
        row.remove()
        if (!box.childElementCount) box.remove()
      })
      box.append(row)
    }
    document.body.prepend(box)
  }

  async function start() {
    const answer = await fetch(`${origin.replace(/\/+$/, '')}/api/announcements?app_id=${encodeURIComponent(app)}`, { credentials: 'omit' })
    const seen = readSeen()
    const fresh = ((await answer.json()).data.announcements ?? []).filter(({ id, version }) => seen[id] !== version)
    if (fresh.length) show(fresh)
  }

  const begin = () => start().catch(() => {})
  if (document.readyState === 'loading') document.addEventListener('DOMContentLoaded', begin)
  else begin()
})()
