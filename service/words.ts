import type { Context } from 'hono'

/** Those of the app. */
export const LANGUAGES = ['zh', 'en', 'ja', 'ko'] as const
const ASKED = new RegExp(String.raw`\b(${LANGUAGES.join('|')})\b`)

/** A text for each language. */
type TextIn<Languages> = { readonly [Place in keyof Languages]: string }

/** What the service says to users, in each language. */
const WORDS = {
  wrongCredentials: ['用户名或密码不对', 'That name and password don’t match', 'ユーザー名かパスワードが違います', '아이디나 비밀번호가 맞지 않습니다'],
  wrongPassword: ['原密码不对', 'That isn’t your current password', '今のパスワードが違います', '지금 비밀번호가 맞지 않습니다'],
  signIn: ['登录已失效，请重新登录', 'You’ve been signed out. Please sign in again', 'ログインが切れました。もう一度ログインしてください', '로그인이 풀렸습니다. 다시 로그인하세요'],
  ticket: ['这次请求没有通过，请再试一次', 'This request wasn’t let through. Please try again', 'リクエストが通りませんでした。もう一度お試しください', '요청이 통과되지 않았습니다. 다시 시도하세요'],
  nameRule: ['用户名要 3 到 32 位，可用字母、数字、下划线、点和短横线，不能全是数字', 'A name has 3 to 32 letters, digits, “_”, “.” or “-”, and not digits alone', 'ユーザー名は3〜32文字の英数字と「_」「.」「-」です。数字だけにはできません', '아이디는 영문, 숫자, ‘_’, ‘.’, ‘-’로 3~32자입니다. 숫자만으로는 만들 수 없습니다'],
  nameTaken: ['这个用户名已经有人用了', 'Somebody already has this name', 'このユーザー名はもう使われています', '이미 누가 쓰고 있는 아이디입니다'],
  passwordRule: ['密码至少 8 位', 'A password has at least 8 characters', 'パスワードは8文字以上です', '비밀번호는 8자 이상입니다'],
  emailRule: ['这不像一个邮箱地址', 'This doesn’t look like an email address', 'メールアドレスをもう一度確かめてください', '이메일 주소를 다시 확인해 주세요'],
  emailTaken: ['这个邮箱已经注册过，可以直接登录', 'This email already has an account. You can sign in with it', 'このメールアドレスは登録済みです。そのままログインできます', '이미 가입한 이메일입니다. 바로 로그인할 수 있습니다'],
  emailUnknown: ['这个邮箱还没有注册过', 'No account has this email', 'このメールアドレスのアカウントはありません', '이 이메일로 가입한 계정이 없습니다'],
  code: ['验证码不对，或者已经过期', 'That code is wrong or has run out', '確認コードが違うか、期限が切れています', '인증 코드가 틀렸거나 시간이 지났습니다'],
  codeSoon: ['验证码刚发过，{n} 秒后可以再发', 'A code is on its way. You can ask for another in {n} seconds', 'コードは送ったばかりです。{n}秒後にもう一度送れます', '방금 코드를 보냈습니다. {n}초 뒤에 다시 보낼 수 있습니다'],
  codeSent: ['验证码已发送', 'The code is on its way', '確認コードを送りました', '인증 코드를 보냈습니다'],
  captcha: ['请先完成人机验证', 'Please show first that you’re human', '先に人間であることの確認をお願いします', '먼저 사람인지 확인해 주세요'],
  request: ['请求缺了内容：{n}', 'The request lacks something: {n}', 'リクエストに足りないものがあります：{n}', '요청에 빠진 것이 있습니다: {n}'],
  unknownPath: ['没有这个地址', 'There’s nothing at this address', 'このアドレスには何もありません', '이 주소에는 아무것도 없습니다'],
  busy: ['请求太频繁，请稍等一会儿', 'Too many requests. Please wait a moment', 'リクエストが多すぎます。少しお待ちください', '요청이 너무 많습니다. 잠시 기다리세요'],
  fault: ['服务出了问题，请稍后再试', 'Something went wrong on our side. Please try again later', 'サービスで問題が起きました。しばらくしてからお試しください', '서비스에 문제가 생겼습니다. 잠시 뒤에 다시 시도하세요'],
  letter: ['验证码 {n}，10 分钟内有效。（开发服务不寄邮件，只在这里显示）', 'Your code is {n}. It works for 10 minutes. (The development service sends no mail; it shows it here.)', '確認コードは {n} です。10分間使えます。（開発用サービスはメールを送らず、ここに表示します）', '인증 코드는 {n}입니다. 10분 동안 쓸 수 있습니다. (개발용 서비스는 메일을 보내지 않고 여기에 보여 줍니다)'],
  noCredits: ['额度用完了，这次没有提问', 'There are no credits left, so nothing was asked', '残りがないため、質問は送られませんでした', '남은 횟수가 없어 질문하지 않았습니다'],
  ownKey: ['账户里没有能用的 Key，可以改用账户额度再问', 'Your account has no working key. You can ask with your credits', '使えるキーがアカウントにありません。アカウントの残りを使って質問できます', '계정에 쓸 수 있는 키가 없습니다. 계정의 횟수로 물어볼 수 있습니다'],
  unpaid: ['这次没能扣费，额度没有变化', 'This answer couldn’t be charged. Your credits are the same', '今回は支払いを処理できませんでした。残りは変わりません', '이번에는 차감하지 못했습니다. 남은 횟수는 그대로입니다'],
  replyFailed: ['回答写到一半停了，请再问一次', 'The answer stopped halfway. Please ask again', '答えが途中で止まりました。もう一度質問してください', '답이 도중에 멈췄습니다. 다시 물어보세요'],
  thorough: ['细想', 'Thorough', 'じっくり', '꼼꼼히'],
  thoroughMore: ['先想清楚，再写长一点', 'Thinks first, then writes more', 'よく考えてから、長めに答えます', '먼저 생각하고 길게 답합니다'],
  swift: ['快答', 'Swift', 'すばやく', '빠르게'],
  swiftMore: ['马上开始写，价钱减半', 'Starts at once, for half the price', 'すぐに書き始め、半分の料金です', '바로 쓰기 시작하고 값은 절반입니다'],
  centre: ['账户中心（开发服务）', 'Account centre of the development service', 'アカウントセンター（開発用サービス）', '개발용 서비스의 계정'],
  purse: ['次卡 / 灵石 / 赠送：{n}', 'Passes / stones / gift: {n}', '回数券 / 霊石 / 贈り物：{n}', '이용권 / 영석 / 선물: {n}'],
  scenario: ['AI 接下来怎样回答（normal 会补满额度）：', 'What the AI does from now on (“normal” fills up your credits):', 'これからのAIの答え方（normal で残りが満タンに）：', '이제부터 AI가 답하는 방식(normal은 횟수를 가득 채움):'],
  noticeTitle: ['来自开发服务的公告', 'A notice from the development service', '開発用サービスからのお知らせ', '개발용 서비스의 공지'],
  noticeBody: ['正式服务的公告会显示在这里。\n关掉后，内容有更新才会再出现。', 'Notices of the real service appear here.\nOnce closed, one comes back only when it changes.', '本番のお知らせはここに出ます。\n閉じると、内容が変わるまで出ません。', '실제 서비스의 공지가 여기에 나옵니다.\n닫으면 내용이 바뀔 때까지 다시 나오지 않습니다.'],
} as const satisfies Record<string, TextIn<typeof LANGUAGES>>

export type Word = keyof typeof WORDS

/** In the language that the caller's browser asks for first. */
export function say(c: Context, word: Word, n: string | number = ''): string {
  const language = ASKED.exec(c.req.header('Accept-Language') ?? '')?.[1]
  const place = LANGUAGES.findIndex((name) => name === language)
  return WORDS[word][Math.max(0, place)]!.replace('{n}', String(n))
}
