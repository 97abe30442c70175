/** Pairs such as "龙竜 财財", each a character and what stands for it. */
const pairs = (list: string) => list.split(' ').map((pair): [string, string] => [pair.charAt(0), pair.slice(1)])

/** What a Japanese or Korean reader sees for a Chinese character that no phrase covers. */
export const CHARACTER_FORMS: Readonly<Record<string, readonly (readonly [string, string])[]>> = {
  'ja-JP': [
    ['变卦', '変卦'],
    ['伏藏', '伏蔵'],
    ...pairs(
      '克剋 藏蔵 飞飛 应応 变変 绝絶 财財 孙孫 亲親 气気 灵霊 兽獣 龙竜 龟亀 齿歯 战戦 单単 员員 业業 务務 专専 导導 读読 买買 ' +
        '卖売 钱銭 铁鉄 错錯 钟鐘 阅閲 转転 软軟 银銀 关関 样様 轮輪 让譲 给給 对対 经経 现現 进進 说説 时時 泽沢 离離 兑兌 观観 ' +
        '丰豊 济済 归帰 蛊蠱 贲賁 颐頤 遁遁 涣渙 节節 过過 讼訟 师師 谦謙 复復 损損 渐漸 忧憂 虑慮 权権 势勢 实実 质質 书書 为為',
    ),
  ],
  'ko-KR': [
    ...pairs(
      '专전 业업 丰풍 为위 书서 买매 亲친 克극 兑태 关관 兽수 务무 势세 单단 卖매 变변 员원 复복 孙손 实실 对대 导도 师사 应응 ' +
        '归귀 忧우 战전 损손 时시 权권 样양 气기 泽택 济제 涣환 渐점 灵영 现현 离리 经경 给급 绝절 节절 藏장 虑려 蛊고 观관 让양 ' +
        '讼송 说설 读독 谦겸 财재 质질 贲비 转전 轮륜 软연 过과 进진 遁둔 钟종 钱전 铁철 银은 错착 阅열 颐이 飞비 齿치 龙룡 龟귀',
    ),
    ['伏藏', '복장'],
    ['变卦', '변괘'],
    ['休囚', '휴수'],
    ['土局', '토국'],
  ],
}
