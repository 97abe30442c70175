/** Traditional character and its other form, pair by pair, in the order of Unicode. They know more than the texts hold by now. */
const pairs = (text) => new Map(text.trim().split(/\s+/).map(([from, to]) => [from, to]))

const SIMPLIFIED = pairs(`
  亂乱 來来 侶侣 係系 倉仓 個个 倣仿 値值 側侧 傘伞 備备 傭佣 傳传 債债 傷伤 傾倾 僕仆 僞伪 價价 儀仪 億亿 儉俭 儲储 儼俨 兌兑 兎兔 兒儿 內内 兩两 冊册 凍冻 凜凛 凱凯 別别 則则 剋克 剛刚 剝剥 創创 劃划 劉刘
  劍剑 勅敕 動动 務务 勝胜 勞劳 勢势 勸劝 勻匀 匯汇 卽即 厠厕 厭厌 厲厉 參参 叢丛 吳吴 呂吕 員员 問问 啓启 啞哑 喪丧 單单 嗇啬 嗚呜 嘆叹 嘔呕 嘗尝 嘩哗 嘯啸 噓嘘 噴喷 嚮向 嚴严 囂嚣 國国 圍围 園园 圓圆 圖图 團团 執执
  堅坚 堯尧 報报 場场 塊块 塗涂 塚冢 塡填 塵尘 墜坠 墮堕 墳坟 墻墙 壇坛 壓压 壞坏 壯壮 壺壶 壽寿 夢梦 夾夹 奧奥 奩奁 奪夺 奮奋 妝妆 姦奸 娛娱 婦妇 嬌娇 嬰婴 孫孙 學学 宮宫 寃冤 寘置 實实 寧宁 審审 寫写 寬宽 寵宠
  寶宝 將将 專专 尋寻 對对 尙尚 屍尸 層层 屨屦 屬属 峽峡 崢峥 嵐岚 嶸嵘 巖岩 帥帅 師师 帳帐 帶带 幣币 幹干 幾几 庫库 廈厦 廚厨 廟庙 廢废 廣广 廩廪 廬庐 廳厅 弔吊 張张 彆别 彈弹 彎弯 彙汇 後后 徑径 從从 復复 徵征 徹彻 恥耻
  悅悦 悶闷 悽凄 惡恶 惻恻 愛爱 愜惬 愴怆 愼慎 態态 慍愠 慘惨 慚惭 慟恸 慣惯 慮虑 慶庆 慾欲 憂忧 憊惫 憑凭 憫悯 憲宪 應应 懲惩 懶懒 懷怀 懸悬 懼惧 戔戋 戰战 戲戏 戶户 挾挟 捨舍 捲卷 掛挂 採采 揚扬 換换 揜掩 揮挥
  損损 搖摇 摺折 撈捞 撐撑 撝㧑 撥拨 擁拥 擇择 擊击 擔担 據据 擧举 擬拟 擺摆 擾扰 攔拦 攜携 攢攒 攣挛 攪搅 敍叙 敎教 敗败 敵敌 數数 斂敛 斷断 於于 旣既 昇升 時时 晉晋 晝昼 晩晚 暉晖 暢畅 暫暂 曆历 曉晓 曠旷 書书
  會会 朧胧 朶朵 東东 條条 棄弃 棗枣 棟栋 棲栖 楊杨 業业 極极 榮荣 槨椁 槪概 樂乐 樑梁 樓楼 樞枢 樣样 樹树 橈桡 機机 橫横 檜桧 檻槛 櫃柜 權权 欖榄 歎叹 歟欤 歡欢 歲岁 歷历 歸归 殘残 殺杀 殼壳 氣气 氷冰 汚污 決决
  沈沉 沒没 沖冲 況况 淚泪 淨净 淪沦 淵渊 淸清 淺浅 渙涣 減减 測测 渾浑 湧涌 湯汤 準准 溝沟 溫温 滅灭 滌涤 滎荥 滯滞 滾滚 滿满 漁渔 漢汉 漣涟 漸渐 漿浆 潑泼 潔洁 潛潜 潤润 澀涩 澆浇 澗涧 澤泽 濁浊 濃浓 濕湿 濛蒙 濟济 濤涛
  濫滥 瀆渎 瀉泻 瀟潇 灑洒 災灾 烏乌 無无 煙烟 熒荧 熱热 燈灯 燒烧 營营 燭烛 爐炉 爛烂 爭争 爲为 爾尔 牀床 牆墙 牘牍 牴抵 牽牵 狀状 狹狭 猶犹 猻狲 獄狱 獅狮 獨独 獲获 獵猎 獸兽 玆兹 現现 瑣琐 瑤瑶 環环 甁瓶 甕瓮 産产
  畢毕 畫画 異异 當当 疇畴 疊叠 瘡疮 癡痴 癢痒 癬癣 發发 皺皱 盜盗 盞盏 盡尽 盤盘 眞真 矯矫 硏研 硯砚 碩硕 磚砖 礙碍 祐佑 祿禄 禍祸 禎祯 禦御 禮礼 禿秃 稅税 稟禀 種种 稱称 穀谷 積积 穡穑 穢秽 穩稳 穫获 窓窗 窩窝
  窮穷 窯窑 竄窜 竅窍 竈灶 竊窃 竝并 競竞 筆笔 筍笋 節节 範范 築筑 篤笃 簡简 簫箫 簽签 籠笼 籤签 籬篱 糧粮 紀纪 約约 紅红 紈纨 紋纹 納纳 純纯 紙纸 紛纷 紜纭 細细 紱绂 紲绁 紳绅 終终 絆绊 結结 絛绦 絞绞 絡络 統统 絲丝
  絶绝 綆绠 經经 綠绿 綬绶 維维 綱纲 網网 綵彩 綸纶 綻绽 綿绵 緊紧 緖绪 線线 緣缘 編编 緩缓 縉缙 縊缢 縧绦 縫缝 縱纵 縲缧 總总 繅缫 織织 繞绕 繩绳 繫系 繭茧 繹绎 繻𦈡 繼继 纆𬙊 續续 纏缠 纔才 纖纤
  罰罚 罵骂 罷罢 羅罗 羆罴 羈羁 羨羡 義义 習习 翹翘 聖圣 聞闻 聯联 聰聪 聲声 聳耸 職职 聽听 肅肃 脅胁 脈脉 脩修 脫脱 腎肾 腸肠 膚肤 膠胶 膽胆 膾脍 臘腊 臟脏 臥卧 臨临 臺台 與与 興兴 舊旧 艱艰 艷艳 荊荆 莧苋
  華华 萬万 葉叶 葦苇 葷荤 蒞莅 蒼苍 蓋盖 蔥葱 蔭荫 蕩荡 蕭萧 薑姜 薦荐 藝艺 藥药 蘇苏 蘊蕴 蘭兰 蘿萝 處处 虛虚 號号 虧亏 蝦虾 蝸蜗 蟲虫 蠅蝇 蠟蜡 蠱蛊 蠶蚕 衆众 術术 衛卫 衝冲 裏里 補补 裝装 製制 複复 襪袜 見见
  規规 覓觅 視视 親亲 覺觉 覿觌 觀观 觴觞 觸触 訂订 訃讣 計计 託托 記记 訛讹 訝讶 訟讼 訣诀 訪访 設设 許许 訴诉 註注 詔诏 詛诅 詞词 詢询 試试 詩诗 話话 該该 詳详 詵诜 誇夸 認认 語语 誠诚 誡诫 誣诬 誤误 誥诰
  說说 誰谁 課课 調调 談谈 請请 論论 諡谥 諧谐 諸诸 謀谋 謁谒 謂谓 謗谤 謙谦 講讲 謝谢 謬谬 謹谨 證证 識识 譯译 議议 譴谴 譽誉 讀读 變变 讒谗 讓让 讖谶 豈岂 豎竖 豐丰 豶豮 貝贝 貞贞 負负 財财 貧贫 貨货
  貪贪 貫贯 責责 貯贮 貳贰 貴贵 貶贬 買买 費费 賁贲 資资 賈贾 賊贼 賓宾 賞赏 賢贤 賣卖 賤贱 賦赋 質质 賭赌 趨趋 跡迹 踐践 踰逾 躋跻 躍跃 軀躯 車车 軍军 軒轩 軟软 較较 載载 輓挽 輔辅 輕轻 輝辉 輦辇 輩辈
  輪轮 輻辐 輿舆 轉转 轎轿 轟轰 辭辞 辯辩 農农 連连 週周 進进 遊游 運运 過过 達达 違违 遜逊 遞递 遠远 適适 遯遁 遲迟 遶绕 遷迁 選选 遺遗 還还 邇迩 邊边 郞郎 鄕乡 醃腌 醜丑 醫医 醬酱 釋释 針针 釣钓 釧钏 釵钗 鈍钝 鈎钩
  鈴铃 鉉铉 鉦钲 銀银 銜衔 銳锐 鋒锋 鋤锄 鋸锯 鋼钢 錄录 錐锥 錘锤 錠锭 錢钱 錦锦 錫锡 錯错 鍊炼 鍛锻 鍬锹 鍼针 鍾钟 鎔熔 鎖锁 鎭镇 鏡镜 鐃铙 鐘钟 鐵铁 鐸铎 鑑鉴 鑰钥 鑼锣 鑽钻 鑿凿 長长 門门 閃闪 閉闭 開开 閑闲 間间 閣阁
  閨闺 閫阃 閱阅 閽阍 闃阒 闇暗 闈闱 闊阔 闔阖 闕阙 闚窥 關关 闢辟 陣阵 陰阴 陳陈 陸陆 陽阳 隊队 階阶 隕陨 際际 隣邻 隨随 險险 隱隐 隸隶 隻只 雖虽 雙双 雜杂 離离 難难 雲云 電电 霑沾 霧雾 霽霁 靂雳 靈灵 靑青 靜静
  鞏巩 韓韩 響响 頂顶 頃顷 順顺 須须 預预 頑顽 頓顿 領领 頡颉 頤颐 頭头 頰颊 頸颈 頻频 顆颗 題题 額额 顒颙 顔颜 願愿 顙颡 顚颠 類类 顧顾 顯显 風风 飄飘 飛飞 飢饥 飪饪 飮饮 飯饭 飽饱 飾饰 餅饼 養养 餌饵
  餗𫗧 餘余 饋馈 饌馔 饑饥 饒饶 馬马 馮冯 馳驰 馴驯 駁驳 騎骑 騰腾 騾骡 驅驱 驕骄 驗验 驚惊 驛驿 驟骤 體体 髮发 鬚须 鬧闹 鬪斗 鬱郁 魚鱼 魯鲁 鮒鲋 鮮鲜 鯁鲠 鯉鲤 鰥鳏 鱉鳖 鱗鳞 鳥鸟 鳧凫 鳳凤 鳴鸣 鳶鸢 鴉鸦 鴞鸮 鴨鸭 鴻鸿
  鵝鹅 鵠鹄 鵡鹉 鵬鹏 鵲鹊 鶚鹗 鶯莺 鶴鹤 鶻鹘 鷄鸡 鷺鹭 鸚鹦 鸞鸾 鹵卤 鹹咸 鹽盐 麗丽 麥麦 麪面 黃黄 點点 黨党 黽黾 齊齐 齋斋 齎赍 齒齿 齡龄 齧啮 龍龙 龜龟
`)

/**
 * Left as they are, because the newer form would say something else here:
 * 假 arrive, 拂 go against, 舍 let go, 豫 the hexagram, 辨 and 辯 tell apart and argue, 缺 broken.
 */
const JAPANESE = pairs(`
  乘乗 亂乱 佛仏 來来 傳伝 僞偽 價価 儉倹 兒児 內内 兩両 凉涼 凜凛 剝剥 劍剣 勞労 勸勧 勻匀 卷巻 卽即 參参 吳呉 啞唖 單単 嚴厳 囊嚢 圈圏 國国 圍囲 圓円 圖図 團団 堯尭 塡填 增増 墮堕 壓圧 壞壊 壯壮 壽寿
  奧奥 娛娯 學学 實実 寫写 寬寛 寶宝 將将 專専 對対 尙尚 屬属 峽峡 巖巌 巢巣 帶帯 廚厨 廢廃 廣広 廳庁 强強 彈弾 彎弯 徑径 從従 徵徴 德徳 悅悦 惠恵 惡悪 愼慎 慘惨 應応 懷懐 戰戦 戲戯 戶戸 拔抜 拜拝
  挾挟 插挿 搖揺 搜捜 擇択 擊撃 擔担 據拠 擧挙 收収 效効 敎教 數数 斷断 旣既 晉晋 晝昼 曆暦 曉暁 會会 條条 榮栄 槪概 樂楽 樓楼 樞枢 樣様 橫横 權権 歡歓 步歩 歲歳 歷歴 歸帰 殘残 殼殻 毁毀
  每毎 氣気 沒没 涉渉 淚涙 淨浄 淸清 淺浅 渴渇 溪渓 溫温 滯滞 滿満 潛潜 澤沢 濕湿 濟済 濤涛 燈灯 燒焼 營営 爐炉 爭争 爲為 狀状 狹狭 獨独 獵猟 獸獣 玆茲 甁瓶 畫画 當当 疊畳 瘦痩 癡痴 發発 盜盗 盡尽
  眞真 硏研 碎砕 祿禄 禮礼 稅税 稱称 稻稲 穩穏 竊窃 竝並 絲糸 經経 綠緑 緖緒 緣縁 縱縦 總総 繩縄 繫繋 繼継 續続 纖繊 聰聡 聲声 聽聴 肅粛 胄冑 脫脱 膽胆 臟臓 臺台 與与 舊旧 艷艶 萬万 薰薫 藏蔵 藝芸
  藥薬 處処 虛虚 號号 蟲虫 蠟蝋 蠶蚕 裝装 覺覚 觀観 觸触 說説 證証 譯訳 譽誉 讀読 變変 讓譲 豐豊 貳弐 賣売 踐践 輕軽 轉転 辭辞 遞逓 遲遅 邊辺 郞郎 鄕郷 醉酔 醫医 醬醤 釋釈 銳鋭 錄録
  錢銭 鍊錬 鎭鎮 鐵鉄 閱閲 關関 陷陥 隨随 險険 隱隠 雙双 雜雑 靈霊 靑青 靜静 頰頬 顚顛 顯顕 飮飲 餘余 驅駆 驗験 驛駅 體体 髮髪 鬪闘 鱉鼈 鷄鶏 鹽塩 麥麦 麪麺 黃黄 黑黒 默黙 點点 黨党 齊斉 齋斎 齒歯 齡齢 龍竜
  龜亀
`)

/** 乾 stays, but dried meat and what is dry are other words. */
const DRIED = /乾(?=[胏肉燥脯亢枯]|卦，爲鱉)/g
/** 舍 stays, but a house is another word. */
const HOUSE = /(?<=[屋田宅驛南])舍/g
/** 徵 becomes 征, but as a note of the scale it stays. */
const NOTE = /征(?=[音羽])/g
/** 假 stays, but what is borrowed or false is another word. */
const BORROWED = /假(?=[象道眞])/g
/** Taken apart, these need their old form: only 德 holds 一心, only 廣 holds 黃, 豐 two 丰, 國 a 戈 and 歸 a 止. */
const TAKEN_APART = [[/徳(?=[」』]字|建名立)/g, '德'], [/広(?=明)/g, '廣'], [/豊(?=』)/g, '豐'], [/国(?=」字謂)/g, '國'], [/帰(?=」則)/g, '歸']]
/** Japanese sets the classics with two marks only, and lets speech follow a comma. */
const BEFORE_SPEECH = /：(?=「)/g
const JAPANESE_MARKS = new Map([['，', '、'], ['；', '。'], ['？', '。'], ['！', '。']])

/** Every character of GB 2312: the common simplified ones and no traditional form. */
const COMMON = new Set(
  new TextDecoder('gbk').decode(
    Uint8Array.from(Array.from({ length: 72 }, (_, row) => Array.from({ length: 94 }, (_, cell) => [0xb0 + row, 0xa1 + cell])).flat(2)),
  ),
)
/** Rarer ones that are right as well. 輹 輮 繘 頄 have no simplified form that phones show. */
const RARE = new Set('邅鞶咥愬夬咷晢㧑颙胏菑畬輹豮稊洊窞𬙊脢鼫嗃頄姤柅蹢禴洟藟臲卼繘甃𫗧虩衎刲蔀沬茀𦈡袽〇馵蓏螣鸮鵩旉筤輮迍沚乂趯勑乀筥浥蝃蝀濊')

const convert = (text, forms) => Array.from(text, (character) => forms.get(character) ?? character).join('')

export const toSimplified = (text) => convert(text.replace(DRIED, '干'), SIMPLIFIED).replace(NOTE, '徵')
export const toJapanese = (text) => {
  const newer = convert(text.replace(HOUSE, '舎').replace(BORROWED, '仮').replace(BEFORE_SPEECH, '、'), JAPANESE)
  return TAKEN_APART.reduce((mixed, [form, older]) => mixed.replace(form, older), convert(newer, JAPANESE_MARKS))
}

/** A text or a record of texts with every text in the forms that a converter gives. */
export const inScript = (value, converter) => JSON.parse(converter(JSON.stringify(value)))

/** Languages that print the classics, and how the received text gets their forms. */
export const SCRIPTS = { 'zh-CN': toSimplified, 'ja-JP': toJapanese, 'ko-KR': (text) => text }

/** Characters of these texts that no table knows: a form that is missing here, or a slip of the pen. */
export const unknownIn = (text) => [...new Set(toSimplified(text).match(/\p{Script=Han}/gu))].filter((character) => !COMMON.has(character) && !RARE.has(character)).join('')
