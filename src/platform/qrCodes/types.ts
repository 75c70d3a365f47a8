import type { ComponentType } from 'react'
import type { StyleProp, ViewStyle } from 'react-native'

export interface QrCameraProps {
  /** Turns on the phone's torch. */
  hasLight: boolean
  /** Called with a code's text, again and again as long as the camera sees it. */
  onRead(text: string): void
  style?: StyleProp<ViewStyle>
}

export interface QrCodes {
  /** Shows the camera's picture. The camera is on as long as this component is mounted. */
  Camera: ComponentType<QrCameraProps>
  /** The text of the code in a picture; undefined if there is none. */
  readPicture(uri: string): Promise<string | undefined>
}
