import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { RequestResult } from '@/services/request/types'

export interface RecordPage<T> {
  records?: T[]
  /** Number of pages. Without it the list ends with the first page that has no new rows. */
  pages?: number
  /** Number of rows on all pages. */
  total?: number
}
/** Requests a page, counted from 1. `matters` returns false once a later request has replaced this one. */
export type AskPage<T> = (
  page: number,
  size: number,
  matters: () => boolean,
) => Promise<RequestResult<RecordPage<T>>>
type Id = string | number

/** A list that the server sends page by page. Only the answer to the latest request is used. */
export class PagedList<T> {
  rows: T[] = []
  /** `loading` while there is nothing to show: a reload keeps the rows, or the empty list, on the screen. */
  state: 'loading' | 'failed' | 'ready' = 'loading'
  isLoadingMore = false
  /** The next page couldn't be loaded. */
  isMoreLost = false
  hasMore = false
  ask: AskPage<T>
  readonly #idOf: (row: T) => unknown
  readonly #size: number
  #page = 0
  /** The server's `total` with the latest page. */
  #total: number | undefined
  #turn = 0
  /** A reload from the first page on is under way. */
  #isReloading = false
  /** The list's end was reached during a reload. FlatList reports that only once, so the next page has to follow. */
  #isMoreDue = false
  /** The rows belong to another query than the one that is being loaded, or may lack what was saved since. */
  isOutdated = false

  /** `size` rows have to fill the screen: otherwise the list may never ask for the next page. */
  constructor(ask: AskPage<T>, idOf = (row: T) => (row as { id?: unknown }).id, size = 10) {
    this.ask = ask
    this.#idOf = idOf
    this.#size = size
    makeAutoObservable(this, { rows: observableRef, ask: false }, { autoBind: true })
  }

  /** Reloads the list. Its rows stay until the answer; outdated ones go even if that fails. */
  load(isOutdated = false) {
    this.isOutdated ||= isOutdated
    if (this.isOutdated || this.state === 'failed') this.state = 'loading'
    // Reloads as many pages as are shown, so that the scroll position stays.
    return this.read(1, this.isOutdated ? 1 : Math.max(1, this.#page))
  }

  more() {
    if (this.#isReloading) this.#isMoreDue = this.rows.length > 0
    else if (this.hasMore && !this.isLoadingMore) return this.read(this.#page + 1)
  }

  change(id: Id, fields: Partial<T>) {
    return this.put(this.rows.map((row) => (this.#idOf(row) === id ? { ...row, ...fields } : row)))
  }

  remove(id: Id) {
    return this.put(this.rows.filter((row) => this.#idOf(row) !== id))
  }

  /** Shows a change that the server has saved. A running reload starts again, since its answer may lack the change. */
  private put(rows: T[]) {
    // Makes `read` notice that the rows of the next page have moved, whatever `total` comes with it.
    if (rows.length < this.rows.length) this.#total = Number.POSITIVE_INFINITY
    this.rows = rows
    if (this.#isReloading) return this.load()
  }

  clear() {
    this.#turn += 1
    this.rows = []
    this.#page = 0
    this.hasMore = this.isLoadingMore = this.isMoreLost = this.isOutdated = false
    this.#isReloading = this.#isMoreDue = false
    this.state = 'loading'
  }

  /** Loads the first `many` pages again, or one further page. */
  private async read(page: number, many = 1) {
    const turn = ++this.#turn
    const matters = () => turn === this.#turn
    const isReload = page === 1
    this.#isReloading = isReload
    this.isLoadingMore = !isReload
    this.isMoreLost = false
    let answer = await this.ask(page, many * this.#size, matters)
    // Rows were deleted: those that have moved from this page to the one before it would be skipped.
    const hasMoved = !isReload && answer.success && (answer.data?.total ?? 0) < (this.#total ?? 0)
    if (hasMoved && matters()) answer = await this.ask(1, page * this.#size, matters)
    if (!matters()) return
    const before = this.rows.length
    const isMoreDue = this.#isMoreDue
    runInAction(() => {
      if (answer.success) {
        const isWhole = isReload || hasMoved
        this.take(answer.data ?? {}, isWhole ? 1 : page, isWhole ? [] : this.rows)
        // The server may send fewer rows than requested.
        this.#page = many > 1 || hasMoved ? Math.floor(this.rows.length / this.#size) : page
      } else if (this.isOutdated) {
        this.rows = []
        this.#page = 0
        this.hasMore = false
      }
      this.isMoreLost = !isReload && !answer.success
      this.isLoadingMore = this.isOutdated = this.#isReloading = this.#isMoreDue = false
      this.state = answer.success || this.rows.length ? 'ready' : 'failed'
    })
    // FlatList doesn't report its end again if the list hasn't grown.
    if (isReload ? isMoreDue : answer.success && this.rows.length === before) await this.more()
    return answer
  }

  private take({ records, pages, total }: RecordPage<T>, page: number, kept: T[]) {
    this.#total = total
    const known = new Set(kept.map(this.#idOf))
    const added = (records ?? []).filter((row) => {
      const id = this.#idOf(row)
      return !known.has(id) && known.add(id)
    })
    this.rows = [...kept, ...added]
    this.hasMore = pages === undefined ? added.length > 0 : page < pages
  }
}
