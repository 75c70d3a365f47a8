import { fireEvent, render } from '@testing-library/react'
import { makeAutoObservable } from 'mobx'
import { act, type ComponentType } from 'react'
import { Text } from 'react-native'
import { inject, Provider } from './injection'
import { screenKit } from './screenKit'

test('a modal is open unless it is told otherwise, and says when it is there', async () => {
  const Modal = screenKit.Modal as ComponentType<any>
  const onShow = jest.fn()
  const page = render(
    <Modal onShow={onShow}>
      <Text>content</Text>
    </Modal>,
  )
  await act(async () => {})
  page.getByText('content')
  expect(onShow).toHaveBeenCalledTimes(1)
})

test('a component gets what is given by name, or what a function reads of it', () => {
  const pump = makeAutoObservable({
    level: 3,
    raise() {
      this.level += 1
    },
  })
  const Label = ({ pump, level, text }: any) => <Text onPress={() => pump?.raise()}>{text ?? level}</Text>
  const ByName = inject('pump')(Label)
  const ByFunction = inject(({ pump }: any, { unit }) => ({ text: `${pump.level}${unit}` }))(Label)
  const page = render(
    <Provider pump={pump}>
      <ByName level="more" />
      <ByFunction unit="%" />
    </Provider>,
  )
  page.getByText('3%')
  fireEvent.click(page.getByText('more'))
  page.getByText('4%')
})
