/** Traditional character and its other form, pair by pair. */
const pairs = (text) => new Map(text.trim().split(/\s+/).map(([from, to]) => [from, to]))

const SIMPLIFIED = pairs(`
  亂乱 來来 係系 備备 傷伤 傾倾 僕仆 儀仪 億亿 儉俭 兌兑 內内 兩两 則则 剛刚 剝剥 動动 勅敕 勝胜 勞劳 勢势 勸劝 卽即 厲厉 叢丛
  問问 啞哑 喪丧 嚮向 嚴严 國国 園园 執执 堅坚 塗涂 壯壮 奮奋 婦妇 宮宫 寘置 實实 寧宁 寵宠 對对 尙尚 屨屦 帥帅 師师 帶带 幹干 幾几
  廟庙 廬庐 張张 彙汇 後后 從从 復复 悶闷 惡恶 惻恻 愛爱 愼慎 慍愠 慶庆 憂忧 憊惫 應应 懲惩 懷怀 懼惧 戔戋 戰战 戶户 揚扬 揜掩 損损
  撝㧑 擊击 據据 攣挛 敎教 敗败 敵敌 數数 於于 旣既 時时 晉晋 晝昼 暉晖 朶朵 東东 棄弃 棟栋 楊杨 極极 榮荣 樂乐 橈桡 歲岁 歷历 歸归
  殺杀 氣气 氷冰 決决 況况 淵渊 淸清 渙涣 湯汤 滅灭 滿满 漣涟 漸渐 潛潜 澤泽 濟济 瀆渎 災灾 爲为 爾尔 牀床 牽牵 獄狱 獨独 獲获 玆兹
  瑣琐 甁瓶 甕瓮 異异 當当 疇畴 發发 碩硕 祐佑 祿禄 禦御 禮礼 稱称 穀谷 積积 穫获 窮穷 竄窜 竝并 節节 篤笃 約约 納纳 紛纷 紱绂 終终
  統统 絶绝 經经 維维 綸纶 緩缓 繫系 繻𦈡 繼继 纆𬙊 續续 罰罚 罷罢 義义 習习 聖圣 聞闻 聰聪 聽听 脩修 膚肤 臨临 與与 興兴 舊旧 艱艰
  莧苋 華华 萬万 薦荐 藥药 蘇苏 處处 虛虚 號号 虧亏 蠱蛊 衆众 衛卫 見见 視视 親亲 覿觌 觀观 觸触 訟讼 設设 試试 詳详 語语 誡诫 誥诰
  說说 誰谁 諸诸 謀谋 謂谓 謙谦 講讲 識识 議议 譽誉 變变 豐丰 豶豮 貝贝 貞贞 負负 財财 貫贯 貳贰 貴贵 賁贲 資资 賓宾 賞赏 賢贤 賤贱
  踰逾 躋跻 躍跃 車车 載载 輔辅 輝辉 輪轮 輻辐 輿舆 辭辞 辯辩 連连 進进 過过 違违 遠远 遯遁 遲迟 遷迁 遺遗 邇迩 醜丑 鉉铉 錫锡 錯错
  長长 門门 閉闭 開开 閑闲 闃阒 闚窥 關关 陰阴 陸陆 陽阳 階阶 隕陨 際际 隣邻 隨随 險险 雖虽 離离 難难 雲云 電电 靈灵 靜静 鞏巩 頂顶
  順顺 須须 頤颐 頰颊 頻频 顒颙 願愿 類类 顚颠 顯显 風风 飛飞 飪饪 飮饮 飽饱 養养 餗𫗧 饋馈 馬马 馮冯 馴驯 驅驱 驚惊 魚鱼 鮒鲋 鳥鸟
  鳴鸣 鴻鸿 鶴鹤 麗丽 黃黄 齎赍 龍龙 龜龟
`)

/**
 * Left as they are, because the newer form would say something else here:
 * 假 arrive, 拂 go against, 舍 let go, 豫 the hexagram, 辨 and 辯 tell apart and argue.
 */
const JAPANESE = pairs(`
  乘乗 亂乱 來来 儉倹 內内 兩両 剝剥 勞労 勸勧 卽即 啞唖 嚴厳 囊嚢 國国 壯壮 實実 對対 尙尚 巢巣 帶帯 强強 從従 德徳 惠恵 惡悪 愼慎
  應応 懷懐 戰戦 戶戸 拔抜 擊撃 據拠 收収 敎教 數数 旣既 晉晋 晝昼 榮栄 樂楽 歲歳 歷歴 歸帰 氣気 涉渉 淸清 滿満 潛潜 澤沢 濟済 爲為
  玆茲 獨独 甁瓶 當当 發発 祿禄 禮礼 稱称 竝並 經経 繫繋 繼継 續続 聰聡 聽聴 與与 舊旧 萬万 薰薫 藏蔵 藥薬 處処 虛虚 號号 觀観 觸触
  說説 譽誉 變変 豐豊 貳弐 辭辞 遲遅 關関 陷陥 隨随 險険 靈霊 靜静 頰頬 顚顛 顯顕 飮飲 驅駆 黃黄 龍竜 龜亀
`)

/** 乾 stays, but dried meat is another word. */
const DRIED = /乾(?=[胏肉])/g
/** Japanese sets the classics with two marks only. */
const JAPANESE_MARKS = new Map([['，', '、'], ['；', '。'], ['？', '。'], ['！', '。']])

/** Every character of GB 2312: the common simplified ones and no traditional form. */
const COMMON = new Set(
  new TextDecoder('gbk').decode(
    Uint8Array.from(Array.from({ length: 72 }, (_, row) => Array.from({ length: 94 }, (_, cell) => [0xb0 + row, 0xa1 + cell])).flat(2)),
  ),
)
/** Rarer ones that are right as well. 輹 繘 頄 have no simplified form that phones show. */
const RARE = new Set('邅鞶咥愬夬咷晢㧑颙胏菑畬輹豮稊洊窞𬙊脢鼫嗃頄姤柅蹢禴洟藟臲卼繘甃𫗧虩衎刲蔀沬茀𦈡袽')

const convert = (text, forms) => Array.from(text, (character) => forms.get(character) ?? character).join('')

export const toSimplified = (text) => convert(text.replace(DRIED, '干'), SIMPLIFIED)
export const toJapanese = (text) => convert(convert(text, JAPANESE), JAPANESE_MARKS)

/** What is wrong with the two tables for these texts: forms that nobody needs, characters that no table knows. */
export function faultsOfTables(text) {
  const unused = [...SIMPLIFIED.keys(), ...JAPANESE.keys()].filter((character) => !text.includes(character))
  const unknown = [...new Set(toSimplified(text).match(/\p{Script=Han}/gu))].filter((character) => !COMMON.has(character) && !RARE.has(character))
  return { unused: unused.join(''), unknown: unknown.join('') }
}
