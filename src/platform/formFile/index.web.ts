import type { AppendFile } from './types'

/** A browser's FormData needs the file's content instead of its address. */
export const appendFile: AppendFile = async (form, field, { uri, type, name }) => {
  const content = await (await fetch(uri)).blob()
  form.append(field, new File([content], name, { type }))
}
