import { useLeave } from '@/components/hooks/useLeave'
import { IconGrid } from '@/components/pictures/IconGrid'
import { sceneIcons } from '@/components/pictures/SceneIcon'
import { translate } from '@/config/i18n/translate'
import { useStore } from '@/stores/context'
import { QDynamicValue } from '@/theme/kit'

const iconColour = new QDynamicValue('#666', '#fff')

/** Chooses the icon of the scene, and goes back with it. */
export default function SceneSelectIcon() {
  const { scenes } = useStore()
  const leave = useLeave()
  return (
    <IconGrid
      id="SCENE_ICON"
      size={30}
      color={iconColour.useDynamicValue()}
      markSize={24}
      icons={sceneIcons.map(({ name }, i) => ({ name, label: `${translate('SELECT_ICON')} ${i + 1}` }))}
      chosen={scenes.detail.icon}
      onChoose={(icon) => {
        scenes.setIcon(icon)
        leave()
      }}
    />
  )
}
