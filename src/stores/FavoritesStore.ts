import { makeAutoObservable } from 'mobx'
import type { FavoriteRecord } from '@/services/rest/homes'
import * as api from '@/services/rest/homes'
import type { RootStores } from './registry'

/** The scenes that the current home shows on its first page. Changes appear once the homes have been reloaded. */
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
