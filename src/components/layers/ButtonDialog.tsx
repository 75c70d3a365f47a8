/*
 * Draws a dialog box over the dimmed screen from its properties alone: it keeps no state, so
 * whoever renders it also takes it away. Title, content, buttons and footer are stacked in one
 * window, and those without a value are left out. Title, content and button texts go through
 * `Label`, which styles strings and lets other nodes through as they are. A background from the
 * caller switches the title, the button labels and the lines to light-mode colours, but a button's
 * tone or own colour still wins.
 */
import { Fragment, type ReactNode } from 'react'
import { ActivityIndicator, type StyleProp, TouchableOpacity, View, type ViewStyle } from 'react-native'
import { translate } from '@/config/i18n/translate'
import type { DialogButton } from '@/stores/appState/AppStateStore'
import { dialogTextColour } from '@/theme/colours'
import { FontText, type FontTextProps } from '@/theme/FontText'
import { DynamicColors, QDynamicValue, QStyleSheet } from '@/theme/kit'
import { tavemiTheme } from '@/theme/palettes'
import { Backdrop, CloseArea } from './Backdrop'

export interface ButtonDialogProps {
  title?: ReactNode
  /**
   * An element has to bring its own text style. An empty string counts as no content, and its area
   * is left out.
   */
  content?: ReactNode
  /**
   * `onClick` gets the button's index. While `loading`, a spinner replaces the text and the button
   * is disabled, unless `disabled: false` is given explicitly.
   */
  buttons?: DialogButton[]
  /** Below the buttons. */
  footer?: ReactNode
  titleStyle?: StyleProp<ViewStyle>
  /**
   * Wins over the colour that the title takes on with `backgroundColor`.
   */
  titleColor?: string
  contentStyle?: StyleProp<ViewStyle>
  backgroundColor?: string
  /** Colour of the lines around the buttons. */
  borderColor?: string
  /**
   * Applied last, so it can override `backgroundColor` and the width of 280.
   */
  windowsStyle?: StyleProp<ViewStyle>
  /**
   * Without it no close area is laid around the window, and a tap there calls nothing.
   */
  onPressOutside?: () => void
}

/**
 * A child that isn't a string loses all the other properties, the header role and the colour among
 * them. That is why the spinner of a loading button is given its colour directly.
 */
const Label = ({ children, ...props }: FontTextProps) =>
  typeof children === 'string' ? <FontText {...props}>{children}</FontText> : children

/**
 * A dialog with a row of buttons in the middle of the dimmed screen, without a modal around it (see `DialogModal`).
 * Downloaded panels use it: its properties keep their names and meanings.
 */
export function ButtonDialog(props: ButtonDialogProps) {
  const { title, content, buttons = [], backgroundColor, borderColor, titleColor } = props
  const styles = sheet.useDynamicStyle()
  // With a background given by the caller, texts keep their light-mode colour.
  const plain = backgroundColor ? { color: tavemiTheme.NORMAl_COLOR } : undefined
  // A `borderColor` is used as given. With just a `backgroundColor` the lines take their
  // light-mode colour in dark mode too, and with neither the dynamic colour of the styles stands.
  const line = borderColor || backgroundColor ? { borderColor: borderColor || lineColor.light } : undefined
  // The order is the stacking: the close area lies above the backdrop but below the window, so a
  // tap on the window doesn't close the dialog.
  return (
    <View style={styles.screen}>
      <Backdrop />
      {props.onPressOutside && <CloseArea onPress={props.onPressOutside} />}
      <View style={[styles.window, backgroundColor ? { backgroundColor } : undefined, props.windowsStyle]}>
        {!!title && (
          <View style={[styles.titleArea, props.titleStyle]}>
            <Label
              accessibilityRole="header"
              fontFamily="SHM"
              style={[styles.title, plain, titleColor ? { color: titleColor } : undefined]}
            >
              {title}
            </Label>
          </View>
        )}
        {!!content && (
          <View style={[styles.contentArea, !title && styles.withoutTitle, props.contentStyle]}>
            <Label fontFamily="SHN" style={styles.content}>
              {content}
            </Label>
          </View>
        )}
        {buttons.length > 0 && (
          <View style={[styles.buttons, line]}>
            {buttons.map(({ text, onClick, tone, color, loading, disabled = loading }, index) => (
              <Fragment key={index}>
                {index > 0 && <View style={[styles.separator, line]} />}
                <TouchableOpacity
                  accessibilityRole="button"
                  disabled={disabled}
                  style={[styles.button, disabled && styles.disabled]}
                  onPress={() => onClick?.(index)}
                >
                  <Label
                    fontFamily="SHN"
                    style={[styles.label, plain, tone && styles[tone], color ? { color } : undefined]}
                  >
                    {loading ? (
                      <ActivityIndicator
                        accessibilityLabel={translate('LOADING')}
                        color={color ?? (tone && styles[tone].color)}
                      />
                    ) : (
                      text
                    )}
                  </Label>
                </TouchableOpacity>
              </Fragment>
            ))}
          </View>
        )}
        {props.footer}
      </View>
    </View>
  )
}

/**
 * Has to stand before `sheet`, which reads it as the module loads; `ButtonDialog` above reads it
 * only when rendering.
 */
const lineColor = new QDynamicValue('#efefef', '#2e2e2e')

/**
 * `main` and `danger` are looked up by a button's `tone`, so their names have to match its values,
 * and each needs a `color` for the spinner. `withoutTitle` makes up for the padding of 20 that the
 * title area would have given above the content.
 */
const sheet = QStyleSheet.create({
  screen: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  window: {
    width: 280,
    borderRadius: 10,
    overflow: 'hidden',
    backgroundColor: DynamicColors.cardBackgroundColor,
  },
  titleArea: { padding: 20 },
  title: { fontSize: 18, lineHeight: 22, fontWeight: '500', textAlign: 'center', color: dialogTextColour },
  withoutTitle: { marginTop: 20 },
  contentArea: { marginHorizontal: 20, marginBottom: 20 },
  content: { fontSize: 16, lineHeight: 19, textAlign: 'center', color: DynamicColors.normalTextGaryColor },
  buttons: { flexDirection: 'row', borderTopWidth: 1, borderColor: lineColor },
  separator: { borderLeftWidth: 1, borderColor: lineColor },
  button: {
    flex: 1,
    minHeight: 50,
    paddingHorizontal: 8,
    paddingVertical: 6,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.4 },
  label: { fontSize: 16, lineHeight: 22, textAlign: 'center', color: dialogTextColour },
  main: { color: DynamicColors.tintColor },
  danger: { color: DynamicColors.deleteButton },
})
