import { type PanelProps, Screen } from '../names.ts'
import { MakerPanel } from '../shared/maker/MakerPanel.tsx'
import { forScenes } from '../shared/maker/scenes.tsx'

/** The formula maker's panel, behind the password that somebody has given the appliance. */
function LockedMaker(props: PanelProps) {
  const { device, templateComponents } = props.screenProps
  const { DevicePasswordVerifyModal } = templateComponents
  return (
    <Screen.View style={{ flex: 1 }}>
      <MakerPanel {...props} />
      <DevicePasswordVerifyModal device={device} />
    </Screen.View>
  )
}

export default Object.assign(LockedMaker, forScenes)
