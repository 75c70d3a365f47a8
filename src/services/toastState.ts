import { makeAutoObservable, observableRef } from 'mobx'
import { frontPage, nextPlace } from './layers'
import { navigation } from './navigation'

export interface ShownText {
  text: string
  /**
   * Position among the open layers. Dialogs that open later lie above the loading box, so that they can be answered.
   */
  place: number
}

interface LoadingTask extends ShownText {
  /** Key of the page on which the work began: the loading box shows only there. */
  page?: string
}

export interface Banner extends ShownText {
  type: 'success' | 'error' | 'info'
  title: string
  /** When it appeared. */
  since?: number
}

/** The readable text of a message. Panels also pass whole answers and errors, which have it in `message`. */
export function asText(given: unknown): string {
  const text = typeof given === 'object' ? (given as Error | null)?.message : given
  return typeof text === 'string' || typeof text === 'number' ? String(text) : ''
}

/** The banner and the loading box of the moment; `Messages` draws them above everything that is open. */
class ToastState {
  banner: Banner | undefined = undefined
  /** All work that somebody waits for. The box shows the text of the latest on the visible page. */
  private tasks: LoadingTask[] = []

  constructor() {
    makeAutoObservable<this, 'tasks'>(
      this,
      { banner: observableRef, tasks: observableRef },
      { autoBind: true },
    )
  }

  get loading() {
    const page = frontPage()?.key
    return this.tasks.findLast((work) => work.page === page)
  }

  setBanner(banner?: Banner) {
    this.banner = banner
  }

  /** Shows the loading box. With `before`, the result of an earlier call, it only changes that one's text. */
  load(text: unknown, before?: ShownText) {
    const isThere = before && this.tasks.includes(before)
    const work: LoadingTask = {
      page: navigation.routes().at(-1)?.key,
      place: nextPlace(),
      ...(isThere && before),
      text: asText(text),
    }
    this.tasks = [...this.tasks.filter((other) => other !== before), work]
    return work
  }

  end(work?: ShownText) {
    this.tasks = this.tasks.filter((other) => other !== work)
  }
}

export const toastState = new ToastState()
