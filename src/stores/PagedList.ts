import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { RequestResult } from '@/services/request/types'

export interface PageOf<T> {
  records?: T[]
  /** Left out: there are more until a page brings nothing new. */
  pages?: number
  /** Number of rows on all pages. */
  total?: number
}
/** Pages count from 1. `matters` turns false when the list has asked again meanwhile and will drop this answer. */
export type AskPage<T> = (
  page: number,
  size: number,
  matters: () => boolean,
) => Promise<RequestResult<PageOf<T>>>
type Id = string | number

/** Rows that the server gives page by page. Only the latest question counts. */
export class PagedList<T> {
  rows: T[] = []
  /** `loading` while there is nothing to show: a reload keeps the rows, or the empty list, on the screen. */
  state: 'loading' | 'failed' | 'ready' = 'loading'
  /** The last reload has failed: the rows shown may be out of date. */
  isOld = false
  isLoadingMore = false
  /** The page after the rows didn't come. */
  isMoreLost = false
  hasMore = false
  ask: AskPage<T>
  readonly #idOf: (row: T) => unknown
  readonly #size: number
  #page = 0
  /** The server's `total` with the latest page. */
  #total: number | undefined
  #turn = 0
  /** The rows are being read from the first on. */
  #isAnew = false
  /** Their end came into sight meanwhile, which no list tells twice. */
  #isMoreDue = false
  /** The rows answer another question than the one that is asked. */
  isOther = false

  /** A page of `size` rows is higher than the screen: a list that it doesn't fill may not ask for the next one. */
  constructor(ask: AskPage<T>, idOf = (row: T) => (row as { id?: unknown }).id, size = 10) {
    this.ask = ask
    this.#idOf = idOf
    this.#size = size
    makeAutoObservable(this, { rows: observableRef, ask: false }, { autoBind: true })
  }

  /** As many rows anew as there are. They stay until the answer; those of another question don't outlive its failure. */
  load(isOther = false) {
    this.isOther ||= isOther
    if (this.isOther || this.state === 'failed') this.state = 'loading'
    // Reloads as many pages as are shown, so that the scroll position stays.
    return this.read(1, this.isOther ? 1 : Math.max(1, this.#page))
  }

  more() {
    if (this.#isAnew) this.#isMoreDue = this.rows.length > 0
    else if (this.hasMore && !this.isLoadingMore) return this.read(this.#page + 1)
  }

  /** Puts a new row on top; before the first answer there is no list to put it on. */
  add(row: T) {
    if (this.rows.length || this.state === 'ready') return this.put([row, ...this.rows])
  }

  change(id: Id, fields: Partial<T>) {
    return this.put(this.rows.map((row) => (this.#idOf(row) === id ? { ...row, ...fields } : row)))
  }

  remove(id: Id) {
    return this.put(this.rows.filter((row) => this.#idOf(row) !== id))
  }

  /**
   * Shows a change that the server has saved. A reload under way may have been answered before it, and starts again.
   */
  private put(rows: T[]) {
    // After a deletion the next page finds its rows moved, whatever `total` it brings.
    if (rows.length < this.rows.length) this.#total = Number.POSITIVE_INFINITY
    this.rows = rows
    if (this.#isAnew) return this.load()
  }

  clear() {
    this.#turn += 1
    this.rows = []
    this.#page = 0
    this.hasMore = this.isOld = this.isLoadingMore = this.isMoreLost = this.isOther = false
    this.#isAnew = this.#isMoreDue = false
    this.state = 'loading'
  }

  /** Reads the first `many` pages again, or one further page. */
  private async read(page: number, many = 1) {
    const turn = ++this.#turn
    const matters = () => turn === this.#turn
    const isAnew = page === 1
    this.#isAnew = isAnew
    this.isLoadingMore = !isAnew
    this.isMoreLost = false
    let answer = await this.ask(page, many * this.#size, matters)
    // Rows were deleted: those that have moved from this page to the one before it would be skipped.
    const hasMoved = !isAnew && answer.success && (answer.data?.total ?? 0) < (this.#total ?? 0)
    if (hasMoved && matters()) answer = await this.ask(1, page * this.#size, matters)
    if (!matters()) return
    const before = this.rows.length
    const wasSeen = this.#isMoreDue
    runInAction(() => {
      if (answer.success) {
        const isWhole = isAnew || hasMoved
        this.take(answer.data ?? {}, isWhole ? 1 : page, isWhole ? [] : this.rows)
        // The server may not give as many at once.
        this.#page = many > 1 || hasMoved ? Math.floor(this.rows.length / this.#size) : page
      } else if (this.isOther) {
        this.rows = []
        this.#page = 0
        this.hasMore = false
      }
      this.isMoreLost = !isAnew && !answer.success
      if (isAnew) this.isOld = !answer.success && this.rows.length > 0
      this.isLoadingMore = this.isOther = this.#isAnew = this.#isMoreDue = false
      this.state = answer.success || this.rows.length ? 'ready' : 'failed'
    })
    // A list that didn't grow tells nobody that its end is in sight.
    if (isAnew ? wasSeen : answer.success && this.rows.length === before) await this.more()
    return answer
  }

  private take({ records, pages, total }: PageOf<T>, page: number, kept: T[]) {
    this.#total = total
    const known = new Set(kept.map(this.#idOf))
    const added = (records ?? []).filter((row) => !known.has(this.#idOf(row)))
    this.rows = [...kept, ...added]
    this.hasMore = pages === undefined ? added.length > 0 : page < pages
  }
}
