import { observer } from 'mobx-react'
import { type ReactNode, useContext } from 'react'
import { ScrollView, Text, TouchableOpacity, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { useStores } from '@/stores/context'
import { useDarkMode } from '@/theme/darkMode'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { ThemeManager } from '@/theme/ThemeManager'
import { samples } from './samples'

const LANGUAGES = ['zh', 'en', 'de']

/** Every shared component in its states, to be looked at in both modes. For people who build the app. */
export const ComponentPage = observer(function ComponentPage() {
  const dark = useDarkMode()
  const { language } = useStores()
  const styles = sheet.useDynamicStyle()
  return (
    <View style={styles.page}>
      <View style={[styles.bar, { paddingTop: useContext(SafeAreaInsetsContext)?.top ?? 0 }]}>
        {LANGUAGES.map((key) => (
          <Choice key={key} chosen={language.key === key} onPress={() => language.updateLanguage({ key })}>
            {key}
          </Choice>
        ))}
        <View style={styles.space} />
        <Choice chosen={!dark} onPress={() => ThemeManager.selectMode('light')}>
          Light
        </Choice>
        <Choice chosen={dark} onPress={() => ThemeManager.selectMode('dark')}>
          Dark
        </Choice>
      </View>
      <ScrollView contentContainerStyle={styles.content}>
        {samples.map(({ title, Sample }) => (
          <View key={title} testID={title} style={styles.group}>
            <Text style={styles.heading}>{title}</Text>
            <View style={styles.card}>
              {/* A change of language draws the texts anew. */}
              <Sample key={language.key} />
            </View>
          </View>
        ))}
      </ScrollView>
    </View>
  )
})

function Choice(props: { chosen: boolean; onPress: () => void; children: ReactNode }) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="button" style={styles.choice} onPress={props.onPress}>
      <Text style={[styles.choiceText, props.chosen && styles.chosen]}>{props.children}</Text>
    </TouchableOpacity>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  bar: {
    flexDirection: 'row',
    paddingHorizontal: 8,
    backgroundColor: DynamicColors.navBarColor,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  space: { flex: 1 },
  choice: { minWidth: 44, height: 44, paddingHorizontal: 8, alignItems: 'center', justifyContent: 'center' },
  choiceText: { fontSize: 15, color: DynamicColors.subTitleTextColor },
  chosen: { color: DynamicColors.tintColor, fontWeight: '600' },
  content: { padding: 16, paddingBottom: 48 },
  group: { marginBottom: 24 },
  heading: { fontSize: 13, marginBottom: 8, marginLeft: 4, color: DynamicColors.subTitleTextColor },
  card: { borderRadius: 16, padding: 16, backgroundColor: DynamicColors.cardBackgroundColor },
})
