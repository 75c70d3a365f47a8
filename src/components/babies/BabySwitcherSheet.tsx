/*
 * Lists the babies in a panel that rises from the bottom over a blurred, veiled page. Visibility
 * belongs to the caller: taps only report what was wanted and ask for closing through `onClose`.
 * Two kinds of animation overlap: `RisingPanel` moves the whole panel whenever `visible` changes,
 * while `entrance` fades in the title from 180 to 500 ms and the list from 260 to 620 ms. The
 * closing time is shared by the modal and the panel, so the two leave together.
 */
import { type ReactNode, useContext, useEffect, useState } from 'react'
import { Animated, Easing, ScrollView, TouchableOpacity, useWindowDimensions, View } from 'react-native'
import Reanimated, { cubicBezier } from 'react-native-reanimated'
import { SafeAreaInsetsContext } from 'react-native-safe-area-context'
import { Blur, CloseArea } from '@/components/layers/Backdrop'
import { QModal } from '@/components/layers/QModal'
import { Picture } from '@/components/pictures/Picture'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { useNativeDriver } from '@/platform/nativeDriver'
import { formatBabyAgeLabel } from '@/services/babies/age'
import type { BabyRecord } from '@/services/rest/feeding'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { TINT_COLOR } from '@/theme/palettes'
import { spacing } from '@/theme/spacing'
import { BabyAvatar } from './BabyAvatar'

/**
 * The babies and the selection come from the caller as well; the sheet keeps no copy of them.
 */
interface Props {
  /**
   * The panel sinks in answer to the change to false, so keep the sheet mounted while it closes
   * instead of removing it at once.
   */
  visible: boolean
  /**
   * When empty, the list holds just the button to add a baby.
   */
  babies: BabyRecord[]
  /**
   * Null, undefined or an id that isn't in the list marks no card.
   */
  selectedId?: BabyRecord['id'] | null
  /** The sheet closes by itself afterwards. */
  onSelect: (baby: BabyRecord) => void
  /**
   * Called for a tap beside the panel, a close request of the modal, a chosen baby and the add
   * button. The caller has to set `visible` to false in response.
   */
  onClose: () => void
  /**
   * Called right after `onClose`, so the caller needn't close the sheet again.
   */
  onAddBaby: () => void
  /** The sheet stays open until the caller closes it. */
  onEditBaby?: (baby: BabyRecord) => void
}

/** A sheet to choose the baby whose records are shown, with buttons to edit each one and to add another. */
export function BabySwitcherSheet({ visible, babies, selectedId, onClose, ...props }: Props) {
  const styles = sheet.useDynamicStyle()
  // Read by a hook, so the limit follows a rotation or a resized window. At a height of 800 the
  // panel may take 560; longer lists scroll inside it.
  const { height } = useWindowDimensions()
  return (
    <QModal
      visible={visible}
      transparent
      hardwareAccelerated
      animationType="fade"
      duration={CLOSING}
      onRequestClose={onClose}
    >
      <CloseArea onPress={onClose}>
        <Blur intensity={25} />
        <View style={styles.veil} />
      </CloseArea>
      <RisingPanel visible={visible} maxHeight={height * 0.7}>
        <View style={styles.handle} />
        <Reanimated.View style={entrance(12, 180, 320)}>
          <FontText accessibilityRole="header" fontFamily="SHM" style={styles.title}>
            {translate('切换宝宝')}
          </FontText>
        </Reanimated.View>
        <Reanimated.View style={[styles.scroll, entrance(16, 260, 360)]}>
          <ScrollView showsVerticalScrollIndicator={false} contentContainerStyle={styles.list}>
            {babies.map((baby) => {
              // Decides the card's colours, the font of the name and the checked state told to
              // screen readers.
              const isSelected = baby.id === selectedId
              return (
                <View key={baby.id} style={[styles.card, isSelected && styles.selected]}>
                  <TouchableOpacity
                    accessibilityRole="radio"
                    aria-checked={isSelected}
                    {...testID(`BABY_${baby.id}`)}
                    accessibilityLabel={baby.name}
                    style={styles.main}
                    onPress={() => {
                      // A tap on the baby that is already selected is reported too, so `onSelect`
                      // must bear the same baby twice.
                      props.onSelect(baby)
                      onClose()
                    }}
                  >
                    <BabyAvatar baby={baby} />
                    <View style={styles.texts}>
                      <FontText numberOfLines={1} fontFamily={isSelected ? 'SHM' : 'SHN'} style={styles.name}>
                        {baby.name}
                      </FontText>
                      <FontText style={styles.age}>{formatBabyAgeLabel(baby.birthday)}</FontText>
                    </View>
                  </TouchableOpacity>
                  {props.onEditBaby && (
                    <TouchableOpacity
                      accessibilityRole="button"
                      {...testID(`EDIT_BABY_${baby.id}`)}
                      accessibilityLabel={`${translate('编辑宝宝')} ${baby.name}`}
                      style={styles.edit}
                      onPress={() => props.onEditBaby?.(baby)}
                    >
                      <Picture
                        source={require('@/assets/images/home/home_icon_edit.png')}
                        style={styles.pencil}
                      />
                    </TouchableOpacity>
                  )}
                </View>
              )
            })}
            <TouchableOpacity
              accessibilityRole="button"
              {...testID('ADD_BABY')}
              style={[styles.card, styles.add]}
              onPress={() => {
                // The sheet is asked to close before the caller goes on, because `onAddBaby` may
                // open another page, as it does in `BabySheet`.
                onClose()
                props.onAddBaby()
              }}
            >
              <Picture source={require('@/assets/images/add.png')} style={styles.plus} />
              <FontText style={styles.addText}>{translate('添加新宝宝')}</FontText>
            </TouchableOpacity>
          </ScrollView>
        </Reanimated.View>
      </RisingPanel>
    </QModal>
  )
}

/** Milliseconds. */
const CLOSING = 260

/**
 * One animated value, `risen`, drives opacity, shift and scale together, from 0 (lowered and
 * transparent) to 1 (in place).
 */
function RisingPanel(props: { visible: boolean; maxHeight: number; children: ReactNode }) {
  const { visible, maxHeight, children } = props
  const styles = sheet.useDynamicStyle()
  // The context is read directly because `useSafeAreaInsets` throws without a provider; here the
  // inset just becomes 0.
  const bottom = useContext(SafeAreaInsetsContext)?.bottom ?? 0
  // The initialiser function creates the value once and keeps it over renders. A new one at each
  // render would lose the panel's position.
  const [risen] = useState(() => new Animated.Value(0))
  // Runs for the first render too: a sheet mounted hidden merely animates from 0 to 0.
  useEffect(() => {
    // Opening springs up after 60 ms; closing takes exactly `CLOSING`, the duration that the modal
    // gets as well. Change them together, or one will outlast the other.
    const move = visible
      ? Animated.spring(risen, { toValue: 1, delay: 60, tension: 65, friction: 11, useNativeDriver })
      : Animated.timing(risen, {
          toValue: 0,
          duration: CLOSING,
          easing: Easing.bezier(0.4, 0, 0.6, 1),
          useNativeDriver,
        })
    move.start()
    // Stops the running move before the opposite one starts, and at unmounting. A sheet reopened
    // halfway down thus rises from where it is.
    return () => move.stop()
  }, [visible])
  // Maps `risen` to a style value. At 0.6 the shift is 32, the scale 0.976 and the opacity already
  // 1. Beyond 1, where a spring can swing, shift and scale go on a little, but the flat last piece
  // holds the opacity at 1.
  const between = (outputRange: number[], inputRange = [0, 1]) =>
    risen.interpolate({ inputRange, outputRange })
  // The bottom inset is padding, not a margin, so the background reaches the screen's edge while
  // the content stays above the inset.
  return (
    <Animated.View
      style={[
        styles.panel,
        {
          maxHeight,
          paddingBottom: bottom,
          opacity: between([0, 1, 1], [0, 0.6, 1]),
          transform: [{ translateY: between([80, 0]) }, { scale: between([0.94, 1]) }],
        },
      ]}
    >
      {children}
    </Animated.View>
  )
}

/** Entrance of a part of the sheet: the parts appear one by one while the sheet rises. */
const entrance = (translateY: number, animationDelay: number, animationDuration: number) =>
  ({
    animationName: { from: { opacity: 0, transform: [{ translateY }] } },
    animationDelay,
    animationDuration,
    animationTimingFunction: cubicBezier(0.22, 0.61, 0.36, 1),
    animationFillMode: 'backwards',
  }) as const

const selectedColour = new QDynamicValue('#FFF6F0', '#3A2A20')
/**
 * `scroll` must be able to shrink, or a long list would outgrow the panel's `maxHeight` instead of
 * scrolling. In `main` and `texts`, `minWidth: 0` lets a long name be cut off rather than push the
 * edit button out. `selected` and `add` override parts of `card`, so they have to come after it in
 * the style arrays.
 */
const sheet = QStyleSheet.create({
  veil: { flex: 1, backgroundColor: 'rgba(81,81,81,0.43)' },
  panel: {
    position: 'absolute',
    left: 0,
    right: 0,
    bottom: 0,
    borderTopLeftRadius: 24,
    borderTopRightRadius: 24,
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  handle: {
    alignSelf: 'center',
    width: 36,
    height: 4,
    marginTop: 10,
    borderRadius: 2,
    backgroundColor: new QDynamicValue('#DADADA', '#555'),
  },
  title: {
    marginVertical: 14,
    fontSize: 18,
    lineHeight: 26,
    textAlign: 'center',
    color: DynamicColors.titleTextColor,
  },
  scroll: { flexShrink: 1 },
  list: { gap: 10, paddingHorizontal: spacing.side, paddingBottom: 20 },
  card: {
    minHeight: 72,
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderRadius: 16,
    borderColor: DynamicColors.borderBottomColor,
  },
  selected: { backgroundColor: selectedColour, borderColor: TINT_COLOR },
  main: { flex: 1, minWidth: 0, flexDirection: 'row', alignItems: 'center', gap: 12, padding: 12 },
  texts: { flex: 1, minWidth: 0 },
  name: { fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
  age: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  edit: { width: 56, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  pencil: { width: 22, height: 22, tintColor: TINT_COLOR },
  add: { justifyContent: 'center', gap: 8, borderStyle: 'dashed', borderColor: TINT_COLOR },
  plus: { width: 20, height: 20, tintColor: TINT_COLOR },
  addText: { fontSize: 16, lineHeight: 24, color: TINT_COLOR },
})
