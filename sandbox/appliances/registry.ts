import type { World } from '../world.ts'
import type { Appliance } from './appliance.ts'

/** The name, remark and room that one account has given to an appliance. */
export interface Place {
  uid: string
  /** The appliance's `id`. */
  appliance: string
  name: string
  /** JSON text of an object. */
  remark: string
  /** Without a home the appliance is in the account's first one, without a room in the home's default room. */
  homeId?: number
  roomId?: number
  hidden: boolean
  /** When this record was made, in milliseconds. */
  since: number
}

/** The places of all accounts. The accounts that may use an appliance are its `users`. */
class Registry {
  readonly places: Place[] = []
  private readonly world: World

  constructor(world: World) {
    this.world = world
  }

  /** The account's place for an appliance, made when there is none yet. */
  place(uid: string, { id }: Pick<Appliance, 'id'>): Place {
    const known = this.places.find((place) => place.uid === uid && place.appliance === id)
    if (known) return known
    const place = { uid, appliance: id, name: '', remark: '', hidden: false, since: this.world.now() }
    this.places.push(place)
    return place
  }

  /** Removes the places of accounts that may no longer use the appliance. */
  tidy({ id, users }: Pick<Appliance, 'id' | 'users'>) {
    const left = this.places.filter((place) => place.appliance !== id || users.has(place.uid))
    this.places.splice(0, this.places.length, ...left)
  }
}

export const registry = (world: World) => world.slice('registry', () => new Registry(world))
