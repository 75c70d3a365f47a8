/*
 * Lists appliances with a switch for each, and saves which of them are synchronised. The loaded
 * list stays apart from the switches that were flipped, which gather in `changes`; `devices`
 * merges the two, and the rows, the button's state and the saved settings all come from it. A
 * successful save makes the merged list the loaded one and empties `changes`.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { FormPage } from '@/components/forms/FormPage'
import { useRefocus } from '@/components/hooks/useRefocus'
import { useTask } from '@/components/hooks/useTask'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Picture } from '@/components/pictures/Picture'
import { DeviceIcon } from '@/components/pictures/SvgPicture'
import { Card, Row } from '@/components/rows/Card'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { type TextKey, translate } from '@/config/i18n/translate'
import { getItemForPk } from '@/services/products/productService'
import type { RequestResult } from '@/services/request/types'
import { type SyncDevice, updateSyncConfig } from '@/services/rest/pumping'
import { showServerMessage, Toast } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { saveButton } from '../saveButton'

interface Props {
  fetch: () => Promise<RequestResult<SyncDevice[]>>
  /** The server's number for the kind of appliance. */
  type: number
  tip: TextKey
}

/** Chooses the appliances whose records count. */
export function DeviceSync({ fetch, type, tip }: Props) {
  const styles = sheet.useDynamicStyle()
  // Holds an entry, by `sno`, only for a switch that was touched. Since it is separate from the
  // list, loading again doesn't discard choices that aren't saved yet.
  const [changes, setChanges] = useState<Record<string, boolean>>({})
  // A failure is told at once, but the answer goes on to `useLoad` either way.
  const list = useLoad(async () => {
    const answer = await fetch()
    if (!answer.success) showServerMessage(answer, '获取设备列表失败')
    return answer
  })
  useRefocus(list.load)
  const saved = list.data ?? []
  // `??` instead of `||`: a switch turned off is stored as false, and must win over a saved true.
  const devices = saved.map((device) => ({ ...device, synced: changes[device.sno] ?? device.synced }))
  // `devices` has the order and length of `saved`, so the index pairs them. A switch that is
  // flipped and flipped back keeps its entry but equals the saved value, and the button is
  // disabled again.
  const isChanged = devices.some(({ synced }, index) => synced !== saved[index].synced)

  const [save, isSaving] = useTask(async () => {
    // Sends the state of every listed device, not just the changed ones.
    const configs = devices.map(({ sno, synced }) => ({ sno, synced }))
    const answer = await updateSyncConfig(configs, type)
    if (!answer.success) return showServerMessage(answer, '保存失败')
    // Must go along with emptying `changes`: without it, the switches would fall back to the
    // values from before the save.
    list.set(devices)
    setChanges({})
    Toast.success(translate('保存成功'))
  })

  // The switch is disabled during a save, because a flip made meanwhile would be lost when
  // `changes` is emptied. Without a known icon, the row gets `false` instead of a picture that has
  // no source.
  const row = (device: SyncDevice) => {
    const icon = getItemForPk(device.productKey ?? '')?.icon
    return (
      <Row
        key={device.sno}
        label={device.name}
        icon={!!icon && <DeviceIcon source={{ uri: icon }} style={styles.icon} />}
      >
        <ThemedSwitch
          tintColor="#FF7A2A"
          value={device.synced}
          disabled={isSaving}
          onValueChange={(synced) => setChanges((now) => ({ ...now, [device.sno]: synced }))}
        />
      </Row>
    )
  }
  const heading = (text: TextKey) => (
    <FontText accessibilityRole="header" style={[styles.about, styles.heading]}>
      {translate(text)}
    </FontText>
  )
  const none = <FontText style={styles.none}>{translate('暂无设备')}</FontText>
  // The comparison is strict: a device whose `bound` is neither true nor false would appear in
  // neither group.
  const [own, former] = [true, false].map((bound) => devices.filter((device) => device.bound === bound))

  // Stands below all hooks, so that their order is the same in each render. An empty list counts
  // as data and gets past this line, to show the text for no devices under both headings.
  if (!list.data) return <LoadState of={list} color="#FF7A2A" />
  return (
    <FormPage
      submitText="确认并保存设置"
      {...saveButton(48)}
      disabled={!isChanged}
      isSaving={isSaving}
      onSave={save}
    >
      <FontText style={styles.about}>{translate('选择需要自动同步已绑定设备的喂养数据。')}</FontText>
      {heading('我的设备')}
      {own.length ? own.map((device) => <Card key={device.sno}>{row(device)}</Card>) : <Card>{none}</Card>}
      {heading('历史设备')}
      <Card>{former.length ? former.map(row) : none}</Card>
      <View style={styles.tip}>
        <Picture source={require('@/assets/images/smartFeeding/tip.png')} style={styles.bulb} />
        <FontText style={styles.tipText}>{translate(tip)}</FontText>
      </View>
    </FormPage>
  )
}

const sheet = QStyleSheet.create({
  about: {
    marginHorizontal: spacing.headingInset,
    fontSize: 14,
    lineHeight: 20,
    color: tavemiTheme.DARK_GARY_COLOR,
  },
  heading: { marginTop: spacing.aboveHeading - spacing.gap },
  icon: { width: 44, height: 44 },
  none: {
    paddingVertical: 19,
    fontSize: 15,
    lineHeight: 22,
    textAlign: 'center',
    color: tavemiTheme.DARK_GARY_COLOR,
  },
  tip: {
    flexDirection: 'row',
    gap: 8,
    marginTop: 8,
    padding: 14,
    borderRadius: 16,
    backgroundColor: new QDynamicValue('#FFF3EB', '#3A2E27'),
  },
  bulb: { width: 18, height: 18 },
  tipText: { flex: 1, minWidth: 0, fontSize: 13, lineHeight: 20, color: '#8A8B8C' },
})
