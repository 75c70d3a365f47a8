import { useEffect, useImperativeHandle, useRef, useState } from 'react'
import { digests } from '../digest'
import { files } from '../files'
import type { FolderPageProps } from './types'

/**
 * The first script in the page, which opens a MessageChannel to the app. A website that replaces the page can't use the
 * channel, and can't open another one without the key.
 */
const channel = (key: string) => `<script>{
const { port1, port2 } = new MessageChannel()
window.ReactNativeWebView = { postMessage: (text) => port1.postMessage({ text: String(text) }) }
port1.onmessage = ({ data }) => dispatchEvent(new MessageEvent('message', { data }))
addEventListener('load', () => port1.postMessage({ event: 'load' }))
addEventListener('pagehide', () => port1.postMessage({ event: 'leave' }))
parent.postMessage('${key}', '*', [port2])
}</script>`

const dataAddress = async (path: string) => {
  const content = await (await fetch(await files.uri(path))).blob()
  return new Promise<string>((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(content)
  })
}

/** The page with its scripts, styles and pictures embedded, since the sandboxed frame can't load them itself. */
async function wholePage(folder: string, key: string) {
  const page = new DOMParser().parseFromString(await files.readText(`${folder}/index.html`), 'text/html')
  const elements = [...page.querySelectorAll('[src], link[href]')]
  await Promise.all(
    elements.map(async (element) => {
      const attribute = element.hasAttribute('src') ? 'src' : 'href'
      const address = element.getAttribute(attribute)!
      if (/^([a-z]+:|\/\/|#)/i.test(address)) return
      element.setAttribute(attribute, await dataAddress(`${folder}/${address}`))
    }),
  )
  page.head.insertAdjacentHTML('afterbegin', channel(key))
  return `<!DOCTYPE html>${page.documentElement.outerHTML}`
}

/** Shows the web page in a folder, in a frame without access to the app. Fills its parent. */
export function FolderPage({ ref, folder, ...listeners }: FolderPageProps) {
  const frame = useRef<HTMLIFrameElement>(null)
  const port = useRef<MessagePort | undefined>(undefined)
  const on = useRef(listeners)
  on.current = listeners
  const [key] = useState(() => digests.toBase64(digests.randomBytes(24)))
  const [html, setHtml] = useState('')
  /** The frame's `key`: a new one loads the folder's page again when the user goes back from a website. */
  const [round, setRound] = useState(0)

  useEffect(() => {
    wholePage(folder, key).then(setHtml, console.warn)
  }, [folder])
  useImperativeHandle(
    ref,
    () => ({
      post: (text) => port.current?.postMessage(text),
      goBack() {
        if (port.current) return false
        setRound((count) => count + 1)
        return true
      },
    }),
    [],
  )
  useEffect(() => {
    const receive = ({ data: { text, event } }: MessageEvent) => {
      if (text !== undefined) on.current.onMessage(text)
      if (event === 'load') on.current.onLoad()
      if (event !== 'leave') return
      port.current = undefined
      on.current.onBackState(true)
    }
    const open = ({ source, data, ports }: MessageEvent) => {
      if (source !== frame.current?.contentWindow || data !== key) return
      port.current = ports[0]
      port.current.onmessage = receive
      on.current.onBackState(false)
    }
    window.addEventListener('message', open)
    return () => {
      window.removeEventListener('message', open)
      port.current?.close()
    }
  }, [])

  if (!html) return null
  return (
    <iframe
      key={round}
      ref={frame}
      title="page"
      sandbox="allow-scripts"
      srcDoc={html}
      style={{ border: 0, width: '100%', height: '100%' }}
    />
  )
}
