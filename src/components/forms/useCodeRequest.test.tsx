import { act, render } from '@testing-library/react'
import { Text } from 'react-native'
import { QModal } from '@/components/layers/QModal'
import * as account from '@/services/rest/account'
import { useCodeRequest } from './useCodeRequest'

const wait = (time: number) => act(() => new Promise((resolve) => setTimeout(resolve, time)))

test('the form goes on when the code is sent and all windows have closed, however long they take', async () => {
  jest.spyOn(account, 'getMobileCode').mockResolvedValue({ code: 200, message: '', success: true })
  const onSent = jest.fn()
  let codes: ReturnType<typeof useCodeRequest>
  function Form({ asks }: { asks: boolean }) {
    codes = useCodeRequest({ onSent })
    return (
      <QModal visible={asks}>
        <Text>Agree?</Text>
      </QModal>
    )
  }
  const page = render(<Form asks />)
  await act(() => codes.send('+8613800000000'))
  await wait(500)
  expect(onSent).not.toHaveBeenCalled()
  page.rerender(<Form asks={false} />)
  await wait(100)
  expect(onSent).toHaveBeenCalledTimes(1)
})
