/*
 * Covers how a home's rooms are matched with device records, who is named as the sharer, and which
 * wallpaper is chosen. The login token and the theme mode are shared module state, which the tests
 * set directly.
 */
import { globals } from '@/config/globals'
import { ThemeManager } from '@/theme/ThemeManager'
import { getHomeDevices, getHomeGroups, getRoomDevices } from './contents'
import { getShareSubName } from './names'
import { getHomeWallPaperTransform, wallPaperTransform } from './wallpapers'

jest.mock('@/config/i18n/translate', () => ({
  translate: (key: string, values = {}) => [key, ...Object.values(values)].join(' '),
}))

describe('a home', () => {
  const deviceList = {
    data: [
      { mac: 'AA', productKey: 'pump', sno: 'a', name: 'Pump' },
      { mac: 'BB', productKey: 'maker', sno: 'b', name: 'Maker' },
    ],
  }
  // The lower-case 'bb' has to match the record's 'BB'. Group 8 starts with an `sno` that no
  // record has.
  const rooms = [
    { id: 1, name: 'Bedroom', devices: [{ mac: 'bb', productKey: 'maker' }] },
    {
      id: 2,
      name: 'Kitchen',
      devices: [{ mac: 'AA', productKey: 'pump' }],
      groups: [
        { id: 7, snos: ['a', 'b'] },
        { id: 8, snos: ['gone', 'a'] },
        { id: 9, snos: ['b'] },
      ],
    },
  ]

  // 'b' comes first because the bedroom is the first room, although the list starts with 'a'.
  // Group 9 precedes 7 since entries are put in front, and 8 is left out for its unknown first
  // member.
  test('lists its devices room by room, and its groups from the last one', () => {
    expect(getHomeDevices({ rooms }, deviceList).map(({ sno }) => sno)).toEqual(['b', 'a'])
    expect(getHomeDevices({}, deviceList)).toEqual([])
    expect(getHomeGroups({ rooms }, deviceList)).toEqual([
      { id: 9, snos: ['b'], groupID: 9, roomId: 2, roomName: 'Kitchen', productKey: 'maker' },
      { id: 7, snos: ['a', 'b'], groupID: 7, roomId: 2, roomName: 'Kitchen', productKey: 'pump' },
    ])
  })

  // `toEqual` compares functions by reference, so the copy must carry the very same `connect`,
  // while a change to its nested `netStatus` must not reach the original.
  test('returns copies of a room’s devices', () => {
    const connect = async () => ({})
    const device = { mac: 'AA', productKey: 'pump', bleCapability: { netStatus: 1, isLogin: false, connect } }
    const [copy] = getRoomDevices(rooms[1], [device])
    expect(copy).toEqual(device)
    copy.bleCapability!.netStatus = 2
    expect(device.bleCapability.netStatus).toBe(1)
  })

  test('names the person who shared it, if the user is logged in', () => {
    const home = { owner: false, homeNickName: '', homeUserMobile: '138' }
    expect(getShareSubName(home)).toBeUndefined()
    // The same home yields no text before this line, so only the token makes the difference. It is
    // cleared at the end for the tests that follow.
    globals.token = 'token'
    expect(getShareSubName(home)).toBe('SHARE_HOME_NAME 138')
    expect(getShareSubName({ ...home, owner: true })).toBeUndefined()
    globals.token = undefined
  })
})

// './static/sky.png' counts as built-in because of "static" but matches no name, so the index -1
// is raised to 0. An address without "static" keeps -1, which marks a picture of the user's own.
test.each([
  [undefined, 0, 'default/static/bg_a'],
  ['https://pictures.example.com/a.jpg', -1, 'https://pictures.example.com/a.jpg'],
  ['default/static/bg_c', 2, 'default/static/bg_c'],
  ['./static/sky.png', 0, 'default/static/bg_a'],
])('the wallpaper %s is number %s', (wallpaper, index, value) => {
  expect(wallPaperTransform(wallpaper)).toMatchObject({ index, value })
})

test('in dark mode every built-in wallpaper becomes the dark one', () => {
  expect(getHomeWallPaperTransform('default/static/bg_b').index).toBe(1)
  ThemeManager.currentMode = 'dark'
  expect(getHomeWallPaperTransform('default/static/bg_b').index).toBe(3)
  expect(getHomeWallPaperTransform('https://pictures.example.com/a.jpg').index).toBe(-1)
})
