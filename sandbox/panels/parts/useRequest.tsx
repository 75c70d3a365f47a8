import { React, Screen } from '../published.ts'
import { Action } from './Button.tsx'
import { usePanel } from './context.ts'
import { words } from './words.ts'

/** Data that the panel requests from the app. */
export interface Requested<T> {
  /** Undefined until the first answer. */
  data?: T
  hasFailed?: boolean
  load: () => Promise<void>
}

/**
 * Requests data when the component mounts, at each return to the app, and when `load` is called. A failure keeps the
 * former data.
 */
export function useRequest<T>(ask: () => Promise<{ success: boolean; data?: T }>): Requested<T> {
  const [answer, setAnswer] = React.useState<Omit<Requested<T>, 'load'>>({})
  const last = React.useRef(0)
  const load = async () => {
    const question = ++last.current
    setAnswer(({ data }) => ({ data }))
    const { success, data } = await ask()
    if (question === last.current) setAnswer((known) => (success ? { data } : { ...known, hasFailed: true }))
  }
  React.useEffect(() => {
    void load()
    const life = Screen.AppState.addEventListener('change', (state) => {
      if (state === 'active') void load()
    })
    return () => life.remove()
  }, [])
  return { ...answer, load }
}

/** Shown until there is data: that it is loading or, after a failure, a button to try again. */
export function RequestState({ of: { hasFailed, load } }: { of: Requested<unknown> }) {
  const { look, localeLanguage } = usePanel()
  const t = words(localeLanguage)
  return (
    <>
      <Screen.Text
        style={{ padding: 16, textAlign: 'center', fontSize: 15, lineHeight: 22, color: look.soft }}
      >
        {t(hasFailed ? 'noRecords' : 'loading')}
      </Screen.Text>
      {hasFailed && <Action label={t('again')} onPress={load} />}
    </>
  )
}
