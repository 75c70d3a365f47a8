/*
 * Draws the wallet's main page and leads to charging, the two kinds of records, the description
 * and feedback. Balance and prices are requested when the page opens, but what it shows is read
 * from the wallet store, so as an observer it follows later changes there too. `useLoad` only
 * tells whether the request for the balance failed and offers `load` to try again. The content
 * scrolls over a gradient that reaches up behind the header.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { observer } from 'mobx-react'
import { useContext, useEffect } from 'react'
import { ScrollView, TouchableOpacity, View } from 'react-native'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { InfoButton } from '@/components/buttons/InfoButton'
import { QButton } from '@/components/buttons/QButton'
import { useHeaderButton } from '@/components/buttons/useHeaderButton'
import { PageBackgroundLayer } from '@/components/frames/PageBackgroundLayer'
import { useLoad } from '@/components/loading/useLoad'
import { Drawing } from '@/components/pictures/SvgIcon'
import { Card, Row } from '@/components/rows/Card'
import { type TextKey, translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { useStore } from '@/stores/context'
import { pageColour } from '@/theme/colours'
import { DarkStatusBar } from '@/theme/DarkStatusBar'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { spacing } from '@/theme/spacing'
import { Coins } from './Coins'

/**
 * Room for the header below the phone's safe area. With an inset of 47 the content starts at 47 +
 * 64 = 111, plus one gap.
 */
const HEADER = 64
/**
 * Used for the header's title, tint and button in light and dark mode alike, so the top of
 * `gradient` has to stay dark enough for it in both.
 */
const WHITE = '#fff'

/** The balance in coins, current prices, and links to buy coins and to see what was spent. */
const Wallet = observer(function Wallet({ navigation }: ScreenProps) {
  const { wallet, language } = useStore()
  const styles = sheet.useDynamicStyle()
  // The context is null without a provider above; then the inset counts as 0.
  const top = (useContext(SafeAreaInsetsContext)?.top ?? 0) + HEADER
  // `getBalance` answers undefined when there is no balance to show, and this turns that into the
  // `success` flag by which `useLoad` knows a failure. A balance of 0 is a success.
  const balance = useLoad(async () => {
    const data = await wallet.getBalance()
    return { success: data !== undefined, data }
  })
  // `void` drops the promise, because an effect may return only a cleanup function or nothing. A
  // failure has no message of its own on this page.
  useEffect(() => void wallet.getPrice(), [wallet])
  useHeaderButton(
    'CHARGE_RECORD',
    translate('CHARGE_RECORD'),
    () => navigation.navigate('ChargeRecord'),
    true,
    WHITE,
  )
  // Used in the heading and also filled into the notes at the bottom.
  const name = translate('QEN_COIN')
  // The drawings need a plain colour for `fill`, so the dynamic one is resolved here, once for
  // both icons.
  const tint = DynamicColors.tintColor.useDynamicValue()
  const icon = (drawing: 'WalletBill' | 'WalletFeedback') => (
    <Drawing name={drawing} width={24} height={24} fill={tint} />
  )
  // The app's pages aren't mirrored for Arabic, but a sentence made of several pieces begins at the right.
  const line = language.key === 'ar' && styles.fromRight
  // Builds one price from three pieces: the kind, the coins and the unit. They are separate
  // because `Coins` is a component and can't stand inside a string. For Arabic, `line` reverses
  // the pieces here and also the prices in the row around them; one without the other would mix up
  // the sentence.
  const price = (kind: TextKey, coins: number, unit: string) => (
    <View style={[styles.price, line]}>
      <FontText style={styles.small}>{`${translate(kind)} `}</FontText>
      <Coins text={coins} size={13} />
      <FontText style={styles.small}>{unit}</FontText>
    </View>
  )
  // Later children lie on top: first the background, then the gradient, then the scrolling
  // content. The button to try again appears only while no balance is known, so a failed request
  // doesn't put an error beside a number that is already there.
  return (
    <View style={styles.page}>
      <PageBackgroundLayer />
      <DarkStatusBar barStyle="light-content" />
      <LinearGradient colors={gradient.useDynamicValue()} style={styles.gradient} />
      <ScrollView contentContainerStyle={[styles.content, { paddingTop: top + spacing.gap }]}>
        <Card style={styles.card}>
          <View style={styles.balance}>
            <View style={styles.heading}>
              <FontText style={styles.name}>{name + translate('BALANCE')}</FontText>
              <InfoButton label="DESCRIPTION" onPress={() => navigation.navigate('WalletDescription')} />
            </View>
            <View {...testID('BALANCE')}>
              <Coins text={wallet.balance ?? '--'} size={40} />
            </View>
            {wallet.balance === undefined && balance.state === 'failed' && (
              <TouchableOpacity accessibilityRole="button" style={styles.again} onPress={balance.load}>
                <FontText style={styles.small}>{translate('LOAD_FAILED_PLS_RETRY')}</FontText>
              </TouchableOpacity>
            )}
            <View style={[styles.prices, line]}>
              <FontText style={styles.small}>{translate('NOW_EXPENSE')}</FontText>
              {price('PHONE_CALL', wallet.callPrice, `/${translate('TIMES')}, `)}
              {price('MESSAGE', wallet.messagePrice, `/${translate('A')}`)}
            </View>
            <QButton
              testId="GO_CHARGE"
              text={translate('GO_CHARGE')}
              style={styles.button}
              onPress={() => navigation.navigate('Charge')}
            />
          </View>
        </Card>
        <Card>
          <Row
            {...testID('CONSUME_RECORD')}
            icon={icon('WalletBill')}
            label={translate('CONSUME_RECORD')}
            onPress={() => navigation.navigate('ConsumeRecord')}
          />
          <Row
            {...testID('FEED_BACK')}
            icon={icon('WalletFeedback')}
            label={translate('FEED_BACK')}
            onPress={() => navigation.navigate('Feedback')}
          />
        </Card>
        <View style={styles.notes}>
          {(['QEN_COIN_TIPS1', 'QEN_COIN_TIPS2'] as const).map((note) => (
            <FontText key={note} style={styles.small}>
              {translate(note, { name })}
            </FontText>
          ))}
        </View>
      </ScrollView>
    </View>
  )
})

/**
 * The header's options travel as a property of the component. `Object.assign` adds them to the
 * observer itself and returns it with a type that includes them.
 */
export default Object.assign(Wallet, {
  navigationOptions: () => ({
    headerTitleStyle: { fontSize: 17, fontWeight: '600', color: WHITE },
    headerTintColor: WHITE,
  }),
})

/**
 * The first pair is for light mode, the second for dark. Both end in the page's own colour, so the
 * gradient fades into the background without an edge.
 */
const gradient = new QDynamicValue<[string, string]>(
  [DynamicColors.tintColor.light, pageColour.light],
  // The tint of dark mode is too bright for the header's white texts.
  ['#5E4B10', pageColour.dark],
)

/**
 * `flexGrow` on `content` and the automatic margin on `notes` work together: on a tall screen the
 * notes move to the bottom, on a small one they follow the cards. The negative margin of `heading`
 * takes back 16 of the card's padding of 18, so the info button stands 2 from the edge.
 */
const sheet = QStyleSheet.create({
  page: { flex: 1 },
  gradient: { position: 'absolute', top: 0, left: 0, right: 0, height: '30%' },
  content: { flexGrow: 1, paddingHorizontal: spacing.side, paddingBottom: 40, gap: spacing.gap },
  card: { overflow: 'visible' },
  balance: { padding: 18, paddingTop: 8, gap: 10 },
  heading: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', marginRight: -16 },
  name: { flexShrink: 1, fontSize: 15, lineHeight: 22, color: DynamicColors.titleTextColor },
  again: { minHeight: 44, justifyContent: 'center' },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center' },
  price: { flexDirection: 'row', alignItems: 'center' },
  fromRight: { flexDirection: 'row-reverse' },
  small: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  button: { marginHorizontal: 0, marginTop: 6 },
  notes: { marginTop: 'auto', paddingHorizontal: spacing.headingInset, gap: 4 },
})
