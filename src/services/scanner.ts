import { navigation } from './navigation'

type Answer = (text?: string) => void

let waiting: Answer | undefined

/** Opens the scanner. Gives the text of the first code, nothing when the person leaves without one. */
export const scanCode = () =>
  new Promise<string | undefined>((resolve) => {
    waiting?.()
    waiting = resolve
    navigation.navigate('CodeScanner')
  })

/** For the scanner's page: where the text goes. */
export function takeScan() {
  const answer = waiting
  waiting = undefined
  return answer
}
