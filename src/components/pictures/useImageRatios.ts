import { useEffect, useState } from 'react'
import { Image } from 'react-native'

/** How high each picture is in relation to its width: `null` when nobody can tell, nothing until it is known. */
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
