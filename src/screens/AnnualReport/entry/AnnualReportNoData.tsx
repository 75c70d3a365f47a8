/*
 * Shows a full-size picture with three lines of text over it and a button that leads to Main. The
 * text and the button are placed by window height, so they keep their position relative to the
 * picture on different screens. Music ends in two ways here: directly when the button is pressed,
 * or through useReportMusic when the page is closed otherwise.
 */
import { LinearGradient } from 'expo-linear-gradient'
import { Platform, Pressable, StatusBar, StyleSheet, useWindowDimensions, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { Picture } from '@/components/pictures/Picture'
import { testID } from '@/config/utils/testID'
import type { ScreenProps } from '@/screens/screenProps'
import { FontText } from '@/theme/FontText'
import { BgmPlayer } from '../music/BgmPlayer'
import { useReportMusic } from '../music/useReportMusic'
import { Sheet } from '../Sheet'
import { Words } from '../story/texts'

/** Shown when there are no pumpings in the year. */
export default function AnnualReportNoData({ navigation }: ScreenProps) {
  const { height } = useWindowDimensions()
  // Keeps the button at least 8 above the bottom inset. On iOS with height 800 and inset 34, the
  // choice is between 40 and 42, so 42 wins; on Android with no inset, 25.6 wins over 8.
  const { bottom } = useSafeAreaInsets()
  useReportMusic()
  const leave = () => {
    // Stops the music at once instead of depending on the navigation to remove this page, which is
    // what useReportMusic waits for.
    void BgmPlayer.getInstance().stopAsync()
    navigation.navigate('Main')
  }
  return (
    <Sheet>
      <StatusBar barStyle="dark-content" />
      <Picture
        source={require('@/assets/images/BreastPumpingAnnualReport/no_data.png')}
        style={styles.picture}
      />
      <View style={[styles.words, { top: height * 0.45 }]}>
        <Words style={[styles.centred, { fontSize: 16 }]}>检测到您今年暂未使用 [吸奶器] 相关功能</Words>
        <Words style={[styles.centred, { fontSize: 13, marginVertical: 8 }]}>感谢您的信任与支持</Words>
        <Words style={[styles.centred, { fontSize: 12 }]}>未来，期待与您共创更多可能</Words>
      </View>
      <Pressable
        {...testID('BACK_HOME')}
        accessibilityRole="button"
        style={[
          styles.button,
          { bottom: Math.max(height * (Platform.OS === 'ios' ? 0.05 : 0.032), bottom + 8) },
        ]}
        onPress={leave}
      >
        <LinearGradient colors={['#F8BC93', '#F16422']} style={styles.pill}>
          <FontText fontFamily="VRR" style={styles.label}>
            返回首页
          </FontText>
        </LinearGradient>
      </Pressable>
    </Sheet>
  )
}

const styles = StyleSheet.create({
  picture: { width: '100%', height: '100%' },
  words: { position: 'absolute', left: 20, right: 20, alignItems: 'center' },
  centred: { textAlign: 'center' },
  button: { position: 'absolute', alignSelf: 'center' },
  pill: { width: 200, height: 46, borderRadius: 23, alignItems: 'center', justifyContent: 'center' },
  label: { fontSize: 15, color: 'white' },
})
