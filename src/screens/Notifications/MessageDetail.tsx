/*
 * Shows one message from the route's parameters and reports it as read when the page gains focus.
 * After a success a ref remembers this and `onRead` tells the opener. After an answer without
 * success nothing is remembered, so the next focus tries again.
 */
import { useFocusEffect } from '@react-navigation/native'
import dayjs from 'dayjs'
import { useCallback, useRef } from 'react'
import { View } from 'react-native'
import { Card, CardPage } from '@/components/rows/Card'
import type { ScreenProps } from '@/screens/screenProps'
import { DEVICE_LOG, type DeviceLogEntry, markMessagesRead } from '@/services/rest/messageCentre'
import type { Notice } from '@/stores/MessageStore'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet } from '@/theme/kit'
import { textOf } from './notices/kinds'

interface Params {
  message: DeviceLogEntry | Notice
  listTitle: string
  /** Called once the message is marked as read. */
  onRead: (id: number) => void
}

/** Shows a message in full and marks it as read. */
export default function MessageDetail({ route }: ScreenProps<Params>) {
  // Opened without parameters, all three are undefined, and nothing is marked as read.
  const { message, listTitle, onRead } = route.params ?? {}
  const styles = sheet.useDynamicStyle()
  // A message without the field `isRead` counts as unread. A ref is enough, as nothing on the page
  // is drawn from it.
  const isRead = useRef(!!message && 'isRead' in message && message.isRead)
  useFocusEffect(
    useCallback(() => {
      // A function of its own because the effect itself mustn't be async: what it returns is taken
      // as its clean-up function, and a promise isn't one.
      const read = async (id: number) => {
        const { success } = await markMessagesRead(DEVICE_LOG, [id])
        if (!success) return
        isRead.current = true
        onRead?.(id)
      }
      // Needs an id to report, and sends nothing for a message that came as read or was marked
      // during an earlier focus.
      if (message?.id && !isRead.current) void read(message.id)
    }, []),
  )
  return (
    <CardPage>
      <Card>
        <View style={styles.message}>
          <FontText fontFamily="SHB" style={styles.title}>
            {listTitle || message?.title}
          </FontText>
          {!!message?.ctime && (
            <FontText style={styles.time}>{dayjs(message.ctime).format('YYYY-MM-DD HH:mm:ss')}</FontText>
          )}
          <FontText style={styles.text}>{textOf(message)}</FontText>
        </View>
      </Card>
    </CardPage>
  )
}

MessageDetail.navigationOptions = ({ route }: ScreenProps<Params>) => ({ title: route.params?.listTitle })

const sheet = QStyleSheet.create({
  message: { padding: 18, gap: 8 },
  title: { fontSize: 20, lineHeight: 28, color: DynamicColors.titleTextColor },
  time: { fontSize: 13, lineHeight: 18, color: DynamicColors.subTitleTextColor },
  text: { marginTop: 8, fontSize: 15, lineHeight: 24, color: DynamicColors.titleTextColor },
})
