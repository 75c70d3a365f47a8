import { type ComponentType, createContext, useContext, useEffect, useState } from 'react'
import { Image, ImageBackground, type ImageProps, Platform } from 'react-native'
import { digests } from '@/platform/digest'
import { files } from '@/platform/files'
import { stores } from '@/stores/registry'

/** The folder of the panel that draws; outside a panel there is none. */
export const PanelFolder = createContext('')

const currentFolder = () => stores.templates.data.get(stores.templates.current)?.filePath

/** A mark of the tools that build panels; it tells nothing here. */
const MARKER = /__quenmarNetComponent__\/[^/]+\//

/** Pictures that an Android phone has read, by their paths. */
const read = new Map<string, string>()

/** In a browser the app's own pictures are records too; these are their addresses. */
const isOfApp = (address: string) => Platform.OS === 'web' && address.startsWith('/assets/')

/** The address of a picture that comes with a panel; any other address stays as it is. */
export async function transformUri(address: string, folder: string) {
  if (address.includes('://') || isOfApp(address)) return address
  const path = `${folder}/${address.replace(MARKER, '')}`
  if (Platform.OS !== 'android') return files.uri(path)
  const known = read.get(path)
  if (known) return known
  const content = digests.toBase64(await files.readBytes(path))
  const data = `data:image/${path.slice(path.lastIndexOf('.') + 1)};base64,${content}`
  read.set(path, data)
  return data
}

type Source = ImageProps['source'] | string | { uri?: string; default?: string } | null

const isOfPanel = (source: Source) =>
  typeof source === 'string' || (typeof source === 'object' && source !== null && !Array.isArray(source))

async function resolve(source: Source, folder: string): Promise<ImageProps['source'] | undefined> {
  if (typeof source === 'string') return source ? { uri: await transformUri(source, folder) } : undefined
  const record = source as { uri?: string; default?: string }
  const address = record.uri || record.default
  return address ? { ...record, uri: await transformUri(address, folder) } : undefined
}

type Props = Omit<ImageProps, 'source'> & {
  source?: Source
  /** Shows the source as it is. */
  origin?: boolean
}

/** An image that also finds the pictures in the panel's own folder. */
function withPanelPictures(Picture: ComponentType<ImageProps>, displayName: string) {
  function PanelPicture({ source = null, origin, ...props }: Props) {
    const ownFolder = useContext(PanelFolder)
    const [resolved, setResolved] = useState<ImageProps['source']>()
    const direct = origin || !isOfPanel(source)
    useEffect(() => {
      if (direct) return
      let isDue = true
      resolve(source, ownFolder || currentFolder() || '').then(
        (found) => isDue && found && setResolved(found),
        () => {},
      )
      return () => {
        isDue = false
      }
    }, [source, ownFolder, direct])
    return (
      <Picture {...(props as ImageProps)} source={direct ? (source as ImageProps['source']) : resolved} />
    )
  }
  return Object.assign(PanelPicture, { displayName })
}

export const TemplateImage = withPanelPictures(Image, 'TemplateImage')
export const TemplateImageBackground = withPanelPictures(
  ImageBackground as ComponentType<ImageProps>,
  'TemplateImageBackground',
)
