/*
 * Ends the process of a fake web view twice, with a different event each time, and expects a fresh
 * view after both. It does so for both components that show web pages.
 */
import { act, render } from '@testing-library/react'
import type { ReactElement } from 'react'

interface View {
  onContentProcessDidTerminate(): void
  onRenderProcessGone(): void
}
const mockViews: View[] = []
jest.mock('react-native-webview', () => ({
  WebView: function WebView(view: View) {
    // With the empty dependency list a view is recorded when it mounts, not when it renders again,
    // so the count stands for new views.
    require('react').useEffect(() => void mockViews.push(view), [])
    return null
  },
}))
jest.mock('./files', () => ({ files: { uri: async () => 'file:///panel' } }))

const { WebPage } = jest.requireActual('./webPage/index.tsx')
const { FolderPage } = jest.requireActual('./folderPage/index.tsx')

test.each<[string, ReactElement]>([
  ['a page', <WebPage key="page" html="" />],
  ['a folder’s page', <FolderPage key="folder" folder="panel" onBackState={() => {}} />],
])('%s loads again after the phone has ended its process', async (_name, page) => {
  mockViews.length = 0
  await act(async () => void render(page))
  await act(async () => mockViews[0].onRenderProcessGone())
  // The event goes to the second view, since the first was replaced by the step before.
  await act(async () => mockViews[1].onContentProcessDidTerminate())
  expect(mockViews).toHaveLength(3)
})
