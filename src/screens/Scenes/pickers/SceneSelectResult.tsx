import { observer } from 'mobx-react'
import type { ScreenProps } from '@/screens/screenProps'
import { useStores } from '@/stores/context'
import type { TaskIndex } from '../flow'
import { MenuCard, MenuPage } from './MenuCards'
import { deviceEntries, kindEntries, offeredResults, type Ways } from './menus'

const EVENT = 'AddSceneResultCount'

/** What the scene does next. */
export default observer(function SceneSelectResult(props: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { navigation, route } = props
  const { taskIndex = 'new' } = route.params ?? {}
  const stores = useStores()
  const kinds = offeredResults(stores.scenes.detail)
  const ways: Ways<(typeof kinds)[number]['id']> = {
    COMPLETE_MANUALLY: ['Manual', () => navigation.push('SceneSelectManualScene', { taskIndex })],
    NOTICE: ['Notification', () => navigation.push('NotificationType', { taskIndex })],
    DELAY: ['Delay', () => navigation.push('SceneDelay', { taskIndex })],
  }
  return (
    <MenuPage icon="chevrons-down" title="THE_FOLLOWING_RESULTS_WILL_BE_IMPLEMENTED">
      <MenuCard title="CURRENCY" entries={kindEntries(kinds, ways, EVENT)} />
      <MenuCard title="DEVICE" entries={deviceEntries(stores, 'result', taskIndex, EVENT)} />
    </MenuPage>
  )
})
