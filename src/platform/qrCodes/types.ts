import type { ComponentType } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export interface QrCameraProps {
  /** Whether the phone's lamp is on. */
  hasLight: boolean
  /** Gets the text of a code again and again, as long as the camera sees it. */
  onRead(text: string): void
  style?: StyleProp<ViewStyle>
}

export interface QrCodes {
  /** What the camera sees; it is on as long as this is drawn. */
  Camera: ComponentType<QrCameraProps>
  /** The text of the code in a picture; nothing when there is none. */
  readPicture(uri: string): Promise<string | undefined>
}
