// Writes src/config/reference/data/operators.json: who runs the mobile networks of the world.
// Run it to take over newer data, after naming the newer version here: node scripts/operators.mjs
import { writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { root } from './lib.mjs'
import { sources } from './sources.mjs'

const networks = sources('operators', 'mcc-mnc-list@1.1.11')('mcc-mnc-list').all()

/** Mainland China, Hong Kong, Macau and Taiwan: their people read these names in Chinese. */
const IN_CHINESE = ['460', '454', '455', '466']
const CHINESE = {
  'China Mobile': '中国移动通信集团有限公司',
  'China Unicom': '中国联合网络通信集团有限公司',
  'China Telecom': '中国电信集团有限公司',
  'Global Star Satellite': '中国移动通信集团有限公司',
  'China Broadnet': '中国广电网络股份有限公司',
  'China Tietong': '中移铁通有限公司',

  'CSL Limited': '香港移动通讯有限公司',
  'CITIC Telecom 1616': '中信国际电讯（信息技术）有限公司',
  'Hutchison Telecom': '和记电讯（香港）有限公司',
  'SmarTone Mobile Communications Limited': '数码通电讯有限公司',
  'China Unicom (Hong Kong) Limited': '中国联通（香港）运营有限公司',
  'China Motion Telecom': '润迅通信国际有限公司',
  'China-Hong Kong Telecom': '中港通电讯有限公司',
  'China Mobile Hong Kong Company Limited': '中国移动香港有限公司',
  PCCW: '电讯盈科有限公司',
  'PCCW-HKT': '香港电讯有限公司',
  '21Vianet Mobile Ltd.': '世纪互联移动有限公司',
  'China Telecom Global Limited': '中国电信国际有限公司',
  'Hong Kong Broadband Network Ltd': '香港宽频网络有限公司',
  'Hong Kong Government': '香港特别行政区政府',

  'Smartone – Comunicações Móveis, S.A.': '数码通流动通讯（澳门）股份有限公司',
  'Companhia de Telecomunicações de Macau, S.A.R.L.': '澳门电讯有限公司',
  'China Telecom (Macau) Company Limited': '中国电信（澳门）有限公司',
  'China Telecom (Macau) Limitada': '中国电信（澳门）有限公司',
  'Hutchison Telephone (Macau), Limitada': '和记电话（澳门）有限公司',

  'Far EasTone Telecommunications Co Ltd': '远传电信股份有限公司',
  'Asia Pacific Telecom': '亚太电信股份有限公司',
  'Vmax Telecom': '威迈思电信股份有限公司',
  'Global Mobile Corp.': '全球一动股份有限公司',
  'LDTA/Chunghwa Telecom': '中华电信股份有限公司',
  'First International Telecom': '大众电信股份有限公司',
  'Tatung InfoComm': '大同电信股份有限公司',
  'Taiwan Star Telecom': '台湾之星电信股份有限公司',
  'Chunghwa Telecom': '中华电信股份有限公司',
  'Mobitai Communications': '东信电讯股份有限公司',
  'Taiwan Mobile Co. Ltd': '台湾大哥大股份有限公司',
  'TransAsia Telecoms': '泛亚电信股份有限公司',
}
/** Additional names by which people know an operator. */
const SHORT = { 'Global Star Satellite': 'China Mobile', 'LDTA/Chunghwa Telecom': 'Chunghwa Telecom' }

const table = {}
/** Some network codes have had several operators; the one at work counts. */
const rank = ({ status }) => (status === 'Operational' ? 0 : 1)
for (const { mcc, mnc, brand, operator } of networks.toSorted((a, b) => rank(a) - rank(b))) {
  if (!/^\d+$/.test(mnc) || !(operator || brand)) continue
  const names = [brand ?? '', operator ?? '']
  if (IN_CHINESE.includes(mcc)) names.push(CHINESE[operator] ?? operator)
  if (SHORT[operator]) names.push(SHORT[operator])
  table[mcc] ??= {}
  table[mcc][mnc] ??= names
}

const rows = Object.entries(table).map(([mcc, own]) => {
  const sorted = Object.entries(own).sort(([a], [b]) => (a < b ? -1 : 1))
  return `"${mcc}":${JSON.stringify(Object.fromEntries(sorted))}`
})
writeFileSync(join(root, 'src/config/reference/data/operators.json'), `{\n${rows.join(',\n')}\n}\n`)
