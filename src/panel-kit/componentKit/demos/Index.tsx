/*
 * Lists the sample pages and shows the chosen one. A press in `Index` pushes the route 'DemoPage'
 * with the component itself and its title as parameters; `DemoPage` reads the component back from
 * them and renders it. The navigator must therefore know a route of exactly that name. As a
 * component is a function, these parameters can't be serialized.
 */
import type { ComponentType } from 'react'
import { type Animated, ScrollView, Text, TouchableOpacity } from 'react-native'
import { SafeAreaView } from 'react-native-safe-area-context'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { ColorPickerDemo } from './ColorPickerDemo'
import * as pages from './pages'

/**
 * Titles must be unique, because each is also the key of its row. A new sample needs an entry here
 * to appear in the list.
 */
const rows: [string, ComponentType<any>][] = [
  ['CommonBox', pages.CommonBoxDemo],
  ['BigTitlePage', pages.BigTitlePageDemo],
  ['NonePage', pages.NonePageDemo],
  ['CircleboardDemo', pages.CircleboardDemo],
  ['IconButton', pages.IconButtonDemo],
  ['StepSlider', pages.StepSliderDemo],
  ['ColorPickerDemo', ColorPickerDemo],
  ['ChartDemo', pages.ChartDemo],
  ['StepInputDemo', pages.StepInputDemo],
  ['BarSliderDemo', pages.BarSliderDemo],
  ['SwitchSliderDemo', pages.SwitchSliderDemo],
  ['CircleSliderDemo', pages.CircleSliderDemo],
  ['ProgressDemo', pages.ProgressDemo],
  ['SliderDemo', pages.SliderDemo],
  ['ModalDemo', pages.ModalDemo],
]

/**
 * Just the part of the navigation object that is used here. Without one, the list is still drawn,
 * but a press does nothing.
 */
interface Navigation {
  push(name: string, params: object): void
  /** Older versions of React Navigation give parameters by this function. */
  getParam?(name: string): unknown
}

/** The list of sample pages. */
export function Index({ navigation }: { navigation?: Navigation }) {
  const styles = sheet.useDynamicStyle()
  return (
    <SafeAreaView style={styles.page}>
      <ScrollView>
        {rows.map(([title, component]) => (
          <TouchableOpacity
            key={title}
            accessibilityRole="button"
            style={styles.row}
            onPress={() => navigation?.push('DemoPage', { component, title })}
          >
            <Text style={styles.text}>{title}</Text>
          </TouchableOpacity>
        ))}
      </ScrollView>
    </SafeAreaView>
  )
}

/**
 * `Index` sets the first two when it pushes the page; a sample can add more with `setParams`.
 */
export interface DemoPageParams {
  component?: ComponentType<any>
  title: string
  /** Set by the sample of BigTitlePage, for the small title in the header. */
  scrollY?: Animated.Value
}

interface DemoPageProps {
  navigation?: Navigation
  route?: { params?: DemoPageParams }
}

/** Shows one sample, which gets the same properties as this page. */
export function DemoPage(props: DemoPageProps) {
  const { navigation, route } = props
  // If `getParam` exists, its answer counts even when it is undefined; the route's parameters are
  // read only without it. With no component either way, the page stays empty.
  const Component = (navigation?.getParam ? navigation.getParam('component') : route?.params?.component) as
    | ComponentType<any>
    | undefined
  // The properties are passed on whole, since a sample may need `navigation`, as that of
  // BigTitlePage does to set `scrollY`. The top edge is left out, so no inset is added there.
  return (
    <SafeAreaView style={{ flex: 1 }} edges={['left', 'right', 'bottom']}>
      {Component && <Component {...props} />}
    </SafeAreaView>
  )
}

const sheet = QStyleSheet.create({
  page: { flex: 1, backgroundColor: DynamicColors.cardBackgroundColor },
  row: {
    minHeight: 48,
    paddingHorizontal: 16,
    justifyContent: 'center',
    borderBottomWidth: 1,
    borderBottomColor: DynamicColors.borderBottomColor,
  },
  text: { fontSize: 16, color: DynamicColors.titleTextColor },
})
