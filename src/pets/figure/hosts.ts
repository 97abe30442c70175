import { PAGES } from '@/core/pages'

/** The pages that the pet comes along to, and how many taps one of the user's counts for there. */
export const HOSTS: Readonly<Record<string, number>> = {
  [PAGES.home]: 1,
  [PAGES.learn]: 2,
  [PAGES.profile]: 2,
  [PAGES.divination]: 2,
  [PAGES.result]: 2,
  [PAGES.shop]: 2,
  [PAGES.achievements]: 2,
  [PAGES.checkIn]: 1,
  [PAGES.history]: 1,
  [PAGES.guide]: 1,
  [PAGES.meihuaDetail]: 1,
  [PAGES.guaDetail]: 1,
  [PAGES.baguaOverview]: 1,
  [PAGES.gua64Overview]: 1,
  [PAGES.about]: 1,
  [PAGES.agreement]: 1,
  [PAGES.privacy]: 1,
  [PAGES.disclaimer]: 1,
  [PAGES.legal]: 1,
}
