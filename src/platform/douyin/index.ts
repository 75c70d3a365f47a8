import { NativeModules } from 'react-native'
import { douyinShare } from '../../../modules/douyin-share'
import type { Douyin } from './types'

/** Finished builds may bring the company's own kit; iPhones have no other way. */
const module: typeof douyinShare = NativeModules.DouyinShare ?? douyinShare

export const douyin: Douyin = {
  isAvailable: () => !!module,
  async publishPicture(uri) {
    if (!module) throw new Error('No way to Douyin')
    return module.publishImage(uri)
  },
}
