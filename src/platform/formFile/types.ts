/** A file as pickers hand it over. */
export interface PickedFile {
  uri: string
  /** Media type, such as "image/jpeg". */
  type: string
  name: string
}

/** Adds a picked file to a form that is about to be uploaded. */
export type AppendFile = (form: FormData, field: string, file: PickedFile) => Promise<void>
