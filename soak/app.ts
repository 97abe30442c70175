import { vi } from 'vitest'

/** A whole app of its own, without its pages: two phones share no module. */
export async function loadApp() {
  vi.resetModules()
  const [records, undoLog, storage, historyStore, seed, session, account, cloud, owner, state, backup] = await Promise.all([
    import('@/core/records'),
    import('@/core/undoLog'),
    import('@/platform/store'),
    import('@/core/historyStore'),
    import('@/chance/userSeedRecords'),
    import('@/account/session'),
    import('@/account/sessionRecords'),
    import('@/account/backup/cloudSync'),
    import('@/account/backup/settleOwner'),
    import('@/account/backup/cloudState'),
    import('@/account/backup/backupRecords'),
  ])
  const [settings, checkIn, mascots, levels, wallet, achievements] = await Promise.all([
    import('@/core/settings'),
    import('@/pets/checkIn/doCheckIn'),
    import('@/pets/pet/petRecords'),
    import('@/pets/feeding/levels'),
    import('@/pets/wallet/wallet'),
    import('@/pets/achievements/achievementRecords'),
  ])
  await import('@/app/allRecords')
  const ofAccount = await records.recordsOf('account')

  return {
    ...records, ...historyStore, ...seed, ...session, ...account, ...cloud, ...owner, ...state, ...backup, ...settings, ...checkIn, ...mascots, ...levels, ...wallet, ...achievements,
    ofAccount,
    /** Those that are carried from phone to phone. */
    shared: ofAccount.filter(({ merge }) => merge),
    /** What the app does at its start. */
    start() {
      undoLog.undoUnfinished()
      storage.tellStored(null)
      seed.ensureRegisterDate()
    },
  }
}

export type App = Awaited<ReturnType<typeof loadApp>>
