export interface DownloadOptions {
  /** `total` is 0 when the server doesn't tell it. */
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
  /** A file or folder takes the place of what stands at the target. */
  move(from: string, to: string): Promise<void>
  /** Removes a file or a folder with all in it; one that is not there is no fault. */
  remove(path: string): Promise<void>
  /** The file appears when all of it has arrived; an answer other than success is a failure. */
  download(address: string, path: string, options?: DownloadOptions): Promise<void>
  /** Whether the phone has hardly any room left. */
  isFull(): Promise<boolean>
  /** An address that image and media views can show. In the browser it holds until the file changes. */
  uri(path: string): Promise<string>
}
