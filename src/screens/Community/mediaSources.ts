interface Resource {
  previewUrl?: string
  resourceUrl?: string
  downloadUrl?: string
}

const isVideo = (address: string) => /\.(mp4|mov|avi|mkv|m3u8)/i.test(address)

/** Any of the three addresses may be the video or its picture. */
export function mediaSources({ previewUrl, resourceUrl, downloadUrl }: Resource) {
  const video = [resourceUrl, downloadUrl, previewUrl].find((address) => address && isVideo(address))
  const image = [previewUrl, resourceUrl, downloadUrl].find((address) => address && !isVideo(address))
  return { video, image }
}
