/*
 * Answers requests about a single appliance, plus the list of those behind a gateway. Each handler
 * is wrapped in `withDevice`, which hands it the appliance and, for the one route that writes,
 * whether the caller may do so. Only the time zones are stored here, apart from the appliance;
 * everything else is read from the appliance at the time of the request.
 */
import { appliances } from '../appliances/appliances.ts'
import { plain, type Resource } from '../http.ts'
import { withDevice } from '../openApi.ts'
import type { World } from '../world.ts'

/** Time zones of the appliances as city ids of the app's table, by `did`. */
const timeZones = (world: World) => world.slice('timeZones', () => new Map<string, string>())

const CHINA_MOBILE = { mcc: '460', mnc: '00' }

/** Data that the platform's open API has about an appliance, for the people who may use it. */
export const openApiDevices: Resource = (app, world) => {
  const ZONE = '/v2/provisions/products/:productKey/devices/:did'
  // "-1" stands for a zone that was never set. The PUT accepts digits only, so it can't be stored
  // as a real choice.
  app.get(
    ZONE,
    withDevice(world, (c, { did }) => plain(c, { timezone_id: timeZones(world()).get(did) ?? '-1' })),
  )
  app.put(
    ZONE,
    withDevice(world, async (c, { did }, canWrite) => {
      // The right to write is checked before the form is read, so a caller without it gets 403
      // even for an invalid form.
      if (!canWrite) return plain(c, { error_code: 9027, error_message: 'Not allowed' }, 403)
      const { timezone_id } = await c.req.parseBody()
      // A missing field turns into the text "undefined" and fails here, as do "-1" and an empty
      // text.
      if (!/^\d+$/.test(String(timezone_id)))
        return plain(c, { error_code: 9015, error_message: 'Form invalid' }, 400)
      timeZones(world()).set(did, String(timezone_id))
      return plain(c, { timezone_id })
    }),
  )

  // The network name is given only for an appliance without a network of its own. The operator
  // codes are filled in only for a cellular one and are empty texts otherwise.
  app.get(
    '/api/otav41_information/:did',
    withDevice(world, (c, { did, ssid, ownNetwork, firmware }) =>
      plain(c, {
        did,
        sta_name: ownNetwork ? '' : ssid,
        ...(ownNetwork === 'cellular' ? CHINA_MOBILE : { mcc: '', mnc: '' }),
        mcu_soft_version: firmware.MCU.soft,
        mcu_hard_version: firmware.MCU.hard,
        module_soft_version: firmware.Module.soft,
        module_hard_version: firmware.Module.hard,
      }),
    ),
  )

  // `cloud.time` is in milliseconds and the answer in whole seconds: 1700000000999 becomes
  // 1700000000.
  app.get(
    '/app/devdata/:did/latest',
    withDevice(world, (c, { did, cloud }) =>
      plain(c, { did, updated_at: Math.floor(cloud.time / 1000), attr: cloud.points }),
    ),
  )

  app.get(
    '/app/devices/:did/slave',
    withDevice(world, (c, gateway) => {
      // An appliance counts if its `gateway` is this very object and it has an `ssid`.
      const all = [...appliances(world()).all.values()].filter((one) => one.gateway === gateway && one.ssid)
      // Without a query the first 20 are returned. `total` counts all of them before the cut: with
      // 45 appliances, a skip of 20 and a limit of 20, the answer holds the 21st to the 40th and a
      // total of 45.
      const [skip, limit] = [Number(c.req.query('skip') ?? 0), Number(c.req.query('limit') ?? 20)]
      return plain(c, {
        meta: { total: all.length },
        objects: all.slice(skip, skip + limit).map(({ did, mac, productKey, online }) => ({
          did,
          mac,
          product_key: productKey,
          is_online: online,
        })),
      })
    }),
  )
}
