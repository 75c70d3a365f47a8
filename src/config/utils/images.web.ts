/** Scales an image to a width: a callback gets it as a JPEG data URL, an element gets it as a new canvas. */
export function canvasDataURL(address: string, width: number, target: ((dataURL: string) => void) | Element) {
  const image = new Image()
  image.crossOrigin = 'anonymous'
  image.onload = () => {
    const scale = width / image.width
    const canvas = document.createElement('canvas')
    canvas.width = width
    canvas.height = image.height * scale
    canvas.getContext('2d')?.drawImage(image, 0, 0, canvas.width, canvas.height)
    if (typeof target === 'function') target(canvas.toDataURL('image/jpeg', scale))
    else target.appendChild(canvas)
  }
  image.src = address
}

export function dataURLtoBlob(dataURL: string): Blob | undefined {
  const type = dataURL.match(/^[^,]*?:([^;,]+);/)?.[1]
  if (!type) return undefined
  const bytes = Uint8Array.from(atob(dataURL.slice(dataURL.indexOf(',') + 1)), (char) => char.charCodeAt(0))
  return new Blob([bytes], { type })
}
