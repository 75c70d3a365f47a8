import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { FontText, type FontTextProps } from '@/theme/FontText'
import { usePageWidth } from './usePageWidth'

export const BROWN = '#623F2F'
export const ORANGE = '#FF6B00'
/** Space at both sides of all texts. */
export const MARGIN = 30

/** Normal text of a page. */
export const Words = ({ style, ...props }: FontTextProps) => (
  <FontText fontFamily="VRR" {...props} style={[styles.words, style]} />
)

/** Puts words and figures on one baseline. */
export const Sentence = ({ children }: { children: ReactNode }) => (
  <View style={styles.sentence}>{children}</View>
)

interface FigureProps extends FontTextProps {
  size?: number
  /** Width of the words in the same line. */
  beside?: number
  children?: string
}

/** A large figure in one line; it shrinks on a narrow page. */
export function Figure({ size = 38, beside = 0, style, children = '', ...props }: FigureProps) {
  const room = usePageWidth() - 2 * MARGIN - beside
  const fontSize = Math.min(size, Math.floor(room / widthOf(children)))
  return (
    <FontText
      fontFamily="VBD"
      numberOfLines={1}
      {...props}
      style={[styles.figure, { fontSize, lineHeight: size * 1.4 }, style]}
    >
      {children}
    </FontText>
  )
}

const CHINESE = /[\u2e80-\uffff]/
/** Width of a text, in units of its font size. */
const widthOf = (text: string) => [...text].reduce((sum, letter) => sum + (CHINESE.test(letter) ? 1 : 0.6), 0)

/** A figure as the server sent it; 0 if it is missing. */
export const figureText = (value?: number) => `${value || 0}`

/** The parts of a time like "YYYY-MM-DD HH:mm": month and day as numbers, the time as it is written. */
export const momentOf = (text = '') => ({
  year: text.slice(0, 4),
  month: Number.parseInt(text.slice(5, 7), 10) || 0,
  day: Number.parseInt(text.slice(8, 10), 10) || 0,
  time: text.slice(11, 16),
})

const styles = StyleSheet.create({
  words: { fontSize: 15, lineHeight: 24, color: BROWN },
  figure: { color: ORANGE },
  sentence: { flexDirection: 'row', alignItems: 'baseline' },
})
