/** A file that the user has picked. */
export interface PickedFile {
  uri: string
  /** Media type, such as "image/jpeg". */
  type: string
  name: string
}

/** Adds a picked file to a form for an upload. */
export type AppendFile = (form: FormData, field: string, file: PickedFile) => Promise<void>
