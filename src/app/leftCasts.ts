import { freshPans } from '@/liuyao/board/panRecords'
import { freshReadings } from '@/meihua/readingRecords'

/** The app may have been closed between a cast and its page. The history gets it all the same. */
export function keepLeftCasts() {
  freshReadings.take()
  freshPans.take()
}
