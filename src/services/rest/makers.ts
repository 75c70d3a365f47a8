import { ports } from '../ports'
import { aepRequest } from '../request/aepRequest'
import { oAuthApiRequest } from '../request/openApi'
import { pathSegment as at } from '../request/path'
import {
  filled,
  flag,
  id,
  listOf,
  number,
  type ReadAs,
  readData,
  readList,
  record,
  text,
} from '../request/readers'

/** A maker that the platform knows. */
export type RemoteManufacturer = ReadAs<typeof remoteManufacturer>
const remoteManufacturer = record(
  { id, manufacturerName: filled },
  {
    manufacturerDisplayName: text,
    manufacturerLogo: text,
    /** 1 if the maker isn't available yet. */
    manufacturerStatus: number,
    /** Whether the maker's appliances are reached through an account of its own cloud. */
    oauth: flag,
    productKeys: listOf(text),
    manufacturerDesc: text,
    mobile: text,
    website: text,
    storeUrl: text,
  },
)

/** An account of a maker's cloud that somebody has added to a home. */
export type ThirdPartyAccount = ReadAs<typeof thirdPartyAccount>
const thirdPartyAccount = record({ manufacturer: filled, muserId: text })

/** An appliance of a maker's account. Without a MAC it is bound to somebody else. */
export type MakerDevice = ReadAs<typeof makerDevice>
const makerDevice = record({ sno: filled }, { name: text, mac: text, hide: flag })

interface AccountKey {
  manufacturer: string
  mUserId: string
  homeId: string | number
}

const ACCOUNTS = 'app/smart_home/manufacturers'
const accountQuery = ({ manufacturer, mUserId, homeId }: AccountKey) =>
  `manufacturer=${encodeURIComponent(manufacturer)}&mUserId=${encodeURIComponent(mUserId)}&homeId=${at(homeId)}`

const get = (path: string) => oAuthApiRequest(`${path}?lang=${at(ports.languageKey())}`, { method: 'GET' })

export const getBrandList = () =>
  get('oauth/manufacturers/list').then(readData(record({ data: listOf(remoteManufacturer) })))
export const getBrandInfo = (id: string | number) => get(`oauth/oauth/manufacturers/${at(id)}/info`)

export const getThirdUser = ({ homeId }: Pick<AccountKey, 'homeId'>) =>
  aepRequest(`${ACCOUNTS}?homeId=${at(homeId)}`, { method: 'GET' }).then(readList(thirdPartyAccount))

export const getUserDevice = ({ roomId, ...account }: AccountKey & { roomId: string | number }) =>
  aepRequest(`${ACCOUNTS}/devices?${accountQuery(account)}&roomId=${at(roomId)}`, { method: 'GET' }).then(
    readList(makerDevice),
  )

export const unbindUser = (account: AccountKey) =>
  aepRequest(`${ACCOUNTS}?${accountQuery(account)}`, { method: 'DELETE' })
