/*
 * Joins a home by a typed or pasted invitation code, or hands over to the shared QR scanner. For a
 * typed code, the code is cut out of the text and sent; success then enters the home, reloads
 * scenes and devices, leaves the page and shows a toast. A refusal is explained and the page
 * stays. Scanning receives all the stores and returns to the first screen of the stack on success.
 */
import { useState } from 'react'
import { Image, TouchableOpacity, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { KeyboardScrollView } from '@/components/forms/KeyboardScrollView'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { translate } from '@/config/i18n/translate'
import { getFirstAreaName } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { acceptHomeShareCode } from '@/services/rest/deviceShare'
import { type Refusals, showRefusal, Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { scan } from '@/stores/scannedCodes/qrDispatcher'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

/**
 * Server answer codes and the text shown for each. Several codes share one text where the
 * difference doesn't matter to the user. Each value must be a key known to the translations.
 */
const REFUSALS: Refusals = {
  90000039: '家庭分享码已失效或者过期',
  100000002: '家庭分享码已失效或者过期',
  1300005: '家庭分享码已失效或者过期',
  90000042: '你已加入该家庭',
  90000043: '该分享的家庭已被管理员删除',
  1300011: '分享家庭已被删除',
  1300004: 'ALREADY_IN_HOME',
  90000037: '家庭分享码已过期',
}

/** If the whole invitation was pasted, the code is what follows its first colon. */
const codeIn = (text: string) => /[:：]\s*(\S+)/.exec(text)?.[1] ?? text

/** Joins a home by the code from its owner's invitation. */
export default function JoinHome({ navigation }: ScreenProps) {
  // Kept whole as well as in parts, because the scanner takes all the stores while joining needs
  // just three of them.
  const stores = useStore()
  const { homes, deviceList, scenes } = stores
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  // Holds the text exactly as entered, so a pasted invitation stays visible. The code is cut out
  // only on sending.
  const [code, setCode] = useState('')

  // Shared by the keyboard's go key and the arrow button, so both ways check and report alike.
  const [join, isJoining] = useTask(async () => {
    // From "Code: AB12 thanks" this sends AB12: the spaces after the colon are skipped and the
    // code ends at the next space. A full-width colon works too. Text without a colon, such as
    // AB12, is sent unchanged.
    const answer = await acceptHomeShareCode(codeIn(code))
    // Leaves before any store is touched, so after a refusal the current home and the entered text
    // stay as they were.
    if (!answer.success) return showRefusal(answer, 'ACCEPT_SHARE_FAIL', REFUSALS)
    // The scene query waits until entering the home has finished, so that it doesn't run against
    // the home used before. The chain itself isn't awaited, and the page can close meanwhile.
    void homes.enterHome(answer.data?.homeId ?? 0).then(() => scenes.query())
    // Started without waiting for the home or the scenes, so it may finish before either.
    void deviceList.getDeviceList(true)
    leave()
    Toast.success(translate('您已经加入该家庭'))
    return true
  })

  // The keyboard settings only help with typing: capitals are suggested, not enforced, and
  // auto-correction is off because it could alter a code. The arrow button is disabled while a
  // request is running.
  return (
    <KeyboardScrollView style={styles.page} contentContainerStyle={styles.content}>
      <Image source={require('@/assets/images/home/new_home.png')} style={styles.picture} />
      <FontText style={styles.text}>{translate('请联系管理员为您创建邀请')}</FontText>
      <FontText style={styles.where}>{translate('家庭设置 > 添加成员')}</FontText>
      <View style={styles.field}>
        <PlainTextInput
          {...testID('INVITATION_CODE')}
          placeholder={translate('输入邀请码')}
          placeholderTextColor={styles.where.color}
          autoCapitalize="characters"
          autoCorrect={false}
          returnKeyType="go"
          value={code}
          onChangeText={setCode}
          onSubmitEditing={join}
          style={styles.input}
        />
        <TouchableOpacity
          accessibilityRole="button"
          accessibilityLabel={translate('加入一个{{name}}', { name: getFirstAreaName() })}
          testID="JOIN"
          disabled={isJoining}
          style={styles.join}
          onPress={join}
        >
          <Image source={require('@/assets/images/home/enter.png')} style={styles.enter} />
        </TouchableOpacity>
      </View>
      <QButton
        testId="SCAN"
        primary
        style={styles.scan}
        text={
          <View style={styles.scanContent}>
            <Image source={require('@/assets/images/home/home_icon_scan.png')} style={styles.enter} />
            <FontText style={styles.scanText}>{translate('SCAN_QRCODE')}</FontText>
          </View>
        }
        onPress={() => scan({ stores, success: navigation.popToTop })}
      />
    </KeyboardScrollView>
  )
}

/**
 * The input and the arrow button are 48 high, which is the field's 50 less a border of 1 at top
 * and bottom. The enter entry sizes and tints the scan icon as well as the arrow, so a change
 * affects both, and the colour of where is also used for the placeholder.
 */
const sheet = QStyleSheet.create({
  page: { backgroundColor: DynamicColors.cardBackgroundColor },
  content: { alignItems: 'center', paddingHorizontal: 16, paddingVertical: 32 },
  picture: { width: 110, height: 110, marginBottom: 24 },
  text: { fontSize: 16, lineHeight: 24, textAlign: 'center', color: DynamicColors.titleTextColor },
  where: {
    marginTop: 4,
    marginBottom: 28,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
  field: {
    width: '70%',
    height: 50,
    flexDirection: 'row',
    alignItems: 'center',
    paddingLeft: 16,
    borderWidth: 1,
    borderRadius: 10,
    borderColor: new QDynamicValue('#ccc', '#555'),
  },
  input: { flex: 1, minWidth: 0, height: 48, fontSize: 16 },
  join: { width: 48, height: 48, alignItems: 'center', justifyContent: 'center' },
  scan: { width: '70%', marginTop: 28, marginHorizontal: 0 },
  scanContent: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  scanText: { fontSize: 16, lineHeight: 20, color: DynamicColors.tintColor },
  enter: { width: 20, height: 20, tintColor: DynamicColors.tintColor },
})
