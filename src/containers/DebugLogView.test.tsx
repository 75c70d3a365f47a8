/*
 * Follows log rows from the log through the view to the clipboard and to an exported file, with
 * real timers, since the view gathers rows for a while before it draws them.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { setStringAsync } from 'expo-clipboard'
import { files } from '@/platform/files'
import { debugLog } from '@/services/debugLog'
import { DebugLogView } from './DebugLogView'

jest.mock('expo-clipboard', () => ({ setStringAsync: jest.fn() }))

const wait = (time: number) => act(() => new Promise((resolve) => setTimeout(resolve, time)))
const press = (label: string) => fireEvent.click(screen.getByText(label))

test('rows are shown in time, copied, exported line by line and cleared', async () => {
  debugLog.setDev(true)
  render(<DebugLogView multiExpanded timeStampFormat="HH:mm:ss" />)
  // No row has been tapped yet, so the empty object is copied as JSON.
  press('Copy')
  expect(setStringAsync).toHaveBeenLastCalledWith('{}')

  // Rows that keep coming must not keep the list from being drawn.
  for (let i = 0; i < 10; i++) {
    debugLog.log(`sdk request ${i}`, { answer: i })
    // Ten rows at 30 ms outlast the view's delay of 150 ms. A delay that started anew with each
    // row would have drawn nothing by now.
    await wait(30)
  }
  press('sdk request 3')
  expect(screen.getByText('{"answer":3}')).toBeTruthy()
  press('Copy')
  expect(setStringAsync).toHaveBeenLastCalledWith('sdk request 3')

  // Lets the last rows reach the view, because the export writes the rows it has drawn.
  await wait(160)
  press('Export')
  const [name] = await waitFor(async () => {
    const names = await files.list('appLog')
    expect(names).toHaveLength(1)
    return names
  })
  const lines = (await files.readText(`appLog/${name}`)).split('\n')
  expect(lines).toHaveLength(10)
  expect(lines[9]).toMatch(/^\d\d-\d\d \d\d:\d\d:\d\d\.\d{3} sdk request 9$/)

  press('Clean')
  await wait(160)
  expect(screen.queryByText('sdk request 3')).toBeNull()
  press('QAgent')
  expect(screen.getByRole('tab', { selected: true }).textContent).toBe('QAgent')
})
