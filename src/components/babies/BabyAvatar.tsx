/*
 * Shows the avatar from its address, and falls back to a bundled drawing when the address is empty
 * or its picture fails to load.
 */
import { useState } from 'react'
import { Image } from 'react-native'
import type { BabyRecord } from '@/services/rest/feeding'

interface Props {
  baby: Pick<BabyRecord, 'avatar' | 'gender'>
  size?: number
}

/**
 * Any other gender gets the boy's drawing.
 */
const GIRL = 2

/** A baby's round picture, or a drawing as long as there is none. */
export function BabyAvatar({ baby: { avatar, gender }, size = 48 }: Props) {
  // Keeps the failed address instead of a flag, so that a changed avatar is tried again.
  const [missing, setMissing] = useState<string>()
  const drawing =
    gender === GIRL
      ? require('@/assets/images/babies/girl_avatar.png')
      : require('@/assets/images/babies/boy_avatar.png')
  return (
    <Image
      source={avatar && avatar !== missing ? { uri: avatar } : drawing}
      style={{ width: size, height: size, borderRadius: size / 2 }}
      onError={() => setMissing(avatar)}
    />
  )
}
