import { Alert, Linking, Platform } from 'react-native'
import { openXiaohongshuNote } from './openXiaohongshuNote'

const APP = 'xhsdiscover://item/n1'
const PAGE = expect.stringMatching(/^https?:.*\/discovery\/item\/n1$/)

test.each<[typeof Platform.OS, string, number, unknown[], number]>([
  ['android', ' n1 ', 0, [APP], 0],
  ['android', 'n1', 1, [APP, PAGE], 0],
  ['android', 'n1', 2, [APP, PAGE], 1],
  ['web', 'n1', 0, [PAGE], 0],
  ['web', '  ', 0, [], 0],
])(
  'on %s the note "%s" opens in the app or as a web page, after %i failures',
  async (os, id, failures, links, alerts) => {
    jest.replaceProperty(Platform, 'OS', os)
    const open = jest.spyOn(Linking, 'openURL').mockReset().mockResolvedValue()
    for (let i = 0; i < failures; i++) open.mockRejectedValueOnce(new Error('No app'))
    const alert = jest.spyOn(Alert, 'alert').mockReset()
    await openXiaohongshuNote(id)
    expect(open.mock.calls.flat()).toEqual(links)
    expect(alert).toHaveBeenCalledTimes(alerts)
  },
)
