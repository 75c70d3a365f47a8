/*
 * Lists the icons offered for scenes and draws one of them by name. While the module loads, three
 * sets of drawings are merged and each listed name is led through svgIconNameMap to its drawing,
 * so that a render needs a single lookup. SceneIcon hands the result to Shape in a fixed tint; a
 * name outside the list leaves a box of the same size.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native'
import { automation } from '@/components/icons/automation'
import { svgIconNameMap } from '@/components/icons/iconNames'
import { light } from '@/components/icons/light'
import { scenes } from '@/components/icons/scenes'
import { tavemiTheme } from '@/theme/palettes'
import { Shape } from './Shape'

/** The icons that a scene can have, in the order in which they are offered. A scene is stored with the `name`. */
export const sceneIcons = [
  { id: 'GO_HOME', name: 'huijia' },
  { id: 'MAKE_UP', name: 'huazhuang' },
  { id: 'PLAY_BALL', name: 'daqiu' },
  { id: 'WATCH_MOVIE', name: 'kandianying' },
  { id: 'FESTIVAL', name: 'jieri' },
  { id: 'WORK', name: 'shangban' },
  { id: 'SLEEP', name: 'shuijue' },
  { id: 'BIRTHDAY_PARTY', name: 'shengriparty' },
  { id: 'KEEP_FIT', name: 'jianshen' },
  { id: 'SUNRISE', name: 'richu' },
  { id: 'ALARM_CLOCK', name: 'naozhong' },
  { id: 'REMIND', name: 'tixing' },
  { id: 'SING', name: 'changge' },
  { id: 'WATCH_TV', name: 'kandianshi' },
  { id: 'DRAW', name: 'huahua' },
  { id: 'PLAY_MOBILE', name: 'wanshouji' },
  { id: 'COCKTAIL_PARTY', name: 'jiuhui' },
  { id: 'SUNSET', name: 'rila' },
  { id: 'GO_OUT', name: 'lijia' },
  { id: 'CANDLELIGHT', name: 'zhuguang' },
  { id: 'TOYS', name: 'wanju' },
  { id: 'PLAY_INSTRUMENT', name: 'wanleqi' },
  { id: 'TAKE_A_BATH', name: 'xizao' },
  { id: 'READING', name: 'yuedu' },
  { id: 'LISTEN_MUSIC', name: 'tingyinle' },
  { id: 'NURSE', name: 'weinai' },
  { id: 'DATE', name: 'yuehui' },
  { id: 'COOKING', name: 'zuofan' },
  { id: 'TAKE_A_PICTURE', name: 'paizhao' },
  { id: 'COMPUTER', name: 'yongdiannao' },
  { id: 'PLAY_GAME', name: 'wanyouxi' },
  { id: 'WRITING', name: 'xiezuo' },
]
/**
 * If two sets had the same key, the later one in this line would win.
 */
const drawings: Record<string, string> = { ...scenes, ...light, ...automation }
/**
 * Unlike a plain object, a Map finds nothing for inherited keys such as "constructor", so such a
 * name counts as unknown, too.
 */
const drawingOf = new Map(sceneIcons.map(({ name }) => [name, drawings[svgIconNameMap[name]]]))

const SIZE = 35

/** The icon of a scene; for an unknown name its place stays empty. `style` may set another size. */
export function SceneIcon({ name = '', style }: { name?: string; style?: StyleProp<ViewStyle> }) {
  // Shape needs numbers, so the size is read from the merged style. The later entry wins: `{
  // width: 20 }` gives a width of 20 and a height of 35. A size in percent would become NaN in the
  // conversion below.
  const { width, height } = StyleSheet.flatten([{ width: SIZE, height: SIZE }, style]) as ViewStyle
  const drawing = drawingOf.get(name)
  return (
    <View style={[{ width: SIZE, height: SIZE }, style]}>
      {drawing && (
        <Shape
          drawing={drawing}
          width={Number(width)}
          height={Number(height)}
          fill={tavemiTheme.TINT_COLOR}
        />
      )}
    </View>
  )
}
