import type { IProduct } from '@/config/products/types'
import type { ControlItem, StateItem } from './types'

const isOn = [
  { conditions: [{ opt: '==', value: true }], text: 'ON' },
  { conditions: [{ opt: '!=', value: true }], text: 'OFF' },
]

const switches: Record<string, string> = {
  power_status: '开关',
  switch: '开关',
  Night_light_status: '夜灯',
  boiling: '煮沸',
  mute: '静音',
}

const states: Record<string, Pick<StateItem, 'type' | 'content'> & { name: string }> = {
  power_status: { name: '开关', type: 'Boolean', content: isOn },
  battery_percentage: { name: '电量(%)', type: 'Number' },
  switch: { name: '开关', type: 'Boolean', content: isOn },
  temp_current: { name: '水温(℃)', type: 'Number' },
  work_remain_time: { name: '剩余分钟', type: 'Number' },
}

/** The entries of a table that the product has a data point for. */
const pick = <T>(product: IProduct, table: Record<string, T>) => {
  const points = new Set(product.templateConfig?.autoFeatureList?.map(({ name }) => name))
  return Object.entries(table).filter(([name]) => points.has(name))
}

/** The switches that widgets offer for a product: those of its record, else those that its data points allow. */
export const controlItemsOf = (product: IProduct | undefined): ControlItem[] =>
  product?.convenientControl ??
  (product ? pick(product, switches).map(([attrs, editName]) => ({ id: attrs, editName, attrs })) : [])

/** The values that widgets can show of a product. */
export const stateItemsOf = (product: IProduct | undefined): StateItem[] =>
  product?.convenientState ??
  (product
    ? pick(product, states).map(([attrs, { name, ...item }]) => ({
        id: attrs,
        editName: name,
        title: { text: name },
        attrs,
        ...item,
      }))
    : [])
