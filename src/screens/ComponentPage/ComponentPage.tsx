/*
 * Renders a gallery of shared components inside a navigation container of its own. The first
 * screen has a bar that switches language and theme mode, and below it draws the entries of
 * `samples`, each in a card under its title. The second screen, `DemoPage`, takes its title and
 * header from the route's params. Back events from `pageAddress` pop this stack, and changes of
 * the stack are reported to `pageAddress` in return.
 */
import { NavigationContainer, useNavigationContainerRef } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { observer } from 'mobx-react'
import { type ReactNode, useContext, useEffect } from 'react'
import { ScrollView, Text, TouchableOpacity, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { NavBarTitle } from '@/panel-kit/componentKit/BigTitlePage'
import { DemoPage, type DemoPageParams } from '@/panel-kit/componentKit/demos/Index'
import { pageAddress } from '@/platform/pageAddress'
import { useStore } from '@/stores/context'
import { useDarkMode } from '@/theme/darkMode'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { ThemeManager } from '@/theme/ThemeManager'
import { samples } from './samples'

/**
 * Each key serves three times: as React key, as the button's text and as the value handed to
 * `updateLanguage`.
 */
const LANGUAGES = ['zh', 'en', 'de']

/** Shows every shared component in its states, in light and dark mode. */
const Components = observer(function Components() {
  const dark = useDarkMode()
  // Read while rendering inside `observer`, so a new language key draws the page again. The
  // samples then mount afresh and lose their local state, such as a typed text or a pressed bar.
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  // Without a provider of safe area insets the context is null, and the bar gets no padding at the
  // top.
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
              {/* Keyed by language, so that a change redraws the texts. */}
              <Sample key={language.key} />
            </View>
          </View>
        ))}
      </ScrollView>
    </View>
  )
})

/**
 * `Components` opens without params, but `DemoPage` can't: its header options read
 * `params.scrollY` and `params.title` directly.
 */
const Stack = createStackNavigator<{ Components: undefined; DemoPage: DemoPageParams }>()

/** For developers of the app. The sample pages of the panels' kit open as screens of their own. */
export function ComponentPage() {
  const navigation = useNavigationContainerRef()
  // Registers once, which is enough because the ref object stays the same and is asked about the
  // stack only when a back event arrives. On the first screen `canGoBack()` is false and nothing
  // is popped.
  useEffect(() => pageAddress.onBack(() => navigation.canGoBack() && navigation.goBack()), [])
  const styles = sheet.useDynamicStyle()
  // `Number(canGoBack())` gives 0 on the first screen and 1 on any deeper one, so it tells whether
  // there is a way back, not how deep the stack is. React Navigation would set the browser's title
  // by itself, hence the disabled `documentTitle`.
  return (
    <NavigationContainer
      ref={navigation}
      documentTitle={{ enabled: false }}
      onStateChange={() => pageAddress.show('ComponentPage', Number(navigation.canGoBack()))}
    >
      <Stack.Navigator screenOptions={{ headerMode: 'float' }}>
        <Stack.Screen name="Components" component={Components} options={{ headerShown: false }} />
        <Stack.Screen
          name="DemoPage"
          component={DemoPage}
          options={({ route: { params } }) => ({
            headerStyle: styles.header,
            headerTintColor: styles.headerTitle.color,
            headerShadowVisible: false,
            headerTitleAlign: 'center',
            headerTitleStyle: { fontSize: 17, fontWeight: '600' },
            headerBackButtonDisplayMode: 'minimal',
            headerTitle: params.scrollY
              ? () => <NavBarTitle scrollY={params.scrollY}>{params.title}</NavBarTitle>
              : params.title,
          })}
        />
      </Stack.Navigator>
    </NavigationContainer>
  )
}

/**
 * The chosen style stands last in the array, so its colour and weight win over those of
 * `choiceText`. Otherwise the entry is `false`, which React Native skips.
 */
function Choice(props: { chosen: boolean; onPress: () => void; children: ReactNode }) {
  const styles = sheet.useDynamicStyle()
  return (
    <TouchableOpacity accessibilityRole="button" style={styles.choice} onPress={props.onPress}>
      <Text style={[styles.choiceText, props.chosen && styles.chosen]}>{props.children}</Text>
    </TouchableOpacity>
  )
}

/**
 * The components above use this constant before its line, which works because they read it only
 * when they render, after the module has run. Of `headerTitle`, the navigator takes just the
 * colour.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.screenBackgroundGaryColor },
  bar: {
    flexDirection: 'row',
    paddingHorizontal: 8,
    backgroundColor: DynamicColors.navBarColor,
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  header: { backgroundColor: DynamicColors.navBarColor },
  headerTitle: { color: DynamicColors.navTitleColor },
  space: { flex: 1 },
  choice: { minWidth: 44, height: 44, paddingHorizontal: 8, alignItems: 'center', justifyContent: 'center' },
  choiceText: { fontSize: 15, color: DynamicColors.subTitleTextColor },
  chosen: { color: DynamicColors.tintColor, fontWeight: '600' },
  content: { padding: 16, paddingBottom: 48 },
  group: { marginBottom: 24 },
  heading: { fontSize: 13, marginBottom: 8, marginLeft: 4, color: DynamicColors.subTitleTextColor },
  card: { borderRadius: 16, padding: 16, backgroundColor: DynamicColors.cardBackgroundColor },
})
