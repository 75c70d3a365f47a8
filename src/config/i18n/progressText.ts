import { translate } from './translate'

/** "Loading...45%" */
export const progressText = (progress: number) => `${translate('LOADING').replace(/…+$/, '')}...${progress}%`
