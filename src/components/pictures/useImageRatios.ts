import { useEffect, useState } from 'react'
import { Image } from 'react-native'

/** Height divided by width of each picture: undefined until it has loaded, `null` if that has failed. */
export function useImageRatios(addresses: string[]) {
  const [ratios, setRatios] = useState<Record<string, number | null>>({})
  useEffect(() => {
    let stands = true
    const tell = (address: string, ratio: number | null) => {
      if (stands) setRatios((known) => ({ ...known, [address]: ratio }))
    }
    for (const address of addresses) {
      Image.getSize(
        address,
        (width, height) => tell(address, width && height ? height / width : null),
        () => tell(address, null),
      )
    }
    return () => {
      stands = false
    }
  }, [addresses.join('\n')])
  return ratios
}
