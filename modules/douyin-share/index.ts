import { type NativeModule, requireOptionalNativeModule } from 'expo'

declare class DouyinShareModule extends NativeModule {
  /** Opens Douyin with a picture for a new post. */
  publishImage(uri: string): Promise<{ success: boolean; message?: string }>
}

/** Null on iPhones, in browsers and in Expo Go. */
export const douyinShare = requireOptionalNativeModule<DouyinShareModule>('DouyinShare')
