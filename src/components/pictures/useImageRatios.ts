import { useEffect, useState } from 'react'
import { Image } from 'react-native'

/** Height divided by width of each picture: undefined until it has loaded, `null` if that has failed. */
export function useImageRatios(addresses: string[]) {
  const [ratios, setRatios] = useState<Record<string, number | null>>({})
  useEffect(() => {
    let isCurrent = true
    const setRatio = (address: string, ratio: number | null) => {
      if (isCurrent) setRatios((known) => ({ ...known, [address]: ratio }))
    }
    for (const address of addresses) {
      Image.getSize(
        address,
        (width, height) => setRatio(address, width && height ? height / width : null),
        () => setRatio(address, null),
      )
    }
    return () => {
      isCurrent = false
    }
  }, [addresses.join('\n')])
  return ratios
}
