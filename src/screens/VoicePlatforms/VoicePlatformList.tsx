/*
 * Lists the platforms from `offeredPlatforms` and shows whether each is linked. The links are
 * queried on every focus, so a change made on the page behind a row is picked up on return. Until
 * the store's `isKnown` is set, rows show no state, since a missing link would otherwise read as
 * "disabled".
 */
import { useFocusEffect } from '@react-navigation/native'
import { observer } from 'mobx-react'
import { useCallback } from 'react'
import { BigTitleView, titleOnScroll } from '@/components/frames/BigTitleView'
import { Card, Row } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { offeredPlatforms } from './platforms'

/** Voice platforms of other companies that can control the user's appliances. */
const VoicePlatformList = observer(function VoicePlatformList({ navigation }: ScreenProps) {
  const { voicePlatform } = useStore()
  const styles = sheet.useDynamicStyle()
  // `useCallback` keeps the function the same between renders; a new one each time would start
  // another query after every render. `void` drops the promise, as a focus effect may return only
  // a cleanup function.
  useFocusEffect(useCallback(() => void voicePlatform.queryAuthList(), [voicePlatform]))
  return (
    <BigTitleView
      title={translate('THIRD_PARTY_PLATFORM')}
      titleProps={testID('VoicePlatformListScreen')}
      style={styles.page}
      contentContainerStyle={styles.content}
    >
      <Card>
        {offeredPlatforms(voicePlatform.list).map((platform) => (
          <Row
            key={platform.type}
            {...testID(`${platform.type}_${platform.open ? 'ON' : 'OFF'}`)}
            label={platform.name}
            onPress={() => {
              // The entry goes into the store before the navigation, because the next page takes
              // its platform from there and not from route parameters.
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
    </BigTitleView>
  )
})

export default Object.assign(VoicePlatformList, {
  navigationOptions: titleOnScroll,
})

const sheet = QStyleSheet.create({
  page: { backgroundColor: DynamicColors.screenBackgroundGaryColor },
  content: { paddingTop: 20, paddingHorizontal: spacing.side },
  on: { fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
  off: { fontSize: 15, lineHeight: 22, color: DynamicColors.extraGary },
})
