import { useState } from 'react'
import { SceneIcon } from '@/components/pictures/SceneIcon'
import { Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { testID } from '@/config/utils/testID'
import type { SceneListItem } from '@/services/scenes/types'

interface Props {
  scene: SceneListItem
  /** True for the home's owner. */
  canSwitch: boolean
  /** Resolves with the server's answer. */
  onSwitch: (scene: SceneListItem, open: boolean) => Promise<void>
  onOpen: (scene: SceneListItem) => void
}

/** An automatic scene, with the switch that turns it on or off. */
export function AutoSceneRow({ scene, canSwitch, onSwitch, onOpen }: Props) {
  const [moved, setMoved] = useState<{ open: boolean }>()
  const isOpen = Boolean((moved ?? scene).open)
  /** Moves the switch at once; after the last answer it shows the scene's own state again. */
  async function move(open: boolean) {
    const change = { open }
    setMoved(change)
    await onSwitch(scene, open)
    setMoved((last) => (last === change ? undefined : last))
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
