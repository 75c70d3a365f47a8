/*
 * Asks whether to open the shop's mini program as soon as the store's alert flag turns on. A
 * reaction copies the flag into local state, and both buttons clear it through `hideLaunchAlert`,
 * so the dialog closes by way of the store.
 */
import { reaction } from 'mobx'
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { DialogModal } from '@/components/layers/DialogModal'
import { translate } from '@/config/i18n/translate'
import { settings } from '@/config/settings'
import { wechat } from '@/platform/wechat'
import { useStore } from '@/stores/context'
import { dialogTextColour } from '@/theme/colours'
import { FontText } from '@/theme/FontText'

const RELEASED = 0

/** Asks before the user leaves for the brand's shop in WeChat. */
export const MiniProgramShopPrompt = observer(function MiniProgramShopPrompt() {
  const { launchMini } = useStore()
  const [visible, setVisible] = useState(false)
  // The reaction runs on changes only, not for the value at mounting. The disposer it returns
  // becomes the effect's cleanup.
  useEffect(() => reaction(() => launchMini.launchAlertVisible, setVisible), [])

  const open = () => {
    launchMini.hideLaunchAlert()
    // A failed launch is ignored; the alert has been hidden by then.
    wechat.launchMiniProgram(settings.wechat.shopMiniProgram, RELEASED).catch(() => {})
  }
  return (
    <DialogModal
      visible={visible}
      content={
        <FontText
          fontFamily="SHM"
          style={{ fontSize: 16, textAlign: 'center', color: dialogTextColour.useDynamicValue() }}
        >
          {translate('您是否要跳转到小程序商城')}
        </FontText>
      }
      buttons={[
        { text: translate('是'), onClick: open },
        { text: translate('否'), tone: 'main', onClick: launchMini.hideLaunchAlert },
      ]}
    />
  )
})
