/*
 * Explains the coins in numbered sections, with the current prices filled into the texts. The
 * prices come from the wallet store and aren't requested here; as an observer the page redraws
 * when they change. One section ends with a link to the agreement.
 */
import { observer } from 'mobx-react'
import { View } from 'react-native'
import { Card, CardPage } from '@/components/rows/Card'
import { translate } from '@/config/i18n/translate'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { AgreementLink } from './AgreementLink'

/**
 * Each number is shown before its title and also completes two text keys: 1 gives
 * `WALLET_DESCRIPTION_TITLE_1` and `WALLET_DESCRIPTION_CONTENT_1`. Another section therefore needs
 * both texts. `as const` keeps the exact numbers in the type, so the keys can be checked.
 */
const SECTIONS = [1, 2, 3, 4, 5, 6] as const
/**
 * The section whose text goes on with the link. It must be one of `SECTIONS`, or the link isn't
 * shown.
 */
const WITH_AGREEMENT = 3

/** What coins are for and what they cost. */
const WalletDescription = observer(function WalletDescription({ navigation }: ScreenProps) {
  const { wallet } = useStore()
  const styles = sheet.useDynamicStyle()
  // All sections get the same values, whichever of them a text uses.
  const values = { message: wallet.messagePrice, phone: wallet.callPrice, name: translate('QEN_COIN') }
  return (
    <CardPage>
      <Card>
        {SECTIONS.map((number) => (
          <View key={number} style={styles.section}>
            <FontText fontFamily="SHM" style={styles.title}>
              {`${number}.${translate(`WALLET_DESCRIPTION_TITLE_${number}`)}`}
            </FontText>
            <FontText style={styles.text}>
              {translate(`WALLET_DESCRIPTION_CONTENT_${number}`, values)}
              {number === WITH_AGREEMENT && (
                <AgreementLink onPress={() => navigation.navigate('ChargeAgreement')} />
              )}
            </FontText>
          </View>
        ))}
      </Card>
    </CardPage>
  )
})

export default WalletDescription

const sheet = QStyleSheet.create({
  section: { padding: 18, gap: 8 },
  title: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  text: { fontSize: 14, lineHeight: 22, color: DynamicColors.subTitleTextColor },
})
