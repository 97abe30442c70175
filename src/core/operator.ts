import { type Locale, LOCALE_CODES } from './locales'

/** What a deployment says about itself, by build variables. */
const { VITE_BRAND, VITE_ISSUER, VITE_STUDIOS, VITE_SITE, VITE_EMAIL } = import.meta.env

/** Stand in until the deployment names its own, which then hold in every language. */
const NAMES: Record<Locale, { brand: string; studios: string }> = {
  'zh-CN': { brand: 'Velmora国学', studios: '易理研习室, 推演工坊, 灵宠画室' },
  'en-US': { brand: 'Velmora', studios: 'The Study, The Workshop, The Drawing Room' },
  'ja-JP': { brand: 'Velmora', studios: '易の書斎, 暦の工房, 霊獣の画室' },
  'ko-KR': { brand: 'Velmora', studios: '주역 서재, 책력 공방, 영물 화실' },
}

function namesIn(locale: Locale) {
  const names = NAMES[locale]
  const brand: string = VITE_BRAND || names.brand
  const [studio1 = '', studio2 = '', studio3 = ''] = String(VITE_STUDIOS || names.studios).split(/\s*,\s*/)
  return {
    brand,
    /** The bare word, where a text goes on from it: "…梅花六爻国学助手". */
    mark: String(VITE_BRAND || 'Velmora'),
    /** The person or company that answers for the legal documents. */
    issuer: String(VITE_ISSUER || brand),
    studio1,
    studio2,
    studio3,
    /** Without `https://`, as people read it. */
    site: String(VITE_SITE || 'velmora.example'),
    email: String(VITE_EMAIL || 'hello@velmora.example'),
  }
}

/** Who runs this app, in each language. These names fill their {places} in any text by themselves. */
export const OPERATOR = Object.fromEntries(LOCALE_CODES.map((locale) => [locale, namesIn(locale)])) as Record<Locale, ReturnType<typeof namesIn>>
