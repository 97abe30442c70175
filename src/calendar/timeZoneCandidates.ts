/**
 * Offers a fixed list of zones with a Chinese and an English name each, and finds the name to show
 * for a given zone. The name comes from the list if the zone is there, in the language of the
 * locale, and otherwise from the zone's own identifier. Since the list is searched in order and by
 * exact identifier, an entry needs a `tz` of its own; a second one with the same `tz` would never
 * be reached.
 */
interface TimeZoneCandidate {
  /**
   * An identifier that Intl knows, spelled as the device's zone is reported after
   * `getDeviceTimeZone` has brought it to its current name, for example Asia/Kolkata.
   */
  tz: string
  /**
   * Country, then city, with a space between. Singapore has one name for both.
   */
  zh: string
  /**
   * City, then country, after a comma: the other way round from `zh`.
   */
  en: string
}

/** The zones to choose from, in the order of the list. */
export const TIME_ZONE_CANDIDATES: readonly TimeZoneCandidate[] = [
  { tz: 'Asia/Shanghai', zh: '中国 上海', en: 'Shanghai, China' },
  { tz: 'Asia/Hong_Kong', zh: '中国 香港', en: 'Hong Kong, China' },
  { tz: 'Asia/Taipei', zh: '中国 台北', en: 'Taipei, China' },
  { tz: 'Asia/Tokyo', zh: '日本 东京', en: 'Tokyo, Japan' },
  { tz: 'Asia/Seoul', zh: '韩国 首尔', en: 'Seoul, South Korea' },
  { tz: 'Asia/Singapore', zh: '新加坡', en: 'Singapore' },
  { tz: 'Asia/Kuala_Lumpur', zh: '马来西亚 吉隆坡', en: 'Kuala Lumpur, Malaysia' },
  { tz: 'Asia/Bangkok', zh: '泰国 曼谷', en: 'Bangkok, Thailand' },
  { tz: 'Asia/Jakarta', zh: '印度尼西亚 雅加达', en: 'Jakarta, Indonesia' },
  { tz: 'Asia/Manila', zh: '菲律宾 马尼拉', en: 'Manila, Philippines' },
  { tz: 'Asia/Ho_Chi_Minh', zh: '越南 胡志明市', en: 'Ho Chi Minh City, Vietnam' },
  { tz: 'Asia/Kolkata', zh: '印度 加尔各答', en: 'Kolkata, India' },
  { tz: 'Asia/Dubai', zh: '阿联酋 迪拜', en: 'Dubai, UAE' },
  { tz: 'Asia/Jerusalem', zh: '以色列 耶路撒冷', en: 'Jerusalem, Israel' },
  { tz: 'Asia/Riyadh', zh: '沙特阿拉伯 利雅得', en: 'Riyadh, Saudi Arabia' },
  { tz: 'Asia/Tehran', zh: '伊朗 德黑兰', en: 'Tehran, Iran' },
  { tz: 'Europe/London', zh: '英国 伦敦', en: 'London, UK' },
  { tz: 'Europe/Dublin', zh: '爱尔兰 都柏林', en: 'Dublin, Ireland' },
  { tz: 'Europe/Paris', zh: '法国 巴黎', en: 'Paris, France' },
  { tz: 'Europe/Berlin', zh: '德国 柏林', en: 'Berlin, Germany' },
  { tz: 'Europe/Madrid', zh: '西班牙 马德里', en: 'Madrid, Spain' },
  { tz: 'Europe/Rome', zh: '意大利 罗马', en: 'Rome, Italy' },
  { tz: 'Europe/Amsterdam', zh: '荷兰 阿姆斯特丹', en: 'Amsterdam, Netherlands' },
  { tz: 'Europe/Zurich', zh: '瑞士 苏黎世', en: 'Zurich, Switzerland' },
  { tz: 'Europe/Stockholm', zh: '瑞典 斯德哥尔摩', en: 'Stockholm, Sweden' },
  { tz: 'Europe/Moscow', zh: '俄罗斯 莫斯科', en: 'Moscow, Russia' },
  { tz: 'Europe/Istanbul', zh: '土耳其 伊斯坦布尔', en: 'Istanbul, Turkey' },
  { tz: 'Europe/Lisbon', zh: '葡萄牙 里斯本', en: 'Lisbon, Portugal' },
  { tz: 'America/New_York', zh: '美国 纽约', en: 'New York, USA' },
  { tz: 'America/Chicago', zh: '美国 芝加哥', en: 'Chicago, USA' },
  { tz: 'America/Denver', zh: '美国 丹佛', en: 'Denver, USA' },
  { tz: 'America/Los_Angeles', zh: '美国 洛杉矶', en: 'Los Angeles, USA' },
  { tz: 'America/Phoenix', zh: '美国 菲尼克斯', en: 'Phoenix, USA' },
  { tz: 'America/Anchorage', zh: '美国 安克雷奇', en: 'Anchorage, USA' },
  { tz: 'America/Toronto', zh: '加拿大 多伦多', en: 'Toronto, Canada' },
  { tz: 'America/Vancouver', zh: '加拿大 温哥华', en: 'Vancouver, Canada' },
  { tz: 'America/Mexico_City', zh: '墨西哥 墨西哥城', en: 'Mexico City, Mexico' },
  { tz: 'America/Sao_Paulo', zh: '巴西 圣保罗', en: 'São Paulo, Brazil' },
  { tz: 'America/Argentina/Buenos_Aires', zh: '阿根廷 布宜诺斯艾利斯', en: 'Buenos Aires, Argentina' },
  { tz: 'America/Santiago', zh: '智利 圣地亚哥', en: 'Santiago, Chile' },
  { tz: 'Australia/Sydney', zh: '澳大利亚 悉尼', en: 'Sydney, Australia' },
  { tz: 'Australia/Melbourne', zh: '澳大利亚 墨尔本', en: 'Melbourne, Australia' },
  { tz: 'Australia/Perth', zh: '澳大利亚 珀斯', en: 'Perth, Australia' },
  { tz: 'Pacific/Auckland', zh: '新西兰 奥克兰', en: 'Auckland, New Zealand' },
  { tz: 'Africa/Cairo', zh: '埃及 开罗', en: 'Cairo, Egypt' },
  { tz: 'Africa/Johannesburg', zh: '南非 约翰内斯堡', en: 'Johannesburg, South Africa' },
  { tz: 'Africa/Lagos', zh: '尼日利亚 拉各斯', en: 'Lagos, Nigeria' },
  { tz: 'Africa/Nairobi', zh: '肯尼亚 内罗毕', en: 'Nairobi, Kenya' },
]

/** A zone as a reading names it. Zones outside the list go by their city. */
export function zoneDisplayName(tz: string | null | undefined, locale: string): string {
  // Covers null, undefined and an empty string, so a reading without a zone gets an empty name.
  if (!tz) return ''
  const known = TIME_ZONE_CANDIDATES.find((candidate) => candidate.tz === tz)
  // A check of the prefix, so zh-CN and zh-TW both get the Chinese name; every other locale gets
  // the English one.
  if (known) return locale.startsWith('zh') ? known.zh : known.en
  // Takes what follows the last slash: America/Argentina/San_Juan becomes "San Juan". Without a
  // slash lastIndexOf gives -1, the slice starts at 0, and a zone such as UTC+8 stays whole.
  return tz.slice(tz.lastIndexOf('/') + 1).replaceAll('_', ' ')
}
