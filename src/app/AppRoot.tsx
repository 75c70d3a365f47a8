import { useEffect } from 'react'
import { Text, View } from 'react-native'
import { settings } from '@/config/settings'
import { splash } from '@/platform/splash'

export function AppRoot() {
  useEffect(() => void splash.hide(), [])
  return (
    <View>
      <Text>{settings.servers.cn.aepInfo}</Text>
    </View>
  )
}
