import { renderHook } from '@testing-library/react'
import { useMount } from './useMount'
import { useUpdateEffect } from './useUpdateEffect'

test('an update effect leaves out the first drawing', () => {
  const effect = jest.fn()
  const { rerender } = renderHook(({ value }) => useUpdateEffect(() => effect(value), [value]), {
    initialProps: { value: 1 },
  })
  rerender({ value: 1 })
  rerender({ value: 2 })
  expect(effect.mock.calls).toEqual([[2]])
})

test('async callbacks may outlive the page', () => {
  const load = jest.fn(async () => {})
  const page = ({ value }: { value: number }) => {
    useMount(load)
    useUpdateEffect(load, [value])
  }
  const { rerender, unmount } = renderHook(page, { initialProps: { value: 1 } })
  rerender({ value: 2 })
  unmount()
  expect(load).toHaveBeenCalledTimes(2)
})
