import { DynamicColors, QDynamicValue } from './kit'
import { drakColors, tavemiTheme } from './palettes'

/** The tint, dark enough for letters on a card. */
export const actionColour = DynamicColors.aboutNavAccentColor

/** Letters of a window that asks or tells something. */
export const dialogTextColour = new QDynamicValue(tavemiTheme.NORMAl_COLOR, DynamicColors.titleTextColor.dark)

/** Links, and whatever only informs. */
export const linkColour = new QDynamicValue(tavemiTheme.BLUE_COLOR, '#5B8FD0')

/** What stands in a field until something is typed. */
export const placeholderColour = new QDynamicValue('#737478', '#999')

/** The box of a field on a page. */
export const fieldColour = new QDynamicValue('#F5F5F5', '#1E2235')

/** What lies on a card: fields, tags, tracks. */
export const onCardColour = new QDynamicValue(tavemiTheme.LIGHT_GARY_COLOR, '#3A3A3C')

/** Background of a page. */
export const pageColour = new QDynamicValue(tavemiTheme.LIGHT_GARY_COLOR, drakColors.screenBackground)
