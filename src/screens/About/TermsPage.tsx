/*
 * Asks for the address of the terms in the app's language, adds theme and language to it, and
 * loads it in a `WebPage`. The page starts under a cover with a spinner, which goes once the page
 * has loaded and the injected script has had time to work. A load error swaps the page for a
 * failure view on that cover, and its button starts the load again.
 */
import { useEffect, useState } from 'react'
import { ActivityIndicator, StyleSheet, View } from 'react-native'
import { LoadFailure } from '@/components/loading/LoadState'
import { WebPage } from '@/platform/webPage'
import { getLicense } from '@/services/rest/platform'
import { useStore } from '@/stores/context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { ThemeManager } from '@/theme/ThemeManager'
import { changeWebsiteUrl, termsLanguage } from './termsAddress'
import { getJS } from './termsStyle'

/** The terms of use or the privacy policy: a web page in the app's colours. */
export function TermsPage({ type }: { type: 'agreement' | 'private' }) {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  const [address, setAddress] = useState('')
  // A failure unmounts the `WebPage`, so returning to 'loading' mounts a new one with the same
  // address. Only 'loading' can turn into 'shown', so a late load event can't hide a failure.
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading')

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>
    const lang = termsLanguage(language.key)
    void getLicense({ type, language: lang }).then(({ success, data }) => {
      if (!success) return
      // Gives, for example, an address ending in `?theme=dark&lang=zh`.
      const page = `${changeWebsiteUrl(data.terms_url)}?theme=${ThemeManager.currentMode}&lang=${lang}`
      // Begins to load when the screen has slid in.
      timer = setTimeout(() => setAddress(page), 200)
    })
    return () => clearTimeout(timer)
  }, [type, language])

  return (
    <View style={styles.page}>
      {!!address && state !== 'failed' && (
        <WebPage
          address={address}
          startScript={getJS()}
          // Covers the page until the injected colours have been applied.
          onLoad={() => setTimeout(() => setState((now) => (now === 'loading' ? 'shown' : now)), 100)}
          onError={() => setState('failed')}
        />
      )}
      {state !== 'shown' && (
        <View style={styles.cover}>
          {state === 'loading' ? (
            <ActivityIndicator color={DynamicColors.tintColor.value} />
          ) : (
            <LoadFailure onPress={() => setState('loading')} />
          )}
        </View>
      )}
    </View>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.normalBackgroundColor },
  cover: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.normalBackgroundColor,
  },
})
