import { on } from '@/core/eventBus'

/**
 * Counts what achievements ask for, wherever it happens, and looks for new ones whenever something of the account has changed.
 * Their rules come when the first page has settled, and take up what has happened until then.
 */
export function followDeeds(settled: Promise<unknown>) {
  const rules = async () => {
    await settled
    return import('./checkAchievements')
  }
  const check = async () => (await rules()).checkSoon()
  on('reading:shown', async (reading) => (await rules()).recordDivination(reading))
  on('history:shown', async ({ total, favorites }) => (await rules()).recordHistoryStats(total, favorites))
  on('record:changed', ({ owner }) => owner === 'account' && void check())
  on('app:show', check)
  void check()
}
