/** The HTML page in which charts are drawn, and the scripts that the app sends to it. */

export interface ChartLibrary {
  address: string
  /** Hash of the file (subresource integrity): browsers don't run a file with another one. */
  integrity: string
}

export interface ChartPageProps {
  /** An option of the chart library. Its functions run in the page and can only use their arguments. */
  option: unknown
  width?: number
  height?: number
  backgroundColor?: string
}

const literal = (value: unknown) =>
  JSON.stringify(typeof value === 'string' ? value.replace(/[\r\n]/g, '') : value)?.replace(
    /[<\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )

/** Hermes only keeps the source of functions that begin with the directive 'show source'. */
function sourceOf(fn: () => unknown) {
  const source = String(fn).replace(/\s*[\r\n]+\s*/g, ' ')
  if (/\{\s*\[(bytecode|native code)\]\s*\}$/.test(source)) {
    console.warn(`The chart's function "${fn.name}" is left out: it doesn't begin with 'show source'.`)
    return undefined
  }
  // `formatter(value) {…}` is no expression by itself: it is wrapped in an object.
  const method = source.match(/^(?!function\b|async\b)([\w$]+)\s*\(/)?.[1]
  return method ? `({${source}}).${method}` : source
}

/** A function for an option that gets `given` as its first argument: values of the app, sent to the page with it. */
export const withGiven = <G, A extends unknown[], R>(fn: (given: G, ...args: A) => R, given: G) =>
  Object.assign((...args: A) => fn(given, ...args), {
    inPage() {
      const source = sourceOf(fn as () => unknown)
      return source && `(...args) => (${source})(${optionText(given)}, ...args)`
    },
  })

/** A chart option as JavaScript source for the page. */
export function optionText(value: any): string | undefined {
  if (typeof value === 'function') return value.inPage ? value.inPage() : sourceOf(value)
  if (typeof value?.toJSON === 'function') return optionText(value.toJSON())
  if (Array.isArray(value)) return `[${value.map((entry) => optionText(entry) ?? 'null').join()}]`
  if (typeof value !== 'object' || value === null) return literal(value)
  const members = Object.entries(value).map(([key, entry]) => [literal(key), optionText(entry)])
  return `{${members
    .filter(([, text]) => text !== undefined)
    .map((member) => member.join(':'))
    .join()}}`
}

export const chartPage = ({ address, integrity }: ChartLibrary) => `<!DOCTYPE html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="initial-scale=1, maximum-scale=3, minimum-scale=1, user-scalable=no">
<style>
html, body { height: 100%; width: 100%; margin: 0; padding: 0; background: rgba(0, 0, 0, 0) }
#main { height: 100%; background: rgba(0, 0, 0, 0) }
</style>
<script src="${address}" integrity="${integrity}" crossorigin="anonymous"></script>
</head>
<body><div id="main"></div></body>
</html>`

const post = (type: string, payload: string) =>
  `ReactNativeWebView.postMessage(JSON.stringify({ types: '${type}', payload: ${payload} }))`

/** A script that runs `action` with `chart`; it does nothing before the chart is drawn. */
const withChart = (action: string) =>
  `{ const main = document.getElementById('main'); const chart = main && window.echarts?.getInstanceByDom(main); if (chart) { ${action} } }`

const frame = ({ width, height = 400, backgroundColor }: ChartPageProps) => `
  const { style } = document.getElementById('main');
  style.height = '${height}px'; style.width = '${width === undefined ? 'auto' : `${width}px`}';
  style.backgroundColor = ${literal(backgroundColor)};`

// Event objects are circular: what has been serialised once is left out.
const SERIALISER = `
  const serialise = (value) => {
    const seen = new Set();
    return JSON.stringify(value, (key, part) => {
      if (typeof part !== 'object' || part === null) return part;
      if (seen.has(part)) return undefined;
      seen.add(part);
      return part;
    });
  };`

// A touch ends when the mouse leaves the chart or a finger is lifted. A tap doesn't count: its tooltip stays open.
const TOUCH_EVENTS = `
  const touchEnded = ({ dataIndex, seriesIndex }) =>
    ${post('ON_TOUCH_END', 'JSON.stringify({ dataIndex, seriesIndex })')};
  chart.getZr().on('globalout', touchEnded);
  chart.getZr().on('click', () => ${post('ON_TAP', "'{}'")});
  let touchStart = 0;
  chart.getDom().addEventListener('touchstart', ({ timeStamp }) => { touchStart = timeStamp }, { passive: true });
  chart.getDom().addEventListener('touchend', ({ timeStamp }) => timeStamp - touchStart >= 300 && touchEnded({}));
  window.onTooltipEdit = (index) => ${post('ON_TOOLTIP', 'JSON.stringify({ index })')};
  window.onModeEdit = (index) => ${post('ON_MODE_EDIT', 'JSON.stringify({ index })')};`

// A chart that starts on a covered page has no width yet, and gets one without a resize event of the window.
const RESIZE_OBSERVER = `
  new ResizeObserver(([{ target }]) => {
    const { clientWidth, clientHeight } = target;
    if (clientWidth && (clientWidth !== chart.getWidth() || clientHeight !== chart.getHeight())) chart.resize();
  }).observe(chart.getDom());`

/** Draws the chart, if its library could be loaded. `full` also reports ended touches, and the functions that the HTML of tooltips calls. */
export const chartInitScript = (props: ChartPageProps, full = true) => `if (window.echarts) {${frame(props)}
  const chart = echarts.init(document.getElementById('main'));
  chart.setOption(${optionText(props.option)});
${RESIZE_OBSERVER}${SERIALISER}
  chart.on('click', (event) => ${post('ON_PRESS', 'serialise(event)')});
  chart.on('highlight', (event) => ${post('ON_HIGHTLIGHT', 'serialise(event)')});${full ? TOUCH_EVENTS : ''}
}`

const HIDE_TIP = `chart.dispatchAction({ type: 'hideTip' })`

export const scripts = {
  setOption: (option: unknown, notMerge: boolean, lazyUpdate: boolean) =>
    withChart(`chart.setOption(${optionText(option)}, ${notMerge}, ${lazyUpdate}); ${HIDE_TIP}`),
  resize: (props: ChartPageProps) => withChart(`${frame(props)} chart.resize()`),
  showTip: (seriesIndex: number, dataIndex: number) =>
    withChart(
      `chart.dispatchAction({ type: 'showTip', seriesIndex: ${seriesIndex}, dataIndex: ${dataIndex} })`,
    ),
  hideTip: withChart(HIDE_TIP),
  clear: withChart('chart.clear()'),
  getImage: withChart(post('GET_IMAGE', 'chart.getDataURL()')),
}
