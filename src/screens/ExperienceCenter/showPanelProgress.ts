import { reaction } from 'mobx'
import { progressText } from '@/config/i18n/progressText'
import { Toast } from '@/services/toast'
import { TemplateStatus, type Templates } from '@/stores/Templates'

const { WaitInit, Downloading, Success } = TemplateStatus
/** Milliseconds for which 100 % is shown before the panel opens. */
const DONE_TIME = 500

const showProgress = (progress: number) => Toast.loading(progressText(progress))

/** Shows the progress of a panel's download, from its next change on. `onEnd` gets the outcome. */
export function showPanelProgress(templates: Templates, key: string, onEnd: (isLoaded: boolean) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = reaction(
    () => templates.data.get(key),
    ({ status, progress } = { status: WaitInit, progress: 0 } as never) => {
      if (status === WaitInit) return showProgress(0)
      if (status === Downloading) return showProgress(progress)
      stop()
      if (status !== Success) return onEnd(false)
      showProgress(100)
      timer = setTimeout(onEnd, DONE_TIME, true)
    },
  )
  return () => {
    stop()
    clearTimeout(timer)
    Toast.hideLoading()
  }
}
