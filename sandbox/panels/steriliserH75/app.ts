interface AppWindow extends Window {
  ReactNativeWebView?: { postMessage(text: string): void }
}

const waiting = new Map<string, (result: any) => void>()

export const post = (cmd: string, data: object, callbackID?: string) =>
  (window as AppWindow).ReactNativeWebView?.postMessage(JSON.stringify({ cmd, data, callbackID }))

let count = 0

/** Calls the app; it never answers calls that it doesn't know. */
function ask(cmd: string, data: object) {
  const id = `${++count}`
  post(cmd, data, id)
  return new Promise<any>((resolve) => waiting.set(id, resolve))
}

export const callService = (func: string, ...params: unknown[]) => ask('callService', { func, params })

/** Runs the action of an item of the app's menu. */
export const callApp = (action: unknown) => ask('callAppFunc', { params: [action] })

/** Handles the app's messages, which arrive at the window or at the document, depending on the phone. */
export function onApp(handlers: Record<string, (data: any) => void>) {
  const handle = (event: Event) => {
    const { cmd, data, callbackID } = JSON.parse((event as MessageEvent).data)
    if (cmd === 'callback') {
      waiting.get(callbackID)?.(data)
      waiting.delete(callbackID)
    } else handlers[cmd]?.(data)
  }
  window.addEventListener('message', handle)
  document.addEventListener('message', handle)
}
