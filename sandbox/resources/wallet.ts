import { caller, ok, type Resource } from '../http.ts'

/** The coins that pay for calls and text messages: a gift, which nothing here spends. */
export const wallet: Resource = (app, world) => {
  app.get('/aep/app/wallet', (c) => {
    caller(c, world())
    return ok(c, { quenmarCoin: 20 })
  })
}
