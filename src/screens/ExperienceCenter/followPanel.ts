import { reaction } from 'mobx'
import { translate } from '@/config/i18n/translate'
import { Toast } from '@/services/toast'
import { TemplateStatus, type Templates } from '@/stores/Templates'

const { WaitInit, Downloading, Success } = TemplateStatus
/** The whole hundred is seen before the panel opens. */
const REST = 500

const tell = (progress: number) => Toast.loading(`${translate('LOADING')} ${progress}%`)

/** Tells of a panel's way to the phone, from its next step on. `onEnd` hears whether it is there. */
export function followPanel(templates: Templates, key: string, onEnd: (isThere: boolean) => void) {
  let timer: ReturnType<typeof setTimeout> | undefined
  const stop = reaction(
    () => templates.data.get(key),
    ({ status, progress } = { status: WaitInit, progress: 0 } as never) => {
      if (status === WaitInit) return tell(0)
      if (status === Downloading) return tell(progress)
      stop()
      if (status !== Success) return onEnd(false)
      tell(100)
      timer = setTimeout(onEnd, REST, true)
    },
  )
  return () => {
    stop()
    clearTimeout(timer)
    Toast.hideLoading()
  }
}
