import { act, renderHook } from '@testing-library/react'
import { CAPTCHA_REQUIRED } from '@/services/account/captcha'
import * as account from '@/services/rest/account'
import { useCodeRequest } from './useCodeRequest'

const answer = (code: number, data: object = {}) =>
  ({ code, message: 'no', success: code === 200, data }) as never

test('behind a captcha, the form goes on once the window has closed', async () => {
  const getMobileCode = jest.spyOn(account, 'getMobileCode')
  jest.spyOn(account, 'getCaptcha').mockResolvedValue(answer(200, { id: 'i', image: 'AAAA' }))
  const onSent = jest.fn()
  const { result } = renderHook(() => useCodeRequest({ onSent }))

  getMobileCode.mockResolvedValueOnce(answer(CAPTCHA_REQUIRED)).mockResolvedValue(answer(200))
  await act(() => result.current.send('+8613800000000'))
  await act(async () => result.current.captcha.onConfirm('text'))
  expect(result.current.captcha.visible).toBe(false)
  await act(() => new Promise((resolve) => setTimeout(resolve, 400)))
  expect(onSent).not.toHaveBeenCalled()

  act(() => result.current.captcha.onDismiss?.())
  await act(() => new Promise((resolve) => setTimeout(resolve)))
  expect(onSent).toHaveBeenCalledTimes(1)
})
