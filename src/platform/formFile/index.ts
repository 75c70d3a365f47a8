import { File } from 'expo-file-system'
import type { AppendFile } from './types'

/** The phone's request takes a part's name and type as they stand, and reads its content when it sends the form. */
export const appendFile: AppendFile = async (form, field, { uri, type, name }) => {
  const file = new File(uri)
  form.append(field, { name, type, bytes: () => file.bytes() } as unknown as Blob)
}
