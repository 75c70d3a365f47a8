/*
 * Collects a problem report and sends it in two independent calls: one hands the text and contact
 * to the device manager for the log, the other sends the full report with attachments and details
 * of the phone and app. Only the answer to the second decides whether the user sees thanks and
 * leaves the page or sees a refusal and can try again. The contact starts with the account's phone
 * number, which may arrive late and must not replace what was typed.
 */
import { modelName, osName, osVersion } from 'expo-device'
import { useEffect, useRef, useState } from 'react'
import { View } from 'react-native'
import { FormNote } from '@/components/forms/FormNote'
import { FormPage } from '@/components/forms/FormPage'
import { PlainTextInput } from '@/components/forms/PlainTextInput'
import { useLeave } from '@/components/hooks/useLeave'
import { useTask } from '@/components/hooks/useTask'
import { Card, Field, Row } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { OptionPickerModal } from '@/components/wheels/OptionPickerModal'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getAppIDInfo } from '@/config/templateAccess'
import { testID } from '@/config/utils/testID'
import { packageInfo } from '@/platform/packageInfo'
import { userFeedback } from '@/services/rest/account'
import { userFeedback as sendLog } from '@/services/sdk/deviceManager'
import { showRefusal, Toast } from '@/services/toast'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { type Attachment, Attachments } from './Attachments'

/** The server knows each kind by its index. */
const KINDS: TextKey[] = ['网络问题', '设备问题', '面板使用问题', '其他']
/**
 * Index in KINDS. It is the kind chosen at first, and the only one for which the note about the
 * router's label appears.
 */
const NETWORK = 0
const FROM_APP = 2
/**
 * Counts characters of the description; the input accepts no more.
 */
const MAX_LENGTH = 200

/** The user's phone number, until somebody types another contact. */
function useContact() {
  const { userState } = useStore()
  const [contact, setContact] = useState(userState.userInfo.mobile ?? '')
  // A ref, because the request below ends later and must see the present value; a state variable
  // would still have the value of the first render there.
  const isTyped = useRef(false)
  // Asks for the user's data only if no number was known at the start. A failed answer, or one
  // without a number, leaves the field empty for typing.
  useEffect(() => {
    if (contact) return
    void userState.getUserInfo().then(({ success, data }) => {
      if (success && data?.mobile && !isTyped.current) setContact(data.mobile)
    })
  }, [])
  // Clearing the field counts as typing too, so a late answer doesn't fill it again.
  const type = (text: string) => {
    isTyped.current = true
    setContact(text)
  }
  // The same shape as a state pair, but its setter also marks the contact as typed.
  return [contact, type] as const
}

/** Reports a problem to the company, with pictures and the appliances' log. */
export default function Feedback() {
  const styles = sheet.useDynamicStyle()
  const [contact, setContact] = useContact()
  const [content, setContent] = useState('')
  const [kind, setKind] = useState(NETWORK)
  // The attachments component passes functions to this setter, so each change starts from the
  // latest list.
  const [media, setMedia] = useState<Attachment[]>([])
  // On unless the user unticks it. The log call is made either way and carries this choice.
  const [withLog, setWithLog] = useState(true)
  const [isPicking, setPicking] = useState(false)
  const leave = useLeave()

  // The form keeps the button disabled while contact or content is empty, so only the form of the
  // number is left to check here. Nothing is sent if that check fails.
  const [send, isSending] = useTask(async () => {
    // Digits only, with an optional plus in front: "+123" passes, while "12 3" and "12-3" are
    // refused.
    if (!/^\+?\d+$/.test(contact)) return Toast.error(translate('INPUT_CORRECT_PHONE'))
    // The log is sent separately; the report doesn't wait for it.
    void Promise.resolve(sendLog({ uploadLog: withLog, concat: contact, content })).catch(() => {})
    // The attachments travel as a JSON text with the list under "medias"; without any it is
    // {"medias":[]}. Names of system and model can be null, so they fall back to empty texts.
    const answer = await userFeedback({
      phone: contact,
      content,
      attachmentUrls: JSON.stringify({ medias: media }),
      appid: getAppIDInfo().appId,
      origin: FROM_APP,
      appPackageName: packageInfo.bundleId,
      systemVersion: `${osName ?? ''} ${osVersion ?? ''}`,
      model: modelName ?? '',
      appVersion: packageInfo.version,
      type: kind,
    })
    // Stays on the page, so what was typed is kept for another try.
    if (!answer.success) return showRefusal(answer, 'SUBMIT_FAILURE_PLEASE_RETRY')
    Toast.success(translate('THANK_YOU_FEEDBACK'))
    // Only after success, since leaving discards the form.
    leave()
    return true
  })

  return (
    <FormPage
      testId="SUBMIT"
      submitText="SUBMIT"
      disabled={!contact || !content}
      isSaving={isSending}
      onSave={send}
    >
      <Card>
        <Row
          {...testID('KIND')}
          label={translate('选择问题类型')}
          value={translate(KINDS[kind])}
          onPress={() => setPicking(true)}
        />
      </Card>
      <Card>
        <View style={styles.report}>
          <PlainTextInput
            multiline
            {...testID('CONTENT')}
            accessibilityLabel={translate('SAY_SOMETHING')}
            placeholder={translate('SAY_SOMETHING')}
            placeholderTextColor={DynamicColors.subTitleTextColor.useDynamicValue()}
            clearButtonMode="while-editing"
            textAlignVertical="top"
            maxLength={MAX_LENGTH}
            value={content}
            onChangeText={setContent}
            style={styles.content}
          />
          <Attachments media={media} onChange={setMedia} />
        </View>
      </Card>
      {kind === NETWORK && (
        <FontText style={styles.wanted}>
          {`* ${translate('网络问题请上传路由器型号的铭牌，方便排查')}`}
        </FontText>
      )}
      <FormNote text={translate('为快速解决问题，请留下联系方式')} />
      <Card>
        <Field
          {...testID('CONTACT')}
          label={translate('联系方式')}
          placeholder={translate('ENTER_CONTACT')}
          keyboardType="phone-pad"
          clearButtonMode="while-editing"
          value={contact}
          onChangeText={setContact}
        />
        <ChoiceRow
          {...testID('SEND_LOG')}
          label={translate('SEND_THE_PROBLEM_LOG')}
          checked={withLog}
          onPress={() => setWithLog(!withLog)}
        />
      </Card>
      <OptionPickerModal
        visible={isPicking}
        title={translate('选择问题类型')}
        options={KINDS.map((key, value) => ({ value, label: translate(key) }))}
        selectedValue={kind}
        onConfirm={(chosen) => {
          // The value of an option is its index in KINDS, which is also what gets sent.
          setKind(chosen)
          setPicking(false)
        }}
        onCancel={() => setPicking(false)}
      />
    </FormPage>
  )
}

const sheet = QStyleSheet.create({
  report: { padding: 18, gap: 12 },
  content: { height: 100, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  wanted: {
    marginHorizontal: 8,
    fontSize: 13,
    lineHeight: 20,
    color: new QDynamicValue('#c8322f', '#ff9a90'),
  },
})
