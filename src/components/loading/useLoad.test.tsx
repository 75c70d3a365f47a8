import { act, renderHook } from '@testing-library/react'
import { useTask } from '@/components/hooks/useTask'
import { useLoad } from './useLoad'

test('a failed reload keeps the data, but not after a change, and another `of` drops it at once', async () => {
  const answers: ((answer: object) => void)[] = []
  const ask = () => new Promise<any>((done) => answers.push(done))
  const { result, rerender } = renderHook(({ of }) => useLoad<string>(ask, of), {
    initialProps: { of: 'a' as string | null },
  })
  await act(async () => answers[0]({ success: true, data: 'A' }))
  expect(result.current).toMatchObject({ data: 'A', state: 'ready' })

  act(() => void result.current.load())
  await act(async () => answers[1]({ success: false }))
  expect(result.current).toMatchObject({ data: 'A', state: 'ready' })

  act(() => void result.current.renew())
  expect(result.current.data).toBe('A')
  await act(async () => answers[2]({ success: false }))
  expect(result.current).toMatchObject({ data: undefined, state: 'failed' })

  rerender({ of: 'b' })
  expect(result.current).toMatchObject({ data: undefined, state: 'loading' })
  rerender({ of: 'c' })
  await act(async () => answers[3]({ success: true, data: 'B' }))
  expect(result.current.data).toBeUndefined()
  await act(async () => answers[4]({ success: false }))
  expect(result.current.state).toBe('failed')
  rerender({ of: null })
  expect(answers).toHaveLength(5)
})

test('a second tap sends nothing, also while the page closes', async () => {
  const sent: string[] = []
  const { result } = renderHook(() => useTask(async (what: string) => sent.push(what) && what === 'last'))
  const tap = (what: string) => act(async () => void result.current[0](what))
  act(() => {
    result.current[0]('first')
    result.current[0]('again')
  })
  expect(result.current[1]).toBe(true)
  await tap('too early')
  await tap('last')
  await tap('late')
  expect([sent, result.current[1]]).toEqual([['first', 'last'], true])
})
