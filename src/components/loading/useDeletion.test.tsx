import { act, renderHook } from '@testing-library/react'
import { PagedList } from '@/stores/PagedList'
import { useDeletion } from './useDeletion'

jest.mock('@/services/toast', () => ({ showRefusal: jest.fn(), Toast: { success: jest.fn() } }))

const ok = (data: unknown): any => ({ success: true, code: 200, data })

async function openList() {
  let rows = [1, 2, 3].map((id) => ({ id }))
  let isSlow = false
  const list = new PagedList<{ id: number }>(async () =>
    isSlow ? new Promise(() => {}) : ok({ records: rows, pages: 1 }),
  )
  await list.load()
  const remove = jest.fn(async ({ id }: { id: number }) => {
    rows = rows.filter((row) => row.id !== id)
    return ok(true)
  })
  const { result } = renderHook(() => useDeletion(list, { remove }))
  const press = (id: number) => act(() => result.current.onDelete({ id }))
  return {
    list,
    remove,
    press,
    slowDown: () => {
      isSlow = true
    },
  }
}

test('the next row can be deleted while the list is still read again', async () => {
  const { list, remove, press, slowDown } = await openList()
  slowDown()
  await press(1)
  await press(2)
  expect(remove).toHaveBeenCalledTimes(2)
  expect(list.rows).toEqual([{ id: 3 }])
})
