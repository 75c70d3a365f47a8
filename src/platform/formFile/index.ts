import { File } from 'expo-file-system'
import type { AppendFile } from './types'

/**
 * React Native sends a form in two ways: `fetch` asks each file for its `bytes`; an XMLHttpRequest gives all own
 * properties to the system, which reads the file at `uri`. `bytes` is inherited, so that it isn't among them.
 */
export const appendFile: AppendFile = async (form, field, { uri, type, name }) => {
  const file = new File(uri)
  const part = Object.create({ bytes: () => file.bytes() })
  form.append(field, Object.assign(part, { uri, name, type }))
}
