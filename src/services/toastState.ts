import { makeAutoObservable, observableRef } from 'mobx'
import { frontPage, nextPlace } from './layers'
import { navigation } from './navigation'

export interface ShownText {
  text: string
  /** What opens after the loading box lies above it: whoever is asked something meanwhile can answer. */
  place: number
}

interface Work extends ShownText {
  /** Key of the page on which it began: the loading box shows only there. */
  page?: string
}

export interface Banner extends ShownText {
  type: 'success' | 'error' | 'info'
  title: string
}

/** Panels also report whole answers and errors: their own message is what can be read. */
export function asText(given: unknown): string {
  const text = typeof given === 'object' ? (given as Error | null)?.message : given
  return typeof text === 'string' || typeof text === 'number' ? String(text) : ''
}

/** The banner and the loading box that are to be seen now; `toast.ts` sets them, and `Messages` draws them above all that is open. */
class ToastState {
  banner: Banner | undefined = undefined
  /** One for each work that somebody waits for; the last one is seen. */
  private works: Work[] = []

  constructor() {
    makeAutoObservable<this, 'works'>(
      this,
      { banner: observableRef, works: observableRef },
      { autoBind: true },
    )
  }

  get loading() {
    const page = frontPage()?.key
    return this.works.findLast((work) => work.page === page)
  }

  setBanner(banner?: Banner) {
    this.banner = banner
  }

  /** A later text of the same work stays where the first one was. */
  load(text: unknown, before?: ShownText) {
    const isThere = before && this.works.includes(before)
    const work: Work = {
      page: navigation.routes().at(-1)?.key,
      place: nextPlace(),
      ...(isThere && before),
      text: asText(text),
    }
    this.works = [...this.works.filter((other) => other !== before), work]
    return work
  }

  end(work?: ShownText) {
    this.works = this.works.filter((other) => other !== work)
  }
}

export const toastState = new ToastState()
