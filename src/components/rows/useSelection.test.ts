import { act, renderHook } from '@testing-library/react'
import { useSelection } from './useSelection'

test('rows are picked one by one or several at once; one that has left the list is no longer picked', () => {
  const { result, rerender } = renderHook(useSelection<number>, { initialProps: [1, 2, 3, 4] })
  const after = (change: () => void) => {
    act(change)
    return result.current.picked
  }
  expect(after(() => result.current.toggle(2))).toEqual([2])
  expect(after(() => result.current.toggleAll([2, 3]))).toEqual([2, 3])
  expect([result.current.isAll([2, 3]), result.current.isAll()]).toEqual([true, false])
  rerender([1, 2, 4])
  expect(result.current.picked).toEqual([2])
  expect(after(() => result.current.toggleAll())).toEqual([2, 1, 4])
  expect(after(() => result.current.toggleAll([1, 2]))).toEqual([4])
  expect(after(result.current.clear)).toEqual([])
})
