import { crc32, deflateSync } from 'node:zlib'

/** Characters that nobody mistakes for another, five dots wide and seven high; each number is a row of dots. */
const GLYPHS: Record<string, number[]> = {
  2: [14, 17, 1, 2, 4, 8, 31],
  3: [31, 2, 4, 2, 1, 17, 14],
  4: [2, 6, 10, 18, 31, 2, 2],
  5: [31, 16, 30, 1, 1, 17, 14],
  6: [6, 8, 16, 30, 17, 17, 14],
  7: [31, 1, 2, 4, 8, 8, 8],
  8: [14, 17, 17, 14, 17, 17, 14],
  9: [14, 17, 17, 15, 1, 2, 12],
  A: [14, 17, 17, 31, 17, 17, 17],
  F: [31, 16, 16, 30, 16, 16, 16],
  H: [17, 17, 17, 31, 17, 17, 17],
  K: [17, 18, 20, 24, 20, 18, 17],
  P: [30, 17, 17, 30, 16, 16, 16],
  X: [17, 17, 10, 4, 10, 17, 17],
}

export const CAPTCHA_CHARACTERS = Object.keys(GLYPHS)

const WIDTH = 240
const HEIGHT = 80
const DOT = 7
const PAPER = [250, 245, 241]
const INK = [
  [84, 86, 90],
  [201, 96, 48],
  [128, 92, 74],
]

function chunk(type: string, data: Buffer) {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data])
  const [size, sum] = [Buffer.alloc(4), Buffer.alloc(4)]
  size.writeUInt32BE(data.length)
  sum.writeUInt32BE(crc32(body))
  return Buffer.concat([size, body, sum])
}

/** An image file (PNG) of three bytes a pixel, in rows from the top. */
function png(pixels: Buffer, width: number, height: number) {
  const head = Buffer.alloc(13)
  head.writeUInt32BE(width, 0)
  head.writeUInt32BE(height, 4)
  head.set([8, 2, 0, 0, 0], 8)
  const rows = Array.from({ length: height }, (_, y) =>
    Buffer.concat([Buffer.from([0]), pixels.subarray(y * width * 3, (y + 1) * width * 3)]),
  )
  return Buffer.concat([
    Buffer.from([137, 80, 78, 71, 13, 10, 26, 10]),
    chunk('IHDR', head),
    chunk('IDAT', deflateSync(Buffer.concat(rows))),
    chunk('IEND', Buffer.alloc(0)),
  ])
}

/** Dots are round and a little larger than their place, so that slanted strokes hold together. */
function isInked(rows: number[], x: number, y: number) {
  for (let row = Math.floor(y); row <= Math.ceil(y); row++) {
    for (let column = Math.floor(x); column <= Math.ceil(x); column++) {
      const dot = column >= 0 && column < 5 && (rows[row] >> (4 - column)) & 1
      if (dot && (column - x) ** 2 + (row - y) ** 2 < 0.6) return true
    }
  }
  return false
}

/** Draws a text that people can read and simple programs can't: turned letters under two waves. */
export function captchaPicture(text: string) {
  const pixels = Buffer.alloc(WIDTH * HEIGHT * 3)
  for (let i = 0; i < pixels.length; i++) pixels[i] = PAPER[i % 3]
  const paint = (x: number, y: number, colour: number[]) => {
    if (x >= 0 && x < WIDTH && y >= 0 && y < HEIGHT) pixels.set(colour, (y * WIDTH + x) * 3)
  }
  const step = WIDTH / text.length

  for (const [i, character] of [...text].entries()) {
    const turn = (Math.random() - 0.5) * 0.6
    const [cos, sin] = [Math.cos(turn), Math.sin(turn)]
    const [left, top] = [step * (i + 0.5), HEIGHT / 2 + (Math.random() - 0.5) * 12]
    const colour = INK[i % INK.length]
    // Turns each pixel back to the upright letter, and paints it if a dot is near.
    for (let dy = -34; dy <= 34; dy++) {
      for (let dx = -34; dx <= 34; dx++) {
        const [x, y] = [(dx * cos + dy * sin) / DOT + 2, (dy * cos - dx * sin) / DOT + 3]
        if (isInked(GLYPHS[character], x, y)) paint(Math.round(left + dx), Math.round(top + dy), colour)
      }
    }
  }
  for (const [i, height] of [26, 54].entries()) {
    const shift = Math.random() * 6
    for (let x = 0; x < WIDTH; x++) {
      const y = Math.round(height + 9 * Math.sin(x / 22 + shift))
      for (const thick of [0, 1]) paint(x, y + thick, INK[i + 1])
    }
  }
  return png(pixels, WIDTH, HEIGHT)
}
