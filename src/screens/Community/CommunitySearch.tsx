/*
 * Takes a search text from the field, a suggestion or the history; all of these end in `search`,
 * which stores the keyword, passes it to `onSearch` and closes the page. Suggestions stand below
 * the field if there are any, otherwise the history, and a hint if that is empty too. The results
 * aren't shown here: they are up to the receiver of `onSearch`.
 */
import { useEffect, useState } from 'react'
import { Pressable, ScrollView, StyleSheet, TouchableOpacity, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { HeaderBackButton } from '@/components/buttons/HeaderBackButton'
import { TextButton } from '@/components/buttons/TextButton'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { useLeave } from '@/components/hooks/useLeave'
import { Drawing } from '@/components/pictures/SvgIcon'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { getCommunitySuggestions } from '@/services/rest/explore'
import { DarkModeProvider } from '@/theme/darkMode'
import { FontText } from '@/theme/FontText'
import { DARK, GREY } from './look'
import { addToHistory, clearHistory, readHistory } from './searchHistory'

/**
 * Milliseconds without a change before the server is asked; each change of the trimmed text starts
 * the wait again.
 */
const TYPING_PAUSE = 300

/** The server's suggestions for a text that hasn't changed for a moment. */
function useSuggestions(text: string) {
  // Trimmed, so that a space typed at the end causes no new request.
  const wanted = text.trim()
  const [suggestions, setSuggestions] = useState<string[]>([])
  useEffect(() => {
    if (!wanted) return setSuggestions([])
    // Belongs to this one run of the effect. If "mi" has been sent and the text becomes "milk",
    // the cleanup sets the flag of "mi" to false, and its answer is ignored even if it arrives
    // last.
    let isLatest = true
    const timer = setTimeout(async () => {
      const { success, data } = await getCommunitySuggestions(wanted)
      // A failure or missing data empties the list, so that suggestions for an earlier text don't
      // remain.
      if (isLatest) setSuggestions((success && data) || [])
    }, TYPING_PAUSE)
    // Clearing the timer stops a request that hasn't been sent yet; the flag deals with one that
    // is already under way. Both also apply when the page closes.
    return () => {
      isLatest = false
      clearTimeout(timer)
    }
  }, [wanted])
  // The effect empties the state only after a render, so this check hides old suggestions in the
  // very render in which the text becomes empty.
  return wanted ? suggestions : []
}

/**
 * The list is empty until the stored one has been read. `add` shows what `addToHistory` returns,
 * so the order of the words is decided there and not here.
 */
function useHistory() {
  const [history, setHistory] = useState<string[]>([])
  useEffect(() => void readHistory().then(setHistory), [])
  const add = async (keyword: string) => setHistory(await addToHistory(keyword))
  // Empties the shown list at once, without waiting for the stored one.
  const clear = () => {
    setHistory([])
    void clearHistory()
  }
  return { history, add, clear }
}

/**
 * A function can't be kept in a saved navigation state. Without `onSearch`, a search still stores
 * the keyword and closes the page.
 */
type Props = ScreenProps<{ onSearch: (keyword: string) => void }>

export default function CommunitySearch({ route }: Props) {
  const [text, setText] = useState('')
  const suggestions = useSuggestions(text)
  const { history, add, clear } = useHistory()
  const { top } = useSafeAreaInsets()
  const leave = useLeave()
  // The default is for the field and its button. They call `search()` inside an arrow function,
  // since an event passed as `wanted` would have no `trim`.
  const search = (wanted = text) => {
    const keyword = wanted.trim()
    // A text of nothing but spaces leaves the page open and isn't stored.
    if (!keyword) return
    setText(keyword)
    // Not awaited, so that closing doesn't wait for the storage.
    void add(keyword)
    // Called before `leave`, so that the receiver has the keyword by the time this page closes.
    route.params?.onSearch?.(keyword)
    leave()
  }
  // With `keyboardShouldPersistTaps`, the first tap on a word counts while the keyboard is open;
  // by default it would only close the keyboard. Suggestions are keyed by their text, so each
  // should occur once.
  return (
    <DarkModeProvider mode="light">
      <View style={[styles.page, { paddingTop: top }]}>
        <View style={styles.head}>
          <HeaderBackButton onPress={leave} />
          <View style={styles.field}>
            <Drawing name="AppPofileSearch" width={20} height={20} fill={GREY} />
            <PlainTextInput
              autoFocus
              {...testID('SEARCH_TEXT')}
              accessibilityLabel={translate('搜索')}
              returnKeyType="search"
              value={text}
              onChangeText={setText}
              onSubmitEditing={() => search()}
              style={styles.input}
            />
          </View>
          <TextButton
            {...testID('SEARCH_BUTTON')}
            style={styles.button}
            textStyle={styles.buttonText}
            onPress={() => search()}
          >
            {translate('搜索')}
          </TextButton>
        </View>
        <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
          {suggestions.length ? (
            suggestions.map((suggestion) => (
              <Pressable
                key={suggestion}
                accessibilityRole="button"
                {...testID('SUGGESTION')}
                style={styles.suggestion}
                onPress={() => search(suggestion)}
              >
                <Drawing name="AppPofileSearch" width={18} height={18} fill={GREY} />
                <FontText numberOfLines={1} style={styles.suggested}>
                  {suggestion}
                </FontText>
              </Pressable>
            ))
          ) : history.length ? (
            <History words={history} onPick={search} onClear={clear} />
          ) : (
            <FontText style={styles.hint}>{translate('输入关键词搜索帖子')}</FontText>
          )}
        </ScrollView>
      </View>
    </DarkModeProvider>
  )
}

interface HistoryProps {
  words: string[]
  onPick: (word: string) => void
  onClear: () => void
}

/**
 * The words serve as keys too, so `words` should hold no duplicates. `onPick` gets the word itself
 * and not the press event, which lets `search` be passed in directly.
 */
const History = ({ words, onPick, onClear }: HistoryProps) => (
  <>
    <View style={styles.heading}>
      <FontText fontFamily="SHM" style={styles.title}>
        {translate('搜索历史')}
      </FontText>
      <TouchableOpacity
        accessibilityRole="button"
        {...testID('CLEAR_HISTORY')}
        accessibilityLabel={translate('DELETE')}
        style={styles.bin}
        onPress={onClear}
      >
        <Drawing name="CommunityBin" width={20} height={20} fill={GREY} />
      </TouchableOpacity>
    </View>
    <View style={styles.tags}>
      {words.map((word) => (
        <Pressable
          key={word}
          accessibilityRole="button"
          {...testID('SEARCHED')}
          style={styles.tag}
          onPress={() => onPick(word)}
        >
          <FontText numberOfLines={1} style={styles.tagText}>
            {word}
          </FontText>
        </Pressable>
      ))}
    </View>
  </>
)

/**
 * The bin is 44 points wide for the finger, but its icon only 20, which leaves 12 on each side;
 * the margin of -12 brings the icon in line with the content's right edge. A tag is at most as
 * wide as the row, so a long word is cut off.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: '#fff' },
  head: { flexDirection: 'row', alignItems: 'center', paddingLeft: 16, paddingVertical: 8 },
  field: {
    flex: 1,
    minWidth: 0,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 14,
    borderRadius: 22,
    backgroundColor: '#F4F4F5',
  },
  input: { flex: 1, minWidth: 0, height: 44, fontSize: 15, color: DARK },
  button: { minHeight: 44, paddingHorizontal: 16, justifyContent: 'center' },
  buttonText: { fontSize: 16, color: DARK },
  content: { paddingHorizontal: 16, paddingBottom: 24 },
  suggestion: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    borderBottomWidth: 1,
    borderBottomColor: '#F1F1F2',
  },
  suggested: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 20, color: DARK },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  title: { fontSize: 16, lineHeight: 22, color: DARK },
  bin: { width: 44, height: 44, marginRight: -12, alignItems: 'center', justifyContent: 'center' },
  tags: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tag: {
    minHeight: 44,
    maxWidth: '100%',
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderRadius: 22,
    backgroundColor: '#F4F4F5',
  },
  tagText: { fontSize: 14, lineHeight: 19, color: DARK },
  hint: { marginTop: 80, fontSize: 15, lineHeight: 22, textAlign: 'center', color: GREY },
})
