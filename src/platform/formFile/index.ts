import { File } from 'expo-file-system'
import type { AppendFile } from './types'

/**
 * A phone has two ways to send a form: `fetch` asks each file for its `bytes`, an XMLHttpRequest gives all other
 * properties to the system, which reads the file at `uri`.
 */
export const appendFile: AppendFile = async (form, field, { uri, type, name }) => {
  const file = new File(uri)
  const part = Object.create({ bytes: () => file.bytes() })
  form.append(field, Object.assign(part, { uri, name, type }))
}
