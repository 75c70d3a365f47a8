import { StyleSheet } from 'react-native'
import { type CardProps, ShadowCard } from '@/panel-kit/ShadowCard'

/** A white card. Panels rely on its name and properties. */
export const CommontBox = ({ border, style, ...props }: CardProps) => (
  <ShadowCard
    {...props}
    setting={{ border: border || 6, opacity: 0.03, y: 2 }}
    style={[styles.card, style]}
  />
)

const styles = StyleSheet.create({
  card: { marginHorizontal: 20, backgroundColor: '#fff', borderRadius: 10 },
})
