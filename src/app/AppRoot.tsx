import { Text, View } from 'react-native'
import { settings } from '@/config/settings'

export function AppRoot() {
  return (
    <View>
      <Text>{settings.servers.cn.aepInfo}</Text>
    </View>
  )
}
