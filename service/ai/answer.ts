/*
 * Makes up a reply for the development service out of the question itself, without any model.
 * answerTo() picks the sentences of the wanted language, searches the user's messages for the
 * question, the hexagrams and the board's verdicts, and sets them into a short Markdown text. The
 * findings come first as reasoning; the text follows, cut up by inPieces(), which takes any text.
 * Nothing is random or kept between calls, so the same messages give the same pieces.
 */
import type { Question } from '../protocol.ts'

/** A part of a reply that arrives by itself. `wait`: ms before it, where it isn't the usual time. */
export interface Piece {
  reasoning?: string
  content?: string
  wait?: number
}

/** Who speaks; what was asked; the hexagrams; what the reading says of them; what has arrived. By the names that the app gives to languages. */
const WORDS: Record<string, readonly [string, string, string, string, string]> = {
  简体中文: ['这段回答来自开发服务，不是真正的解读。', '你问的是', '得到的卦', '盘上写着', '开发服务收到了 {n} 个字。正式服务会从这里讲起：卦象说了什么，为什么，现在能做哪一件事。'],
  繁體中文: ['這段回答來自開發服務，不是真正的解讀。', '你問的是', '得到的卦', '盤上寫著', '開發服務收到了 {n} 個字。正式服務會從這裡講起：卦象說了什麼，為什麼，現在能做哪一件事。'],
  English: ['This answer comes from the development service. It isn’t a real reading.', 'You asked', 'Your hexagrams', 'The board says', 'The development service has received {n} characters. The real one would start here: what the hexagrams say, why, and the one thing to do now.'],
  日本語: ['この答えは開発用サービスのもので、本当の読み解きではありません。', '質問', '出た卦', '盤にある言葉', '開発用サービスに{n}文字が届きました。本番のサービスはここから、卦の答え、その理由、いまできることを一つ話します。'],
  한국어: ['이 답은 개발용 서비스가 쓴 것으로, 진짜 풀이가 아닙니다.', '물어본 것', '나온 괘', '괘에 적힌 말', '개발용 서비스가 {n}자를 받았습니다. 진짜 서비스는 여기서부터 괘의 대답과 그 까닭, 지금 할 수 있는 일 하나를 이야기합니다.'],
  'French (Français)': ['Cette réponse vient du service de développement. Ce n’est pas une vraie lecture.', 'Votre question', 'Vos hexagrammes', 'Le tirage indique', 'Le service de développement a reçu {n} caractères. Le vrai service commencerait ici : ce que disent les hexagrammes, pourquoi, et la seule chose à faire maintenant.'],
  'German (Deutsch)': ['Diese Antwort kommt vom Entwicklungsdienst. Sie ist keine echte Deutung.', 'Deine Frage', 'Deine Hexagramme', 'Im Bild steht', 'Beim Entwicklungsdienst sind {n} Zeichen angekommen. Der echte Dienst würde hier beginnen: was die Hexagramme sagen, warum, und was jetzt zu tun ist.'],
  'Spanish (Español)': ['Esta respuesta viene del servicio de desarrollo. No es una lectura de verdad.', 'Tu pregunta', 'Tus hexagramas', 'La tirada dice', 'El servicio de desarrollo ha recibido {n} caracteres. El servicio real empezaría aquí: qué dicen los hexagramas, por qué, y qué puedes hacer ahora.'],
  'Portuguese (Português)': ['Esta resposta vem do serviço de desenvolvimento. Não é uma leitura de verdade.', 'Sua pergunta', 'Seus hexagramas', 'A tiragem diz', 'O serviço de desenvolvimento recebeu {n} caracteres. O serviço real começaria aqui: o que dizem os hexagramas, por quê, e o que dá para fazer agora.'],
  'Russian (Русский)': ['Этот ответ дала служба для разработки. Это не настоящее толкование.', 'Ваш вопрос', 'Ваши гексаграммы', 'В раскладе сказано', 'Служба для разработки получила {n} знаков. Настоящая служба начала бы отсюда: что говорят гексаграммы, почему, и что можно сделать сейчас.'],
  'Arabic (العربية)': ['هذا الرد من خدمة التطوير، وليس قراءة حقيقية.', 'سؤالك', 'الأشكال التي ظهرت لك', 'تقول القراءة', 'وصل إلى خدمة التطوير {n} حرفًا. تبدأ الخدمة الحقيقية من هنا: ماذا تقول الأشكال، ولماذا، وما الذي يمكنك فعله الآن.'],
  'Thai (ไทย)': ['คำตอบนี้มาจากบริการสำหรับนักพัฒนา ไม่ใช่คำทำนายจริง', 'คุณถามว่า', 'กว้าที่ได้', 'ในผังเขียนว่า', 'บริการสำหรับนักพัฒนาได้รับ {n} ตัวอักษร บริการจริงจะเริ่มจากตรงนี้ กว้าบอกอะไร เพราะอะไร และตอนนี้ทำอะไรได้หนึ่งอย่าง'],
  'Vietnamese (Tiếng Việt)': ['Câu trả lời này đến từ dịch vụ dành cho nhà phát triển, không phải lời giải thật.', 'Bạn hỏi', 'Quẻ của bạn', 'Trên quẻ ghi', 'Dịch vụ dành cho nhà phát triển đã nhận được {n} ký tự. Dịch vụ thật sẽ bắt đầu từ đây: quẻ nói gì, vì sao, và lúc này nên làm một việc gì.'],
}

/**
 * Two forms of a full name: a doubled trigram with its image, as 坎为水, or two images and the name,
 * as 水泽节, which is 水泽 + 节.
 */
const HEXAGRAM =
  /[乾坤震巽坎离艮兑]为[天地雷风水火山泽]|[天地雷风水火山泽]{2}(?:小畜|同人|大有|噬嗑|无妄|大畜|大过|大壮|明夷|家人|归妹|中孚|小过|既济|未济|[屯蒙需讼师比履泰否谦豫随蛊临观贲剥复颐咸恒遁晋睽蹇解损益夬姤萃升困井革鼎渐丰旅涣节])/gu
/**
 * Takes what follows the heading, to the end of that line or the next 【. The text may also begin
 * on the line below the heading.
 */
const VERDICT = /【(?:体用关系|用神|卦型)】\s*([^\n【]+)/g
/**
 * Runs to the next 【, so a question may have several lines.
 */
const QUESTION = /【所占何事】\s*([^【]+)/

const CONTENT_PIECES = 20

/** A reply made from what was sent: in its language, in three thoughts and twenty pieces. */
export function answerTo({ messages, reply_language = '' }: Question): Piece[] {
  // A language that is missing or not in the table is answered in English.
  const [source, asked, got, found, arrived] = WORDS[reply_language] ?? WORDS.English!
  const sent = messages.filter(({ role }) => role === 'user').map(({ content }) => content)
  const reading = sent.join('\n')
  const last = sent.at(-1) ?? ''
  // The question comes from the last message alone, while hexagrams and verdicts are sought in all
  // of the user's messages. Without the heading the whole message counts as the question. Line
  // breaks become spaces, since it has to fit into a one-line Markdown heading.
  const question = (QUESTION.exec(last)?.[1] ?? last).trim().replace(/\s+/g, ' ').slice(0, 200)
  // The Set drops repeats and keeps the order of first appearance: 水泽节, 坎为水, 水泽节 becomes "水泽节 →
  // 坎为水". With no match it is built from null and stays empty, which leaves the dash.
  const hexagrams = [...new Set(reading.match(HEXAGRAM))].join(' → ') || '—'
  const verdicts = [...reading.matchAll(VERDICT)].map(([, verdict]) => verdict!.trim()).join('；') || '—'

  const content = `${source}

## ${question}

**${got}：** ${hexagrams}

- ${found}：${verdicts}

${arrived.replace('{n}', String(reading.length))}`
  // Thoughts carry only `reasoning` and the rest only `content`, so a reader can tell them apart
  // by the field.
  return [
    ...[`${asked}：${question}\n`, `${got}：${hexagrams}\n`, `${found}：${verdicts}`].map((reasoning) => ({ reasoning })),
    ...inPieces(content, CONTENT_PIECES),
  ]
}

export function inPieces(text: string, count: number): Piece[] {
  // Spreading splits by code point, so a character made of two UTF-16 units isn't torn in half.
  const letters = [...text]
  // Where a piece begins is also where the one before it ends, so nothing is lost or doubled. 50
  // letters in 20 pieces begin at 0, 3, 5, 8 and so on. With fewer letters than pieces some pieces
  // are empty, but there are still `count` of them.
  const from = (piece: number) => Math.round((piece * letters.length) / count)
  return Array.from({ length: count }, (_, piece) => ({ content: letters.slice(from(piece), from(piece + 1)).join('') }))
}
