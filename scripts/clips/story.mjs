// The two clips of the yearly report, drawn in the points of a whole page.
import { all, at, flow, lasting, use } from './moves.mjs'

/**
 * Control points of two easing curves: IN starts level and ends steep, OUT the reverse. In turn,
 * on cover and inside, they make the book open fastest while its board stands on edge.
 */
const [IN, OUT] = ['.5 0 1 .6', '0 .4 .4 1']
/** Size of the picture in the book, which grows to the whole page: the night scene on which the report loads. */
const PRINT = 0.47

/**
 * The translation comes before the scale, so x and y stay in the units around it and size acts
 * only about the sign's own origin.
 */
const star = (x, y, size, colour) =>
  use('star', `transform="translate(${x} ${y}) scale(${size})" stroke="${colour}"`)
const drop = (x, y, size, colour) =>
  use('drop', `transform="translate(${x} ${y}) scale(${size})" fill="${colour}"`)

const table = all(
  '<circle cx="195" cy="422" r="302" fill="#5B3932"/><circle cx="195" cy="422" r="236" fill="#724B41"/>',
  '<g transform="translate(352 132)"><circle r="47" fill="#5E3A33" opacity=".35" cy="5"/><circle r="46" fill="#EBC0A6"/><circle r="30" fill="#FFF1E6"/><circle r="25" fill="#B9764F"/></g>',
  '<g style="--leaf:#94675A"><use href="#sprig" transform="translate(20 824) rotate(12) scale(1.3)"/><use href="#sprig" transform="translate(64 850) rotate(38) scale(1.1)"/></g>',
)

/**
 * The spine lies on x = 0, so a change of width folds the cover there.
 */
const cover = all(
  '<rect y="-222" width="268" height="444" rx="16" fill="#472A26"/><path d="M20-222v444" stroke="#5E3A33" stroke-width="3"/>',
  '<rect x="34" y="-206" width="220" height="412" rx="10" fill="none" stroke="#A67463" stroke-width="2"/>',
  '<circle cx="144" cy="-72" r="62" fill="#5E3A33"/>',
  `${drop(144, -68, 2.5, '#FFE0CB')}<use href="#heart" transform="translate(144 -54) scale(.84)" fill="#F08A57"/>`,
  '<text x="144" y="-152" text-anchor="middle" font-family="Tavemi Han Sans SC Heavy" font-size="34" letter-spacing="5" fill="#EBC0A6">2025</text>',
  star(66, -112, 0.8, '#A67463') + star(224, -30, 0.8, '#A67463') + star(214, -120, 0.6, '#A67463'),
)
/**
 * Drawn to the right like the cover; the scale of -1 in openingFilm mirrors it to the left of the
 * spine.
 */
const inside =
  '<rect y="-222" width="268" height="444" rx="16" fill="#5E3A33"/><rect x="8" y="-212" width="252" height="424" rx="8" fill="#FBD3B8"/>'

/**
 * The picture's middle, 195 422, is put on the origin, about which the book later turns and grows.
 */
const page = all(
  '<rect x="-130" y="-214" width="276" height="450" rx="18" fill="#38201E" opacity=".35"/><rect x="-134" y="-222" width="268" height="444" rx="16" fill="#472A26"/>',
  '<rect x="-130" y="-212" width="258" height="424" rx="8" fill="#F3D9C9"/><rect x="-130" y="-212" width="252" height="424" rx="8" fill="#FFF1E6"/>',
  `<clipPath id="print"><rect x="${-195 * PRINT}" y="${-422 * PRINT}" width="${390 * PRINT}" height="${844 * PRINT}"/></clipPath>`,
  `<g clip-path="url(#print)"><use href="#first-night" transform="scale(${PRINT}) translate(-195 -422)"/></g>`,
)

/** A book on the evening's table opens, and its first picture becomes the page. */
export function openingFilm() {
  const { moved, turned, scaled, leant, faded } = lasting(5)
  // At 0.2 both faces have no width, which hides the change from cover to inside. Move one of
  // these times and the other has to follow.
  const opens = at(
    -134,
    0,
    all(
      scaled(leant(inside, [0.2, '14'], [0.38, '0', OUT]), [0.2, '0 1'], [0.38, '-1 1', OUT]),
      scaled(leant(cover, [0.03, '0'], [0.2, '-14', IN]), [0.03, '1 1'], [0.2, '0 1', IN]),
    ),
  )
  // The discs overlap: at 0.16 each, the middle reaches 1 - 0.84³, about 0.41, and the light thins
  // outwards.
  const light = [3.1, 2.5, 1.9].map((size) =>
    faded(scaled('<circle r="150" fill="#FFB98A"/>', [0.06, '.8'], [0.4, size]), [0.06, 0], [0.4, 0.16]),
  )
  // Each row is x, y, size and start. The move adds to the place: the first drop goes from -80 120
  // to -120 -300, and is gone as it arrives.
  const rises = [
    [-80, 120, 0.9, 0.14],
    [60, 60, 1.2, 0.18],
    [-20, 150, 0.7, 0.22],
    [96, 140, 0.8, 0.27],
    [-60, 20, 1.1, 0.31],
    [20, 90, 0.9, 0.35],
  ].map(([x, y, size, from]) =>
    faded(
      moved(drop(x, y, size, '#FFE9D6'), [from, '0 0'], [from + 0.36, `${x / 2} -420`, '.2 .2 .6 1']),
      [from, 0],
      [from + 0.08, 0.95],
      [from + 0.26, 0.8],
      [from + 0.36, 0],
    ),
  )
  const book = turned(all(...light, page, opens, ...rises), [0.42, '4'], [0.86, '0'])
  // 1 / 0.47 enlarges the print from 183.3 by 396.68 to 390 by 844, the whole page. The turn back
  // to 0 shares these times, so it arrives upright.
  return table + at(195, 422, scaled(book, [0.42, '1'], [0.86, `${1 / PRINT}`]))
}

/**
 * Three key times need exactly three values in each call of breathes, or the animation doesn't
 * run.
 */
const EASE = 'calcMode="spline" keyTimes="0;.5;1" keySplines=".45 0 .55 1;.45 0 .55 1"'
/**
 * The animation replaces its parent's transform, so the shape gets a group of its own and keeps
 * the transforms inside it.
 */
const breathes = (shape, type, values) =>
  `<g><animateTransform attributeName="transform" type="${type}" values="${values}" ${EASE} dur="3s" repeatCount="indefinite"/>${shape}</g>`

/** A letter that waits to be opened; it breathes, and small things rise around it. */
export function envelope() {
  const halo = (r, colour, most) => breathes(`<circle r="${r}" fill="${colour}"/>`, 'scale', `1;${most};1`)
  // Painted from back to front: the paper slides between the envelope's back and its pocket. Its
  // lower edge rises from 58 to 46, still hidden below the pocket's notch at 34; a lift above 24
  // would bare it.
  const letter = all(
    '<path d="M-112-46L0-122 112-46V60H-112z" fill="#F0B08B" stroke="#F0B08B" stroke-width="16" stroke-linejoin="round"/>',
    breathes(
      `<rect x="-94" y="-112" width="188" height="170" rx="12" fill="#FFFFFF"/><path d="M-60-78h76M-60-60h48" class="k-line" stroke="#FFE0CB" stroke-width="7"/><use href="#heart" transform="translate(58 -70) scale(.7)" fill="#FBD3B8"/>`,
      'translate',
      '0 0;0 -12;0 0',
    ),
    '<path d="M-120-46L0 34 120-46V64a14 14 0 0 1-14 14h-212a14 14 0 0 1-14-14z" fill="#FBD3B8"/><path d="M-116 72L-14 4a25 25 0 0 1 28 0L116 72a14 14 0 0 1-10 6h-212a14 14 0 0 1-10-6z" fill="#F8C6A5"/>',
    breathes(
      '<circle cy="24" r="27" fill="#F08A57"/><use href="#heart" transform="translate(0 25) scale(.74)" fill="#FFFFFF"/>',
      'translate',
      '0 0;0 -2;0 0',
    ),
  )
  const floats = [
    [64, 0.1, 0.7],
    [120, 0.62, 0.5],
    [318, 0.35, 0.8],
    [276, 0.85, 0.5],
    [346, 0.7, 0.55],
    [40, 0.48, 0.5],
  ].map(([x, ahead, size]) => {
    // The negative begin starts a drop part of the way through its round. Length and lead must
    // equal those given to flow, so that the drop is invisible when it jumps back down.
    const shape = `<g opacity="0"><animate attributeName="opacity" values="0;.9;.9;0" dur="6s" begin="-${ahead * 6}s" repeatCount="indefinite"/>${drop(x, 0, size, '#FBD3B8')}</g>`
    return flow(shape, '0 640;0 270', 6, { ahead })
  })
  // Later parts cover earlier ones: drops pass before the hills but behind the letter. The shadow
  // shrinks while the letter rises, as both take 3 seconds.
  return all(
    at(195, 440, halo(212, '#FFF0E5', 1.05) + halo(152, '#FFE9DB', 1.08)),
    '<path d="M0 690c80-34 170-38 240-16s100 12 150-12v182H0z" fill="#FFEDE1"/><path d="M0 754c90-26 150-22 220-4s120 10 170-10v104H0z" fill="#FFE3D1"/>',
    ...floats,
    at(195, 552, breathes('<ellipse rx="112" ry="9" fill="#F7C4A3" opacity=".5"/>', 'scale', '1;.93;1')),
    at(195, 448, breathes(letter, 'translate', '0 0;0 -8;0 0')),
  )
}
