import { React, Screen } from '../names.ts'
import { Action } from './Button.tsx'
import { usePanel } from './context.ts'
import { words } from './words.ts'

/** Something that the app was asked for. */
export interface Asked<T> {
  /** Nothing until it has come. */
  data?: T
  hasFailed?: boolean
  load: () => Promise<void>
}

/** Asks when the part opens, at each return to the app, and whenever `load` is called. What is there outlives a failure. */
export function useAsked<T>(ask: () => Promise<{ success: boolean; data?: T }>): Asked<T> {
  const [answer, setAnswer] = React.useState<Omit<Asked<T>, 'load'>>({})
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

/** In place of what hasn't come: it is on its way, or can be asked for again. */
export function Waiting({ of: { hasFailed, load } }: { of: Asked<unknown> }) {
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
