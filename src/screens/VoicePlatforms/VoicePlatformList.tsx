import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback } from 'react'
import { Card, CardPage, Row } from '@/components/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/phone'
import type { ScreenProps } from '@/navigation/screenProps'
import { useStores } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { offeredPlatforms } from './platforms'

/** Other companies' assistants that can reach the user's appliances. */
const VoicePlatformList = observer(function VoicePlatformList({ navigation }: ScreenProps) {
  const { voicePlatform } = useStores()
  const styles = sheet.useDynamicStyle()
  useFocusEffect(useCallback(() => void voicePlatform.queryAuthList(), [voicePlatform]))
  return (
    <CardPage>
      <Card>
        {offeredPlatforms(voicePlatform.list).map((platform) => (
          <Row
            key={platform.type}
            {...testID(`${platform.type}_${platform.open ? 'ON' : 'OFF'}`)}
            label={platform.name}
            onPress={() => {
              voicePlatform.pushEditPlatform(platform)
              navigation.navigate('AuthVoicePlatform')
            }}
          >
            {voicePlatform.isKnown && (
              <FontText style={platform.open ? styles.on : styles.off}>
                {translate(platform.open ? 'AUTH_ENABLED' : 'AUTH_DISABLED')}
              </FontText>
            )}
          </Row>
        ))}
      </Card>
    </CardPage>
  )
})

export default Object.assign(VoicePlatformList, {
  navigationOptions: () => ({ title: translate('THIRD_PARTY_PLATFORM') }),
})

const sheet = QStyleSheet.create({
  on: { fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
  off: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
