/** Milliseconds without a scroll event after which a wheel has come to rest. */
const REST_TIME = 90
/** Milliseconds that a wheel may take before it begins to scroll to a row. */
const START_TIME = 300

const turningWheels = new Set<WheelMotion>()

/** Lets wheels that still turn report the row they are at, before their values are taken. */
export const settleWheels = () => {
  for (const wheel of [...turningWheels]) wheel.settle()
}

/** The wheel's present properties and callbacks. */
interface WheelView {
  rows: number
  /** The row that the caller has chosen; without it the wheel stays where it is turned to. */
  index?: number
  enabled: boolean
  scrollTo: (y: number, animated: boolean) => void
  onChange: (row: number) => void
  onTurn?: () => void
  onRest?: (row: number) => void
}

/** Moves a wheel to a row: where a finger scrolls it, where a tap or the mouse sends it, or to the caller's `index`. */
export class WheelMotion {
  readonly #view: { readonly current: WheelView }
  readonly #rowHeight: number
  #offset: number
  /** The row that the wheel scrolls to, until it has arrived or a finger stops it. */
  #target: number | undefined
  #isHeld = false
  /** "touched": a finger is down, and may still turn out to be a tap; "begun": it turns the wheel. */
  #turn: 'none' | 'touched' | 'begun' = 'none'
  #timer: ReturnType<typeof setTimeout> | undefined

  constructor(view: { readonly current: WheelView }, rowHeight: number, offset: number) {
    this.#view = view
    this.#rowHeight = rowHeight
    this.#offset = offset
  }

  /** The row that the wheel stands at or scrolls to. */
  get row() {
    return this.#target ?? this.rowAt(this.#offset)
  }

  readonly hold = () => {
    this.#isHeld = true
    this.#target = undefined
    if (this.#turn === 'none') this.#turn = 'touched'
  }

  readonly letGo = () => {
    this.#isHeld = false
    this.settleIn(REST_TIME)
  }

  onScroll(y: number) {
    // On a busy phone scrolling may go on after REST_TIME: that is a turn, too.
    const isTurned = this.#turn === 'touched' || (this.#turn === 'none' && this.rowAt(y) !== this.row)
    if (isTurned && this.#target === undefined) this.beginTurn()
    this.#offset = y
    this.settleIn(REST_TIME)
  }

  /** Turns to a row that somebody has chosen by a tap, the mouse, a key or a screen reader. */
  readonly choose = (row: number) => {
    if (!this.#view.current.enabled) return
    if (this.clamp(row) !== this.row && this.#turn !== 'begun') this.beginTurn()
    this.scrollToRow(row)
  }

  /** Scrolls to the caller's `index`, unless the wheel is turning. */
  follow() {
    const { index = -1 } = this.#view.current
    const isThere = index === this.row && this.#target === undefined
    if (index >= 0 && !isThere && !turningWheels.has(this)) this.scrollToRow(index)
  }

  /** Jumps to the row that the wheel is turning to, or else to the caller's `index`. */
  place() {
    const { index = this.row, scrollTo } = this.#view.current
    this.#offset = this.clamp(turningWheels.has(this) ? this.row : index) * this.#rowHeight
    this.#target = undefined
    scrollTo(this.#offset, false)
  }

  settle() {
    this.stop()
    const row = this.clamp(this.row)
    const isTurned = this.#turn === 'begun'
    if (this.rowAt(this.#offset) === this.#target) this.#target = undefined
    this.#turn = 'none'
    if (row < 0) return
    const { index, onChange, onRest } = this.#view.current
    if (row !== index) onChange(row)
    if (isTurned) onRest?.(row)
  }

  readonly stop = () => {
    clearTimeout(this.#timer)
    turningWheels.delete(this)
  }

  private rowAt(y: number) {
    return Math.round(y / this.#rowHeight)
  }

  private clamp(row: number) {
    return Math.min(Math.max(row, 0), this.#view.current.rows - 1)
  }

  private beginTurn() {
    this.#turn = 'begun'
    this.#view.current.onTurn?.()
  }

  private scrollToRow(row: number) {
    this.#target = this.clamp(row)
    this.#view.current.scrollTo(this.#target * this.#rowHeight, true)
    this.settleIn(START_TIME)
  }

  private settleIn(milliseconds: number) {
    turningWheels.add(this)
    clearTimeout(this.#timer)
    this.#timer = setTimeout(() => !this.#isHeld && this.settle(), milliseconds)
  }
}
