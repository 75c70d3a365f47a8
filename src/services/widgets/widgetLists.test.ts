/*
 * Checks that widget lists follow the home's devices and that entries and single switches come out
 * sorted.
 */
import { getWidgetAndroidConfigList, getWidgetConfigList } from './widgetLists'

test('widgets only list existing devices, with their present names', () => {
  const deviceList = { data: [{ mac: 'AA', productKey: 'pump', name: 'New name' }] }
  // The MAC differs in case from the one in the device list and must still match.
  const pump = {
    mac: 'aa',
    productKey: 'pump',
    name: 'Old name',
    sort: 2,
    config: [{ sort: 5 }, { sort: 1 }],
  }
  const first = { ...pump, sort: 1 }
  // Same MAC but another product, so no device matches.
  const gone = { ...pump, productKey: 'maker' }
  const list = getWidgetConfigList([pump, gone, first], deviceList)
  expect(list.map(({ name, sort }) => [name, sort])).toEqual([
    ['New name', 1],
    ['New name', 2],
  ])
  expect(getWidgetAndroidConfigList([pump], deviceList).map(({ oneConfig }) => oneConfig.sort)).toEqual([
    1, 5,
  ])
})
