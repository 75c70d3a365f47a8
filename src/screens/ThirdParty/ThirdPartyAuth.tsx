/*
 * Shows a brand's head with one button that starts the log-in by `useAuthorisation`. A granted
 * answer replaces this page with the account's appliances, so going back doesn't lead here again.
 * A failed one sets `hasFailed`, which changes the text and the button's label, and the same
 * button then starts another try. The header's info button opens the brand's own page by its
 * `brandID`.
 */
import { Image, View } from 'react-native'
import { InfoButton } from '@/components/buttons/InfoButton'
import { QButton } from '@/components/buttons/QButton'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { BrandHead } from './BrandHead'
import { useAuthorisation } from './useAuthorisation'

type Props = ScreenProps<{
  manufacturerDisplayName: string
  manufacturerLogo: string
  manufacturerName: string
  manufacturerStatus: number
  id: string | number
  brandID: string | number
}>

const COMING_SOON = 1

/** Links an account of a maker's own cloud. */
export default function ThirdPartyAuth({ navigation, route: { params = {} } }: Props) {
  const styles = sheet.useDynamicStyle()
  const { manufacturerDisplayName, manufacturerLogo, manufacturerName } = params
  // The id goes into the log-in address, while `mUserId` comes back with the answer and is handed
  // on beside the brand's name and logo. The fixed `pageType` makes the next page load the
  // account's appliances instead of the home's.
  const { hasFailed, start } = useAuthorisation(params.id, (mUserId) =>
    navigation.replace('ThirdPartyDeviceList', {
      manufacturerDisplayName,
      manufacturerLogo,
      manufacturerName,
      mUserId,
      pageType: 'THIRD_PARTY_BRAND',
    }),
  )
  // Status 1 disables the button, so no log-in can be started from here. Other values allow it,
  // and so does a missing status.
  const isComing = params.manufacturerStatus === COMING_SOON
  // This text shows until a log-in fails; `hasFailed` then puts the request to try again in its
  // place.
  const wish = isComing ? 'COMMING_SOON' : 'BIND_THIRD_ACCOUNT'
  return (
    <CardPage>
      <Card>
        <BrandHead logo={manufacturerLogo} corner={6} name={manufacturerDisplayName}>
          <View style={styles.texts}>
            {hasFailed && (
              <View style={styles.failure}>
                <Image source={require('@/assets/images/add.png')} style={styles.cross} />
                <FontText style={styles.failed}>{translate('THIRD_ACCOUNT_AUTH_FAILED')}</FontText>
              </View>
            )}
            <FontText style={styles.text}>
              {hasFailed
                ? translate('CONFIRM_ADD_RE_AUTH')
                : translate(wish, { brand: manufacturerDisplayName })}
            </FontText>
          </View>
          <QButton
            testId="LINK_ACCOUNT"
            text={translate(hasFailed ? 'RE_BIND' : 'GO_BIND')}
            disabled={isComing}
            style={styles.button}
            onPress={start}
          />
        </BrandHead>
      </Card>
    </CardPage>
  )
}

ThirdPartyAuth.navigationOptions = ({ navigation, route: { params = {} } }: Props) => ({
  title: params.manufacturerDisplayName,
  // `brandID` is a separate param from the `id` that the log-in uses, so a caller has to pass
  // both.
  headerRight: () => (
    <InfoButton onPress={() => navigation.navigate('BrandInfo', { brandID: params.brandID })} />
  ),
})

const sheet = QStyleSheet.create({
  texts: { minHeight: 72, marginTop: 10, marginBottom: 18, justifyContent: 'center' },
  text: { fontSize: 15, lineHeight: 22, textAlign: 'center', color: DynamicColors.subTitleTextColor },
  failure: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    marginBottom: 4,
  },
  /** The picture is a plus; turned, it is a cross. */
  cross: { width: 14, height: 14, tintColor: '#e62900', transform: [{ rotate: '45deg' }] },
  failed: { flexShrink: 1, fontSize: 16, lineHeight: 24, color: '#e62900' },
  button: { width: 160, height: 40 },
})
