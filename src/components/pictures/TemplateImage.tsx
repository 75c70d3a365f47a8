import { Asset } from 'expo-asset'
import { type ComponentType, createContext, type ReactNode, useContext, useEffect, useState } from 'react'
import {
  Image,
  ImageBackground,
  type ImageProps,
  type ImageStyle,
  Platform,
  type StyleProp,
} from 'react-native'
import { digests } from '@/platform/digest'
import { files } from '@/platform/files'
import { stores } from '@/stores/registry'
import { keepStatics } from '@/theme/keepStatics'

/** Folder of the panel that renders the component; empty outside panels. */
export const PanelFolder = createContext('')

const currentFolder = () => stores.templates.data.get(stores.templates.current)?.filePath || ''

/** The panels' build tool puts this into picture paths; it is removed. */
const MARKER = /__quenmarNetComponent__\/[^/]+\//

/** Data URLs of the pictures that were read on Android, by their paths. */
const dataUrls = new Map<string, string>()

/** Whether an address is that of one of the app's own pictures, which in browsers are `{ uri }` objects, too. */
const isOfApp = (address: string) => Platform.OS === 'web' && address.startsWith('/assets/')

/** The address of a picture that comes with a panel; any other address stays as it is. */
export async function transformUri(address: string, folder: string) {
  if (/^data:|:\/\//.test(address) || isOfApp(address)) return address
  const path = `${folder}/${address.replace(MARKER, '')}`
  if (Platform.OS !== 'android') return files.uri(path)
  const known = dataUrls.get(path)
  if (known) return known
  const content = digests.toBase64(await files.readBytes(path))
  const data = `data:image/${path.slice(path.lastIndexOf('.') + 1)};base64,${content}`
  dataUrls.set(path, data)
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

type Props = Omit<ImageProps, 'source' | 'children'> & {
  children?: ReactNode
  /** Style of the picture behind the children. */
  imageStyle?: StyleProp<ImageStyle>
  source?: Source
  /** Shows `source` as it is, without looking for it in the panel's folder. */
  origin?: boolean
}

/** An image that also finds the pictures in the panel's own folder. */
function withPanelPictures(Picture: ComponentType<ImageProps>, displayName: string) {
  function PanelPicture({ source = null, origin, ...props }: Props) {
    const ownFolder = useContext(PanelFolder)
    const [resolved, setResolved] = useState<ImageProps['source']>()
    const isDirect = origin || !isOfPanel(source)
    useEffect(() => {
      if (isDirect) return
      let isDue = true
      resolve(source, ownFolder || currentFolder()).then(
        (found) => isDue && found && setResolved(found),
        () => {},
      )
      return () => {
        isDue = false
      }
    }, [source, ownFolder, isDirect])
    return (
      <Picture {...(props as ImageProps)} source={isDirect ? (source as ImageProps['source']) : resolved} />
    )
  }
  return Object.assign(PanelPicture, { displayName })
}

/** The static functions of React Native's Image, for pictures in the panel's folder. */
const imageFunctions = {
  getSize(address: string, onSize?: (width: number, height: number) => void, onError?: (e: unknown) => void) {
    const size = transformUri(address, currentFolder()).then(
      (uri) =>
        new Promise<{ width: number; height: number }>((done, fail) =>
          Image.getSize(uri, (width, height) => done({ width, height }), fail),
        ),
    )
    if (!onSize) return size
    size.then(({ width, height }) => onSize(width, height), onError ?? (() => {}))
  },
  prefetch: async (address: string) => Image.prefetch(await transformUri(address, currentFolder())),
  resolveAssetSource(source: NonNullable<ImageProps['source']>) {
    if (Platform.OS !== 'web') return Image.resolveAssetSource(source)
    return typeof source === 'number' ? Asset.fromModule(source) : source
  },
}

export const TemplateImage = Object.assign(
  keepStatics(withPanelPictures(Image, 'TemplateImage'), Image),
  imageFunctions,
)
export const TemplateImageBackground = withPanelPictures(
  ImageBackground as ComponentType<ImageProps>,
  'TemplateImageBackground',
)
