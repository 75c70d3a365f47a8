/**
 * Whether features are on that the configuration switches off. Set at build time:
 * EXPO_PUBLIC_ALL_FEATURES=1 npx expo run:android
 */
export const allFeatures = () => process.env.EXPO_PUBLIC_ALL_FEATURES === '1'
