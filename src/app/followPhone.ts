import { on } from '@/core/eventBus'
import { dismissTopLayer } from '@/core/layers'
import { PAGES } from '@/core/pages'
import { switchTab, topFrame } from '@/core/pageStack'
import { secretKeys } from '@/core/records'
import { go } from '@/platform/browserHistory'
import { onPhone } from '@/platform/phone'
import { setTextScale } from '@/platform/screen'
import { keepStoreCopy } from '@/platform/storeCopy'

/** One step back, as the phone's button means it: out of a layer, out of a page, to the home tab, out of the app. */
function stepBack() {
  if (dismissTopLayer()) return
  if (topFrame.value?.index) void go(-1)
  else if (topFrame.value?.path !== PAGES.home) void switchTab(PAGES.home)
  else void onPhone(({ leaveApp }) => leaveApp())
}

/** What only a phone brings: its back button, its size of text, and a store that it may empty. */
export function followPhone() {
  void onPhone(async ({ onBackButton, readTextScale }) => {
    onBackButton(stepBack)
    setTextScale(await readTextScale())
  })
  const copy = keepStoreCopy({ without: secretKeys })
  on('app:hide', () => copy.now())
}
