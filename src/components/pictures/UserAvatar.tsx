import { useState } from 'react'
import { Image, type ImageProps } from 'react-native'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'

interface UserAvatarProps extends Omit<ImageProps, 'source'> {
  /** The picture's address; without one a default picture is shown. */
  source?: string
}

/** A user's picture. `style` has to set its size and corners. */
export function UserAvatar({ source, style, ...others }: UserAvatarProps) {
  const styles = sheet.useDynamicStyle()
  const [missing, setMissing] = useState<string>()
  const isOwn = !!source && source !== missing
  return (
    <Image
      {...others}
      source={isOwn ? { uri: source } : require('@/assets/images/avatar_default.png')}
      style={[isOwn ? styles.own : styles.none, style]}
      onError={() => setMissing(source)}
    />
  )
}

const sheet = QStyleSheet.create({
  own: { backgroundColor: new QDynamicValue('#fff', DynamicColors.tintColor.dark) },
  none: { backgroundColor: DynamicColors.tintColor },
})
