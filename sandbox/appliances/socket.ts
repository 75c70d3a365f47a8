/*
 * Gives each WebSocket connection its own `Phone` and carries JSON both ways. A request's `id`
 * comes back with its result or error, while events that the phone raises itself go out without
 * one. When the socket closes, the phone leaves.
 */
import type { IncomingMessage, Server } from 'node:http'
import { WebSocketServer } from 'ws'
import { hasOwnName, isOwnPage } from '../originChecks.ts'
import type { World } from '../world.ts'
import { SdkFailure } from './failures.ts'
import { Phone } from './phone.ts'

/** The WebSocket of the simulated device SDK: each connection is one phone. */
export function acceptPhones(server: Server, world: () => World, host: string) {
  const sockets = new WebSocketServer({
    server,
    path: '/device-sdk',
    verifyClient: ({ req: { headers } }: { req: IncomingMessage }) =>
      hasOwnName(headers, host) && isOwnPage(headers),
  })

  sockets.on('connection', (socket, { headers }) => {
    const send = (message: object) => {
      // Calls can outlast the connection; their late answers are dropped here.
      if (socket.readyState === socket.OPEN) socket.send(JSON.stringify(message))
    }
    const language = headers['accept-language']
    // `world()` is asked anew for each connection, so a phone keeps the world it met on
    // connecting.
    const phone = new Phone(world(), (event, payload) => send({ event, payload }), language)
    socket.on('close', () => phone.leave())
    socket.on('message', async (text) => {
      const { id, method, args, again } = JSON.parse(String(text))
      try {
        // Nothing here waits for earlier messages, so a quick call may be answered before a slow
        // one.
        const data = await phone.call(method, args, again)
        send({ id, result: { success: true, data } })
      } catch (error) {
        if (!(error instanceof SdkFailure)) console.error(error)
        const { code, message } = error as SdkFailure
        send({ id, error: { success: false, error: code, message, data: { errorCode: code } } })
      }
    })
  })

  return {
    /** Ends every connection, as when the phones lose their network; they come back by themselves. */
    hangUp() {
      // `terminate` skips the closing handshake, but `close` still fires and `phone.leave()` runs.
      for (const socket of sockets.clients) socket.terminate()
    },
  }
}
