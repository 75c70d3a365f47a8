import { useState } from 'react'
import { SceneIcon } from '@/components/pictures/SceneIcon'
import { Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { testID } from '@/config/utils/testID'
import type { SceneListItem } from '@/services/scenes/types'

interface Props {
  scene: SceneListItem
  /** Only the home's owner switches it. */
  canSwitch: boolean
  /** Ends with the server's answer. */
  onSwitch: (scene: SceneListItem, open: boolean) => Promise<void>
  onOpen: (scene: SceneListItem) => void
}

/** A scene that starts by itself, unless it is switched off. */
export function AutoSceneRow({ scene, canSwitch, onSwitch, onOpen }: Props) {
  const [moved, setMoved] = useState<{ open: boolean }>()
  const isOpen = Boolean((moved ?? scene).open)
  /** The switch moves at once; the last answer tells where it stays. */
  async function move(open: boolean) {
    const own = { open }
    setMoved(own)
    await onSwitch(scene, open)
    setMoved((last) => (last === own ? undefined : last))
  }
  return (
    <Row
      {...testID(`AUTO_SCENE_${scene.name}`)}
      label={scene.name}
      icon={<SceneIcon name={scene.icon} />}
      isName
      hasArrow={false}
      onPress={() => onOpen(scene)}
    >
      <ThemedSwitch
        {...testID(`SWITCH_${isOpen ? 'ON' : 'OFF'}`)}
        accessibilityLabel={scene.name}
        value={isOpen}
        disabled={!canSwitch}
        onValueChange={move}
      />
    </Row>
  )
}
