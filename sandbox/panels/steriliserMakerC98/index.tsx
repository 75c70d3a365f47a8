/*
 * Shows the shared maker page, adds the password dialog unless the device is virtual, and exports
 * the panel together with the members of forScenes.
 */
import { usePanel } from '../parts/context.ts'
import { panelOf } from '../parts/panelOf.tsx'
import { Screen } from '../published.ts'
import { MakerPage } from '../shared/maker/MakerPage.tsx'
import { forScenes } from '../shared/maker/scenes.tsx'

/** The formula maker's page, behind the appliance's password if it has one. */
function LockedMaker() {
  const { device, templateComponents } = usePanel()
  return (
    <Screen.View style={{ flex: 1 }}>
      <MakerPage />
      {!device?.isVirtual && <templateComponents.DevicePasswordVerifyModal device={device} />}
    </Screen.View>
  )
}

/**
 * Members of forScenes replace those of the same name that panelOf has set.
 */
export default Object.assign(panelOf('steriliserMakerC98', LockedMaker), forScenes)
