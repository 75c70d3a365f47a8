import { productI18n } from '@/services/products/productI18n'
import type { ChoiceProps } from './choice'

/** The header of a page that asks for a task's value. */
export const taskTitle = ({ route: { params: { task, productKey } = {} } }: ChoiceProps) => ({
  title: task ? productI18n(task.name, productKey) : '',
})
