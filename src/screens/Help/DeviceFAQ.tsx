/*
 * Loads the question groups of one product in the app's language and lists them; a press opens the
 * answer on the FAQ screen. The product key from the route decides what appears: with a key, the
 * groups or else the state of the load, without one the empty message at once. The pressed
 * question travels whole in the navigation parameters, so the FAQ screen reads its answer from
 * there.
 */
import { Pressable, View } from 'react-native'
import { EmptyStateView } from '@/components/loading/EmptyStateView'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { RowArrow } from '@/components/rows/RowArrow'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { FromDeviceKey } from '@/services/device/help'
import type { DeviceRecord } from '@/services/device/types'
import { getQuestionGroups } from '@/services/rest/help'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { HelpPage } from './HelpPage'

interface Params {
  device: DeviceRecord
  /** The appliance's name, shown as the page's title. */
  title?: string
  /**
   * Only compared with `FromDeviceKey`: a match adds the feedback button below the list.
   */
  type?: string
}

/** Frequently asked questions about one product, in groups. */
export default function DeviceFAQ({ navigation, route }: ScreenProps<Params>) {
  const { language } = useStore()
  const styles = sheet.useDynamicStyle()
  // The route may come without parameters. All three are then undefined, and the page still
  // renders, with its empty message.
  const { device, title, type } = route.params ?? {}
  const productKey = device?.productKey ?? ''
  // Without a product the second argument is null instead of an empty string, and the rendering
  // below leaves out the load state altogether.
  const groups = useLoad(() => getQuestionGroups(productKey, language.key), productKey || null)
  // One element for two places: within `LoadState` when a product has no groups to show, and alone
  // when there is no product.
  const nothing = <EmptyStateView text1={translate('暂无数据')} style={styles.nothing} />

  return (
    <HelpPage hasFeedbackButton={type === FromDeviceKey}>
      {groups.data?.length ? (
        groups.data.map((group) => (
          <View key={group.id} style={styles.group}>
            <FontText accessibilityRole="header" style={styles.heading}>
              {group.title}
            </FontText>
            {group.questions.map((question, index) => (
              <Pressable
                key={question.id ?? index}
                accessibilityRole="button"
                {...testID('QUESTION')}
                style={({ pressed }) => [styles.row, !!index && styles.further, pressed && styles.pressed]}
                onPress={() =>
                  navigation.navigate('FAQ', { question, title: title || translate('使用帮助') })
                }
              >
                <FontText fontFamily="SHM" style={styles.question}>
                  {question.title || question.question}
                </FontText>
                <RowArrow />
              </Pressable>
            ))}
          </View>
        ))
      ) : productKey ? (
        <LoadState of={groups}>{nothing}</LoadState>
      ) : (
        nothing
      )}
    </HelpPage>
  )
}

// The navigator calls this outside the component, so the title can come only from the route, not
// from the loaded data.
DeviceFAQ.navigationOptions = ({ route }: ScreenProps<Params>) => ({ title: route.params?.title ?? '' })

/**
 * Shared by the headings and the questions, so that both change together between light and dark
 * mode.
 */
const letters = new QDynamicValue('#606060', DynamicColors.subTitleTextColor.dark)

const sheet = QStyleSheet.create({
  group: { marginTop: 28, marginLeft: 5 },
  heading: { marginBottom: 4, fontSize: 12, lineHeight: 14, color: letters },
  row: { minHeight: 44, flexDirection: 'row', alignItems: 'center', gap: 12, paddingVertical: 10 },
  further: { borderTopWidth: 0.5, borderTopColor: new QDynamicValue('#D8D8D8', '#444') },
  pressed: { opacity: 0.7 },
  question: { flex: 1, minWidth: 0, fontSize: 15, lineHeight: 19, color: letters },
  nothing: { paddingTop: 120 },
})
