/*
 * Lets the user tick the contacts to be reached by the chosen kind of notice and writes their
 * numbers into the scene as one result. The contacts come from the shared store, which the
 * previous page asks to load, and the list redraws when they change. Where the app supports a
 * wallet, the balance is requested too and a warning appears when it is used up, but choosing
 * stays possible.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { translate } from '@/config/i18n/translate'
import { haveSupportWallet } from '@/config/templateAccess'
import type { ScreenProps } from '@/screens/screenProps'
import { NOTIFICATION_TYPES } from '@/services/scenes/notificationTypes'
import { useStore } from '@/stores/context'
import { TipLine } from '../../DeviceInfo/TipLine'
import { afterResult, type TaskIndex } from '../flow'

interface Params {
  taskIndex: TaskIndex
  /** Index of the result that is written. */
  index: number
  /** Index in `NOTIFICATION_TYPES`. */
  typeIndex: number
}

/**
 * Limits how many contacts can be added: with three or more in the list the row for adding one
 * disappears.
 */
const MAX_CONTACTS = 3

const SceneSelectContact = observer(function SceneSelectContact({ navigation, route }: ScreenProps<Params>) {
  const { taskIndex = 'new', index = 0, typeIndex = 1 } = route.params ?? {}
  const { contact, homes, scenes, wallet } = useStore()
  // Ticks are kept by phone number, so two contacts with the same number are ticked together and
  // the number is stored once.
  const [numbers, setNumbers] = useState<string[]>([])
  // The function itself is passed, so React calls it once and the answer stays fixed while the
  // page is open.
  const [isPaid] = useState(haveSupportWallet)
  useEffect(() => {
    if (isPaid) void wallet.getBalance()
  }, [])

  const toggle = (mobile: string) =>
    setNumbers(numbers.includes(mobile) ? numbers.filter((other) => other !== mobile) : [...numbers, mobile])
  // With nothing ticked the title is false, so the result can't be confirmed without a receiver.
  useHeaderButton('OK', numbers.length > 0 && translate('OK'), () => {
    const { noticeType } = NOTIFICATION_TYPES[typeIndex]
    // `index` says where the result is written, while `taskIndex` is just passed on to the editor.
    // The numbers are joined in the order of the taps.
    scenes.addResult({ type: 'NOTICE', notice: { noticeType, targets: numbers.join(',') } }, index)
    afterResult(taskIndex)
  })
  const add = () => {
    contact.pushEditContact()
    navigation.push('EditContact', { homeId: homes.curHome.id, isOwner: true })
  }
  // A balance that isn't known yet counts as 1, so the warning doesn't flash up before the wallet
  // has answered; a known 0 or less shows it.
  return (
    <CardPage>
      {isPaid && (wallet.balance ?? 1) <= 0 && <TipLine mark="alert" text={translate('NO_BALANCE_TIPS')} />}
      <Card>
        {contact.data.map(({ id, areaCode = '', mobile, name }) => (
          <ChoiceRow
            key={id}
            label={`${areaCode}${mobile}\u00a0${name}`}
            checked={numbers.includes(mobile)}
            onPress={() => toggle(mobile)}
          />
        ))}
        {contact.data.length < MAX_CONTACTS && (
          <Row label={translate('ADD_CONTACT')} isAction onPress={add} />
        )}
      </Card>
    </CardPage>
  )
})

/** Chooses who gets a text message or a call when the scene runs. */
export default Object.assign(SceneSelectContact, {
  navigationOptions: ({ route }: ScreenProps<Params>) => ({
    title: translate(NOTIFICATION_TYPES[route.params?.typeIndex ?? 1].text),
  }),
})
