import type { AppendFile } from './types'

/** The phone reads the file itself when it sends the form. */
export const appendFile: AppendFile = async (form, field, file) => form.append(field, file as unknown as Blob)
