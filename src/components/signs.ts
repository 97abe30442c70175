/** Signs that texts begin with, and the drawings that stand for them on the screen. */
const DRAWINGS: Readonly<Record<string, string>> = {
  '☯': 'taiji',
  '🪙': 'coin',
  '⏰': 'clock',
  '🕰': 'clock',
  '🎲': 'dice',
  '📅': 'calendar',
  '🗓': 'calendar',
  '⚙': 'sliders',
  '👤': 'person',
  '📖': 'book',
  '📚': 'book',
  '🐾': 'paw',
  '🏠': 'home',
  '☆': 'star',
  '★': 'star-fill',
  '⭐': 'star-fill',
  '←': 'back',
  '✓': 'check',
  '✅': 'check',
  '✕': 'close',
  '⏳': 'hourglass',
  '💡': 'bulb',
  '🚪': 'door',
  '🔒': 'lock',
  '🔐': 'lock',
  '✨': 'spark',
  '✦': 'spark',
  '🌟': 'spark',
  '🎉': 'spark',
  '🎊': 'spark',
  '🌸': 'plum',
  '🎁': 'gift',
  '🎴': 'plum',
  '🚀': 'arrow',
  '🏆': 'trophy',
  '🏅': 'trophy',
  '⚡': 'bolt',
  '⚠': 'warning',
  '❓': 'help',
  'ℹ': 'info',
  '🎯': 'target',
  '🗑': 'trash',
  '📧': 'mail',
  '📩': 'chat',
  '👁': 'eye',
  '🙈': 'eye-off',
  '🖼': 'picture',
  '📜': 'scroll',
  '📋': 'copy',
  '🔍': 'search',
  '🎨': 'palette',
  '✍': 'pen',
  '🔄': 'refresh',
  '💬': 'chat',
  '🌐': 'globe',
  '⚖': 'scale',
  '💑': 'heart',
}

const drawingOf = (sign: string) => DRAWINGS[sign.replace('\uFE0F', '')]

/** "⚡ 自动连摇" → the sign, its drawing, and the words after it. */
export function splitSign(text: string) {
  const sign = /^\S\uFE0F?/u.exec(text)?.[0] ?? ''
  const drawing = drawingOf(sign)
  return drawing ? { sign, drawing, words: text.slice(sign.length).trimStart() } : { sign: '', drawing: '', words: text }
}

/** "继续探索 🚀" → the words, and the sign after them with its drawing. */
export function splitLastSign(text: string) {
  const sign = /\S\uFE0F?$/u.exec(text)?.[0] ?? ''
  const drawing = drawingOf(sign)
  return drawing ? { sign, drawing, words: text.slice(0, -sign.length).trimEnd() } : { sign: '', drawing: '', words: text }
}
