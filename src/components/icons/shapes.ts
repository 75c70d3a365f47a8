// A drawing is a string of SVG paths, separated by "|", on a grid of 24 by 24. A path's first character says how it is
// drawn: "+" as a line around a pale area, "~" as a pale area alone, "*" filled, any other as a line.
// Besides SVG's commands there are "O x y r", a circle, and "R x y width height radius", a rectangle.

export interface Shapes {
  lines: string
  soft: string
  solid: string
}

const circle = (_: string, x: string, y: string, r: string) =>
  `M${+x - +r} ${y}a${r} ${r} 0 1 0 ${2 * +r} 0a${r} ${r} 0 1 0 ${-2 * +r} 0z`

const rectangle = (_: string, x: string, y: string, w: string, h: string, r: string) => {
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx * +r} ${dy * +r}`
  const [across, down] = [+w - 2 * +r, +h - 2 * +r]
  return `M${+x + +r} ${y}h${across}${corner(1, 1)}v${down}${corner(-1, 1)}h${-across}${corner(-1, -1)}v${-down}${corner(1, -1)}z`
}

/** The three paths of a drawing; an empty one has nothing to draw. */
export function readShapes(drawing: string): Shapes {
  const shapes = { lines: '', soft: '', solid: '' }
  for (const part of drawing.split('|')) {
    const kind = part[0]
    const path = part
      .replace(/^[+~*]/, '')
      .replace(/O(\S+) (\S+) ([\d.]+)/g, circle)
      .replace(/R(\S+) (\S+) (\S+) (\S+) ([\d.]+)/g, rectangle)
    if (kind === '*') shapes.solid += path
    else if (kind !== '~') shapes.lines += path
    if (kind === '~' || kind === '+') shapes.soft += path
  }
  return shapes
}
