/*
 * Builds the drawings of the clips as strings of SVG, which the caller puts into a page. Shapes
 * are painted in the order in which they are joined, so later ones cover earlier ones. `moved`,
 * `faded`, `scaled` and `turned` play once over the three seconds and keep their last state; their
 * times are parts of the clip, from 0 to 1. `pulse` and `flow` repeat, with rounds that must
 * divide three seconds for the clip to loop. Names given to `use` and fills such as `url(#k-body)`
 * refer to shapes that the page has to supply.
 */
import { all, at, faded, flow, moved, pulse, scaled, turned, use } from './moves.mjs'

// Every scene is drawn around (0,0), the middle of its floor, some 200 points wide and high.

const shadow = '<ellipse cy="4" rx="92" ry="9" fill="#54565A" opacity=".1"/>'
/**
 * The puff rises and fades in the same round with the same `ahead`. It is invisible at both ends,
 * which hides its jump back down. With `ahead` 0.5 a second puff is at its brightest when the
 * first is gone.
 */
const steam = (x, y, ahead = 0) => {
  const puff = `<g opacity="0">${pulse('opacity', '0;1;0', 1.5, ahead)}${use('steam', 'stroke="#FBD3B8"')}</g>`
  return at(x, y, flow(puff, '0 0;0 -10', 1.5, { ahead }))
}
/**
 * Nothing shows until `from`; then the badge grows past its size and settles. A `from` of 0.7
 * gives 1.25 at 0.82 and 1.1 at 0.9. It may be 0.8 at most, since key times must not pass 1.
 */
const tick = (x, y, from) =>
  at(
    x,
    y,
    scaled(
      all('<circle r="19" fill="#FFFFFF"/>', use('badge-tick')),
      [from, '0 0'],
      [from + 0.12, '1.25 1.25'],
      [from + 0.2, '1.1 1.1'],
    ),
  )
/**
 * Each place is [x, radius]. Steps of 0.38 of a round scatter the starts: 0, 0.38, 0.76, then 0.14
 * after the wrap. Bubbles don't fade, so `height` should end near the water's surface, where their
 * vanishing looks natural.
 */
const bubbles = (places, seconds, height) =>
  places
    .map(([x, r], i) =>
      flow(`<circle cx="${x}" r="${r}" fill="#FFFFFF"/>`, `0 0;0 ${-height}`, seconds, {
        ahead: (i * 0.38) % 1,
      }),
    )
    .join('')
/**
 * A crest and a trough together are 60 wide, so a shift by exactly 60 ends on the same picture and
 * the loop has no seam. The path is far wider than the vessels, which keeps its ends out of sight
 * while it slides. Two layers running in opposite directions look like moving water.
 */
const wave = (colour, seconds, back = false) =>
  flow(
    `<path fill="${colour}" d="M-120 0q15-8 30 0t30 0 30 0 30 0 30 0 30 0 30 0 30 0 30 0 30 0 30 0V140H-120z"/>`,
    back ? '-60 0;0 0' : '0 0;-60 0',
    seconds,
  )

/** A formula maker; the second model has its water tank on top. */
const tank =
  '<path d="M-52-160v-20a20 20 0 0 1 20-20h72a20 20 0 0 1 20 20v20z" fill="#FFFDF9" stroke="#E9DCD3" stroke-width="2"/><path d="M-49-161v-13h106v13z" fill="#FFE9D6"/>'
/**
 * The tank is painted before the appliance, so that the appliance covers it where they meet.
 */
const maker = (second, name = 'maker') => all(shadow, second ? tank : '', use(name))
/**
 * The glass's place is shared, but the milk and the steam above it repeat its x of -18 as plain
 * numbers. Moving the glass means changing those too.
 */
const GLASS = [-18, -14]

/**
 * The two plumes are half a round apart, so one shows while the other is gone. The tick is at rest
 * by 0.8 of the clip.
 */
export const boilCheck = () =>
  all(maker(false), at(...GLASS, use('glass')), steam(-18, -66), steam(6, -176, 0.5), tick(54, -40, 0.6))

/** A formula maker turns on: its display and its ring light up, and warm milk flows. */
export const wakes = (second) =>
  all(
    maker(second),
    `<rect x="-44" y="-148" width="56" height="36" rx="14" fill="#E3D6CC">`,
    '<animate attributeName="opacity" values="1;1;0;0" keyTimes="0;.12;.25;1" dur="3s" fill="freeze"/></rect>',
    at(
      54,
      -130,
      faded(
        '<circle r="19" fill="none" stroke="#F08A57" stroke-width="3"/>',
        [0.05, 0],
        [0.2, 1],
        [0.4, 0.25],
      ),
    ),
    moved(at(...GLASS, use('glass')), [0.2, '-70 0'], [0.42, '0 0']),
    faded(
      '<path d="M-18-86v36" stroke="#FFE9D6" stroke-width="7" stroke-linecap="round"/>',
      [0.45, 0],
      [0.52, 1],
      [0.85, 1],
      [0.92, 0],
    ),
    faded(steam(-18, -66), [0.6, 0], [0.75, 1]),
  )

/** A formula maker changes its programme: the sign on its display changes, and the level climbs. */
export const alters = (second) =>
  all(
    maker(second),
    at(...GLASS, use('glass')),
    '<rect x="-44" y="-148" width="56" height="36" rx="14" fill="url(#k-face)"/>',
    at(-16, -130, faded(use('drop', 'transform="scale(.6)" fill="#54565A"'), [0.2, 1], [0.35, 0])),
    at(
      -16,
      -126,
      faded(use('steam', 'transform="scale(.8) translate(0 8)" stroke="#F08A57"'), [0.35, 0], [0.5, 1]),
    ),
    '<path d="M54-34v-24" stroke="#F08A57" stroke-width="8" stroke-linecap="round"><animate attributeName="d" values="M54-34v-1;M54-34v-1;M54-34v-44;M54-34v-44" keyTimes="0;.35;.75;1" calcMode="spline" keySplines="0 0 1 1;.4 0 .2 1;0 0 1 1" dur="3s" fill="freeze"/></path>',
    faded(steam(-18, -66), [0.65, 0], [0.8, 1]),
  )

/** A steriliser whose lid swings up and lets the warm bottles out. */
export const opensLid = () =>
  all(
    shadow,
    moved(at(0, -92, use('bottles', 'transform="scale(1.5)"')), [0.4, '0 26'], [0.75, '0 -14']),
    '<path d="M-78-96h156v66a30 30 0 0 1-30 30h-96a30 30 0 0 1-30-30z" fill="url(#k-body)" stroke="#E9DCD3" stroke-width="2"/>',
    '<path d="M-16-38h32" stroke="#F08A57" stroke-width="6" stroke-linecap="round"/><circle cx="-42" cy="-38" r="4" fill="#DCC9BC"/><circle cx="42" cy="-38" r="4" fill="#DCC9BC"/>',
    at(
      76,
      -98,
      turned(
        '<path d="M-154 0v-18a46 46 0 0 1 46-46h62a46 46 0 0 1 46 46v18z" fill="#FFFDFB" stroke="#E9DCD3" stroke-width="2"/><path d="M-90-52h26" stroke="#F3E3D8" stroke-width="6" stroke-linecap="round"/>',
        [0.08, 0],
        [0.5, 78],
      ),
    ),
    faded(steam(0, -182), [0.6, 0], [0.75, 1]),
  )

/** The night light is a warm halo behind the appliance. */
const halo = `<circle cy="-92" r="104" fill="#FFE9D6">${pulse('r', '102;108;102', 3)}</circle><circle cy="-92" r="84" fill="#FFDCC2"/>`

/**
 * The halo has to come first to lie behind everything. The arc is drawn around (0,0) and only then
 * put at the display's middle, so it turns about that middle; one turn takes the whole clip and
 * ends where it began.
 */
export const cleansAccessories = (light) =>
  all(
    light ? halo : '',
    shadow,
    use('steriliser'),
    `<circle cy="-98" r="47" fill="#F08A57" opacity=".1">${pulse('opacity', '.06;.2;.06', 1.5)}</circle>`,
    at(
      0,
      -98,
      flow(
        '<path d="M0-50a50 50 0 0 1 43 25" fill="none" stroke="#F08A57" stroke-width="4" stroke-linecap="round"/>',
        '0;360',
        3,
        { type: 'rotate' },
      ),
    ),
    steam(-14, -170),
    steam(18, -170, 0.5),
  )

/**
 * The outline has no colours of its own, as it serves twice: as the visible body and as the clip
 * that keeps water and bubbles inside.
 */
const pot = '<path d="M-62-150h124v112a22 22 0 0 1-22 22h-80a22 22 0 0 1-22-22z"/>'
/**
 * The clipped group is opened in one string and closed by the `</g>` that begins a later one.
 * Whatever stands between them is cut to the pot, so the order of these pieces matters. The
 * bubbles start at -22 and rise 86 to -108, between the two water surfaces at -112 and -106.
 */
export const boilsWater = (light) =>
  all(
    light ? halo : '',
    shadow,
    `<clipPath id="pot">${pot}</clipPath>`,
    `<g fill="#FFFDFB" stroke="#E9DCD3" stroke-width="2">${pot}</g>`,
    `<g clip-path="url(#pot)">${at(0, -112, wave('#FBD3B8', 1.5))}${at(0, -106, wave('#FFE0CB', 3, true))}`,
    at(
      0,
      -22,
      bubbles(
        [
          [-40, 4],
          [-22, 6],
          [-4, 3],
          [14, 5],
          [30, 7],
          [44, 3],
        ],
        0.75,
        86,
      ),
    ),
    '</g><path d="M62-128h14a16 16 0 0 1 16 16v32a16 16 0 0 1-16 16H62" fill="none" stroke="#E9DCD3" stroke-width="9"/>',
    '<rect x="-74" y="-20" width="148" height="20" rx="10" fill="url(#k-body)" stroke="#E9DCD3" stroke-width="2"/><path d="M-14-10h28" stroke="#F08A57" stroke-width="5" stroke-linecap="round"/>',
    steam(-24, -160),
    steam(22, -160, 0.5),
  )

/** A pump at work; `times` is the number of its strokes in the clip. */
export const pumps = (times) => {
  // Six strokes give half a second each. `times` must be a whole number, or the clip would end in
  // the middle of a stroke. The outer ring has faded to nothing when its radius jumps back from 68
  // to 54.
  const beat = 3 / times
  return all(
    shadow,
    use('pump'),
    `<circle cx="24" cy="-68" r="51" fill="none" stroke="#F08A57" stroke-width="6">${pulse('opacity', '1;.25;1', beat)}</circle>`,
    `<circle cx="24" cy="-68" r="60" fill="none" stroke="#F08A57" stroke-width="2">${pulse('r', '54;68', beat)}${pulse('opacity', '.5;0', beat)}</circle>`,
    at(-67, -62, flow(use('drop', 'transform="scale(.36)" fill="#F7C4A3"'), '0 0;0 26', beat)),
  )
}

/** The cup of a pump, which stands on a bottle's neck. */
const cup =
  '<path d="M-44-64C-30-40-12-36-10-22v20h20v-20c2-14 20-18 34-42z" fill="#FFFDFB" stroke="#E4D5CB" stroke-width="2.5" stroke-linejoin="round"/><ellipse cy="-64" rx="44" ry="9" fill="#FFF1E6" stroke="#E4D5CB" stroke-width="2.5"/>'
/**
 * The flask's mouth is at -92 and the collar reaches down to -90. Painting the collar after the
 * flask hides the joint.
 */
const flask =
  '<path d="M-30-92h60v68a24 24 0 0 1-24 24h-12a24 24 0 0 1-24-24z" fill="#FFFFFF" stroke="#E9DCD3" stroke-width="2"/><path d="M-26-40h52v16a20 20 0 0 1-20 20h-12a20 20 0 0 1-20-20z" fill="url(#k-milk)"/><path d="M10-74h14M16-58h8M10-42h14" stroke="#DCC9BC" stroke-width="3" stroke-linecap="round"/>'
const collar = '<rect x="-35" y="-108" width="70" height="18" rx="8" fill="#F08A57"/>'
/**
 * The rotation sits in a group of its own because the animation sets the transform of the group
 * around it. The states are offsets from (x, y).
 */
const hand = (x, y, ...states) =>
  moved(at(x, y, `<g transform="rotate(-90)">${use('hand-press')}</g>`), ...states)

export const measures = () => {
  // Fifteen marks, 10 apart, run from -70 to 70. Every fifth is longer, which gives long ones at
  // -70, -20 and 30.
  const marks = Array.from({ length: 15 }, (_, i) => `M${-70 + i * 10} 0v${i % 5 ? 9 : 16}`).join('')
  // The ruler is drawn at height 0, and its states supply the -196, so both need that same y. It
  // arrives at 0.4, the measuring lines appear from 0.45, and the tick follows at 0.7.
  return all(
    '<path d="M-96-40c0-64 60-70 74-98 4-16 40-16 44 0C36-110 96-104 96-40z" fill="#F9CDB2"/><path d="M-22-138c4-16 40-16 44 0l4 12h-52z" fill="#F1BA9B"/>',
    moved(
      `<rect x="-84" y="0" width="168" height="34" rx="8" fill="#FFFFFF" stroke="#E9DCD3" stroke-width="2"/><path d="${marks}" stroke="#A99A90" stroke-width="2.5" stroke-linecap="round"/>`,
      [0.05, '130 -196'],
      [0.4, '0 -196'],
    ),
    faded(
      '<path d="M-24-158v38M24-158v38" stroke="#F08A57" stroke-width="3.5" stroke-linecap="round" stroke-dasharray="1 7"/><path d="M-24-188h48" stroke="#F08A57" stroke-width="5" stroke-linecap="round"/>',
      [0.45, 0],
      [0.58, 1],
    ),
    tick(74, -70, 0.7),
  )
}

/**
 * Cup and hand fall by the same 56 between 0.1 and 0.5, so the hand seems to carry the cup; change
 * both together. The hand then rests until 0.6 and is away at 0.75, when the tick begins.
 */
export const putsCupOn = () =>
  all(
    shadow,
    flask,
    collar,
    moved(at(0, -104, cup), [0.1, '0 -56'], [0.5, '0 0']),
    hand(46, -150, [0.1, '6 -56'], [0.5, '6 0'], [0.6, '6 0'], [0.75, '120 0']),
    tick(58, -30, 0.75),
  )

/**
 * The bottle rises until 0.35, and only then does the collar seem to turn. Nothing rotates: lines
 * slide across it, cut to its outline. They are 20 apart and move by 60, so the same four
 * positions show at the end as at the start. The arrow is gone at 0.74, before the tick at 0.76.
 */
export const screwsBottleOn = () =>
  all(
    shadow,
    moved(flask, [0.05, '0 44'], [0.35, '0 0']),
    at(0, -104, cup),
    collar,
    `<clipPath id="collar">${collar}</clipPath><g clip-path="url(#collar)">`,
    moved(
      '<path d="M-90-108v18M-70-108v18M-50-108v18M-30-108v18M-10-108v18M10-108v18M30-108v18" stroke="#FFFFFF" stroke-opacity=".5" stroke-width="3"/>',
      [0.36, '0 0'],
      [0.7, '60 0'],
    ),
    '</g>',
    faded(
      '<path d="M-48-78a52 14 0 0 0 96 0M40-70l9-9 6 11" fill="none" stroke="#F08A57" stroke-width="4" stroke-linecap="round" stroke-linejoin="round"/>',
      [0.32, 0],
      [0.42, 1],
      [0.66, 1],
      [0.74, 0],
    ),
    tick(58, -30, 0.76),
  )

/** The maker's glass, in which the five steps of a cleaning run are seen. */
const INSIDE = '<path d="M-66-176H66v124a24 24 0 0 1-24 24h-84a24 24 0 0 1-24-24z"/>'
/**
 * `water` is a finished drawing here, not the function of that name below, and is cut to the
 * glass. `more` is painted last and uncut, so it can reach above or below the appliance, as steam
 * and outflow do.
 */
const cleaning = (water, more = '') =>
  all(
    shadow,
    '<rect x="-84" y="-200" width="168" height="200" rx="34" fill="url(#k-body)" stroke="#E9DCD3" stroke-width="2"/>',
    `<clipPath id="inside">${INSIDE}</clipPath><g fill="#FBF4EE">${INSIDE}</g><g clip-path="url(#inside)">${water}</g>`,
    '<path d="M-16-14h32" stroke="#F08A57" stroke-width="6" stroke-linecap="round"/>',
    more,
  )
/**
 * `level` is the height of the rear surface, negative upwards; the front one lies 7 lower and runs
 * the other way. The waves are 140 deep, so at -128 they still reach below the glass's floor at
 * -28.
 */
const water = (level) => at(0, level, all(wave('#FBD3B8', 1.5), at(0, 7, wave('#FFE0CB', 3, true))))
/**
 * Pairs of [x, radius] for `bubbles`. With its radius, each has to stay within the glass, which
 * reaches from -66 to 66.
 */
const FEW = [
  [-34, 4],
  [6, 5],
  [36, 3],
]
/**
 * More and larger bubbles than in `FEW`, for water at full boil.
 */
const MANY = [
  [-50, 4],
  [-34, 7],
  [-16, 4],
  [0, 6],
  [18, 4],
  [34, 8],
  [50, 4],
]

/**
 * Level 0 lies below the glass, so the movement alone sets the height: from a thin layer at -30 to
 * -128. The scenes of heating and boiling use that same full level, so the steps fit together.
 */
export const fills = () => cleaning(moved(water(0), [0, '0 -30'], [0.9, '0 -128']))
/**
 * The tint is clipped with the water and is clear at the start and end of each round. The steam
 * sign is handed over as `more`, so it lies above the tint.
 */
export const heats = () =>
  cleaning(
    all(
      water(-128),
      `<rect x="-70" y="-180" width="140" height="160" fill="#F08A57">${pulse('opacity', '0;.28;0', 1.5)}</rect>`,
    ),
    at(0, -74, `<g opacity=".9">${use('steam', 'stroke="#FFFFFF" transform="scale(1.4)"')}</g>`),
  )
/**
 * Bubbles start at -30 and rise 96 to -126, just under the surface at -128.
 */
export const beginsToBoil = () =>
  cleaning(all(water(-128), at(0, -30, bubbles(FEW, 1.5, 96))), steam(0, -206))
/**
 * Halving the round to 0.75 makes the bubbles twice as fast as when boiling begins. They rise
 * slightly further, and a second plume fills the gaps of the first.
 */
export const boils = () =>
  cleaning(
    all(water(-128), at(0, -30, bubbles(MANY, 0.75, 100))),
    all(steam(-28, -206), steam(28, -206, 0.5)),
  )
/**
 * Begins at the full level and ends at -20, below the glass's floor, so that no water is left in
 * view. The jet fades between 0.8 and 0.9, around the moment when the level comes to rest at 0.85.
 */
export const runsOut = () =>
  cleaning(
    moved(water(0), [0, '0 -128'], [0.85, '0 -20']),
    faded(
      '<path d="M0-2v34" stroke="#FBD3B8" stroke-width="9" stroke-linecap="round"/><ellipse cy="36" rx="34" ry="5" fill="#FFE0CB"/>',
      [0, 1],
      [0.8, 1],
      [0.9, 0],
    ),
  )

/** A cabinet: what its door, its lift and its light do, each from one state to another (0 closed, down, dark). */
export const cabinet = (door, lift, light) => {
  // Turns a pair such as [0, 1] into two timed states. An equal pair gives a single one, which
  // `steps` stretches over the whole clip, so that part stands still. `state` translates the
  // number into the attribute's value.
  const when = ([from, to], start, end, state) =>
    from === to
      ? [[0, state(from)]]
      : [
          [start, state(from)],
          [end, state(to)],
        ]
  // The door is painted last, to cover the tray and the light. It opens by shrinking to a tenth of
  // its width; the shift by 68 and back makes its left edge the fixed side. The lift starts at
  // 0.45, just as the door comes to rest.
  return all(
    shadow,
    use('cabinet'),
    faded(
      '<rect x="-68" y="-160" width="136" height="118" rx="18" fill="#FFD9BD"/>',
      ...when(light, 0.1, 0.4, (on) => (on ? 0.75 : 0)),
    ),
    moved(at(0, -48, use('cabinet-tray'), 0.94), ...when(lift, 0.45, 0.85, (up) => `0 ${-26 * up}`)),
    at(
      -68,
      0,
      scaled(at(68, 0, use('cabinet-door')), ...when(door, 0.1, 0.45, (open) => `${1 - 0.9 * open} 1`)),
    ),
  )
}

/** Somebody taps on a phone, and the pump across the room starts. */
export const remoteControl = () =>
  all(
    shadow,
    at(
      60,
      0,
      all(
        use('pump'),
        at(
          24,
          -68,
          faded(
            '<circle r="51" fill="none" stroke="#F08A57" stroke-width="6"/>',
            [0.35, 0],
            [0.45, 1],
            [0.92, 1],
            [1, 0],
          ),
        ),
      ),
      0.62,
    ),
    at(
      -62,
      -34,
      all(use('hand-phone'), at(0, -74, scaled(use('press'), [0.15, '1 1'], [0.22, '.8 .8'], [0.3, '1 1']))),
      0.74,
    ),
    faded(
      '<path d="M8-140a30 30 0 0 1 34 0M16-128a18 18 0 0 1 18 0" fill="none" stroke="#F08A57" stroke-width="4" stroke-linecap="round"/>',
      [0.25, 0],
      [0.33, 1],
      [0.5, 1],
      [0.6, 0],
    ),
  )

/**
 * `y` is the top of a row. Four icons, 18 wide and 24 apart, reach from -45 to 45, the same width
 * as the dashed place for the widget.
 */
const appIcons = (y) =>
  ['#FBD3B8', '#CFE3F5', '#DDE9CF', '#F6DDE3']
    .map((colour, i) => `<rect x="${-45 + i * 24}" y="${y}" width="18" height="18" rx="5" fill="${colour}"/>`)
    .join('')

/** A finger holds a free place of the phone's home screen, and the widget appears there. */
export const addsWidget = () =>
  all(
    shadow,
    '<rect x="-58" y="-206" width="116" height="208" rx="20" fill="#54565A"/>',
    '<rect x="-53" y="-201" width="106" height="198" rx="16" fill="#FFFFFF"/>',
    appIcons(-186),
    appIcons(-160),
    appIcons(-30),
    '<rect x="-45" y="-130" width="90" height="88" rx="12" fill="none" stroke="#E3D6CC" stroke-width="2" stroke-dasharray="5 5"/>',
    moved(
      faded(
        all(
          '<rect x="-47" y="-132" width="94" height="92" rx="13" fill="#F08A57"/>',
          '<rect x="-39" y="-124" width="36" height="36" rx="9" fill="#FFFFFF"/>',
          '<rect x="3" y="-124" width="36" height="36" rx="9" fill="#FFFFFF"/>',
          '<rect x="-39" y="-82" width="78" height="34" rx="9" fill="#FFE1CE"/>',
          at(-21, -92, use('bottle'), 0.3),
          at(21, -106, use('moon', 'fill="#F08A57"'), 0.5),
        ),
        [0.3, 0],
        [0.42, 1],
        [0.94, 1],
        [1, 0],
      ),
      [0.3, '130 0'],
      [0.55, '0 0'],
    ),
    at(0, -86, faded(use('press'), [0, 0], [0.08, 1], [0.26, 1], [0.34, 0])),
  )
