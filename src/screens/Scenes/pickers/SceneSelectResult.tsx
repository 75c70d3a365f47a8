import { observer } from 'mobx-react'
import type { ScreenProps } from '@/screens/screenProps'
import type { SceneResult } from '@/services/scenes/types'
import { useStore } from '@/stores/context'
import type { TaskIndex } from '../flow'
import { MenuCard, MenuPage } from './MenuCards'
import { deviceEntries, kindEntries, type MenuKinds } from './menus'

const EVENT = 'AddSceneResultCount'

/** Chooses the kind of a new result. */
export default observer(function SceneSelectResult(props: ScreenProps<{ taskIndex: TaskIndex }>) {
  const { navigation, route } = props
  const { taskIndex = 'new' } = route.params ?? {}
  const stores = useStore()
  const RESULTS_TYPES: MenuKinds<Exclude<SceneResult['type'], 'DEVICE_CTRL' | 'OTHER'>> = {
    COMPLETE_MANUALLY: {
      title: 'SELECT_MANNUAL_SCENE',
      icon: 'chufa',
      usage: 'Manual',
      isOffered: stores.scenes.detail.conditions[0]?.type !== 'COMPLETE_MANUALLY',
      choose: () => navigation.push('SceneSelectManualScene', { taskIndex }),
    },
    NOTICE: {
      title: 'SEND_NOTIFICATION',
      icon: 'shoujitongzhi',
      usage: 'Notification',
      choose: () => navigation.push('NotificationType', { taskIndex }),
    },
    DELAY: {
      title: 'DELAY',
      icon: 'yanshi',
      usage: 'Delay',
      choose: () => navigation.push('SceneDelay', { taskIndex }),
    },
  }
  return (
    <MenuPage icon="chevrons-down" title="THE_FOLLOWING_RESULTS_WILL_BE_IMPLEMENTED">
      <MenuCard title="CURRENCY" entries={kindEntries(RESULTS_TYPES, EVENT)} />
      <MenuCard title="DEVICE" entries={deviceEntries(stores, 'result', taskIndex, EVENT)} />
    </MenuPage>
  )
})
