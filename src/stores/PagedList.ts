import { makeAutoObservable, observableRef, runInAction } from 'mobx'
import type { RequestResult } from '@/services/request/types'

export interface PageOf<T> {
  records?: T[]
  /** Left out: there are more until a page brings nothing new. */
  pages?: number
}
/** Pages count from 1. */
export type AskPage<T> = (page: number, size: number) => Promise<RequestResult<PageOf<T>>>
type Id = string | number

/** Rows that the server gives page by page. Only the latest question counts. */
export class PagedList<T> {
  rows: T[] = []
  /** Loading: nothing is known yet. What is known, also that there is nothing, is read again in silence. */
  state: 'loading' | 'failed' | 'ready' = 'loading'
  isLoadingMore = false
  /** The page after the rows didn't come. */
  isMoreLost = false
  hasMore = false
  ask: AskPage<T>
  readonly #idOf: (row: T) => unknown
  readonly #size: number
  #page = 0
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
    return this.read(1, true)
  }

  more() {
    if (this.#isAnew) this.#isMoreDue = this.rows.length > 0
    else if (this.hasMore && !this.isLoadingMore) return this.read(this.#page + 1)
  }

  /** What follows has moved up: the last page is read again. */
  remove(id: Id) {
    this.rows = this.rows.filter((row) => this.#idOf(row) !== id)
    if (this.#isAnew) return this.load()
    this.#page = Math.max(0, this.#page - 1)
    this.hasMore = true
    return this.read(this.#page + 1)
  }

  /** For what the server knows by now: an answer that is still on its way may be older. */
  change(id: Id, fields: Partial<T>) {
    this.rows = this.rows.map((row) => (this.#idOf(row) === id ? { ...row, ...fields } : row))
    if (this.#isAnew && this.rows.length) return this.load()
  }

  clear() {
    this.#turn += 1
    this.rows = []
    this.#page = 0
    this.hasMore = this.isLoadingMore = this.isMoreLost = this.isOther = false
    this.#isAnew = this.#isMoreDue = false
    this.state = 'loading'
  }

  private async read(page: number, isAnew = false) {
    const turn = ++this.#turn
    this.#isAnew = isAnew
    this.isLoadingMore = !isAnew
    this.isMoreLost = false
    // Whoever was far down stays there.
    const many = isAnew && !this.isOther ? Math.max(1, this.#page) : 1
    const answer = await this.ask(page, many * this.#size)
    if (turn !== this.#turn) return
    const before = this.rows.length
    const wasSeen = this.#isMoreDue
    runInAction(() => {
      if (answer.success) {
        this.take(answer.data ?? {}, page, isAnew ? [] : this.rows)
        // The server may not give as many at once.
        this.#page = many > 1 ? Math.floor(this.rows.length / this.#size) : page
      } else if (this.isOther) {
        this.rows = []
        this.#page = 0
        this.hasMore = false
      }
      this.isMoreLost = !isAnew && !answer.success
      this.isLoadingMore = this.isOther = this.#isAnew = this.#isMoreDue = false
      this.state = answer.success || this.rows.length ? 'ready' : 'failed'
    })
    // A list that didn't grow tells nobody that its end is in sight.
    if (isAnew ? wasSeen : answer.success && this.rows.length === before) await this.more()
    return answer
  }

  private take({ records, pages }: PageOf<T>, page: number, kept: T[]) {
    const known = new Set(kept.map(this.#idOf))
    const added = (records ?? []).filter((row) => !known.has(this.#idOf(row)))
    this.rows = [...kept, ...added]
    this.hasMore = pages === undefined ? added.length > 0 : page < pages
  }
}
