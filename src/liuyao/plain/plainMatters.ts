/** The matters that the plain reading has words of its own for. */
export type PlainMatter =
  | 'qiucai'
  | 'jiaoyi'
  | 'qiuming'
  | 'qiumou'
  | 'hunyin'
  | 'zhufang'
  | 'chuxing'
  | 'renshi'
  | 'yejian'
  | 'wushe'
  | 'shengchan'
  | 'yinshi'
  | 'tianshi'
  | 'fenmu'
  | 'chouka'
  | 'manghe'
  | 'zhuixing'
  | 'jibing'
  | 'guansong'
  | 'shiwu'
  | 'xingren'
  | 'guzhang'

/** Matter ids of old readings. */
export const plainLegacyCategories: Readonly<Record<string, PlainMatter>> = {
  career: 'qiuming',
  wealth: 'qiucai',
  love: 'hunyin',
  exam: 'qiuming',
  health: 'jibing',
}
