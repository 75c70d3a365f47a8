/*
 * Furnishes a sandbox world with three demo homes: a family home that two accounts share, a second
 * home of its owner, and an office of the other account. Rooms come from homes.add, while place
 * writes name, home and room into the owner's registry entry for each appliance, found by its MAC.
 * The scene table then becomes stored scenes, whose steps action turns into device commands. The
 * appliances must already exist in the world, since they are only looked up here.
 */
import type { SceneAction } from '../src/services/rest/scenes.ts'
import type { Appliance } from './appliances/appliance.ts'
import { appliances } from './appliances/appliances.ts'
import { registry } from './appliances/registry.ts'
import type { Home, Homes } from './homes.ts'
import type { World } from './world.ts'

const MOTHER = '1001'
const FATHER = '1002'

/** Where the family's appliances stand, and what it calls them. */
const PLACES = {
  A4C138000086: { room: '主卧', name: '妈妈的吸奶器' },
  A4C138000075: { room: '厨房', name: '小满的冲奶机' },
  A4C138009347: { room: '厨房', name: '奶瓶消毒柜' },
  A4C138006010: { room: '婴儿房', name: '夜里的暖奶器' },
}

const AT_WORK = {
  A4C138008027: { room: '休息室', name: '办公室的冲奶机' },
  A4C138002008: { room: '休息室', name: '备用吸奶器' },
}

/** Scenes by the MAC of each appliance that takes part, and what it is told. */
const SCENES: { name: string; icon: string; steps: Record<string, object>; shown?: boolean }[] = [
  {
    name: '该喝奶啦',
    icon: 'weinai',
    steps: { A4C138000075: { switch: true, temp_set: 45 }, A4C138006010: { switch: true, temp_set: 40 } },
    shown: true,
  },
  {
    name: '奶瓶洗香香',
    icon: 'xizao',
    steps: { A4C138009347: { switch: true, work_mode: 0 } },
    shown: true,
  },
  {
    name: '小满晚安',
    icon: 'shuijue',
    steps: { A4C138000075: { night_mode: true, mute: true }, A4C138006010: { mute: true } },
    shown: true,
  },
  {
    name: '一起出门',
    icon: 'lijia',
    steps: {
      A4C138000075: { switch: false },
      A4C138009347: { switch: false },
      A4C138006010: { switch: false },
    },
    shown: true,
  },
  { name: '早安，小满', icon: 'richu', steps: { A4C138000075: { switch: true, night_mode: false } } },
]

/**
 * The position of a step gives both its sort and its ids, which are one higher: in 该喝奶啦 the
 * formula maker gets sort 0 and id 1, the warmer sort 1 and id 2. The settings travel as a JSON
 * string, such as {"switch":true,"temp_set":45}.
 */
const action = ({ sno, productKey }: Appliance, attrs: object, sort: number): SceneAction => ({
  type: 'control',
  id: sort + 1,
  sort,
  delay: 0,
  controlDevice: {
    id: sort + 1,
    controlType: 'device',
    groupOrSno: sno,
    cmds: [{ id: sort + 1, attrs: JSON.stringify(attrs), productKey }],
    remark: JSON.stringify({ taskType: '', dataType: 'Multiple' }),
  },
})

/** The demo family: a baby's first months, with the grandparents near. */
export function furnish(homes: Homes, world: World) {
  const byMac = (mac: string) => [...appliances(world).all.values()].find((entry) => entry.mac === mac)!

  const place = (
    { id: homeId, owner, rooms }: Home,
    things: Record<string, { room: string; name: string }>,
  ) => {
    for (const [mac, { room, name }] of Object.entries(things)) {
      // Rooms are matched by their exact name, so a table entry whose room the home lacks throws
      // here.
      const roomId = rooms.find((entry) => entry.name === room)!.id
      Object.assign(registry(world).place(owner, byMac(mac)), { name, homeId, roomId })
    }
  }

  const home = homes.add(
    MOTHER,
    { name: '小满的家', address: '上海市徐汇区', latitude: 31.1886, longitude: 121.4365 },
    [
      { name: '主卧', icon: 'woshi' },
      { name: '婴儿房', icon: 'yingerfang' },
      { name: '厨房', icon: 'chufang' },
      { name: '客厅', icon: 'keting' },
    ],
  )
  // Set directly, without join, so this grants no rights yet. Homes.tidy, which runs whenever an
  // account's homes are asked for, settles them.
  home.people.set(FATHER, { remark: '爸爸' })
  place(home, PLACES)
  for (const { name, icon, steps, shown } of SCENES) {
    const id = homes.newId()
    const actions = Object.entries(steps).map(([mac, attrs], sort) => action(byMac(mac), attrs, sort))
    home.scenes.push({ id, name, remark: JSON.stringify({ icon }), homeId: home.id, actions })
    if (shown) home.favorites.push({ id: homes.newId(), homeId: home.id, type: 2, sceneId: id })
  }

  // No appliance is placed here. When the first home is deleted, Homes falls back to this one for
  // the owner's appliances.
  homes.add(
    MOTHER,
    {
      name: '外公外婆家',
      wallpaper: './static/bg_b_x.png',
      address: '杭州市西湖区',
      latitude: 30.2594,
      longitude: 120.1302,
    },
    [
      { name: '客厅', icon: 'keting' },
      { name: '小满的小屋', icon: 'yingerfang' },
    ],
  )
  const office = homes.add(FATHER, { name: '爸爸的办公室', wallpaper: './static/bg_c_x.png' }, [
    { name: '休息室', icon: 'batai' },
  ])
  place(office, AT_WORK)
}
