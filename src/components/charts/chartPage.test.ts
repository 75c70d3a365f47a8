/*
 * Turns options into JavaScript source, evaluates that source as a page would and compares the
 * result with the option it came from. The expected differences are part of the checks: dropped
 * members, nulls in arrays, dates as texts.
 */
import { optionText } from './chartPage'

const evaluate = (option: unknown) => new Function(`return ${optionText(option)}`)()

test('an option reaches the page unchanged, with its functions and with quotes or markup in its texts', () => {
  const option = {
    title: { text: 'He said "120 ml" \\ </script>', link: undefined },
    yAxis: { axisLabel: { formatter: (value: number) => `${value} "ml"` }, max: null },
    tooltip: {
      formatter(points: { value: number }[]) {
        const sum = points.reduce((total, { value }) => total + value, 0)
        return `<b>${sum}</b>`
      },
    },
    series: [{ data: [1.5, undefined, new Date(0)] }],
  }
  // Breaks between the lines of a function's source become spaces, so the whole option stays on
  // one line.
  expect(optionText(option)).not.toMatch(/[\r\n]/)
  // The tooltip is taken out first: its function's source holds real tags, and only texts get "<"
  // escaped.
  expect(optionText({ ...option, tooltip: undefined })).not.toContain('<')
  const { title, yAxis, tooltip, series } = evaluate(option)
  expect(title).toEqual({ text: option.title.text })
  expect(yAxis.axisLabel.formatter(3)).toBe('3 "ml"')
  expect(yAxis.max).toBeNull()
  expect(tooltip.formatter([{ value: 40 }, { value: 50 }])).toBe('<b>90</b>')
  // An undefined entry becomes null so that later entries keep their index.
  expect(series).toEqual([{ data: [1.5, null, '1970-01-01T00:00:00.000Z'] }])
})

test('line breaks of a text are dropped, and a function without its source is left out', () => {
  const warn = jest.spyOn(console, 'warn').mockImplementation()
  const compiled = Object.assign(() => 1, { toString: () => 'function formatter(a0) { [bytecode] }' })
  expect(evaluate({ name: 'Left\nright', formatter: compiled })).toEqual({ name: 'Leftright' })
  expect(warn).toHaveBeenCalled()
})
