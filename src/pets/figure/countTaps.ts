import { recordMascotClick } from '../achievements/achievementTracker'
import { mascotStats } from '../pet/petRecords'

/** A tap on a pet; on some pages it counts for more than one. */
export function countTap(taps = 1) {
  mascotStats.change((stats) => ({ ...stats, totalClicks: stats.totalClicks + taps }))
  recordMascotClick()
}
