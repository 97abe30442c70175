/*
 * Follows one event through two good listeners with a failing one between them.
 */
import { expect, test, vi } from 'vitest'
import { emit, on } from './eventBus'

test('an event reaches all who still hear it, in their order, though one of them fails', () => {
  const log = vi.spyOn(console, 'error').mockImplementation(() => {})
  const heard: string[] = []
  const listen = (name: string) => on('app:show', () => void heard.push(name))
  const [stopFirst] = [listen('first'), on('app:show', () => { throw new Error('broken') }), listen('last')]
  emit('app:show')
  emit('app:hide')
  stopFirst!()
  emit('app:show')
  expect(heard).toEqual(['first', 'last', 'last'])
  // The failing listener is logged once for each `app:show`; `app:hide` has no listeners and adds
  // nothing.
  expect(log).toHaveBeenCalledTimes(2)
  log.mockRestore()
})
