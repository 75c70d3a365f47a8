import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { Pressable, View } from 'react-native'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { RouteName } from '@/services/navigation'
import { navigation } from '@/services/navigation'
import { Toast } from '@/services/toast'
import { fieldColour, linkColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { CheckLicenseModal } from './CheckLicenseModal'

type Action = () => void

const titleOf = (key: TextKey) => translate('DOCUMENT_TITLE', { title: translate(key) })

/**
 * A form's agreement to the terms. `CheckLicense` is the line with the tick box; `afterCheck` wraps press handlers that
 * need the agreement. It isn't stored: every form asks anew. Without `asks` such a press only shows a message.
 */
export function useAgreementCheck({ asks = true } = {}) {
  const styles = sheet.useDynamicStyle()
  const [isAgree, setIsAgree] = useState(false)
  const [pending, setPending] = useState<{ action: Action }>()
  const focused = useIsFocused()

  /** A press handler that opens one of the documents. */
  const link = (route: RouteName) => () => navigation.navigate(route)

  /** A press handler that runs the action if the terms are agreed to, and otherwise asks for the agreement first. */
  const afterCheck = (action: Action) => () => {
    if (isAgree) action()
    else if (asks) setPending({ action })
    else Toast.info(translate('CHECK_LICENSE_TIPS'))
  }

  const toggle = () => setIsAgree(!isAgree)
  const document = (key: TextKey, route: RouteName) => (
    <FontText accessibilityRole="link" style={styles.link} onPress={link(route)}>
      {titleOf(key)}
    </FontText>
  )

  const CheckLicense = (
    <View style={styles.line}>
      <CircleCheckBox checked={isAgree} style={styles.box} />
      <FontText style={styles.text}>
        <FontText onPress={toggle}>{translate('ALREADY_READ_AGREE')}</FontText>
        {document('USER_DEAL', 'UserLicense')}
        {translate('AND')}
        {document('PRIVATE_DEAL', 'PrivacyLicense')}
      </FontText>
      {/* A larger touch area over the small tick box. */}
      <Pressable
        accessibilityRole="checkbox"
        aria-checked={isAgree}
        {...testID('CHECK_LICENSE')}
        accessibilityLabel={`${translate('ALREADY_READ_AGREE')}${titleOf('USER_DEAL')}${translate('AND')}${titleOf('PRIVATE_DEAL')}`}
        style={styles.touch}
        onPress={toggle}
      />
      <CheckLicenseModal
        // Hidden while one of its documents is open, which it would cover.
        visible={!!pending && focused}
        onAgree={() => {
          setPending(undefined)
          setIsAgree(true)
          pending?.action()
        }}
        onDisagree={() => setPending(undefined)}
        onPressUserLicense={link('UserLicense')}
        onPressPrivacyLicense={link('PrivacyLicense')}
      />
    </View>
  )
  return { isAgree, setIsAgree, CheckLicense, link, afterCheck }
}

const LINE = 20
// The tick box has to be visible in dark mode as well.
const ringColour = new QDynamicValue('#B8B2AE', '#5A6080')

const sheet = QStyleSheet.create({
  line: { flexDirection: 'row', marginHorizontal: 30 },
  box: { width: 14, marginTop: 3, marginRight: 8, borderColor: ringColour, backgroundColor: fieldColour },
  text: { flex: 1, fontSize: 12, lineHeight: LINE, color: DynamicColors.subTitleTextColor },
  link: { color: linkColour },
  // Larger than the line, but not over the links below the first words.
  touch: { position: 'absolute', left: -20, top: -20, width: 120, height: 20 + LINE + 2 },
})
