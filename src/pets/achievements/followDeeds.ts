import { on } from '@/core/eventBus'
import './unlockNews'

/**
 * Counts what achievements ask for, wherever it happens, and looks for new ones whenever something of the account has changed.
 * Their rules come when the first page has settled, and take up what has happened until then.
 */
export function followDeeds(settled: Promise<unknown>) {
  const rules = async () => {
    await settled
    return import('./checkAchievements')
  }
  const check = () => void rules().then(({ checkSoon }) => checkSoon())
  on('reading:shown', (reading) => void rules().then(({ recordDivination }) => recordDivination(reading)))
  on('history:shown', ({ total, favorites }) => void rules().then(({ recordHistoryStats }) => recordHistoryStats(total, favorites)))
  on('record:changed', ({ owner }) => owner === 'account' && check())
  on('app:show', check)
  check()
}
