// Renders the clips of scripts/clips/table.mjs to src/assets/clips: NAME.mp4 for phones, NAME.web.mp4 for browsers.
// Those of the yearly report go to its pictures, with their first moment as NAME.jpg; the one that is streamed goes to
// the sandbox. Needs ffmpeg.
// Usage: node scripts/clips.mjs [PART OF A NAME …]       --stills FOLDER draws three moments of each instead
import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { parseArgs } from 'node:util'
import { chromium } from '@playwright/test'
import { findBrowser } from './browser.mjs'
import { SECONDS } from './clips/moves.mjs'
import { clips } from './clips/table.mjs'
import { root } from './lib.mjs'

const RATE = 24
const STREAMED = 'remote_control_video'
const REPORT = 'src/assets/images/BreastPumpingAnnualReport'
/**
 * Width and height in points, pixels per point, background, place and size of the scene; seconds and folder if they
 * differ.
 */
const frames = {
  square: [240, 240, 3, '#FFFFFF', 'translate(120 208)'],
  wide: [320, 240, 3, '#FFF1E6', 'translate(160 222)'],
  tall: [240, 306, 3, '#FFFFFF', 'translate(120 252) scale(1.08)'],
  page: [390, 844, 2, '#FFF1E6', 'translate(195 520) scale(1.45)'],
  film: [390, 844, 2, '#472A26', '', 5, REPORT],
  loop: [390, 844, 2, '#FFF6EF', '', 6, REPORT],
}
const COLOURS = ['-colorspace', 'bt709', '-color_primaries', 'bt709', '-color_trc', 'bt709']
const COMMON = ['-an', '-pix_fmt', 'yuv420p', '-vf', 'scale=out_color_matrix=bt709:out_range=tv', ...COLOURS]
const PHONE = '-c:v libx264 -preset slow -crf 24 -tune animation -movflags +faststart'.split(' ')
const BROWSER = '-c:v libvpx-vp9 -crf 34 -b:v 0 -cpu-used 4 -row-mt 1 -movflags +faststart'.split(' ')

const { values, positionals } = parseArgs({ allowPositionals: true, options: { stills: { type: 'string' } } })
const wanted = Object.keys(clips).filter(
  (name) => !positionals.length || positionals.some((part) => name.includes(part)),
)
const { path, reason } = await findBrowser()
if (!path) throw new Error(reason)
const env = { ...process.env, XDG_DATA_HOME: join(root, 'src/assets') }
const browser = await chromium.launch({ executablePath: path, env })
const kit = readFileSync(join(root, 'src/assets/kit.svg'), 'utf8')

async function open(name) {
  const [frame, shapes] = clips[name]
  const [width, height, scale, ground, place] = frames[frame]
  const page = await browser.newPage({ viewport: { width, height }, deviceScaleFactor: scale })
  // Behind a whole page's scene lies the hill on which all drawings of the app stand.
  const hill = frame === 'page' ? '<ellipse cy="-80" rx="124" ry="150" fill="#FFE6D5"/>' : ''
  await page.setContent(
    `<style>body{margin:0}svg{display:block}</style><svg width="${width}" height="${height}"><rect width="100%" height="100%" fill="${ground}"/><g transform="${place}">${hill}${shapes}</g></svg>${kit}`,
  )
  const shot = async (time, wish) => {
    await page.evaluate((now) => {
      const svg = document.querySelector('svg')
      svg.pauseAnimations()
      svg.setCurrentTime(now)
    }, time)
    return page.screenshot(wish)
  }
  return { shot, close: () => page.close() }
}

async function render(name) {
  const { shot, close } = await open(name)
  const [, , , , , seconds = SECONDS, home = 'src/assets/clips'] = frames[clips[name][0]]
  if (values.stills) {
    for (const part of [0, 0.5, 0.98])
      writeFileSync(join(values.stills, `${name}-${part}.png`), await shot(part * seconds))
    return close()
  }
  const folder = join(root, name === STREAMED ? 'sandbox/videos' : home)
  mkdirSync(folder, { recursive: true })
  if (home === REPORT)
    writeFileSync(join(folder, `${name}.jpg`), await shot(0, { type: 'jpeg', quality: 88 }))
  const input = [
    '-y',
    '-loglevel',
    'error',
    '-f',
    'image2pipe',
    '-c:v',
    'png',
    '-framerate',
    `${RATE}`,
    '-i',
    '-',
  ]
  const phone = [...COMMON, ...PHONE, join(folder, `${name}.mp4`)]
  const web = name === STREAMED ? [] : [...COMMON, ...BROWSER, join(folder, `${name}.web.mp4`)]
  const ffmpeg = spawn('ffmpeg', [...input, ...phone, ...web], { stdio: ['pipe', 'inherit', 'inherit'] })
  const ended = once(ffmpeg, 'close')
  for (let frame = 0; frame < seconds * RATE; frame++) {
    if (!ffmpeg.stdin.write(await shot(frame / RATE))) await once(ffmpeg.stdin, 'drain')
  }
  ffmpeg.stdin.end()
  const [code] = await ended
  if (code) throw new Error(`${name}: ffmpeg ended with ${code}`)
  await close()
}

const rest = [...wanted]
const work = async () => {
  for (let name = rest.shift(); name; name = rest.shift()) await render(name)
}
await Promise.all(Array.from({ length: 4 }, work))
await browser.close()
console.log(`${wanted.length} clips rendered`)
