import { DynamicColors, QDynamicValue } from './kit'
import { drakColors, tavemiTheme } from './palettes'

/** Measurements and the AI's texts about them. */
export const BROWN_TEXT = new QDynamicValue('#9D430E', '#FFB27A')

/** Texts of dialogs. */
export const dialogTextColour = new QDynamicValue(tavemiTheme.NORMAl_COLOR, DynamicColors.titleTextColor.dark)

/** Links to the terms of use. */
export const linkColour = '#487ecc'

/** Placeholders of text fields. */
export const placeholderColour = new QDynamicValue('#737478', '#999')

/** Background of a text field on a page. */
export const fieldColour = new QDynamicValue('#F5F5F5', '#1E2235')

/** Background of elements on a card, such as text fields and tags. */
export const onCardColour = new QDynamicValue(tavemiTheme.LIGHT_GARY_COLOR, '#3A3A3C')

/** Background of a page. */
export const pageColour = new QDynamicValue(tavemiTheme.LIGHT_GARY_COLOR, drakColors.screenBackground)
