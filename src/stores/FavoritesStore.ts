import { makeAutoObservable } from 'mobx'
import type { FavoriteRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/homes'
import type { RootStores } from './registry'

/** What the current home shows on its first page. A change shows once the homes have been fetched anew. */
export class FavoritesStore {
  readonly #stores: RootStores

  constructor(stores: RootStores) {
    this.#stores = stores
    makeAutoObservable(this, {})
  }

  get data(): FavoriteRecord[] {
    return this.#stores.homes.curHome.favorites ?? []
  }

  addFavorite = api.addFavorite
  deleteFavorite = api.deleteFavorite
}
