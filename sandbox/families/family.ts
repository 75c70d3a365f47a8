import type { Account } from '../accounts.ts'
import type { ApplianceFields } from '../appliances/appliance.ts'
import type { HomeFields, Room } from '../homes.ts'
import type { Language } from '../language.ts'
import type { Baby } from '../resources/babies.ts'

type Person = Partial<Account> & Pick<Account, 'uid' | 'phone' | 'phoneCode' | 'nickName'>

interface FamilyAppliance extends ApplianceFields {
  /** The owner's name for it, and the owner's room in which it is. */
  name?: string
  room?: string
}

interface FamilyScene {
  name: string
  icon: string
  /** The values that each appliance is sent, by its MAC. */
  steps: Record<string, Record<string, unknown>>
  /** Shown on the home's first page. */
  shown?: boolean
}

export interface FamilyHome extends Partial<HomeFields> {
  owner: string
  name: string
  rooms: Pick<Room, 'name' | 'icon'>[]
  /** Who else lives here, by account, with the name that the owner gives them. */
  others?: Record<string, string>
  scenes?: FamilyScene[]
  /** Who is called when something is wrong at home. */
  contacts?: { name: string; areaCode: string; mobile: string }[]
}

interface FamilyBaby extends Pick<Baby, 'name' | 'gender'> {
  parent: string
  /** Age in days, below zero until it is born. */
  days: number
  /** What its bottle is called, if it has one. */
  bottle?: string
  /** What it drinks besides breast milk, from which age in days on. */
  formulas?: { from: number; brand: string; series: string; price: number }[]
}

interface FamilyNotice {
  to: string
  /** MAC of the appliance that it comes from. */
  from: string
  text: string
  hoursAgo: number
  read?: boolean
}

/** A text message or call about an appliance's alarm, which was paid with coins. */
interface FamilyAlarmMessage {
  to: string
  /** MAC of the appliance. */
  from: string
  isCall?: boolean
  /** The number that got the message or call. */
  consumer: string
  hoursAgo: number
}

/** All that one family has. Each resource takes its part from here when a world begins. */
export interface Family {
  language: Language
  /** Phones reach appliances over Bluetooth and Wi-Fi only within their own town. */
  town: string
  /** The country of its phone numbers, such as "US". */
  country: string
  /** The first one is the demo account. */
  people: Person[]
  babies: FamilyBaby[]
  homes: FamilyHome[]
  appliances: FamilyAppliance[]
  notices: FamilyNotice[]
  alarmMessages: FamilyAlarmMessage[]
  /** The accounts that are offered the report of 2025, and the kind of year that it shows. */
  reports: Record<string, 'a year without milk boost' | 'a year with milk boost' | 'no pumpings'>
}
