import { expect, test } from 'vitest'
import { init } from '@/core/i18n'
import { matterQuestion, offeredMatters } from './divinationTypeI18n'

test('a few matters ask by themselves, and no other does', async () => {
  await init('zh-CN')
  const { common, others } = offeredMatters()
  const questions = [...common, ...others].flatMap((type) => (matterQuestion(type) ? [[type.id, matterQuestion(type)]] : []))
  expect(questions).toEqual([
    ['chouka', '占测这次抽卡能否抽到心仪角色'],
    ['manghe', '占测这次拆盒能否开出隐藏款式'],
    ['zhuixing', '占测这次追星能否如愿见到偶像'],
  ])
})

test('nine matters are offered at once, the others on request', async () => {
  await init('zh-CN')
  const { common, others } = offeredMatters()
  expect(common.map(({ id }) => id).join(' ')).toBe('qiucai hunyin qiuming qiumou jibing zhufang chouka manghe zhuixing')
  expect(others.map(({ id }) => id).join(' ')).toBe('jiaoyi yejian renshi guansong shengchan shiwu chuxing xingren wushe yinshi tianshi fenmu')
})
