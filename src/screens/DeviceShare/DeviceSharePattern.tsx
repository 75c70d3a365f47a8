/*
 * Turns the sharing terms a user picks into a server-side share record, then offers the code that
 * comes back as an invitation or on a QR screen. ShareFormComponent edits `settings`, while the
 * number of people is kept apart in `numberLimit`. `share` checks that number, creates the record,
 * stores the returned code with its end, and then opens ShareAlert, which builds its text from
 * them. The appliances are not route params: they must be in `deviceShare.selectedDevices` before
 * this screen opens, as DeviceShareUsers arranges.
 */
import dayjs from 'dayjs'
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { FormPage } from '@/components/forms/FormPage'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { useTask } from '@/components/hooks/useTask'
import { ShareAlert } from '@/components/layers/ShareAlert'
import { Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { getExpiryTime } from '@/config/utils/text'
import type { ScreenProps } from '@/screens/screenProps'
import { getProductName } from '@/services/products/productService'
import { showRefusal, Toast, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'
import { getDownloadLink } from '@/stores/scannedCodes/shareLinks'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { ShareFormComponent } from './ShareFormComponent'
import { endOf, settingsOf } from './shareSettings'

const LOADING_BOX_DELAY = 2000

/** Shares the chosen appliances with everybody who gets the link or scans the code. */
const DeviceSharePattern = observer(function DeviceSharePattern({ navigation }: ScreenProps) {
  const { deviceShare, userState, language } = useStore()
  const styles = sheet.useDynamicStyle()
  // Empty rights give a long-term share with role "1". The date is already set one month ahead, so
  // it is there if the user switches to a fixed date.
  const [settings, setSettings] = useState(() => settingsOf({}))
  // Kept as text because it backs an input, which may be empty while the user types.
  const [numberLimit, setNumberLimit] = useState('1')
  /** The time at which the code expires. */
  const [codeEnd, setCodeEnd] = useState(() => getExpiryTime())
  const [code, setCode] = useState('')
  const [isChoosing, setChoosing] = useState(false)
  // The invitation contains the user's name.
  useEffect(() => void userState.getUserInfo(), [userState])

  const [share, isSharing] = useTask(async () => {
    const count = Number.parseInt(numberLimit, 10)
    // Stops "0" and negative numbers. Empty input parses to NaN, which is not less than 1, so it
    // gets past here and becomes "1" on the next line; "12a" becomes "12".
    if (count < 1) return Toast.info(translate('NUMBER_OF_PEOPLE_MUST_NO_ZERO'))
    const people = String(count || 1)
    setNumberLimit(people)
    // The previous end is used again while it lies in the future, otherwise a new one is made. The
    // same value goes to the server and, later, to the QR screen, so both agree.
    const expiryTime = dayjs().isBefore(codeEnd) ? codeEnd : getExpiryTime()
    // Two different limits: `expiryTime` ends the code, `deviceExpiredTime` ends the right to use
    // the appliance.
    const record = deviceShare.createDeviceShareRecord({
      numberLimit: people,
      expiryTime,
      deviceExpiredTime: endOf(settings),
      deviceRoleType: Number.parseInt(settings.roleType, 10) || 1,
    })
    const answer = await whileLoading(record, '', LOADING_BOX_DELAY)
    // An answer without data counts as a refusal, because there would be no code to put in the
    // link.
    if (!answer.success || !answer.data) return showRefusal(answer, '创建分享失败，请重试')
    // The code and its end are stored before the alert opens, so its link is not built from an
    // earlier code.
    setCode(answer.data)
    setCodeEnd(expiryTime)
    setChoosing(true)
  })

  // Read while rendering, so that the observer can redraw the invitation when the user's data
  // arrives. The phone number goes before the nickname.
  const { mobile, nickname } = userState.userInfo
  // With several appliances selected, the first decides the link and product name. With none, the
  // key is an empty string.
  const [{ productKey } = { productKey: '' }] = deviceShare.selectedDevices
  return (
    <>
      <FormPage testId="SHARE" submitText="去分享" isSaving={isSharing} onSave={share}>
        <ShareFormComponent data={settings} onChange={setSettings}>
          <Row label={translate('PERMIT_SHARE')}>
            <View style={styles.people}>
              <PlainTextInput
                {...testID('PEOPLE')}
                accessibilityLabel={translate('PERMIT_SHARE')}
                keyboardType="number-pad"
                value={numberLimit}
                onChangeText={setNumberLimit}
                style={styles.number}
              />
              <FontText style={styles.unit}>{translate('PERSON')}</FontText>
            </View>
          </Row>
        </ShareFormComponent>
      </FormPage>
      <ShareAlert
        visible={isChoosing}
        content={translate('SHARE_DEVICE_WITH_CODE_CONTENT', {
          name: mobile || nickname || '',
          url: getDownloadLink(code, productKey),
          productName: getProductName(productKey, language.key),
        })}
        onClose={() => setChoosing(false)}
        onQrShare={() => navigation.navigate('QRDeviceShare', { shareId: code, expiryTime: codeEnd })}
      />
    </>
  )
})

export default DeviceSharePattern

/**
 * Declared after the component that uses it, which works because it is read at render time, when
 * the module has finished loading.
 */
const sheet = QStyleSheet.create({
  people: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  number: {
    width: 70,
    minHeight: 50,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'right',
    color: DynamicColors.titleTextColor,
  },
  unit: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
