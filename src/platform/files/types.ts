export interface DownloadOptions {
  /** `total` is 0 if the server doesn't tell it. */
  onProgress?: (written: number, total: number) => void
  signal?: AbortSignal
}

/**
 * Files and folders below the app's documents folder. Paths are relative to it, with "/" between names; one that
 * leads out of it is refused. Folders are made as files need them.
 */
export interface Files {
  readText(path: string): Promise<string>
  writeText(path: string, text: string): Promise<void>
  readBytes(path: string): Promise<Uint8Array<ArrayBuffer>>
  writeBytes(path: string, bytes: Uint8Array): Promise<void>
  appendText(path: string, text: string): Promise<void>
  exists(path: string): Promise<boolean>
  makeFolder(path: string): Promise<void>
  /** Names in a folder; a folder that is not there is empty. */
  list(path: string): Promise<string[]>
  /** Bytes of a file. */
  size(path: string): Promise<number>
  /** Moves a file or a folder, replacing what is at the target. */
  move(from: string, to: string): Promise<void>
  /** Removes a file, or a folder with its content. Does nothing if it doesn't exist. */
  remove(path: string): Promise<void>
  /** The file appears once it is complete. Rejects if the server answers with an error. */
  download(address: string, path: string, options?: DownloadOptions): Promise<void>
  /** Whether the phone's storage is almost full. */
  isFull(): Promise<boolean>
  /** An address for images and media players. In browsers it is valid until the file changes. */
  uri(path: string): Promise<string>
}
