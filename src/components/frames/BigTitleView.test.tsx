/*
 * Opens a page in a real stack navigator and compares the computed styles of both titles while the
 * content scrolls. The navigator matters, because the small title is in its header and learns of
 * the scrolling through the route's params.
 */
import { NavigationContainer } from '@react-navigation/native'
import { createStackNavigator } from '@react-navigation/stack'
import { act, fireEvent, type RenderResult, render } from '@testing-library/react'
import { Text } from 'react-native'
import { BigTitleView, titleOnScroll } from './BigTitleView'

const { Navigator, Screen } = createStackNavigator()

async function open(viewType?: 'View') {
  const page = render(
    <NavigationContainer>
      <Navigator>
        <Screen name="Rooms" options={{ title: 'small', ...titleOnScroll }}>
          {() => (
            <BigTitleView
              title="large"
              viewType={viewType}
              headerHeight={74}
              testID="content"
              contentContainerStyle={{ marginTop: 10 }}
            >
              <Text>first</Text>
            </BigTitleView>
          )}
        </Screen>
      </Navigator>
    </NavigationContainer>,
  )
  // Lets the updates after the first render finish, among them the param that links the header to
  // the page.
  await act(async () => {})
  return page
}
/**
 * The animated style is two levels above the text: its direct parent is only the box that gets
 * measured.
 */
const largeTitle = (page: RenderResult) => page.getByText('large').parentElement!.parentElement
const opacity = (element: HTMLElement | null) => Number(getComputedStyle(element!).opacity)

test('the large title fades out and the small one in while the content scrolls, and back again', async () => {
  const page = await open()
  const content = page.getByTestId('content')
  const at = (offset: number) => {
    // The event carries no offset of its own; it is read from the element, so this comes first.
    content.scrollTop = offset
    fireEvent.scroll(content)
    return [opacity(largeTitle(page)), opacity(page.getByText('small'))]
  }
  // The content's own margin is kept and added to the header's height: 10 + 74 = 84.
  expect(getComputedStyle(page.getByText('first').parentElement!).marginTop).toBe('84px')
  // The large title fades evenly over 74, so an offset of 24 leaves about 0.68. The small one is
  // still invisible then, and half visible at 46.
  expect([0, 24, 46, 74, 200, 0].map(at)).toEqual([
    [1, 0],
    [expect.closeTo(1 - 24 / 74), 0],
    [expect.closeTo(1 - 46 / 74), 0.5],
    [0, 1],
    [0, 1],
    [1, 0],
  ])
  at(200)
  // The invisible title has moved away: the first rows can be tapped.
  expect(getComputedStyle(largeTitle(page)!).transform).toBe('translateY(-74px)')
})

test('a page that doesn’t scroll keeps its large title', async () => {
  const page = await open('View')
  expect([opacity(largeTitle(page)), opacity(page.getByText('small'))]).toEqual([1, 0])
})
