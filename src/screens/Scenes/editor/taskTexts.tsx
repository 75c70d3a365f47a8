import { isValidElement, type ReactElement } from 'react'
import { translate, translateIfKey } from '@/config/i18n/translate'
import type { SceneTaskType } from '@/config/products/types'
import { ports } from '@/services/ports'
import { productI18n } from '@/services/products/productI18n'
import { getItemForPk, panelProductOf } from '@/services/products/productService'
import { getAlertTaskTypes, getSceneTasks, withInnerTasks } from '@/services/products/sceneTasks'
import type { DeviceResult, ReportCondition, SceneDeviceEntry } from '@/services/scenes/types'
import { FontText } from '@/theme/FontText'
import { PanelPart } from '../PanelPart'
import { settingTexts } from '../timers/timerTask'

/** Arguments that a panel's functions get besides the task. */
export const panelArguments = (productKey: string, theme: object) => ({
  theme,
  productConfig: getItemForPk(productKey)?.templateConfig,
  productI18n: (key: string, _product?: unknown, options?: object) => productI18n(key, productKey, options),
})

/** Description of a task: an element that its panel draws, if any, and the text after it. */
export interface TaskText {
  panelElement?: ReactElement
  text: string
}

/** The panel's own description of a task; `plain` if the panel has none or throws. */
function describeTask(draw: ((of: object) => unknown) | undefined, of: object, plain: string): TaskText {
  let description: unknown
  try {
    description = draw?.(of)
  } catch (error) {
    console.warn('A panel failed to describe a task.', error)
  }
  if (isValidElement(description)) {
    return {
      panelElement: <PanelPart draw={() => description} fallback={<FontText>{plain}</FontText>} />,
      text: '',
    }
  }
  return { text: description === undefined || description === null ? plain : String(description) }
}

/** The product and its panel, which define the tasks. */
function sourceOf(productKey: string) {
  const productItem = getItemForPk(productKey)
  const panelProduct = panelProductOf(productItem)
  return { productItem, templateComp: panelProduct && ports.panelOf(panelProduct) }
}

const tasksOf = (productKey: string) => withInnerTasks(getSceneTasks(sourceOf(productKey)))

const optionOf = ({ options = [] }: SceneTaskType, chosen: unknown) =>
  options.find(({ value }) => String(value) === String(chosen))

/** Describes what an appliance has to report. */
export function conditionText(condition: ReportCondition, theme: object): TaskText {
  const { productKey, sno, label = '', attrs = {}, attrsType, dataType, opt } = condition
  if (attrsType === 'alert') return { text: translateIfKey(label) }
  const text = (key = '') => productI18n(key, productKey)
  const tasks = tasksOf(productKey)
  // The panel, which has the texts, is still loading.
  if (!tasks.length) return { text: '' }
  const task = tasks.find(({ name }) => name === label)
  const [value] = Object.values(attrs)
  const compared = () => {
    if (opt === '<=') return ` ${translate('BELOW')} ${value}`
    if (opt === '>=') return ` ${translate('ABOVE')} ${value}`
    if (opt !== '==' || dataType !== 'Enumeration' || !task?.options) return ''
    const option = optionOf(task, value)
    return ` (${option ? text(option.label) : ' '})`
  }
  const of = { ...panelArguments(productKey, theme), task, device: { sno, productKey } }
  const base = describeTask(task?.renderName, of, text(label))
  return { ...base, text: base.text + compared() }
}

/** Describes what is set on an appliance. */
export function resultText(result: DeviceResult, device: SceneDeviceEntry, theme: object): TaskText {
  const { productKey, label = '', attrs, dataType } = result
  const alike = tasksOf(productKey).filter(({ name }) => name === label)
  const task = alike.find(({ support }) => support?.includes('result')) ?? alike[0]
  if (!task) return { text: settingTexts(productKey, attrs).join('\n') }
  const text = (key = '') => productI18n(key, productKey)
  const value = attrs[task.attr ?? '']
  const option = dataType === 'Enumeration' && optionOf(task, value)
  const chosen = option ? `(${text(option.label)})` : dataType === 'Number' ? `(${value})` : ''
  const of = { ...panelArguments(productKey, theme), task, device, attrs, languageKey: ports.languageKey() }
  return describeTask(task.renderName ?? task.renderResName, of, text(label) + chosen)
}

/** The alerts and faults that a condition waits for, as far as the product knows them. */
export const alertNames = ({ productKey, alertAttrs = [] }: ReportCondition) =>
  alertAttrs.flatMap(([first]) => {
    const task = getAlertTaskTypes(sourceOf(productKey)).find(({ attr }) => attr === first?.left)
    return task ? productI18n(task.name, productKey) : []
  })
