import { parseDocument } from 'htmlparser2'
import type { TextStyle } from 'react-native'
import { isSafeAddress } from '@/services/serviceManager'
import { alignOf, INLINE, type Look, lookOfRun, lookOfTag } from './htmlLooks'

type Node = ReturnType<typeof parseDocument>['children'][number]
type Attributes = Record<string, string>

interface Run {
  text: string
  look: Look
  link?: string
}

interface Paragraph {
  kind: 'text'
  tag: string
  align?: TextStyle['textAlign']
  runs: Run[]
}
export interface Media {
  kind: 'picture' | 'video' | 'page'
  address: string
  /** Of a picture. */
  label?: string
  /** Of a page, width by height. */
  ratio?: number
}
/** What stands one below the other; `marker` is an entry's number or, empty, its bullet. */
export type Block = (Paragraph | Media) & { indent: number; marker?: string }

interface Place {
  tag: string
  align?: TextStyle['textAlign']
  look: Look
  link?: string
  indent: number
  /** How far each level of a list has counted. */
  counts?: number[]
}

/** Nothing of these is for the reader. */
const LEFT_OUT = new Set('head script style template noscript object embed applet svg math select'.split(' '))

const ownAddress = (address = '') => address.trim().replace(/^\/\//, 'https://')
const matching = (address: string | undefined, allowed: RegExp) =>
  allowed.test(ownAddress(address)) ? ownAddress(address) : undefined

const linkOf = (href?: string) => matching(href, /^(https?:\/\/|tel:|mailto:)/i)
const pictureOf = (src?: string) => matching(src, /^(https?:\/\/|data:image\/)/i)

function mediaOf(name: string, { class: classes = '', src, alt, width, height }: Attributes) {
  const found = (kind: Media['kind'], address?: string): Media | undefined =>
    address ? { kind, address } : undefined
  if (name === 'img') {
    const picture = found('picture', pictureOf(src))
    return picture && { ...picture, label: alt || undefined }
  }
  const address = ownAddress(src)
  if (!isSafeAddress(address)) return
  if (name === 'video' || classes.split(/\s+/).includes('ql-video')) return found('video', address)
  return { ...found('page', address)!, ratio: Number(width) / Number(height) || undefined }
}

/** An HTML text as what the app can draw: no scripts, no foreign links, no pages that others could have changed. */
export function readHtml(html: string): Block[] {
  const blocks: Block[] = []
  let open: (Paragraph & Block) | undefined
  let marker: string | undefined

  const take = () => {
    const taken = marker
    marker = undefined
    return taken === undefined ? {} : { marker: taken }
  }
  const close = () => {
    const last = open?.runs.at(-1)
    // The last break of a paragraph ends its line and doesn't begin another.
    if (last) last.text = last.text.replace(/[ \n]$/, '')
    open = undefined
  }
  const write = (text: string, { tag, align, indent, look, link }: Place) => {
    const before = open?.runs.at(-1)?.text ?? '\n'
    const shown = /\s$/.test(before) && text !== '\n' ? text.replace(/^ /, '') : text
    if (!shown) return
    if (!open) {
      open = { kind: 'text', tag, align, indent, runs: [], ...take() }
      blocks.push(open)
    }
    open.runs.push({ text: shown, look, ...(link && { link }) })
  }

  const visitAll = (nodes: Node[], place: Place) => {
    for (const node of nodes) visit(node, place)
  }
  const visit = (node: Node, place: Place) => {
    if (node.type === 'text' && 'data' in node) {
      return write(place.tag === 'pre' ? node.data : node.data.replace(/[ \t\r\n\f]+/g, ' '), place)
    }
    if (!('attribs' in node) || LEFT_OUT.has(node.name)) return
    const { name, attribs, children } = node
    if (name === 'br') return write('\n', place)
    if (name === 'img' || name === 'iframe' || name === 'video') {
      const media = mediaOf(name, name === 'video' ? withSource(attribs, children) : attribs)
      close()
      if (media) blocks.push({ ...media, indent: place.indent, ...take() })
      return
    }
    const look = { ...place.look, ...lookOfRun(name, attribs) }
    if (INLINE.has(name)) {
      return visitAll(children, { ...place, look, link: name === 'a' ? linkOf(attribs.href) : place.link })
    }
    close()
    visitAll(children, { ...within(name, attribs, place), look })
    close()
  }

  const within = (name: string, attribs: Attributes, place: Place): Place => {
    const align = alignOf(attribs) ?? place.align
    if (name === 'ul') return { ...place, align, indent: place.indent + 1, counts: undefined }
    if (name === 'ol') return { ...place, align, indent: place.indent + 1, counts: [] }
    if (name === 'blockquote') return { ...place, align, indent: place.indent + 1 }
    if (name !== 'li')
      return { ...place, align, tag: lookOfTag(name) && place.tag !== 'li' ? name : place.tag }
    // The editor keeps its lists flat: a class tells how deep an entry stands, a mark what kind it is.
    const level = Number(/ql-indent-(\d)/.exec(attribs.class)?.[1] ?? 0)
    const isCounted = place.counts && attribs['data-list'] !== 'bullet'
    if (place.counts && isCounted) {
      place.counts.length = level + 1
      place.counts[level] = (place.counts[level] ?? 0) + 1
    }
    marker = isCounted ? `${place.counts?.[level]}.` : ''
    return { ...place, align, tag: 'li', indent: place.indent + level }
  }

  visitAll(parseDocument(html).children, { tag: 'p', look: {}, indent: 0 })
  close()
  return blocks
}

/** A video may name its address in an element of its own. */
function withSource(attribs: Attributes, children: Node[]): Attributes {
  const source = children.find((child) => 'name' in child && child.name === 'source')
  return { ...(source && 'attribs' in source && { src: source.attribs.src }), ...attribs }
}
