/*
 * Checks a conversation with the AI about a reading: streaming, follow-up questions, broken
 * connections, closed pages and missing credits. For a signed-in user, openReading casts a reading
 * by numbers and begin takes it to the first question. The tests then compare what the page shows
 * with the POSTs that the service has recorded for that user, and in places with the turns kept in
 * local storage. Each test registers a user of its own where it needs one, so the counts don't
 * mix.
 */
import { type Page, expect, test } from '@playwright/test'
import { serviceAt } from '../service/testing'
import { castByNumbers, remember, skipGuides, view } from './steps'

const CHAT = '/api/ai/chat'
/**
 * The exact match matters: 问道 is also a part of 问道AI and 继续问道, and a loose match would find the
 * wrong button.
 */
const button = (page: Page, name: string) => view(page).getByRole('button', { name, exact: true })
const answers = (page: Page) => view(page).getByRole('article')
/** What each turn that the AI is told speaks of, as it is stored. */
const storedTurns = (page: Page) =>
  page.evaluate(() => {
    // Reads the first record of the history and reduces each turn to the first keyword found in
    // it. A turn without one gives undefined, and a reading without a conversation gives an empty
    // list.
    const [{ aiConversation }] = JSON.parse(localStorage.getItem('velmora_history')!)
    return ((aiConversation?.conversationHistory ?? []) as { content: string }[]).map(({ content }) => /换工作|动身|往哪边/.exec(content)?.[0])
  })

/** Opens a reading of somebody who has signed in at an earlier run. */
async function openReading(page: Page, baseURL: string) {
  const service = serviceAt(baseURL)
  const user = await service.register()
  await skipGuides(page)
  await remember(page, { vlmq_token: user.token })
  await page.goto('/#/pages/divination/divination?method=number')
  await castByNumbers(page)
  // Counts POSTs alone, so a request to the same path by another method is not taken for a
  // question.
  const questions = async () => (await service.calls({ path: CHAT, for: user.username })).filter(({ method }) => method === 'POST')
  return { service, user, questions }
}

/** From the result to the first answer. */
async function begin(page: Page) {
  await button(page, '问道AI').click()
  await button(page, '问道').click()
  await page.getByRole('dialog').getByRole('button', { name: '继续问道' }).click()
}

async function ask(page: Page, question: string) {
  await page.getByLabel('请输入你的问题').fill(question)
  await page.keyboard.press('Enter')
}

test('an answer streams to its end, can be asked about, and is there tomorrow', async ({ page, baseURL }) => {
  const { questions } = await openReading(page, baseURL!)
  await begin(page)
  await expect(answers(page)).toContainText('这段回答来自开发服务')
  await expect(answers(page)).toContainText('收起思考过程')
  await expect(answers(page)).toContainText('现在能做哪一件事。')
  await expect(answers(page).getByRole('heading', { name: '能换工作吗' })).toBeVisible()
  await expect(button(page, '次卡 2')).toBeVisible()

  await ask(page, '何时动身？')
  await expect(answers(page)).toHaveCount(2)
  await expect(answers(page).last()).toContainText('现在能做哪一件事。')
  // Skips the first question and looks at the second. It has to carry the whole conversation: the
  // opening message with the hexagrams, the answer, and the new question, three messages and no
  // more.
  const [, second] = await questions()
  expect(second!.body).toMatchObject({ reply_language: '简体中文', messages: [{ content: expect.stringContaining('雷火丰之泽火革') }, { role: 'assistant' }, { role: 'user', content: '何时动身？' }] })

  // After a reload the answer has to come from what was kept, and the history has to lead to the
  // same conversation.
  await page.reload()
  await expect(answers(page).last()).toContainText('现在能做哪一件事。')
  await page.goto('/#/package-mascot/pages/history/history')
  await button(page, '有 AI 对话').click()
  await expect(answers(page).first()).toContainText('这段回答来自开发服务')

  // What the network has lost needn't be typed again.
  await page.context().setOffline(true)
  await view(page).getByLabel('请输入你的问题').fill('要不要带伞？')
  await page.keyboard.press('Enter')
  // The question shows in the conversation and yet stays in the field, ready to be sent again.
  await expect(view(page).getByText('要不要带伞？')).toBeVisible()
  await expect(view(page).getByLabel('请输入你的问题')).toHaveValue('要不要带伞？')
})

test('an answer that breaks off is fetched back, though the next question is asked meanwhile', async ({ page, baseURL }) => {
  await openReading(page, baseURL!)
  await begin(page)
  await expect(answers(page)).toContainText('现在能做哪一件事。')
  // The test relies on the marker in this question to have its answer break off.
  await ask(page, '何时动身？ #break-done')
  await expect(answers(page).last()).toContainText('连接断了，正在从服务器取回全文')
  await ask(page, '往哪边走？')
  // The second answer has to be completed in its own place while the third one is written below
  // it.
  await expect(answers(page).nth(1)).toContainText('现在能做哪一件事。')
  await expect(answers(page).nth(1)).not.toContainText('连接断了')
  await expect(answers(page).nth(2)).toContainText('现在能做哪一件事。')
  // A question and its answer speak of the same thing, so three pairs give six entries. Their
  // order shows that the answer fetched late was stored before the question asked after it.
  await expect.poll(() => storedTurns(page)).toEqual(['换工作', '换工作', '动身', '动身', '往哪边', '往哪边'])
})

test('an answer goes on when its page is closed, and is there when it is opened again', async ({ page, baseURL }) => {
  const { questions } = await openReading(page, baseURL!)
  await begin(page)
  await expect(answers(page)).toContainText('你问的是')
  // Leaves as soon as the opening words are there, while the rest is still to come.
  await button(page, '返回').click()
  await button(page, '问道AI').click()
  await expect(answers(page)).toContainText('现在能做哪一件事。')
  await expect(page.getByText('解读写好了')).toBeVisible()
  await expect(answers(page)).toHaveCount(1)
  // A single POST shows that the page picked up the running answer and did not ask a second time.
  expect(await questions()).toHaveLength(1)
})

test('an answer that was paid for is fetched after the app was closed before its first word', async ({ page, baseURL }) => {
  const { user, service, questions } = await openReading(page, baseURL!)
  // The service gets the question, and the app never hears from it.
  await page.route(`**${CHAT}`, (route) => {
    // Other methods must get through, or the answer could not be fetched after the reload.
    if (route.request().method() !== 'POST') return route.continue()
    // The test sends the question itself and reads the answer to its end. The page's own request
    // is neither answered nor passed on, so it hangs until the reload.
    void service.ask(route.request().postDataJSON(), user.token).then((answer) => answer.text())
  })
  await begin(page)
  await expect(answers(page)).toContainText('正在为你解卦')
  // Reloading before the service has recorded the question would leave nothing to fetch.
  await expect.poll(questions).toHaveLength(1)
  await page.reload()
  await expect(answers(page)).toContainText('现在能做哪一件事。')
  expect(await questions()).toHaveLength(1)
  await expect.poll(() => storedTurns(page)).toEqual(['换工作', '换工作'])
})

test('two quick taps ask once, and nobody can ask before the first question is out', async ({ page, baseURL }) => {
  const { service, user, questions } = await openReading(page, baseURL!)
  await service.setAi(user.username, { scenario: 'slow-credits' })
  await button(page, '问道AI').click()
  // Both buttons get two clicks in quick succession, and the count at the end must still be 1.
  await button(page, '问道').dblclick()
  await page.getByRole('dialog').getByRole('button', { name: '继续问道' }).dblclick()
  // This question is turned down with a notice and not kept for later, as the count after the
  // finished answer shows.
  await ask(page, '何时动身？')
  await expect(page.getByText('上一段还在写')).toBeVisible()
  await expect(answers(page)).toContainText('现在能做哪一件事。')
  expect(await questions()).toHaveLength(1)
})

test('without credits nothing is sent, and the way leads back to the reading', async ({ page, baseURL }) => {
  const { service, user, questions } = await openReading(page, baseURL!)
  await service.setAi(user.username, { scenario: 'no-credits' })
  await button(page, '问道AI').click()
  await button(page, '问道').click()
  await expect(page.getByRole('dialog')).toContainText('AI 额度不足：请购买次卡或充值灵石')
  await page.getByRole('button', { name: '返回结果' }).click()
  await expect(page).toHaveURL(/result\?id/)
  expect(await questions()).toHaveLength(0)
})

test('a guest is asked to sign in first, and can go back to his reading', async ({ page }) => {
  await skipGuides(page)
  await page.goto('/#/pages/liuyao/liuyao?manual=1')
  await page.getByLabel('所问何事').fill('能换工作吗')
  // Chooses the same value for each line of the hexagram. all() doesn't wait for elements, but
  // filling the field before it has already waited for the form.
  for (const line of await page.getByRole('radio', { name: '少阳' }).all()) await line.click()
  await page.getByRole('button', { name: '成 卦' }).click()
  await button(page, '问道AI').click()
  await expect(page.getByRole('dialog')).toContainText('登录以后才能用 AI 解卦')
  await page.getByRole('dialog').getByRole('button', { name: '返回' }).click()
  await expect(view(page).getByText('能换工作吗')).toBeVisible()

  await button(page, '问道AI').click()
  await expect(page.getByRole('dialog')).toBeVisible()
  // The browser's way back has to lead to the reading just as the button in the dialog did.
  await page.goBack()
  await expect(page).toHaveURL(/liuyao-result\?id/)
  await expect(view(page).getByText('能换工作吗')).toBeVisible()
})
