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
  /** Alternative text of a picture. */
  label?: string
  /** Width of an embedded page divided by its height. */
  ratio?: number
}
/** A paragraph, picture, video or embedded page. `marker` is a list entry's number; an empty one is a bullet. */
export type Block = (Paragraph | Media) & { indent: number; marker?: string }

interface Place {
  tag: string
  align?: TextStyle['textAlign']
  look: Look
  link?: string
  indent: number
  /** The marker of the surrounding list entry, until the entry's first block has taken it. */
  markers?: string[]
  /** The last number on each level of an ordered list. */
  counts?: number[]
}

/** Elements that are left out with all that they contain. */
const LEFT_OUT = new Set('head script style template noscript object embed applet svg math select'.split(' '))

const fullAddress = (address = '') => address.trim().replace(/^\/\//, 'https://')
const only = (allowed: RegExp) => (address?: string) =>
  allowed.test(fullAddress(address)) ? fullAddress(address) : undefined
const linkOf = only(/^(https?:\/\/|tel:|mailto:)/i)
const pictureOf = only(/^(https?:\/\/|data:image\/)/i)

function mediaOf(name: string, attribs: Attributes): Media | undefined {
  const { class: classes = '', src, alt, width, height } = attribs
  if (name === 'img') {
    const address = pictureOf(src)
    return address ? { kind: 'picture', address, label: alt || undefined } : undefined
  }
  const address = fullAddress(src)
  if (!isSafeAddress(address)) return undefined
  if (name === 'video' || classes.split(/\s+/).includes('ql-video')) return { kind: 'video', address }
  return { kind: 'page', address, ratio: Number(width) / Number(height) || undefined }
}

/** Tag, alignment, indent and list numbers for the content of a block element. */
function within(name: string, attribs: Attributes, around: Place): Place {
  const place = { ...around, align: alignOf(attribs) ?? around.align }
  if (name === 'ul') return { ...place, indent: place.indent + 1, counts: undefined }
  if (name === 'ol') return { ...place, indent: place.indent + 1, counts: [] }
  if (name === 'blockquote') return { ...place, indent: place.indent + 1 }
  if (name !== 'li') return lookOfTag(name) && place.tag !== 'li' ? { ...place, tag: name } : place
  // Quill doesn't nest lists: an entry has its depth in a class and its kind in `data-list`.
  const level = Number(/ql-indent-(\d)/.exec(attribs.class)?.[1] ?? 0)
  const counts = attribs['data-list'] === 'bullet' ? undefined : place.counts
  if (counts) {
    counts.length = level + 1
    counts[level] = (counts[level] ?? 0) + 1
  }
  const markers = [counts ? `${counts[level]}.` : '']
  return { ...place, tag: 'li', indent: place.indent + level, markers }
}

/** Turns HTML into blocks that the app can draw, without scripts, unsafe links and pages that don't come by https. */
export function readHtml(html: string): Block[] {
  const blocks: Block[] = []
  /** The paragraph to which the next text is added. */
  let open: Paragraph | undefined

  function add(block: Paragraph | Media, { indent, markers }: Place) {
    blocks.push(Object.assign(block, { indent, marker: markers?.pop() }))
  }
  function close() {
    const last = open?.runs.at(-1)
    // As in browsers, a <br> at the end of a paragraph adds no empty line.
    if (last) last.text = last.text.replace(/[ \n]$/, '')
    open = undefined
  }
  function write(text: string, place: Place) {
    const { tag, align, look, link } = place
    const before = open?.runs.at(-1)?.text ?? '\n'
    const shown = /\s$/.test(before) && text !== '\n' ? text.replace(/^ /, '') : text
    if (!shown) return
    if (!open) {
      open = { kind: 'text', tag, align, runs: [] }
      add(open, place)
    }
    open.runs.push({ text: shown, look, ...(link && { link }) })
  }

  function visitAll(nodes: Node[], place: Place) {
    for (const node of nodes) visit(node, place)
  }
  function visit(node: Node, place: Place) {
    if (node.type === 'text' && 'data' in node) {
      return write(place.tag === 'pre' ? node.data : node.data.replace(/[ \t\r\n\f]+/g, ' '), place)
    }
    if (!('attribs' in node) || LEFT_OUT.has(node.name)) return
    const { name, attribs, children } = node
    if (name === 'br') return write('\n', place)
    const look = { ...place.look, ...lookOfRun(name, attribs) }
    if (INLINE.has(name)) {
      return visitAll(children, { ...place, look, link: name === 'a' ? linkOf(attribs.href) : place.link })
    }
    close()
    if (name === 'img' || name === 'iframe' || name === 'video') {
      const media = mediaOf(name, name === 'video' ? withSource(attribs, children) : attribs)
      if (media) add(media, place)
      return
    }
    visitAll(children, { ...within(name, attribs, place), look })
    close()
  }

  visitAll(parseDocument(html).children, { tag: 'p', look: {}, indent: 0 })
  close()
  return blocks
}

/** A video's address may stand in a <source> element within it. */
function withSource(attribs: Attributes, children: Node[]): Attributes {
  const source = children.find((child) => 'name' in child && child.name === 'source')
  return { ...(source && 'attribs' in source && { src: source.attribs.src }), ...attribs }
}
