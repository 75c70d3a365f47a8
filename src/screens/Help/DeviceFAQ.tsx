import { Card, CardPage, Row } from '@/components/Card'
import { EmptyStateView } from '@/components/EmptyStateView'
import { LoadState } from '@/components/LoadState'
import { useLoad } from '@/components/useLoad'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { ScreenProps } from '@/navigation/screenProps'
import type { DeviceRecord } from '@/services/device/types'
import { getQuestionGroups } from '@/services/rest/help'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { FeedbackButton } from './FeedbackButton'

/** Whoever comes from an appliance can also write to us. */
export const FROM_DEVICE = 'FromDevice'

interface Params {
  device: DeviceRecord
  /** What the appliance is called. */
  title?: string
  type?: string
}

/** The questions about one product, by group. */
export default function DeviceFAQ({ navigation, route }: ScreenProps<Params>) {
  const { language } = useStores()
  const styles = sheet.useDynamicStyle()
  const { device, title, type } = route.params ?? {}
  const productKey = device?.productKey ?? ''
  const groups = useLoad(() => getQuestionGroups(productKey, language.key), productKey || null)
  const nothing = <EmptyStateView text1={translate('暂无数据')} style={styles.nothing} />

  return (
    <CardPage footer={type === FROM_DEVICE && <FeedbackButton text="FEEDBACK_QUESTION" />}>
      {groups.data?.length ? (
        groups.data.map((group) =>
          group.questions.length ? (
            <Card key={group.id} title={group.title}>
              {group.questions.map((question, index) => (
                <Row
                  key={question.id ?? index}
                  {...testID('QUESTION')}
                  label={question.title || question.question}
                  onPress={() =>
                    navigation.navigate('FAQ', { question, title: title || translate('使用帮助') })
                  }
                />
              ))}
            </Card>
          ) : (
            <FontText key={group.id} style={styles.heading}>
              {group.title}
            </FontText>
          ),
        )
      ) : productKey ? (
        <LoadState of={groups}>{nothing}</LoadState>
      ) : (
        nothing
      )}
    </CardPage>
  )
}

DeviceFAQ.navigationOptions = ({ route }: ScreenProps<Params>) => ({ title: route.params?.title ?? '' })

const sheet = QStyleSheet.create({
  heading: {
    marginTop: 8,
    marginLeft: 4,
    fontSize: 13,
    lineHeight: 20,
    color: DynamicColors.subTitleTextColor,
  },
  nothing: { paddingTop: 120 },
})
