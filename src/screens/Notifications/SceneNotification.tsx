import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { NoticePage } from './notices/NoticePage'

interface Params {
  sceneId: number
  sceneName: string
}

/** The log of a scene: how it has run, and who was notified. */
export default function SceneNotification({ route }: ScreenProps<Params>) {
  const { messages } = useStore()
  const { sceneId } = route.params ?? {}
  return (
    <NoticePage
      of={sceneId}
      read={() => messages.readSceneMessages(sceneId!)}
      get={() => messages.getSceneMessages(sceneId!)}
    />
  )
}

SceneNotification.navigationOptions = ({ route }: ScreenProps<Params>) => ({ title: route.params?.sceneName })
