import { BlurView } from 'expo-blur'
import { Platform, View, type ViewProps } from 'react-native'

/** A translucent box; on iPhones it blurs what lies behind it. */
export const BlurBox = ({ style, ...props }: ViewProps) =>
  Platform.OS === 'ios' ? (
    <BlurView {...props} tint="dark" intensity={50} style={style} />
  ) : (
    <View {...props} style={[{ backgroundColor: 'rgba(255,255,255,0.2)' }, style]} />
  )
