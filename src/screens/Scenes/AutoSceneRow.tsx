import { SceneIcon } from '@/components/pictures/SceneIcon'
import { Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { testID } from '@/config/utils/testID'
import type { SceneListItem } from '@/services/scenes/types'

interface Props {
  scene: SceneListItem
  /** Only the home's owner switches it. */
  canSwitch: boolean
  onSwitch: (scene: SceneListItem, open: boolean) => void
  onOpen: (scene: SceneListItem) => void
}

/** A scene that starts by itself, unless it is switched off. */
export const AutoSceneRow = ({ scene, canSwitch, onSwitch, onOpen }: Props) => (
  <Row
    {...testID(`AUTO_SCENE_${scene.name}`)}
    label={scene.name}
    icon={<SceneIcon name={scene.icon} />}
    isName
    hasArrow={false}
    onPress={() => onOpen(scene)}
  >
    <ThemedSwitch
      {...testID(`SWITCH_${scene.open ? 'ON' : 'OFF'}`)}
      accessibilityLabel={scene.name}
      value={Boolean(scene.open)}
      disabled={!canSwitch}
      onValueChange={(open) => onSwitch(scene, open)}
    />
  </Row>
)
