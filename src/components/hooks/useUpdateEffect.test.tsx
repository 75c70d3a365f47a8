/*
 * Checks when the two effect hooks call their callbacks, and that the promise of an async one
 * isn't taken for a cleanup function.
 */
import { renderHook } from '@testing-library/react'
import { useMount } from './useMount'
import { useUpdateEffect } from './useUpdateEffect'

test('an update effect skips the first rendering', () => {
  const effect = jest.fn()
  const { rerender } = renderHook(({ value }) => useUpdateEffect(() => effect(value), [value]), {
    initialProps: { value: 1 },
  })
  rerender({ value: 1 })
  rerender({ value: 2 })
  expect(effect.mock.calls).toEqual([[2]])
})

test('the callbacks of both hooks may be async', () => {
  const load = jest.fn(async () => {})
  const page = ({ value }: { value: number }) => {
    useMount(load)
    useUpdateEffect(load, [value])
  }
  const { rerender, unmount } = renderHook(page, { initialProps: { value: 1 } })
  rerender({ value: 2 })
  unmount()
  // One call comes from `useMount`, one from the change of 1 to 2; unmounting adds none.
  expect(load).toHaveBeenCalledTimes(2)
})
