// Composes the music of the yearly report: src/assets/images/BreastPumpingAnnualReport/bgm.mp3. Needs ffmpeg.
// Usage: node scripts/music.mjs
// A waltz of 32 bars that loops without a seam: what sounds on beyond the end is written into the beginning,
// and the room's echo runs through the loop twice, of which the second round is kept.
import { spawnSync } from 'node:child_process'
import { join } from 'node:path'
import { root } from './lib.mjs'

const RATE = 44100
const BEAT = 0.76
const BAR = 3
const BARS = 32
const LENGTH = Math.round(BARS * BAR * BEAT * RATE)
const left = new Float64Array(LENGTH)
const right = new Float64Array(LENGTH)

const bars = (text) => text.split('|').map((bar) => bar.trim().split(' '))
const chordsOf = (text) => bars(text).map((notes) => notes.map(Number))

// Bass, then the notes above it. The bass walks down the scale; in the third part it goes its own way.
const walk = '48 55 60 64 | 47 55 59 62 | 45 52 60 64 | 43 52 59 64 | 41 53 57 60 | 40 52 55 60'
const chords = chordsOf(
  `${walk} | 38 53 57 60 | 43 50 59 65 |
  ${walk} | 38 53 57 60 | 43 50 59 65 |
  45 52 60 64 | 41 53 60 65 | 48 55 60 64 | 43 55 59 62 | 45 52 60 64 | 41 53 60 65 | 38 53 57 62 | 43 53 59 62 |
  ${walk} | 43 53 59 62 | 48 55 60 64`,
)

// The tune: a note, and the beat on which it begins where that isn't the first.
const tune = bars(
  `76 | 74 67:2 | 72 | 71 76:2 | 69 72:2 | 67 72:2 | 77 76:2 | 74 |
  76 77:1 79:2 | 79 74:2 | 76 81:2 | 79 | 81 79:2 | 76 72:2 | 74 77:2 | 74 71:2 |
  84 83:2 | 81 | 79 76:2 | 74 79:2 | 76 81:2 | 81 79:1 77:2 | 77 74:2 | 74 |
  76 | 74 67:2 | 72 | 71 76:2 | 69 72:2 | 67 72:2 | 74 71:2 | 72`,
).map((notes) => notes.map((note) => note.split(':').map(Number)))

/** Small errors in time and loudness, as a hand makes them, the same in each run. */
let seed = 7
const smallError = (most) => {
  seed = (seed * 16807) % 2147483647
  return (seed / 2147483647 - 0.5) * 2 * most
}

function sound(beat, seconds, place, wave) {
  const from = Math.round((beat * BEAT + 0.02 + smallError(0.009)) * RATE)
  const [toLeft, toRight] = [Math.cos((place * Math.PI) / 2), Math.sin((place * Math.PI) / 2)]
  const count = Math.round(seconds * RATE)
  for (let i = 0; i < count; i++) {
    const value = wave(i / RATE, i / count)
    const at = (from + i) % LENGTH
    left[at] += value * toLeft
    right[at] += value * toRight
  }
}

const hertz = (note) => 440 * 2 ** ((note - 69) / 12)
const turn = (frequency, time) => Math.sin(2 * Math.PI * frequency * time)

/** A piano with felt on its hammers: the higher a partial, the sooner it is gone. */
function piano(beat, note, loud, seconds = 4) {
  const f = hertz(note)
  const level = loud * (1 + smallError(0.08))
  const fade = 0.5 + (note - 40) / 60
  sound(beat, seconds, 0.32 + (note - 40) / 130, (time, part) => {
    const partials =
      turn(f, time) +
      0.42 * Math.exp(-time * 2) * turn(2.001 * f, time) +
      0.16 * Math.exp(-time * 4) * turn(3.004 * f, time) +
      0.06 * Math.exp(-time * 7) * turn(4.01 * f, time)
    return level * Math.min(1, time / 0.014) * Math.exp(-time * fade) * (1 - part) * partials
  })
}

/** Small bells, far away. */
function bell(beat, note, loud) {
  const f = hertz(note)
  sound(beat, 3, 0.62, (time, part) => {
    const partials = turn(f, time) + 0.3 * Math.exp(-time * 6) * turn(3.98 * f, time)
    return loud * Math.min(1, time / 0.004) * Math.exp(-time * 2.2) * (1 - part) * partials
  })
}

/** Strings that breathe in and out under two bars. */
function strings(beat, note, loud, place) {
  const f = hertz(note)
  sound(beat, BAR * BEAT * 1.6, place, (time, part) => {
    const partials = turn(f * 0.9985, time) + turn(f * 1.0015, time) + 0.25 * turn(2 * f, time)
    return loud * Math.sin(Math.PI * part) ** 2 * partials
  })
}

chords.forEach((chord, bar) => {
  const beat = bar * BAR
  const part = bar >> 3
  const [bass, fifth, third, top] = chord
  piano(beat, bass, 0.15, 5)
  piano(beat + 1, fifth + (part === 2 ? 12 : 0), 0.06)
  piano(beat + 2, third, 0.06)
  if (part === 1 || part === 2) {
    piano(beat + 1.5, top, 0.045)
    piano(beat + 2.5, top, 0.035)
  }
  if (part > 0)
    for (const [i, note] of chord.slice(1).entries()) strings(beat - 0.6, note, 0.016, 0.25 + i * 0.25)
  for (const [note, from = 0] of tune[bar]) {
    piano(beat + from, note, from ? 0.13 : 0.16, 4.5)
    if (part === 2 && !from) bell(beat + 0.02, note + 12, 0.025)
  }
  if (part === 3 && bar % 2) bell(beat + 1, top + 24, 0.02)
})

/** The reverb of a quiet room: eight damped comb filters, then two all-pass filters. */
function room(dry, spread) {
  let wet = new Float64Array(LENGTH)
  for (const milliseconds of [29.7, 37.1, 41.1, 43.7, 53, 59.3, 67.9, 73.1]) {
    const line = new Float64Array(Math.round(((milliseconds + spread) * RATE) / 1000))
    let [at, dull] = [0, 0]
    for (let i = 0; i < 2 * LENGTH; i++) {
      const delayed = line[at]
      dull += 0.4 * (delayed - dull)
      line[at] = dry[i % LENGTH] + 0.84 * dull
      at = (at + 1) % line.length
      if (i >= LENGTH) wet[i - LENGTH] += delayed / 8
    }
  }
  for (const milliseconds of [5, 12.6]) {
    const line = new Float64Array(Math.round(((milliseconds + spread / 4) * RATE) / 1000))
    const blurred = new Float64Array(LENGTH)
    let at = 0
    for (let i = 0; i < 2 * LENGTH; i++) {
      const [now, delayed] = [wet[i % LENGTH], line[at]]
      line[at] = now + 0.6 * delayed
      if (i >= LENGTH) blurred[i - LENGTH] = delayed - 0.6 * line[at]
      at = (at + 1) % line.length
    }
    wet = blurred
  }
  return dry.map((value, i) => value + 0.5 * wet[i])
}

const sides = [room(left, 0), room(right, 0.9)]
const peak = sides.reduce(
  (most, side) => side.reduce((high, value) => Math.max(high, Math.abs(value)), most),
  0,
)
const samples = new Float32Array(2 * LENGTH)
for (let i = 0; i < samples.length; i++) samples[i] = (sides[i % 2][i >> 1] / peak) * 0.6

const file = join(root, 'src/assets/images/BreastPumpingAnnualReport/bgm.mp3')
const input = ['-f', 'f32le', '-ar', `${RATE}`, '-ac', '2', '-i', '-']
const done = spawnSync(
  'ffmpeg',
  ['-y', '-loglevel', 'error', ...input, '-c:a', 'libmp3lame', '-b:a', '128k', '-map_metadata', '-1', file],
  { input: Buffer.from(samples.buffer), maxBuffer: 1e8 },
)
if (done.status !== 0) throw new Error(`${file}: ${done.stderr ?? done.error}`)
console.log(`${(LENGTH / RATE).toFixed(1)} seconds of music composed`)
