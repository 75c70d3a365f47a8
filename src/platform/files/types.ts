export interface DownloadOptions {
  onProgress?: (written: number, total: number) => void
  signal?: AbortSignal
}

/** Files and folders below the app's documents folder. Paths are relative to it, with "/" between names. */
export interface Files {
  readText(path: string): Promise<string>
  writeText(path: string, text: string): Promise<void>
  readBytes(path: string): Promise<Uint8Array>
  writeBytes(path: string, bytes: Uint8Array): Promise<void>
  appendText(path: string, text: string): Promise<void>
  exists(path: string): Promise<boolean>
  /** Names in a folder; a folder that is not there is empty. */
  list(path: string): Promise<string[]>
  size(path: string): Promise<number>
  /** Replaces what stands at the target, whole or not at all. */
  move(from: string, to: string): Promise<void>
  /** Removes a file or a folder with all in it; one that is not there is no fault. */
  remove(path: string): Promise<void>
  download(address: string, path: string, options?: DownloadOptions): Promise<void>
  /** An address that image and media views can show. */
  uri(path: string): Promise<string>
}
