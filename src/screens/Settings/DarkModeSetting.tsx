/*
 * Shows a switch for following the phone's appearance and, while that is off, a choice between
 * light and dark. The component keeps no state of its own: it reads ThemeManager, passes each
 * input back to it, and renders again as an observer when the values change.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { CurrentRow } from '@/components/rows/CurrentRow'
import { ThemedSwitch } from '@/components/rows/ThemedSwitch'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { ThemeManager } from '@/theme/ThemeManager'

/**
 * The rows appear in this order. `as const` keeps modes and text keys as literal types, so a
 * misspelt one can be caught by the type checker.
 */
const modes = [
  { mode: 'light', text: 'NORMAL_MODE' },
  { mode: 'dark', text: 'DEEP_MODE' },
] as const

/** Chooses light or dark mode, or follows the phone's setting. */
const DarkModeSetting = observer(function DarkModeSetting() {
  // Read inside the component on purpose: MobX tracks only what an observer reads while it
  // renders.
  const { isFollowSystem, currentMode } = ThemeManager
  return (
    <CardPage>
      <Card>
        <Row label={translate('FOLLOW_SYSTEM')}>
          <ThemedSwitch
            {...testID('FOLLOW_SYSTEM')}
            accessibilityLabel={translate('FOLLOW_SYSTEM')}
            value={isFollowSystem}
            onValueChange={(on) => ThemeManager.followSystem(on)}
          />
        </Row>
      </Card>
      {!isFollowSystem && (
        <View accessibilityRole="radiogroup">
          <Card title={translate('SELECT_MANUALLY')}>
            {modes.map(({ mode, text }) => (
              <CurrentRow
                key={mode}
                {...testID(text)}
                label={translate(text)}
                isCurrent={mode === currentMode}
                onPress={() => ThemeManager.selectMode(mode)}
              />
            ))}
          </Card>
        </View>
      )}
    </CardPage>
  )
})

export default DarkModeSetting
