import type { SceneTaskType } from '@/config/products/types'
import { productI18n } from '@/services/products/productI18n'
import { FontText } from '@/theme/FontText'
import { DynamicColors, QStyleSheet, type Theme, withTheme } from '@/theme/kit'
import { panelArguments } from '../editor/taskTexts'
import { PanelPart } from '../PanelPart'

interface Props {
  theme: Theme
  /** A task, or an option of one. */
  of: Pick<SceneTaskType, 'name' | 'renderName'>
  productKey?: string
  /** Further arguments for the panel's `renderName`. */
  moreArguments: object
}

/** The name of a task, drawn by the appliance's panel if that has a `renderName`. */
export const TaskName = withTheme(function TaskName({ theme, of, productKey = '', moreArguments }: Props) {
  const styles = sheet.useDynamicStyle()
  const plain = <FontText style={styles.name}>{productI18n(of.name, productKey)}</FontText>
  const { renderName } = of
  if (!renderName) return plain
  const draw = () => {
    const name = renderName({ task: of, ...moreArguments, ...panelArguments(productKey, theme) })
    return typeof name === 'string' ? <FontText style={styles.name}>{name}</FontText> : name
  }
  return <PanelPart draw={draw} fallback={plain} />
})

const sheet = QStyleSheet.create({
  name: { flexShrink: 1, fontSize: 16, lineHeight: 24, color: DynamicColors.titleTextColor },
})
