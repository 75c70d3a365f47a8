import { aepRequest } from '../request/aepRequest'
import { number, reading, record } from '../request/reading'

/** The coins that pay for text messages and phone calls. */
export const getBalance = () =>
  aepRequest('app/wallet', { method: 'GET' }).then(reading(record({ quenmarCoin: number })))
