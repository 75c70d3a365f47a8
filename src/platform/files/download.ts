import { randomUUID } from 'expo-crypto'
import { File, Paths } from 'expo-file-system'
import { moveAsync } from 'expo-file-system/legacy'
import type { DownloadOptions } from './types'

/** The file appears at its target once it is complete. Only then `target` is called, and may create the folder. */
export async function downloadTo(
  address: string,
  target: () => File,
  { onProgress, signal }: DownloadOptions = {},
) {
  const partial = new File(Paths.cache, `download-${randomUUID()}`)
  try {
    await File.downloadFileAsync(address, partial, {
      signal,
      onProgress:
        onProgress && (({ bytesWritten, totalBytes }) => onProgress(bytesWritten, Math.max(0, totalBytes))),
    })
    await moveAsync({ from: partial.uri, to: target().uri })
  } finally {
    if (partial.exists) partial.delete()
  }
}
