/**
 * What may be seen, heard or felt at the moment of casting, kind by kind.
 * Readings store an omen's place in this list, and every language lists its own texts in the same order:
 * an entry may be reworded, but never moved, added or taken out.
 */
const KINDS: readonly string[] = [
  // The eight directions: a person, a sound, a light, a thing, a movement, stillness, wind, a cloud, a bird, the direction's own thing
  `东来青衣 东邻鸡鸣 东窗初白 东墙倚梯 东帘自卷 东院无声 东风入户 东天云涌 东檐鹊噪 东园木秀
   南来红衣 南街锣响 南窗日满 南阶遗扇 南楼旗展 南巷人静 南风送暖 南山云起 南枝莺啼 南灶火旺
   西来老僧 西寺钟鸣 西窗残照 西席空杯 西门忽开 西厢寂寂 西风卷叶 西岭云沉 西林鸦归 西溪石出
   北来黑衣 北巷犬吠 北斗高悬 北壁悬弓 北窗纸动 北屋深寂 北风叩门 北天云黑 北雁南飞 北井水满
   东南客至 东南笛起 东南灯亮 东南见伞 东南舟动 东南波平 东南风软 东南云薄 东南燕来 东南堆木
   东北童来 东北斧声 东北星明 东北遗靴 东北车行 东北雪静 东北风寒 东北云低 东北鹤飞 东北见山
   西南妇来 西南牛鸣 西南霞起 西南陶瓮 西南尘起 西南田静 西南风湿 西南云厚 西南鸠鸣 西南新土
   西北翁来 西北号角 西北电光 西北圆镜 西北马驰 西北城寂 西北风紧 西北云散 西北鹰旋 西北铁器`,

  // Above, below and the centre: a thing, a sound, a light, a movement
  `梁上悬篮 楼上足音 檐上月光 头上叶落
   阶下遗钱 地下水声 门下透光 桌下猫动
   堂中香炉 庭中人语 室中烛明 池中鱼跃`,

  // Single colours, each on the thing that shows it: blue and green, red, yellow, white, black
  `青衫 青瓦 碧竹 翠羽 绿苔 蓝布 柳色
   朱门 红伞 赤鲤 丹枫 绛帐 红烛 红豆
   黄犬 黄绢 金橘 杏旗 黄泥 黄菊 麦浪
   白马 白瓷 素笺 银簪 霜瓦 雪梅 白帆
   乌篷 墨池 玄猫 黑伞 皂靴 漆匣 鸦羽`,

  // Colours in pairs and mixed
  `红墙白雪 粉墙黛瓦 青山白云 黄叶青苔 朱栏碧水 紫燕黄泥 白鹭青田 乌云金边 绿酒红炉 黑白对弈
   红纸墨字 黄袍紫带 青袍白发 红鞋绿裤 碧瓦朱檐 金鳞赤尾 蓝衣白领 红线银针 青花白瓶 墨菊黄蕊
   白瓣红心 绿荷红莲 紫藤灰墙 黄狗白爪 黑猫金眼 白马红缨 黄土青苗 素绢朱印 赤豆白米 青杏黄梅
   蓝夜橙灯 碧海红日 青中透黄 白里泛红 赤黄成橙 蓝黄化绿 红蓝染紫 墨入清水 五色杂陈 七色琉璃
   彩线缠臂 花布拼被 染缸翻蓝 斑竹点点 杂花满篮`,

  // Brightness and darkness
  `灯花忽爆 烛火骤暗 云开见日 日入云中 一室皆明 一室忽暗 晨光满案 暮色入门 月上墙头 月隐云后
   星光满天 夜深无星 萤火一点 灯灭复明 半夜灯亮 长廊昏暗 井底天光 窗隙微光 镜中闪光 波面碎金
   刀口寒光 雪夜通明 雷前天暗 火光照壁 夜路无灯 炉中余烬 屋角暗影 树影满地 墙影西移 天色将明`,

  // Contrasts of depth, brightness and warmth
  `近浓远淡 上明下暗 内暗外明 左明右暗 半墙日影 清浊分流 深绿浅绿 深红浅红 浓墨淡墨 新漆旧木
   旧衣新补 明窗暗室 暗巷明灯 冷月暖灯 冷茶热炉 暖阳残雪 雪里炭红 冰下水流 日暖风凉 杯暖手凉
   前晴后雨 山明水暗 黑炭红心 浅滩深潭 半面向火`,

  // The numbers one to fifty
  `一盏灯 两只燕 三炷香 四方桌 五瓣梅 六角亭 七弦琴 八卦镜 九连环 十字路
   十一层塔 十二生肖 十三弦筝 十四夜月 十五月圆 十六两秤 十七字诗 十八罗汉 十九路棋 二十枚钱
   二十一阶 二十二页 二十三骑 二十四桥 二十五弦 二十六字 二十七步 二十八宿 二十九日 三十年酒
   三十一响 三十二子 三十三天 三十四号 三十五里 三十六计 三十七度 三十八斤 三十九楼 四十双筷
   四十一分 四十二码 四十三人 四十四岁 四十五度 四十六座 四十七行 四十八灯 四十九蓍 大衍五十`,

  // Hundred, thousand, ten thousand, zero, half, single, pair, odd, even, whole
  '百家灯 千层浪 万点星 零点钟 半轮月 独行人 双飞蝶 单号门 双号座 整匹布',

  // Doubled digits, beginning, middle, end, extremes, full and waning, round and square, long and short, large and small, many and few
  `门牌六六 车牌八八 票尾三三 重九登高 书翻首页 队首回头 居中而坐 半途歇脚 书至末页 队尾赶来 高楼极顶 深井见底
   杯满将溢 月盈中天 月缺一角 圆桌满座 方砖铺地 外圆内方 长绳垂地 短烛将尽 大船入港 小鞋一双 人多如市 客少席空`,

  // Sounds of metal, wood, water, fire, a drum, earth and stone
  `铜锣响 檐铃响 古钟长鸣 剪刀落地 铁匠锤声 铜盆坠响 钥匙叮当 刀剑相击 马铃渐近 银铃轻摇
   木鱼声 劈柴声 敲门声 木梯吱呀 门轴作响 竹杖点地 更夫击柝 伐木丁丁 算盘噼啪
   滴水声 泉水响 摇橹声 檐雨滴阶 辘轳汲水 溪流淙淙 潮声渐起 水沸壶鸣 倒水入缸
   爆竹声 炭裂声 柴火噼啪 炉火呼呼 油锅炸响 烛芯轻爆 火柴一划
   鼓声急 鼓三通 暮鼓沉沉 战鼓齐鸣 拨浪鼓响 腰鼓成队 鼓声骤停
   夯土声 凿石声 石磨隆隆 碎石滚落 瓦片坠地 石落井中 墙土剥落`,

  // People: voices
  `闻人笑语 隔墙哭声 有人唤名 孩童读书 妇人唱歌 老者咳嗽 二人争吵 低声耳语 沿街叫卖 一声叹息
   众人喝彩 婴儿初啼 远处呼喊 有人道谢`,

  // People: arrivals from the eight directions, departures toward four
  `信使东来 商人南来 道士西来 猎户北来 东南媒至 东北匠至 西南医至 西北官至
   旅人东去 学子南去 骆驼西去 车队北去`,

  // People: ways of walking
  '疾步而过 缓步徐行 跛足而行 奔跑追赶 踮脚轻走 并肩同行 倒退而行 徘徊门外 扶杖上坡 赤足踏水',

  // People by age and by trade
  `白发老翁 老妇携孙 壮年挑担 少年骑马 少女簪花 童子牧牛 孕妇缓行 双生姐妹
   郎中背箱 木匠量材 裁缝引线 渔夫收网 农人插秧 书生赶考 屠夫磨刀 厨子颠勺
   瓦匠上房 花农卖花 货郎进村 船家撑篙 僧人化缘 士兵列队 先生执卷 邮差送信`,

  // People: gestures and acts
  `拱手相迎 挥手作别 点头应允 摇头不语 掩口而笑 低头拾物 抬头望天 伸手指路 拍案而起 握手言和
   转身离去 整衣正冠 搔首踌躇 双手递物 系紧鞋带 抱臂旁观`,

  // Things in a room: writing tools, tea and wine vessels, furniture, lamps and candles
  `笔落地 墨未干 砚台积水 镇纸压信 印章缺角 毛笔开叉 白纸铺案 书夹红叶 信封未拆 墨溅衣袖
   茶已凉 酒满杯 茶梗竖立 杯底余茶 壶嘴朝客 茶盏缺口 酒坛开封 空壶倒置 双杯并列 酒洒桌面 葫芦挂壁 壶盖轻合
   竹帘卷 空椅一把 桌脚不稳 抽屉半开 屏风折起 柜门紧锁 席上无人 床帐低垂 铜镜蒙尘 箱底旧衣
   灯芯长 油将尽 双烛并燃 烛泪堆积 灯罩熏黑 灯笼高挂 残烛一截 案头孤灯`,

  // Household machines and phones
  `电话响 门铃响 冰箱嗡鸣 风扇慢转 空调滴水 闹钟骤响 电视雪花 电台换歌 水壶跳闸 洗衣已毕
   手机没电 手机震动 屏幕亮起 打印卡纸 电灯闪烁`,

  // Sky and weather
  `红日初升 落日衔山 新月如钩 月晕生风 流星划过 彩虹横天 日重晕 鱼鳞云 春雷初动 闪电破空
   细雨如丝 骤雨倾盆 雨过天晴 大雪纷飞 晨雾锁江 霜满草叶 冰雹击瓦 旋风卷尘 晚霞满天 露湿石阶`,

  // Plants
  `梅初绽 柳抽芽 竹开花 桃花落 莲出水 菊傲霜 兰吐香 笋破土 枯木逢春 老松挺立
   藤缠古树 瓜熟蒂落 石榴裂口 落叶满径 小草顶石 稻穗低垂 银杏金黄 牡丹盛开 水仙含苞 昙花夜放`,

  // Birds, insects and animals
  `喜鹊登枝 乌鸦夜啼 燕归巢 双雁齐飞 鸡上树 蜘蛛结网 蚁搬家 蝴蝶入室 蜻蜓点水 蜜蜂绕花
   蟋蟀鸣 龟伸头 蛇过路 猫洗脸 犬摇尾 马长嘶 牛回头 羊跪乳 鼠出洞 蛙入户`,

  // What moves, falls or sounds by itself, startled creatures, sudden stops
  `门自开 窗自掩 轮自转 书页自翻 帘无风动 杯盏自移 秋千自荡 空椅自摇 灯影自晃 旗杆自颤
   画轴自坠 花瓶自倒 枯枝自折 梁尘自落 发簪自滑 碗碟自裂 衣扣自脱 熟果自坠 珠串自散
   琴弦自鸣 空钟自响 地板自响 空瓮自鸣 柜中异响 锅盖自跳
   宿鸟惊飞 马惊脱缰 鹿惊回首 鱼惊潜底 猫惊弓背 羊群惊散
   钟摆忽停 蝉声忽止 歌声中断 车轮急停`,

  // Traffic and transport, lifts and doors, traffic lights, navigation
  `列车进站 末班车走 飞机掠过 救护车过 婚车成队 单车倒地 汽笛长鸣 船靠岸 电梯开 电梯满员
   车门夹衣 闸机放行 绿灯亮 红灯停 黄灯闪 前方堵车 导航掉头 导航失声 抵达终点 走错出口`,

  // Notices of phones and apps: payments and shopping, messages and media, check-ins and health readings
  `收款已到账 快递已签收 外卖已送达 余额已不足 订单已取消 商品已售罄 优惠明天到期 付款成功 扫码失败 退款到账 购物车满 红包拆开
   对方正在输入 消息已被撤回 视频缓冲不动 新好友申请 邮件被退回 照片被点赞 群里抢红包 验证码过期 未读消息 语音留言 未接来电 旧照重现
   随机播歌 直播开始 热搜更新 密码错误
   今日已打卡 步数破一万 睡眠评分很高 连续签到 心率偏快 久坐提醒 喝水提醒`,

  // Auspicious signs
  `喜鹊报喜 灯花结彩 紫气东来 凤凰来仪 瑞雪丰年 鲤跃龙门 并蒂双莲 燕筑新巢 喜蛛垂帘 枯井涌泉
   甘露降庭 祥云绕屋 丹桂飘香 拾得铜钱 贵人登门 喜帖送到 蝙蝠入堂 白鹤绕庭 五谷满仓 合家团圆`,

  // Inauspicious signs
  '乌鸦绕屋 镜面破裂 筷子折断 灯盏倾覆 旗杆折断 夜半狐鸣 白虹贯日 屋梁开裂 井水变浊 供酒打翻',

  // Strange smells, cold, heat, sounds and shadows
  '异香扑鼻 焦味忽来 背脊发凉 掌心忽热 耳中蜂鸣 墙现怪影 灯下双影',

  // Inner feelings and sudden insight
  '眼皮跳 心头一紧 忽然安心 莫名忧虑 忽忆故人 灵光一闪 豁然开朗 心如止水',
]

export const OMENS: readonly string[] = KINDS.flatMap((kind) => kind.trim().split(/\s+/))
