/*
 * Draws the scanner from back to front: the camera's picture, four masks that leave a square free,
 * the frame's image and the controls. A text reaches `onScanned` from the live camera or from a
 * chosen picture, and nothing here stops the camera from reporting again, so the caller has to
 * cope with repeated calls. `hasCamera` decides between the scanning controls and the notice; it
 * is set by the question at the start, by the notice's button and by the check on return to the
 * foreground. The positions are worked out from the window's size in each render.
 */
import { useIsFocused } from '@react-navigation/native'
import { useEffect, useState } from 'react'
import { Image, Pressable, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useForeground } from '@/components/hooks/useForeground'
import { translate } from '@/config/i18n/translate'
import { testID } from '@/config/utils/testID'
import { mediaPicker } from '@/platform/mediaPicker'
import { qrCodes } from '@/platform/qrCodes'
import { PermissionUtil } from '@/services/permissions/PermissionUtil'
import { getPermissionStatus } from '@/services/permissions/status'
import { Toast, whileLoading } from '@/services/toast'
import { FontText } from '@/theme/FontText'
import { DynamicColors } from '@/theme/kit'
import { CameraOff } from './CameraOff'
import { HighlightButton } from './HighlightButton'
import { ScanLine } from './ScanLine'

/**
 * A unit of length for the lower part of the page: the tip's distance from the frame and the size
 * and place of the album button derive from it.
 */
const LINE = 19.2

/** The camera's picture with a frame for the code. A picture of a code can be chosen instead. */
export function QrScannerView({ onScanned }: { onScanned: (text: string) => void }) {
  const { width, height } = useWindowDimensions()
  const { top: statusBar } = useSafeAreaInsets()
  const tintColor = DynamicColors.tintColor.useDynamicValue()
  // The camera is mounted only while this page has the focus. `hasCamera` keeps its value
  // meanwhile, so no new question is needed afterwards.
  const isInFront = useIsFocused()
  /** Undefined until the question for permission is answered. */
  const [hasCamera, setCamera] = useState<boolean>()
  // Kept outside the camera, so that a camera that is mounted again gets the same setting.
  const [hasLight, setLight] = useState(false)

  // Serves the first question and the notice's button. Only false brings up the notice, so it
  // doesn't flash while the answer is still undefined.
  const askForCamera = () =>
    PermissionUtil.hasPermission({ key: 'CAMERA' }).then(({ permission }) => setCamera(permission))

  // `void` drops the promise, because an effect may return nothing but a cleanup function.
  useEffect(() => void askForCamera(), [])
  // The camera may have been allowed in the phone's settings meanwhile.
  useForeground(async () => setCamera((await getPermissionStatus('CAMERA')) === 'granted'))

  async function choosePicture() {
    // The system's picture picker needs no permission.
    const picture = await mediaPicker.choose({ mediaTypes: ['images'] })
    // Nothing was chosen: the page stays as it is, without a message.
    if (!picture) return
    const text = await whileLoading(qrCodes.readPicture(picture.uri))
    // Compared with undefined, so that an empty text would still count as a code that was read.
    if (text === undefined) Toast.error(translate('INVALID_QRCODE'))
    else onScanned(text)
  }

  // The square takes 60% of the window's shorter side and is centred both ways. In a window of 400
  // by 800, `side` is 240, `top` 280 and `left` 80.
  const side = 0.6 * Math.min(width, height)
  const top = (height - side) / 2
  const left = (width - side) / 2
  // Keeps a ratio of 3 to 4 unless the window is wider than that. At 400 by 800 the picture is 660
  // by 880: its `left` becomes -130, its `top` of -40 halves the extra height, and the page's
  // hidden overflow cuts off the rest.
  const preview = { width: Math.max(width, (height + 80) * 0.75), height: height + 80 }
  // The image reaches 0.9% of `side` beyond the square at each edge: for 240 it starts 2.16 points
  // outside and is 244.32 wide.
  const frame = {
    left: left - 0.009 * side,
    top: top - 0.009 * side,
    width: 1.018 * side,
    height: 1.018 * side,
  }
  // The side masks are exactly as high as the square. If they overlapped the upper or lower mask,
  // the doubled transparent black would show as darker strips.
  return (
    <View style={styles.page}>
      {hasCamera && isInFront && (
        <qrCodes.Camera
          hasLight={hasLight}
          onRead={onScanned}
          style={[styles.piece, preview, { left: (width - preview.width) / 2, top: -40 }]}
        />
      )}
      <View style={[styles.mask, { left: 0, right: 0, top: 0, height: top }]} />
      <View style={[styles.mask, { left: 0, right: 0, top: top + side, bottom: -200 }]} />
      <View style={[styles.mask, { left: 0, width: left, top, height: side }]} />
      <View style={[styles.mask, { right: 0, width: left, top, height: side }]} />
      <Image
        source={require('@/assets/images/scanner/frame.png')}
        style={[styles.piece, frame, { tintColor }]}
      />
      <FontText style={[styles.text, { top: statusBar + 44 }]}>{translate('SCAN_QRCODE')}</FontText>
      {hasCamera === false ? (
        <CameraOff style={{ left, top, width: side, height: side }} onPress={askForCamera} />
      ) : (
        <>
          <ScanLine
            source={require('@/assets/images/scanner/line.png')}
            way={side}
            style={[styles.piece, { left, top, width: side, height: 0.018 * side, tintColor }]}
          />
          <Pressable
            accessibilityRole="switch"
            aria-checked={hasLight}
            {...testID('LIGHT')}
            style={[styles.light, { left, width: side, bottom: height - top - side }]}
            onPress={() => setLight(!hasLight)}
          >
            <View style={[styles.dark, styles.lamp]}>
              <Image
                source={require('@/assets/images/scanner/torch.png')}
                style={{
                  width: 0.05 * side,
                  height: 2.273 * 0.05 * side,
                  tintColor: hasLight ? tintColor : '#fff',
                }}
              />
              <FontText style={styles.lightText}>{translate('TAP_TO_LIGHT')}</FontText>
            </View>
          </Pressable>
          <View style={[styles.tip, { top: top + side + LINE - 6 }]}>
            <FontText style={[styles.dark, styles.tipText]}>{translate('PLACE_CODE_IN_BOX')}</FontText>
          </View>
        </>
      )}
      <HighlightButton
        {...testID('ALBUM')}
        style={[styles.album, { left: 0.1 * width, width: 0.8 * width }]}
        textStyle={styles.albumText}
        onPress={choosePicture}
      >
        {translate('CHOOSE_FROM_ALBUMS')}
      </HighlightButton>
    </View>
  )
}

/**
 * `as const` keeps 'center' a literal type; widened to a string, it wouldn't fit a text style once
 * it is spread below.
 */
const white = { color: '#fff', textAlign: 'center' } as const
/**
 * The album button's `bottom` is 5 lines less its own height of 2.4, so its upper edge lies 96
 * points above the page's end.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden', backgroundColor: '#000' },
  piece: { position: 'absolute' },
  mask: { position: 'absolute', backgroundColor: 'rgba(0, 0, 0, 0.3)' },
  text: { ...white, position: 'absolute', left: 16, right: 16, fontSize: 18, lineHeight: 24 },
  light: { position: 'absolute', alignItems: 'center', paddingBottom: 10 },
  // Behind texts, which often lie over a code's white background.
  dark: {
    paddingHorizontal: 10,
    paddingVertical: 6,
    borderRadius: 12,
    backgroundColor: 'rgba(0, 0, 0, 0.5)',
  },
  lamp: { alignItems: 'center', gap: 4 },
  tip: { position: 'absolute', left: 16, right: 16, alignItems: 'center' },
  tipText: { ...white, fontSize: 14, lineHeight: 20 },
  lightText: { ...white, fontSize: 12, lineHeight: 16 },
  album: {
    position: 'absolute',
    bottom: 5 * LINE - 2.4 * LINE,
    height: 2.4 * LINE,
    borderWidth: 2,
    borderColor: '#fff',
    borderRadius: 1.2 * LINE,
    alignItems: 'center',
    justifyContent: 'center',
  },
  albumText: { ...white, fontSize: 16, lineHeight: 22 },
})
