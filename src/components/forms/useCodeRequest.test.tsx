/*
 * Runs the hook against mocked account requests, whose answers decide its path: a sent code starts
 * the countdown, a demand for a captcha opens the dialog, and `onSent` waits until no dialog is
 * open.
 */
import { act, fireEvent, render, renderHook } from '@testing-library/react'
import { Text } from 'react-native'
import { QModal } from '@/components/layers/QModal'
import * as account from '@/services/rest/account'
import { CodeButton } from './CodeButton'
import { useCodeRequest } from './useCodeRequest'

/**
 * Lets real time pass inside `act`, so that updates from timers and promises are rendered before
 * the test goes on.
 */
const wait = (time: number) => act(() => new Promise((resolve) => setTimeout(resolve, time)))

beforeEach(() => {
  jest.spyOn(account, 'getMobileCode').mockResolvedValue({ code: 200, message: '', success: true })
})

test('the next code has to wait for a minute, also for another number', async () => {
  function Form({ number }: { number: string }) {
    const { countdown, send } = useCodeRequest(number)
    return <CodeButton countdown={countdown} onPress={send} />
  }
  const page = render(<Form number="+8613800000009" />)
  const press = () => act(async () => void fireEvent.click(page.getByRole('button')))
  await press()
  // The number changes while the countdown runs. The button still shows the seconds, and the
  // second press must not send a request.
  page.rerender(<Form number="+8613800000001" />)
  expect(page.getByRole('button').textContent).toBe('60s')
  await press()
  expect(account.getMobileCode).toHaveBeenCalledTimes(1)
})

test('where a new number is bound, the captcha’s window opens before its picture is there', async () => {
  jest.spyOn(account, 'getMobileCode').mockResolvedValue({ code: 610, message: '', success: false })
  // This promise never settles, which holds the hook at the moment before the picture comes.
  // Waiting for `send` itself would therefore hang.
  jest.spyOn(account, 'getCaptcha').mockReturnValue(new Promise(() => {}))
  const { result } = renderHook(() => useCodeRequest('+8613800000009', { type: 2 }))
  act(() => void result.current.send())
  await wait(0)
  expect(result.current.captcha).toMatchObject({ visible: true, loading: true, captchaImage: '' })
})

test('`onSent` is called when the code is sent and all dialogs have closed, however long that takes', async () => {
  const onSent = jest.fn()
  let codes: ReturnType<typeof useCodeRequest>
  function Form({ asks }: { asks: boolean }) {
    codes = useCodeRequest('+8613800000000', { onSent })
    return (
      <QModal visible={asks}>
        <Text>Agree?</Text>
      </QModal>
    )
  }
  const page = render(<Form asks />)
  await act(() => codes.send())
  // The code has been sent by now, but the open modal holds `onSent` back; the call comes only
  // after the modal has closed.
  await wait(500)
  expect(onSent).not.toHaveBeenCalled()
  page.rerender(<Form asks={false} />)
  await wait(100)
  expect(onSent).toHaveBeenCalledTimes(1)
})
