import { getTemplateConfig } from '@/config/templateConfig'

/** The app's logo on its own pages. */
export function appLogo() {
  const { aboutUs, login } = getTemplateConfig()
  const uri = aboutUs.logo || login.logo
  return uri ? { uri } : require('@/assets/images/app/icon.png')
}
