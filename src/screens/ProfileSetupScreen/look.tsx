import type { ReactNode } from 'react'
import { Image, StyleSheet, TouchableOpacity, View } from 'react-native'
import { PlainTextInput, type PlainTextInputProps } from '@/components/PlainTextInput'
import { FontText } from '@/theme/FontText'

/** The pages look the same in both modes. */
export const colours = {
  page: '#F7F8FA',
  card: '#FFFFFF',
  accent: '#FF8A45',
  paleAccent: '#FFD9C0',
  text: '#2C2C2C',
  grey: '#8C8D91',
  placeholder: '#B4B5B9',
  line: '#F1F1F3',
}

export const SHEET_BUTTONS = { cancelText: '取消', confirmText: '确定' }

/** A line of a card: what is asked at the left, the answer at the right or below. */
export function Row(props: { label: string; first?: boolean; below?: ReactNode; children?: ReactNode }) {
  return (
    <View style={[styles.row, !props.first && styles.divided]}>
      <View style={styles.line}>
        <FontText style={styles.label}>{props.label}</FontText>
        {props.children}
      </View>
      {props.below}
    </View>
  )
}

/** An answer that one types. */
export const Field = ({ label, ...props }: Omit<PlainTextInputProps, 'theme'> & { label: string }) => (
  <PlainTextInput
    accessibilityLabel={label}
    placeholderTextColor={colours.placeholder}
    returnKeyType="done"
    {...props}
    style={styles.input}
  />
)

/** An answer that a sheet is opened for. */
export const Choice = (props: {
  label: string
  value?: string
  placeholder?: string
  onPress: () => void
}) => (
  <TouchableOpacity
    accessibilityRole="button"
    accessibilityLabel={props.label}
    style={styles.choice}
    onPress={props.onPress}
  >
    <FontText style={[styles.value, !props.value && { color: colours.placeholder }]}>
      {props.value || props.placeholder}
    </FontText>
    <Image source={require('@/assets/images/arrow_right_gray.png')} style={styles.more} />
  </TouchableOpacity>
)

export function FooterButton(props: {
  text: string
  pale?: boolean
  disabled?: boolean
  onPress: () => void
}) {
  const { text, pale, disabled, onPress } = props
  return (
    <TouchableOpacity
      accessibilityRole="button"
      disabled={disabled}
      style={[styles.button, pale && styles.pale, disabled && { opacity: 0.5 }]}
      onPress={onPress}
    >
      <FontText style={[styles.buttonText, pale && { color: '#C25A1B' }]}>{text}</FontText>
    </TouchableOpacity>
  )
}

export const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 24 },
  card: {
    borderRadius: 18,
    paddingHorizontal: 18,
    backgroundColor: colours.card,
    boxShadow: '0px 4px 16px rgba(60, 40, 20, 0.05)',
  },
  row: { paddingVertical: 6 },
  divided: { borderTopWidth: 1, borderTopColor: colours.line },
  line: { minHeight: 50, flexDirection: 'row', alignItems: 'center' },
  label: { marginRight: 12, fontSize: 16, lineHeight: 22, fontWeight: '500', color: colours.text },
  input: {
    flex: 1,
    minWidth: 0,
    height: 50,
    fontSize: 16,
    lineHeight: 22,
    textAlign: 'right',
    color: colours.text,
  },
  choice: { flex: 1, minHeight: 50, flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end' },
  value: { fontSize: 16, lineHeight: 22, color: colours.text },
  more: { width: 7, height: 13, marginLeft: 10, tintColor: colours.placeholder },
  footer: { flexDirection: 'row', gap: 12, paddingHorizontal: 16, paddingVertical: 12 },
  button: {
    flex: 1,
    height: 50,
    borderRadius: 25,
    alignItems: 'center',
    justifyContent: 'center',
    backgroundColor: colours.accent,
  },
  pale: { flex: 0.5, backgroundColor: colours.paleAccent },
  buttonText: { fontSize: 17, lineHeight: 24, fontWeight: '500', color: '#fff' },
})
