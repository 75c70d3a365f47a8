import { NativeModules } from 'react-native'
import { douyinShare } from '../../../modules/douyin-share'
import type { Douyin } from './types'

/** The module of Douyin's own SDK in builds that include it, else ours, which only exists for Android. */
const module: typeof douyinShare = NativeModules.DouyinShare ?? douyinShare

export const douyin: Douyin = {
  isAvailable: () => !!module,
  async publishPicture(uri) {
    if (!module) throw new Error('This build has no native module for Douyin')
    return module.publishImage(uri)
  },
}
