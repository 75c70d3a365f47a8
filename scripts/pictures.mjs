// Renders the drawings of the app (src/assets/drawings to src/assets/images) and those that its servers hold
// (sandbox/drawings to sandbox/pictures, a panel's own to its folder) as PNG, three pixels a point.
// Usage: node scripts/pictures.mjs [PART OF A NAME …]
// A drawing's width and height are the points at which the app shows it. Its root element can have these options:
//   data-scale="2"      pixels a point, where three would be too many
//   data-greys="NAME"   a second picture of that name in greys
//   data-dark="NAME"    a second picture of that name, with the class "dark" on the drawing
//   data-en="NAME"      a second picture of that name, with the words of class "k-en" in place of those of "k-zh"
//   A NAME such as "-dark" is added to the drawing's own.
//   data-kinds="one two …"         more pictures, NAME_one, NAME_two …, each with that class on the drawing
//   data-card="NAME X Y WIDTH HEIGHT"   a second picture of that name: this part of the drawing
//   data-states="off working …"   small pictures for the panel of the product, one for each state of the appliance
//   data-jpeg="88"      a JPEG of that quality instead of a PNG, for pictures that fill a page's width
//   data-frames="24" data-seconds="1.2"   an animated GIF instead of a PNG
// Every drawing can use the pieces, colours and classes of src/assets/kit.svg, and the app's fonts by their family names.
// pngquant makes the pictures smaller when it is there; ffmpeg is needed for the GIFs only.
import { spawnSync } from 'node:child_process'
import { mkdirSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { basename, dirname, join } from 'node:path'
import { chromium } from '@playwright/test'
import { findBrowser } from './browser.mjs'
import { root } from './lib.mjs'

const places = [
  [join(root, 'src/assets/drawings'), join(root, 'src/assets/images')],
  [join(root, 'sandbox/drawings'), join(root, 'sandbox/pictures')],
  [join(root, 'sandbox/panels/pumpR86/drawings'), join(root, 'sandbox/panels/pumpR86')],
]
/** The side of the picture on an appliance's card. */
const CARD = 52
const wanted = process.argv.slice(2)
const drawings = places.flatMap(([from, to]) =>
  readdirSync(from, { recursive: true })
    .filter((name) => name.endsWith('.svg') && (!wanted.length || wanted.some((part) => name.includes(part))))
    .map((name) => ({ source: join(from, name), target: join(to, name) })),
)

const smaller = (png) => {
  const done = spawnSync('pngquant', ['--quality=80-100', '--speed=1', '--strip', '-'], { input: png })
  return done.status === 0 && done.stdout.length < png.length ? done.stdout : png
}

const { path, reason } = await findBrowser()
if (!path) throw new Error(reason)
const env = { ...process.env, XDG_DATA_HOME: join(root, 'src/assets') }
const browser = await chromium.launch({ executablePath: path, env })
const kit = readFileSync(join(root, 'src/assets/kit.svg'), 'utf8')
const pages = new Map()

async function pageFor(scale) {
  if (!pages.has(scale)) pages.set(scale, await browser.newPage({ deviceScaleFactor: scale }))
  return pages.get(scale)
}

async function gif(page, wish, file) {
  const folder = mkdtempSync(join(tmpdir(), 'frames-'))
  const { frames, seconds } = wish
  for (let i = 0; i < frames; i++) {
    await page.evaluate(
      (time) => {
        const svg = document.querySelector('svg')
        svg.pauseAnimations()
        svg.setCurrentTime(time)
      },
      (i * seconds) / frames,
    )
    const frame = String(i).padStart(3, '0')
    await page.screenshot({ path: join(folder, `${frame}.png`), omitBackground: true })
  }
  const filter = '[0]split[a][b];[a]palettegen=reserve_transparent=1[p];[b][p]paletteuse=dither=none'
  const input = ['-framerate', String(frames / seconds), '-i', join(folder, '%03d.png')]
  const done = spawnSync('ffmpeg', ['-y', '-loglevel', 'error', ...input, '-filter_complex', filter, file])
  rmSync(folder, { recursive: true })
  if (done.status !== 0) throw new Error(`${file}: ${done.stderr ?? done.error}`)
}

for (const { source, target } of drawings) {
  const svg = readFileSync(source, 'utf8')
  const [head] = svg.match(/<svg[^>]*>/)
  const wish = (key) => head.match(new RegExp(`\\s${key}="([^"]*)"`))?.[1]
  const [width, height] = [Number(wish('width')), Number(wish('height'))]
  const folder = dirname(target)
  mkdirSync(folder, { recursive: true })

  const page = await pageFor(Number(wish('data-scale') ?? 3))
  await page.setViewportSize({ width, height })
  const style = '<style>body{margin:0}svg{display:block}.greys{filter:grayscale(1)}</style>'
  await page.setContent(style + svg + kit)
  if (wish('data-frames')) {
    const wishes = { frames: Number(wish('data-frames')), seconds: Number(wish('data-seconds')) }
    await gif(page, wishes, target.replace(/svg$/, 'gif'))
    continue
  }
  if (wish('data-jpeg')) {
    const path = target.replace(/svg$/, 'jpg')
    await page.screenshot({ path, type: 'jpeg', quality: Number(wish('data-jpeg')) })
    continue
  }
  writeFileSync(target.replace(/svg$/, 'png'), smaller(await page.screenshot({ omitBackground: true })))
  for (const variant of ['greys', 'dark', 'en']) {
    const name = wish(`data-${variant}`)?.replace(/^-/, `${basename(source, '.svg')}-`)
    if (!name) continue
    const turn = () => page.evaluate((kind) => document.querySelector('svg').classList.toggle(kind), variant)
    await turn()
    writeFileSync(join(folder, `${name}.png`), smaller(await page.screenshot({ omitBackground: true })))
    await turn()
  }
  for (const kind of wish('data-kinds')?.split(' ') ?? []) {
    const turn = () => page.evaluate((name) => document.querySelector('svg').classList.toggle(name), kind)
    await turn()
    const more = target.replace(/\.svg$/, `_${kind}.png`)
    writeFileSync(more, smaller(await page.screenshot({ omitBackground: true })))
    await turn()
  }
  if (wish('data-card')) {
    const [name, x, y, width, height] = wish('data-card').split(' ')
    const clip = { x: Number(x), y: Number(y), width: Number(width), height: Number(height) }
    writeFileSync(join(folder, `${name}.png`), smaller(await page.screenshot({ clip })))
  }
  for (const state of wish('data-states')?.split(' ') ?? []) {
    const card = join(root, 'sandbox/panels', basename(source, '.svg'), 'card')
    mkdirSync(card, { recursive: true })
    await page.setViewportSize({ width: CARD, height: CARD })
    await page.evaluate(
      ([name, size]) => {
        const drawing = document.querySelector('svg')
        drawing.setAttribute('class', name)
        for (const side of ['width', 'height']) drawing.setAttribute(side, size)
      },
      [state, CARD],
    )
    writeFileSync(join(card, `${state}.png`), smaller(await page.screenshot({ omitBackground: true })))
  }
}
await browser.close()
console.log(`${drawings.length} drawings rendered`)
