import { makeAutoObservable, observableRef } from 'mobx'
import { type City, queryCities } from '@/services/rest/weather'

/** The cities of the user's country. */
export class CitiesStore {
  data: City[] | null = null
  /** Initially true: the page that shows the cities requests them when it opens. */
  loading = true

  constructor() {
    makeAutoObservable(this, { data: observableRef }, { autoBind: true })
  }

  async query() {
    this.update({ loading: true, data: null })
    const { success, data } = await queryCities()
    this.update({ loading: false, ...(success && { data }) })
  }

  update(fields: Partial<Pick<CitiesStore, 'data' | 'loading'>>) {
    Object.assign(this, fields)
  }
}
