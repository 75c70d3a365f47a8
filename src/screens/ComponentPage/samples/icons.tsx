/*
 * Shows list rows with icons, texts and switches, then single switches and an avatar, and last the
 * drawings of six icon groups. The state `on` links the rows: pressing the first one flips it, and
 * the switches in the third and fourth show it.
 */
import { useState } from 'react'
import { Text, View } from 'react-native'
import { account } from '@/components/icons/account'
import { automation } from '@/components/icons/automation'
import { devices } from '@/components/icons/devices'
import type { DrawingName } from '@/components/icons/drawings'
import { light } from '@/components/icons/light'
import { rooms } from '@/components/icons/rooms'
import { scenes } from '@/components/icons/scenes'
import { Drawing, SvgIcon } from '@/components/pictures/SvgIcon'
import { UserAvatar } from '@/components/pictures/UserAvatar'
import { ListRow } from '@/components/rows/ListRow'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { DynamicColors } from '@/theme/kit'

export const title = 'Rows, switches and icons'

/**
 * The inner keys are the names that `Drawing` takes. A new icon in one of these objects appears by
 * itself, but a new group has to be added here.
 */
const groups = { rooms, scenes, devices, automation, account, light }

export function Sample() {
  // Starts on. The switch in the third row can change it as well, while the disabled one in the
  // fourth just follows.
  const [on, setOn] = useState(true)
  // Hooks resolve the colours here, before the loops, so their number and order stay the same in
  // each render.
  const color = DynamicColors.normalTextColor.useDynamicValue()
  const grey = DynamicColors.subTitleTextColor.useDynamicValue()
  const tint = DynamicColors.tintColor.useDynamicValue()
  // The margin of -16 cancels the padding of the gallery's card, so the rows reach its edges.
  // `Object.keys` yields plain strings, hence the cast to `DrawingName`.
  return (
    <View style={{ gap: 16 }}>
      <View style={{ marginHorizontal: -16 }}>
        <ListRow icon={<SvgIcon name="woshi" color={tint} />} arrow onPress={() => setOn(!on)}>
          {translate('DEVICE_NAME')}
        </ListRow>
        <ListRow extra={<Text style={{ color: grey }}>{translate('CONFIRM')}</Text>} arrow onPress={() => {}}>
          {translate('FORGET_PASSWORD')}
        </ListRow>
        <ListRow extra={<ThemedSwitch value={on} onValueChange={setOn} />}>{translate('AGREED')}</ListRow>
        <ListRow extra={<ThemedSwitch value={on} disabled />} onPress={() => {}} disabled noBorderBottom>
          {translate('DELETE')}
        </ListRow>
      </View>
      <View style={{ flexDirection: 'row', gap: 16, alignItems: 'center' }}>
        <ThemedSwitch accessibilityLabel="On" value />
        <ThemedSwitch accessibilityLabel="Off" value={false} />
        <ThemedSwitch accessibilityLabel="Green" value tintColor="#1dbc76" />
        <UserAvatar style={{ width: 44, height: 44, borderRadius: 22 }} />
      </View>
      {Object.entries(groups).map(([group, drawings]) => (
        <View key={group} style={{ flexDirection: 'row', flexWrap: 'wrap', gap: 14 }}>
          {Object.keys(drawings).map((name) => (
            <Drawing key={name} name={name as DrawingName} width={24} height={24} fill={color} />
          ))}
        </View>
      ))}
    </View>
  )
}
