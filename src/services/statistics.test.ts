/*
 * Checks how durations are rounded, and that the decorators post first and then run the method
 * with its own `this` and arguments.
 */
import { clickStatisticsEvent, pageEndStatistics, pageShowStatistics, StatisticsUtil } from './statistics'

// Half steps round up: 250 / 500 = 0.5 becomes 1, which gives "0.5s", while 249 falls to 0.
test.each([
  [1000, 1000, '0s'],
  [0, 249, '0s'],
  [0, 250, '0.5s'],
  [0, 750, '1s'],
  [0, 1234, '1s'],
  [0, 1250, '1.5s'],
  [0, 61000, '61s'],
])('from %i to %i it took %s', (start, end, text) => expect(StatisticsUtil.timeDiff(start, end)).toBe(text))

test('decorated methods post their event and still run', () => {
  const post = jest.spyOn(StatisticsUtil, 'postCalculateEvent')
  // With the start at 10,000 this is 32,300 ms: 64.6 halves round to 65, so "32.5s".
  jest.spyOn(Date, 'now').mockReturnValue(42_300)
  class Page {
    statisticsParams = undefined
    pageEndStatisticsParams = { id: 'AddDevicePageTime', extra: { productKey: 'a1' } }
    pageStartTime = 10_000

    @clickStatisticsEvent({ id: 'SelectHomeCount' })
    press(times: number) {
      return [this.pageStartTime, times]
    }

    @pageShowStatistics()
    show() {}

    @pageEndStatistics()
    end() {}
  }
  const page = new Page()
  expect(page.press(2)).toEqual([10_000, 2])
  page.show()
  page.end()
  expect(post.mock.calls).toEqual([
    [{ id: 'SelectHomeCount' }],
    [{ id: 'AddDevicePageTime', extra: { productKey: 'a1', times: '32.5s' } }],
  ])
})
