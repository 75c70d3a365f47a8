/*
 * Lets the user pick a package of coins and a way to pay, then hands both to `usePayment`.
 * `usePayWay` settles the method: fixed on an iPhone, otherwise preselected once it is known
 * whether WeChat is installed. The packages come from the store, so ones already there are shown
 * at once while `useLoad` fetches them again. The button stays disabled until both a method and an
 * existing package are selected.
 */
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { useLeave } from '@/components/hooks/useLeave'
import { LoadState } from '@/components/loading/LoadState'
import { useLoad } from '@/components/loading/useLoad'
import { Card, CardPage } from '@/components/rows/Card'
import { ChoiceRow } from '@/components/rows/ChoiceRow'
import { translate } from '@/config/i18n/translate'
import { getTemplateConfig } from '@/config/templateConfig'
import { testID } from '@/config/utils/testID'
import { isIPhone } from '@/platform/phoneSystem'
import { wechat } from '@/platform/wechat'
import type { ScreenProps } from '@/screens/screenProps'
import { ALIPAY, WECHAT_PAY } from '@/services/rest/wallet'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { AgreementLink } from './AgreementLink'
import { PackageTile } from './PackageTile'
import { PayIcon, payWayName } from './payWays'
import { usePayment } from './usePayment'

/** Payment methods for Android; an iPhone pays through the App Store. */
function payOptions() {
  // Without wallet settings no method is offered, `way` stays undefined and nothing can be bought.
  const { wechat: byWechat, alipay } = getTemplateConfig().wallet ?? {}
  return [
    ...(byWechat?.enable ? [{ name: 'WX_APP', payType: WECHAT_PAY }] : []),
    ...(alipay?.enable ? [{ name: 'ALIPAY', payType: ALIPAY }] : []),
  ]
}

/** The selected payment method, and whether WeChat is installed. */
function usePayWay() {
  // The initialiser runs once, so `options` stays the same array and the effect below doesn't
  // start again on each render.
  const [options] = useState(() => (isIPhone() ? [] : payOptions()))
  // Undefined while the check is running: the WeChat row is then disabled but not yet pale. Only
  // false makes it pale.
  const [hasWechat, setHasWechat] = useState<boolean>()
  const [way, choose] = useState(isIPhone() ? 'APPLE_IAP' : undefined)
  useEffect(() => {
    if (isIPhone()) return
    // The fallback if WeChat is missing. It is undefined if WeChat is the only method offered.
    const other = options.find(({ name }) => name !== 'WX_APP')?.name
    const isOffered = options.some(({ name }) => name === 'WX_APP')
    // WeChat is asked about only if it is offered; otherwise the answer is false straight away,
    // which selects the other method.
    void (isOffered ? wechat.isInstalled() : Promise.resolve(false)).then((isThere) => {
      setHasWechat(isThere)
      // A method tapped during the check is kept. Without a tap, both methods offered and WeChat
      // absent give 'ALIPAY'.
      choose((chosen) => chosen ?? (isThere ? 'WX_APP' : other))
    })
  }, [options])
  return { options, hasWechat, way, choose }
}

/** Buys a package of coins. */
const Charge = observer(function Charge({ navigation }: ScreenProps) {
  const { wallet } = useStore()
  const styles = sheet.useDynamicStyle()
  const leave = useLeave()
  const { options, hasWechat, way, choose } = usePayWay()
  const packages = wallet.walletMode
  // Selects the first package if the store already has some; otherwise the load below does it.
  const [chosen, setChosen] = useState(packages[0]?.id)
  const offer = useLoad(async () => {
    const data = await wallet.getWalletMode()
    // A package that is already selected stays selected.
    setChosen((id) => id ?? data?.[0]?.id)
    // Missing data counts as a failure. `LoadState` shows it only if there are no packages to
    // display.
    return { success: !!data, data }
  })
  // If a reload drops the chosen package, this becomes undefined and the button is disabled, so an
  // outdated id can't be ordered.
  const selected = packages.find(({ id }) => id === chosen)
  // `payType` receives the name of the method, such as 'WX_APP' or 'APPLE_IAP', and not the
  // option's own `payType`, which is used only for the icon and label.
  const [pay] = usePayment(
    (payType: string, rechargeId: number) =>
      wallet.createAndPay({ payType, rechargeId, remark: 'string', walletType: 'COIN' }),
    () => {
      leave()
      return true
    },
  )
  return (
    <CardPage
      footer={
        <>
          <QButton
            testId="GO_CHARGE"
            text={translate('GO_CHARGE')}
            style={styles.button}
            disabled={!way || !selected}
            onPress={() => way && selected && pay(way, selected.id)}
          />
          <FontText style={styles.agreement}>
            {translate('CHARGE_AGREEMENT_TIPS')}
            <AgreementLink onPress={() => navigation.navigate('ChargeAgreement')} />
          </FontText>
        </>
      }
    >
      <Card title={translate('CHARGE_MONEY')}>
        <View style={styles.packages}>
          {packages.length ? (
            <View style={styles.tiles}>
              {packages.map((one) => (
                <PackageTile
                  key={one.id}
                  offer={one}
                  isSelected={one === selected}
                  onPress={() => setChosen(one.id)}
                />
              ))}
            </View>
          ) : (
            <LoadState of={offer} />
          )}
          <FontText style={styles.tips}>{`*${translate('CHARGE_TIPS')}`}</FontText>
        </View>
      </Card>
      {options.length > 0 && (
        <Card>
          {options.map(({ name, payType }) => {
            // Only WeChat depends on an installed app; the other row can be chosen at any time.
            const isWechat = payType === WECHAT_PAY
            return (
              <ChoiceRow
                key={name}
                {...testID(name)}
                accessibilityRole="radio"
                checked={name === way}
                disabled={isWechat && !hasWechat}
                isPale={isWechat && hasWechat === false}
                icon={<PayIcon payType={payType} />}
                label={payWayName(payType) + translate('PAY')}
                onPress={() => choose(name)}
              />
            )
          })}
        </Card>
      )}
    </CardPage>
  )
})

export default Charge

const sheet = QStyleSheet.create({
  packages: { padding: 14, gap: 14 },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', gap: 10 },
  tips: { fontSize: 13, lineHeight: 20, color: DynamicColors.subTitleTextColor },
  button: { marginHorizontal: 0 },
  agreement: {
    marginTop: 10,
    fontSize: 13,
    lineHeight: 20,
    textAlign: 'center',
    color: DynamicColors.subTitleTextColor,
  },
})
