/*
 * Starts the app in London's time zone with a timed scene planted in the home, and expects no PUT
 * request to addresses with scenes or scheduler in them.
 */
import { homes } from '../sandbox/homes.ts'
import { expect, openHome, test } from './app.ts'

test.use({ timezoneId: 'Europe/London' })

test('who opens the app on a journey leaves the scenes at home as they are', async ({ page, sandbox }) => {
  const [home] = homes(sandbox.world).of('1001')
  const timing = { id: 1, time: '08:00', repeat: ['mon'], remark: '', zone: 1 }
  const scene = { id: 900, homeId: home.id, name: '早', remark: '{}', open: true, also: false, actions: [] }
  home.autoScenes.push({ ...scene, conditionTiming: [timing] } as never)
  const saved: string[] = []
  page.on('request', (request) => {
    if (request.method() === 'PUT') saved.push(request.url())
  })
  await openHome(page, sandbox)
  // Nothing signals a request that stays away, so it gets three seconds to appear.
  await page.waitForTimeout(3000)
  expect(saved.filter((url) => /scenes|scheduler/.test(url))).toEqual([])
})
