/*
 * Checks that a value a panel stores can be read back, and that each result also reaches the
 * callback, after a null first argument.
 */
import { stores } from '@/stores/registry'
import { TemplateService } from './TemplateService'

test('results of the panel’s storage are also given to callbacks', async () => {
  const service = new TemplateService(stores, { device: { mac: 'A', productKey: 'B' }, templateId: 'T1' })
  const said = jest.fn()
  await service.asyncSetStorage('mode', '2', said)
  expect(await service.asyncGetStorage('mode', said)).toBe('2')
  expect(said.mock.calls).toEqual([
    [null, undefined],
    [null, '2'],
  ])
})
