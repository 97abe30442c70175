// What the page says of itself to browsers, chats and phones, in the operator's name.
import { createHash } from 'node:crypto'
import capacitor from '../capacitor.config.json' with { type: 'json' }

/** For readers of any language: whoever asks for the page before it runs doesn't say his. */
const DESCRIPTION = '心中有事，六爻梅花 · Something on your mind? Open the I Ching'
const PAPER = capacitor.backgroundColor

const icon = (side, purpose) => ({ src: `static/icons/icon-${side}.png`, sizes: `${side}x${side}`, type: 'image/png', purpose })
const manifestOf = (brand) => ({
  name: brand,
  short_name: brand,
  description: DESCRIPTION,
  start_url: './',
  display: 'standalone',
  background_color: PAPER,
  theme_color: PAPER,
  icons: [icon(192, 'any'), icon(512, 'any'), icon(512, 'maskable')],
})

const originOf = (address) => (/^https?:/.test(address ?? '') ? new URL(address).origin : '')

/** Only the page's own code runs, whatever a text from outside should ever bring into it. Avatars may lie anywhere. */
function policyOf(html, { VITE_SERVICE_URL, VITE_VERSION_URL }) {
  const marks = [...html.matchAll(/<script>([^]*?)<\/script>/g)].map(([, code]) => `'sha256-${createHash('sha256').update(code).digest('base64')}'`)
  return [
    `default-src 'self'`,
    `script-src 'self' ${marks.join(' ')}`,
    `style-src 'self' 'unsafe-inline'`,
    `img-src * data: blob:`,
    `font-src 'self' data:`,
    `connect-src 'self' data: blob: ${[VITE_SERVICE_URL, VITE_VERSION_URL].map(originOf).join(' ')}`.trim(),
    `object-src 'none'`,
    `base-uri 'none'`,
    `form-action 'none'`,
  ].join('; ')
}

let env = {}
const brand = () => env.VITE_BRAND || capacitor.appName

/** @type {import('vite').Plugin[]} */
export const pageHead = [
  {
    name: 'page-head',
    configResolved: (config) => void (env = config.env),
    transformIndexHtml() {
      // Chats want to know where the picture lies; some also find it beside the page.
      const picture = env.VITE_INVITE_URL ? new URL('static/invitation.png', env.VITE_INVITE_URL).href : './static/invitation.png'
      const cards = { 'og:type': 'website', 'og:title': brand(), 'og:description': DESCRIPTION, 'og:image': picture, 'og:image:width': '1200', 'og:image:height': '630' }
      const about = [
        { tag: 'title', children: brand() },
        { tag: 'meta', attrs: { name: 'description', content: DESCRIPTION } },
        ...Object.entries(cards).map(([property, content]) => ({ tag: 'meta', attrs: { property, content } })),
        { tag: 'meta', attrs: { name: 'twitter:card', content: 'summary_large_image' } },
      ]
      return about.map((tag) => ({ ...tag, injectTo: 'head' }))
    },
  },
  {
    name: 'page-notes',
    apply: 'build',
    // What its code says to whoever works on it stays here.
    transformIndexHtml: { order: 'pre', handler: (html) => html.replace(/^ *\/\/ .*\n/gm, '') },
  },
  {
    name: 'page-manifest',
    apply: 'build',
    transformIndexHtml: () => [{ tag: 'link', attrs: { rel: 'manifest', href: './manifest.webmanifest' }, injectTo: 'head' }],
    generateBundle() {
      this.emitFile({ type: 'asset', fileName: 'manifest.webmanifest', source: JSON.stringify(manifestOf(brand())) })
    },
  },
  {
    name: 'page-policy',
    apply: 'build',
    enforce: 'post',
    transformIndexHtml: {
      order: 'post',
      // Browsers look for the letters' code in the first 1024 bytes alone, and for the policy before the first script.
      handler(html) {
        const code = '<meta charset="utf-8" />'
        return html.replace(code, '').replace('<head>', `<head>\n    ${code}\n    <meta http-equiv="Content-Security-Policy" content="${policyOf(html, env)}" />`)
      },
    },
  },
]
