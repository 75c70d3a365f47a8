/*
 * Draws the offer of a newer app version and passes the user's taps to an `UpgradeWindow`, which
 * holds the state. Version and notes come from the upgrade store, the stage of the download from
 * the model's `transfer`. Both components are MobX observers, so they redraw when observable
 * values they have read change. While mounted, the dialog lets the model follow the stores and
 * publishes its `show` for code elsewhere.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { observer } from 'mobx-react'
import { useEffect, useState } from 'react'
import { Image, Pressable, ScrollView, TouchableOpacity, View } from 'react-native'
import { QButton } from '@/components/buttons/QButton'
import { QModal } from '@/components/layers/QModal'
import { CircleCheckBox } from '@/components/rows/CircleCheckBox'
import { translate } from '@/config/i18n/translate'
import { rgba2hex } from '@/config/utils/colours'
import { testID } from '@/config/utils/testID'
import { isPanelOpen } from '@/services/device/openPanels'
import { useStore } from '@/stores/context'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import type { PackageTransfer } from './PackageTransfer'
import { UpgradeWindow } from './UpgradeWindow'
import { useHandle } from './useHandle'

/** The dialog that offers a newer version of the app. For a mandatory update it can't be closed. */
export const UpgradeModel = observer(function UpgradeModel() {
  const stores = useStore()
  const styles = sheet.useDynamicStyle()
  // The initializer function keeps one model, with its tick and its download, across renders. A
  // plain `new UpgradeWindow(stores)` here would build another one at each render.
  const [model] = useState(() => new UpgradeWindow(stores))
  // `follow` returns its own clean-up, which React runs at unmount: it stops the reactions and the
  // listener, clears a delayed opening and cancels the transfer. It can be passed without a call
  // because `autoBind` fixes its `this`.
  useEffect(model.follow, [model])
  useHandle('upgradeModel', () => ({ show: model.show }))

  // The defaults stand in for undefined fields: without a version the badge shows a bare "V", and
  // without tips the notes consist of their heading.
  const { version = '', upgrade_tips: tips = '' } = stores.upgrade.upgradeData
  const { isForced, isTicked, transfer } = model
  // A true `isPanelOpen()` keeps the dialog out of sight without touching `isShown`. `lowWindow`
  // stands last in the style array so that its height wins over the fixed one; it applies while a
  // forced update loads, when there is neither a tick row nor a list of notes to make room for.
  return (
    <QModal visible={model.isShown && !isPanelOpen()} level={9} transparent animationType="fade">
      <View style={styles.screen}>
        <View style={styles.frame}>
          {!isForced && (
            <TouchableOpacity
              accessibilityRole="button"
              accessibilityLabel={translate('CLOSE')}
              style={styles.closeArea}
              onPress={model.close}
            >
              <Image source={require('@/assets/images/pop_icon_close.png')} style={styles.close} />
            </TouchableOpacity>
          )}
          <View style={[styles.window, isForced && transfer.state === 'loading' && styles.lowWindow]}>
            <View style={styles.titleRow}>
              <FontText accessibilityRole="header" style={styles.title}>
                {translate('发现新版本')}
              </FontText>
              <View style={styles.badge}>
                <FontText numberOfLines={1} style={styles.badgeText}>{`V${version}`}</FontText>
              </View>
            </View>
            <UpgradeProgressView transfer={transfer} tips={tips} />
            <QButton
              testId="UPGRADE"
              text={translate('立即更新')}
              style={styles.button}
              onPress={model.update}
            />
            {!isForced && (
              <Pressable
                {...testID('NOT_REMIND')}
                accessibilityRole="checkbox"
                aria-checked={isTicked}
                accessibilityLabel={translate('下次不再提醒')}
                style={styles.tickRow}
                onPress={() => model.setTicked(!isTicked)}
              >
                <CircleCheckBox checked={isTicked} style={styles.tick} />
                <FontText style={styles.tickText}>{translate('下次不再提醒')}</FontText>
              </Pressable>
            )}
          </View>
        </View>
      </View>
    </QModal>
  )
})

/** The release notes, or the progress or failure of the download. */
const UpgradeProgressView = observer(function UpgradeProgressView({
  transfer,
  tips,
}: {
  /**
   * The whole object is passed because `progress` is read only inside this observer: a step of the
   * download then redraws this view and not the dialog around it.
   */
  transfer: PackageTransfer
  tips: string
}) {
  const styles = sheet.useDynamicStyle()
  // Resolved to a plain colour for the gradient. The hook stands before the early returns, since
  // React needs the same hooks in the same order at each render.
  const tint = DynamicColors.tintColor.useDynamicValue()
  if (transfer.state === 'failed') {
    return (
      <View style={styles.state}>
        <Image source={require('@/assets/images/pop_icon_fault.png')} style={styles.fault} />
        <FontText style={[styles.text, styles.failure]}>{translate('APP_DOWNLOAD_FAIL')}</FontText>
      </View>
    )
  }
  if (transfer.state === 'loading') {
    // `as const` keeps the template type that a style's `width` accepts, where a plain string
    // would fail the type check. A progress of 42 gives "42%", which serves as both the label and
    // the width of the bar. In the gradient, 00 after a six-digit hex colour is an alpha of zero,
    // so the bar fades in from the left.
    const share = `${transfer.progress}%` as const
    return (
      <View style={styles.state}>
        <FontText style={styles.text}>{translate('IN_DOWNLOAD') + share}</FontText>
        <View
          accessibilityRole="progressbar"
          aria-valuenow={transfer.progress}
          accessibilityLabel={translate('IN_DOWNLOAD')}
          style={styles.track}
        >
          <LinearGradient
            colors={[`${rgba2hex(tint)}00`, tint]}
            start={{ x: 0, y: 0 }}
            end={{ x: 1, y: 0 }}
            style={[styles.done, { width: share }]}
          />
        </View>
      </View>
    )
  }
  // Any state other than failed or loading ends here, so the notes are also what the user sees
  // before a download starts.
  return (
    <ScrollView style={styles.notes}>
      <FontText style={styles.text}>{translate('更新内容：') + tips}</FontText>
    </ScrollView>
  )
})

/**
 * The fixed height of `window` gives `notes`, with its `flex: 1`, the space left between title and
 * button, and longer notes scroll. `closeArea` starts 52 above the frame and is 44 high, so it
 * ends 8 above the window; it is larger than its 32-point image to be easier to hit.
 */
const sheet = QStyleSheet.create({
  screen: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: DynamicColors.maskColor,
  },
  frame: { width: '70%', maxWidth: 360 },
  closeArea: {
    position: 'absolute',
    top: -52,
    right: -8,
    width: 44,
    height: 44,
    alignItems: 'center',
    justifyContent: 'center',
  },
  close: { width: 32, height: 32, tintColor: new QDynamicValue('#fff', '#bbb') },
  window: {
    height: 290,
    padding: 20,
    paddingBottom: 12,
    borderRadius: 20,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  // Grows with a title of two lines.
  lowWindow: { height: 'auto', minHeight: 205 },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  title: {
    flexShrink: 1,
    fontSize: 18,
    lineHeight: 26,
    fontWeight: '600',
    color: DynamicColors.titleTextColor,
  },
  badge: {
    flexShrink: 0,
    maxWidth: '50%',
    paddingHorizontal: 8,
    borderRadius: 10,
    backgroundColor: TINT_COLOR,
  },
  badgeText: { fontSize: 12, lineHeight: 20, fontWeight: '600', color: '#fff' },
  notes: { flex: 1, marginVertical: 12 },
  state: { flexGrow: 1, gap: 12, paddingVertical: 12, alignItems: 'center', justifyContent: 'center' },
  failure: { textAlign: 'center' },
  text: { fontSize: 15, lineHeight: 22, color: DynamicColors.subTitleTextColor },
  fault: { width: 48, height: 48 },
  track: {
    alignSelf: 'stretch',
    height: 30,
    borderRadius: 15,
    overflow: 'hidden',
    backgroundColor: DynamicColors.borderBottomColor,
  },
  done: { height: 30, borderRadius: 15 },
  button: { marginHorizontal: 0, marginBottom: 8 },
  tickRow: { minHeight: 44, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 8 },
  tick: { width: 18 },
  tickText: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
})
