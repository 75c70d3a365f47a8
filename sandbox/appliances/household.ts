import type { ApplianceFields } from './appliance.ts'
import { models } from './models.ts'

const HOME_WIFI = '小满的家'

/** What stands in the demo family's home: appliances in use, and some still in their boxes. */
export const household: ApplianceFields[] = [
  {
    mac: 'A4C138000086',
    model: models.pumpR86,
    did: 'sbxPumpR86000000000001',
    users: { 1001: 'owner' },
  },
  {
    mac: 'A4C138000075',
    model: models.makerN75,
    did: 'sbxMakerN7500000000001',
    users: { 1001: 'owner' },
    ssid: HOME_WIFI,
  },
  {
    mac: 'A4C138009347',
    model: models.steriliserH86,
    did: 'sbxSteriliser000000001',
    users: { 1001: 'owner' },
    ssid: HOME_WIFI,
  },
  {
    mac: 'A4C138006010',
    model: models.warmerW60,
    did: 'sbxWarmerW600000000001',
    users: { 1001: 'owner' },
    ssid: HOME_WIFI,
  },
  { mac: 'A4C138001075', model: models.pump75 },
  { mac: 'A4C138001005', model: models.pumpWearable },
  { mac: 'A4C138001064', model: models.makerN64 },
  // In another home, out of the phone's reach.
  {
    mac: 'A4C138008027',
    model: models.makerN86pro,
    did: 'sbxMakerN86pro00000001',
    users: { 1002: 'owner', 1001: 'control' },
    ssid: '小满爸爸的办公室',
    reachable: false,
  },
  { mac: 'A4C138002008', model: models.pumpK8, users: { 1002: 'owner' }, reachable: false },
]
