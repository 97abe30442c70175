/** Traditional character and its other form, pair by pair. */
const pairs = (text) => new Map(text.trim().split(/\s+/).map(([from, to]) => [from, to]))

const SIMPLIFIED = pairs(`
  亂乱 來来 係系 倉仓 倣仿 値值 側侧 備备 傳传 傷伤 傾倾 僕仆 僞伪 價价 儀仪 億亿 儉俭 兌兑 兎兔 內内 兩两 冊册 凍冻 別别 則则 剋克
  剛刚 剝剥 創创 劉刘 勅敕 動动 務务 勝胜 勞劳 勢势 勸劝 勻匀 卽即 厲厉 參参 叢丛 吳吴 員员 問问 啞哑 喪丧 嘗尝 嚮向 嚴严 國国 園园
  圓圆 執执 堅坚 堯尧 場场 塗涂 塵尘 墜坠 墮堕 墳坟 壓压 壯壮 奧奥 奩奁 奮奋 娛娱 婦妇 孫孙 學学 宮宫 寘置 實实 寧宁 審审 寫写 寵宠
  寶宝 將将 尋寻 對对 尙尚 屨屦 屬属 巖岩 帥帅 師师 帶带 幣币 幹干 幾几 廚厨 廟庙 廢废 廣广 廩廪 廬庐 張张 彈弹 彙汇 後后 徑径 從从
  復复 徵征 悅悦 悶闷 惡恶 惻恻 愛爱 愴怆 愼慎 慍愠 慮虑 慶庆 憂忧 憊惫 應应 懲惩 懷怀 懼惧 戔戋 戰战 戶户 採采 揚扬 揜掩 揮挥 損损
  撝㧑 擁拥 擊击 據据 擧举 擾扰 攣挛 敎教 敗败 敵敌 數数 斷断 於于 旣既 時时 晉晋 晝昼 晩晚 暉晖 曆历 曉晓 書书 朶朵 東东 條条 棄弃
  棟栋 楊杨 極极 榮荣 樂乐 樓楼 樹树 橈桡 機机 檜桧 權权 歡欢 歲岁 歷历 歸归 殘残 殺杀 殼壳 氣气 氷冰 汚污 決决 沈沉 況况 淨净 淵渊
  淸清 渙涣 測测 湯汤 準准 溝沟 溫温 滅灭 滯滞 滿满 漣涟 漸渐 潔洁 潛潜 潤润 澗涧 澤泽 濁浊 濕湿 濟济 濤涛 瀆渎 災灾 無无 煙烟 熱热
  營营 爐炉 爭争 爲为 爾尔 牀床 牽牵 猶犹 獄狱 獨独 獲获 獸兽 玆兹 現现 瑣琐 環环 甁瓶 甕瓮 産产 畫画 異异 當当 疇畴 發发 盜盗 盡尽
  盤盘 眞真 碩硕 祐佑 祿禄 禍祸 禦御 禮礼 稱称 穀谷 積积 穡穑 穩稳 穫获 窓窗 窮穷 窯窑 竄窜 竈灶 竝并 筆笔 節节 篤笃 籠笼 約约 紅红
  紋纹 納纳 純纯 紙纸 紛纷 紜纭 細细 紱绂 終终 結结 絛绦 統统 絶绝 經经 綠绿 維维 綸纶 緊紧 線线 緩缓 總总 繩绳 繫系 繻𦈡 繼继 纆𬙊
  續续 罰罚 罷罢 義义 習习 聖圣 聞闻 聰聪 聲声 職职 聽听 脩修 脫脱 膚肤 膠胶 臥卧 臨临 與与 興兴 舊旧 艱艰 莧苋 華华 萬万 葉叶 葦苇
  蒼苍 蓋盖 蔭荫 蕩荡 薦荐 藥药 蘇苏 蘊蕴 處处 虛虚 號号 虧亏 蟲虫 蠱蛊 蠶蚕 衆众 術术 衛卫 補补 複复 見见 覓觅 視视 親亲 覺觉 覿觌
  觀观 觸触 計计 託托 記记 訛讹 訝讶 訟讼 訣诀 訪访 設设 訴诉 詢询 試试 詩诗 話话 詳详 語语 誡诫 誥诰 說说 誰谁 調调 談谈 請请 論论
  諡谥 諧谐 諸诸 謀谋 謁谒 謂谓 謙谦 講讲 謝谢 謹谨 證证 識识 議议 譽誉 讀读 變变 讖谶 豈岂 豐丰 豶豮 貝贝 貞贞 負负 財财 貨货 貫贯
  責责 貳贰 貴贵 貶贬 買买 賁贲 資资 賊贼 賓宾 賞赏 賢贤 賣卖 賤贱 趨趋 跡迹 踐践 踰逾 躋跻 躍跃 車车 較较 載载 輔辅 輕轻 輝辉 輦辇
  輪轮 輻辐 輿舆 轟轰 辭辞 辯辩 連连 進进 運运 過过 違违 遞递 遠远 適适 遯遁 遲迟 遷迁 遺遗 還还 邇迩 邊边 鄕乡 醜丑 醫医 鉉铉 鋤锄
  錄录 錫锡 錯错 鍊炼 鍛锻 鏡镜 鐘钟 長长 門门 閉闭 開开 閑闲 間间 閣阁 閱阅 閽阍 闃阒 闕阙 闚窥 關关 陰阴 陳陈 陸陆 陽阳 階阶 隕陨
  際际 隣邻 隨随 險险 隱隐 雖虽 雙双 離离 難难 雲云 電电 霧雾 靈灵 靑青 靜静 鞏巩 韓韩 頂顶 頃顷 順顺 須须 預预 頡颉 頤颐 頭头 頰颊
  頻频 題题 額额 顒颙 願愿 顙颡 顚颠 類类 顯显 風风 飄飘 飛飞 飪饪 飮饮 飽饱 養养 餗𫗧 餘余 饋馈 馬马 馮冯 馳驰 馴驯 驅驱 驗验 驚惊
  驟骤 體体 髮发 鬧闹 魚鱼 鮒鲋 鯁鲠 鯉鲤 鱉鳖 鳥鸟 鳴鸣 鴉鸦 鴻鸿 鵲鹊 鶴鹤 鷄鸡 鹽盐 麗丽 黃黄 點点 黨党 齊齐 齎赍 齒齿 齧啮 龍龙
  龜龟
`)

/**
 * Left as they are, because the newer form would say something else here:
 * 假 arrive, 拂 go against, 舍 let go, 豫 the hexagram, 辨 and 辯 tell apart and argue, 缺 broken.
 */
const JAPANESE = pairs(`
  乘乗 亂乱 來来 傳伝 僞偽 價価 儉倹 內内 兩両 凉涼 剝剥 勞労 勸勧 勻匀 卷巻 卽即 參参 吳呉 啞唖 嚴厳 囊嚢 國国 圓円 堯尭 增増 墮堕
  壓圧 壯壮 奧奥 娛娯 學学 實実 寫写 寶宝 將将 對対 尙尚 屬属 巖巌 巢巣 帶帯 廚厨 廢廃 廣広 强強 彈弾 徑径 從従 徵徴 德徳 悅悦 惠恵
  惡悪 愼慎 應応 懷懐 戰戦 戶戸 拔抜 拜拝 擊撃 據拠 擧挙 收収 敎教 數数 斷断 旣既 晉晋 晝昼 曆暦 曉暁 條条 榮栄 樂楽 樓楼 權権 歡歓
  步歩 歲歳 歷歴 歸帰 殘残 殼殻 毁毀 每毎 氣気 涉渉 淨浄 淸清 溪渓 溫温 滯滞 滿満 潛潜 澤沢 濕湿 濟済 濤涛 營営 爐炉 爭争 爲為 獨独
  獸獣 玆茲 甁瓶 畫画 當当 發発 盜盗 盡尽 眞真 祿禄 禮礼 稱称 穩穏 竝並 經経 綠緑 總総 繩縄 繫繋 繼継 續続 聰聡 聲声 聽聴 胄冑 脫脱
  與与 舊旧 萬万 薰薫 藏蔵 藥薬 處処 虛虚 號号 蟲虫 蠶蚕 覺覚 觀観 觸触 說説 證証 譽誉 讀読 變変 豐豊 貳弐 賣売 踐践 輕軽 辭辞 遞逓
  遲遅 邊辺 鄕郷 醉酔 醫医 錄録 鍊錬 閱閲 關関 陷陥 隨随 險険 隱隠 雙双 靈霊 靑青 靜静 頰頬 顚顛 顯顕 飮飲 餘余 驅駆 驗験 體体 髮髪
  鱉鼈 鷄鶏 鹽塩 黃黄 黑黒 默黙 點点 黨党 齊斉 齒歯 龍竜 龜亀
`)

/** 乾 stays, but dried meat and what is dry are other words. */
const DRIED = /乾(?=[胏肉燥])/g
/** 舍 stays, but a house is another word. */
const HOUSE = /(?<=屋)舍/g
/** 假 stays, but what is borrowed or false is another word. */
const BORROWED = /假(?=[象道眞])/g
/** Taken apart, these two need their old form: only 德 holds 一心, and only 廣 holds 黃. */
const TAKEN_APART = [[/徳(?=[」』]字|建名立)/g, '德'], [/広(?=明)/g, '廣']]
/** Japanese sets the classics with two marks only, and lets speech follow a comma. */
const BEFORE_SPEECH = /：(?=「)/g
const JAPANESE_MARKS = new Map([['，', '、'], ['；', '。'], ['？', '。'], ['！', '。']])

/** Every character of GB 2312: the common simplified ones and no traditional form. */
const COMMON = new Set(
  new TextDecoder('gbk').decode(
    Uint8Array.from(Array.from({ length: 72 }, (_, row) => Array.from({ length: 94 }, (_, cell) => [0xb0 + row, 0xa1 + cell])).flat(2)),
  ),
)
/** Rarer ones that are right as well. 輹 繘 頄 have no simplified form that phones show. */
const RARE = new Set('邅鞶咥愬夬咷晢㧑颙胏菑畬輹豮稊洊窞𬙊脢鼫嗃頄姤柅蹢禴洟藟臲卼繘甃𫗧虩衎刲蔀沬茀𦈡袽〇馵蓏螣')

const convert = (text, forms) => Array.from(text, (character) => forms.get(character) ?? character).join('')

export const toSimplified = (text) => convert(text.replace(DRIED, '干'), SIMPLIFIED)
export const toJapanese = (text) => {
  const newer = convert(text.replace(HOUSE, '舎').replace(BORROWED, '仮').replace(BEFORE_SPEECH, '、'), JAPANESE)
  return TAKEN_APART.reduce((mixed, [form, older]) => mixed.replace(form, older), convert(newer, JAPANESE_MARKS))
}

/** A text or a record of texts with every text in the forms that a converter gives. */
export const inScript = (value, converter) => JSON.parse(converter(JSON.stringify(value)))

/** Languages that print the classics, and how the received text gets their forms. */
export const SCRIPTS = { 'zh-CN': toSimplified, 'ja-JP': toJapanese, 'ko-KR': (text) => text }

/** What is wrong with the two tables for these texts: forms that nobody needs, characters that no table knows. */
export function faultsOfTables(text) {
  const unused = [...SIMPLIFIED.keys(), ...JAPANESE.keys()].filter((character) => !text.includes(character))
  const unknown = [...new Set(toSimplified(text).match(/\p{Script=Han}/gu))].filter((character) => !COMMON.has(character) && !RARE.has(character))
  return { unused: unused.join(''), unknown: unknown.join('') }
}
