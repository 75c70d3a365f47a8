/*
 * Gives `ShadowCard` a themed background, rounded corners and a faint shadow; a `border` or
 * `opacity` of 0 counts as missing and gets the default.
 */
import { type CardProps, ShadowCard } from '@/panel-kit/ShadowCard'
import { kitColours } from './look'

/** A white card, dark in dark mode. */
export function CommonBox({ border, opacity, style, ...props }: CardProps & { opacity?: number }) {
  const backgroundColor = kitColours.surface.useDynamicValue()
  return (
    <ShadowCard
      {...props}
      setting={{ border: border || 8, opacity: opacity || 0.05 }}
      style={[{ backgroundColor, borderRadius: 10 }, style]}
    />
  )
}
