/*
 * Asks for confirmation, unbinds the account on the server and then closes two pages at once. A
 * refusal shows its message and leaves the user here, so the removal can be tried again.
 */
import { StackActions, useNavigation } from '@react-navigation/native'
import { DeleteButton } from '@/components/buttons/DeleteButton'
import { useTask } from '@/components/hooks/useTask'
import { CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { unbindUser } from '@/services/rest/makers'
import { showRefusal, whileLoading } from '@/services/toast'
import { useStore } from '@/stores/context'

type Props = ScreenProps<{ manufacturer: string; mUserId: string; homeId: number }>

/** Removes an account in a maker's cloud from the home. */
export default function ThirdPartyMore({ route: { key, params = {} } }: Props) {
  const { appState } = useStore()
  const navigation = useNavigation()
  const { manufacturer = '', mUserId = '', homeId = '' } = params
  const [remove] = useTask(async () => {
    const answer = await whileLoading(unbindUser({ manufacturer, mUserId, homeId }), translate('LOADING'))
    if (!answer.success) return showRefusal(answer, 'REMOVE_ACCOUNT_FAILED')
    // Also closes the page below, with the account's appliances, unless this page was left meanwhile.
    const state = navigation.getState()
    if (state?.routes.some((route) => route.key === key)) {
      // `source` makes the pop count from this page and `target` names its stack; without both it
      // would count from whatever page is on top. From home, list and this page, `pop(2)` leaves
      // home.
      navigation.dispatch({ ...StackActions.pop(2), source: key, target: state.key })
    }
    return true
  })
  // Nothing is sent before the question is answered with yes; any falsy answer leaves the account
  // as it is.
  async function askToRemove() {
    const question = { title: translate('CONFIRM_REMOVE_ACCOUNT'), yes: translate('REMOVE_M'), danger: true }
    if (await appState.ask(question)) void remove()
  }
  return (
    <CardPage>
      <DeleteButton testId="REMOVE_ACCOUNT" text={translate('REMOVE_ACCOUNT')} onPress={askToRemove} />
    </CardPage>
  )
}
