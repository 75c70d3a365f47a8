/*
 * Offers two rows, one for the QR code and one for inviting by account, and each opens its own
 * page with the home id passed on from this page's route.
 */
import { Image, type ImageSourcePropType, View } from 'react-native'
import { Card, CardPage, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'

/** Two ways to invite somebody into a home. */
export default function HomeShareWaySelect({ navigation, route }: ScreenProps<{ id: number }>) {
  // The text key doubles as the row's test id, and the page must be the exact name of the screen.
  // A missing id is passed on as undefined, which both target pages turn into 0.
  const way = (
    text: TextKey,
    page: 'HomeShare' | 'AccoutShare',
    icon: ImageSourcePropType,
    colour: string,
  ) => (
    <Row
      {...testID(text)}
      icon={
        <View style={{ padding: 8, borderRadius: 20, backgroundColor: colour }}>
          <Image source={icon} style={{ width: 24, height: 24 }} />
        </View>
      }
      label={translate(text)}
      onPress={() => navigation.navigate(page, { id: route.params?.id })}
    />
  )
  // Each icon sits on a full circle: 24 plus twice the padding of 8 makes 40, and the radius is
  // half of that.
  return (
    <CardPage>
      <Card>
        {way('QR_SHARE', 'HomeShare', require('@/assets/images/share_icon_qr.png'), '#4587E8')}
        {way('ACCOUNT_SHARE', 'AccoutShare', require('@/assets/images/share_icon_phone.png'), '#F2B928')}
      </Card>
    </CardPage>
  )
}
