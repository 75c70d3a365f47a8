/*
 * Describes the Chinese-speaking family, which stands first in `families`. Its records mirror
 * those of the English family in order and kind, so the same test can run on either and expect
 * matching results: nine appliances in reach and three elsewhere that the mother may use. A change
 * to one family's structure therefore usually belongs in the other too, with texts of its own. Two
 * things are found only here: fixed `did` values on five appliances, and a spare pump that belongs
 * to the father alone.
 */
import { models } from '../appliances/models.ts'
import type { Family } from './family.ts'

/**
 * First in `people`, and so the demo account whose session the tests open. Being four digits long,
 * the uid also counts as a telltale text when answers to the other family are searched; a shorter
 * number would be passed over.
 */
const MOTHER = '1001'
/**
 * Owns the office and the two appliances in it. The formula maker there lists the mother with
 * 'control', so her phone finds it though it is out of reach; the spare pump doesn't list her and
 * stays hidden from her.
 */
const FATHER = '1002'
/** Lives next door. */
const NEIGHBOUR = '1008'
/**
 * Joins the formula maker, the sterilizer and the warmer to one network. The grandparents' and the
 * office's networks are written out at their appliances, and their texts differ from the names of
 * those homes, so a network can't be derived from a home's name.
 */
const HOME_WIFI = '小满的家'

/**
 * Written without colons, in the same form wherever an appliance is referred to. The pump has no
 * `ssid`, and no scene sends it anything.
 */
const PUMP = 'A4C138000086'
/**
 * The tests fill the parameters of their calls with this appliance's MAC and product key, and look
 * up its `did` and `sno` in the world, so it must stay second in the list.
 */
const MAKER = 'A4C138000075'
/**
 * Keys in `steps` are computed from these constants, so a scene follows when a MAC is changed
 * here. A MAC typed out by hand would be left behind without an error.
 */
const STERILISER = 'A4C138009347'
/**
 * Stands in the nursery of the first home, while the formula maker and the sterilizer share the
 * kitchen. It takes part in scenes but has sent no notice and no alarm message.
 */
const WARMER = 'A4C138006010'

/** A family in Shanghai with a baby of four months, in Chinese. */
export const xiaoman: Family = {
  language: 'zh',
  town: '上海',
  country: 'CN',
  people: [
    {
      uid: MOTHER,
      phoneCode: '+86',
      phone: '13800000001',
      email: 'mama@example.com',
      nickName: '小满妈妈',
      avatar: '/pictures/mama.png',
      gender: 2,
      identity: 1,
      birthday: '1995-03-12',
      address: '上海市徐汇区',
    },
    {
      uid: FATHER,
      phoneCode: '+86',
      phone: '13800000002',
      nickName: '小满爸爸',
      avatar: '/pictures/papa.png',
      gender: 1,
      identity: 2,
      birthday: '1993-08-05',
      external: { wechat: 'wx-union-papa', google: 'google-papa' },
      openid: 'wx-open-papa',
    },
    { uid: NEIGHBOUR, phoneCode: '+86', phone: '13800000008', nickName: '对门的豆豆妈' },
  ],
  babies: [
    {
      parent: MOTHER,
      name: '小满',
      gender: 2,
      days: 130,
      bottle: '小满的奶瓶',
      formulas: [
        { from: 20, brand: '晨露牧场', series: '初芽', price: 268 },
        { from: 75, brand: '云上草原', series: '暖暖', price: 319.5 },
      ],
    },
    { parent: MOTHER, name: '小豆芽', days: -200 },
  ],
  homes: [
    {
      owner: MOTHER,
      name: '小满的家',
      address: '上海市徐汇区',
      latitude: 31.1886,
      longitude: 121.4365,
      rooms: [
        { name: '主卧', icon: 'woshi' },
        { name: '婴儿房', icon: 'yingerfang' },
        { name: '厨房', icon: 'chufang' },
        { name: '客厅', icon: 'keting' },
      ],
      others: { [FATHER]: '爸爸' },
      contacts: [{ name: '小满外婆', areaCode: '+86', mobile: '13800000066' }],
      scenes: [
        {
          name: '该喝奶啦',
          icon: 'weinai',
          steps: { [MAKER]: { switch: true, temp_set: 45 }, [WARMER]: { switch: true, temp_set: 40 } },
          shown: true,
        },
        {
          name: '奶瓶洗香香',
          icon: 'xizao',
          steps: { [STERILISER]: { switch: true, work_mode: 0 } },
          shown: true,
        },
        {
          name: '小满晚安',
          icon: 'shuijue',
          steps: { [MAKER]: { night_mode: true, mute: true }, [WARMER]: { mute: true } },
          shown: true,
        },
        {
          name: '一起出门',
          icon: 'lijia',
          steps: { [MAKER]: { switch: false }, [STERILISER]: { switch: false }, [WARMER]: { switch: false } },
          shown: true,
        },
        { name: '早安，小满', icon: 'richu', steps: { [MAKER]: { switch: true, night_mode: false } } },
      ],
    },
    {
      owner: MOTHER,
      name: '外公外婆家',
      wallpaper: './static/bg_b_x.png',
      address: '杭州市西湖区',
      latitude: 30.2594,
      longitude: 120.1302,
      rooms: [
        { name: '客厅', icon: 'keting' },
        { name: '小满的小屋', icon: 'yingerfang' },
      ],
    },
    {
      owner: FATHER,
      name: '爸爸的办公室',
      wallpaper: './static/bg_c_x.png',
      rooms: [{ name: '休息室', icon: 'batai' }],
    },
  ],
  appliances: [
    {
      mac: PUMP,
      model: models.pumpR86,
      did: 'sbxPumpR86000000000001',
      users: { [MOTHER]: 'owner' },
      name: '妈妈的吸奶器',
      room: '主卧',
    },
    {
      mac: MAKER,
      model: models.makerN75,
      did: 'sbxMakerN7500000000001',
      users: { [MOTHER]: 'owner' },
      ssid: HOME_WIFI,
      name: '小满的冲奶机',
      room: '厨房',
    },
    {
      mac: STERILISER,
      model: models.steriliserH86,
      did: 'sbxSteriliser000000001',
      users: { [MOTHER]: 'owner' },
      ssid: HOME_WIFI,
      name: '奶瓶消毒柜',
      room: '厨房',
    },
    {
      mac: WARMER,
      model: models.warmerW60,
      did: 'sbxWarmerW600000000001',
      users: { [MOTHER]: 'owner' },
      ssid: HOME_WIFI,
      name: '夜里的暖奶器',
      room: '婴儿房',
    },
    { mac: 'A4C138001075', model: models.pump75 },
    { mac: 'A4C138001005', model: models.pumpWearable },
    { mac: 'A4C138001064', model: models.makerN64 },
    { mac: 'A4C138001086', model: models.steriliserH86 },
    { mac: 'A4C138001008', model: models.pumpK8, users: { [NEIGHBOUR]: 'owner' } },
    // In other homes, out of the phone's reach.
    {
      mac: 'A4C138009351',
      model: models.steriliserH75,
      users: { [MOTHER]: 'owner' },
      ssid: '外婆家',
      reachable: false,
      name: '外婆家的消毒柜',
      room: '小满的小屋',
    },
    {
      mac: 'A4C138009518',
      model: models.steriliserMakerC98,
      users: { [MOTHER]: 'owner' },
      ssid: '外婆家',
      reachable: false,
      name: '外婆家的冲奶机',
      room: '小满的小屋',
    },
    {
      mac: 'A4C138008027',
      model: models.makerN86pro,
      did: 'sbxMakerN86pro00000001',
      users: { [FATHER]: 'owner', [MOTHER]: 'control' },
      ssid: '小满爸爸的办公室',
      reachable: false,
      name: '办公室的冲奶机',
      room: '休息室',
    },
    {
      mac: 'A4C138002008',
      model: models.pumpK8,
      users: { [FATHER]: 'owner' },
      reachable: false,
      name: '备用吸奶器',
      room: '休息室',
    },
  ],
  notices: [
    { to: MOTHER, from: STERILISER, text: '消毒完成，奶瓶已经烘干。', hoursAgo: 26, read: true },
    { to: MOTHER, from: STERILISER, text: '滤芯还可以用 4000 小时，请放心使用。', hoursAgo: 3 },
  ],
  alarmMessages: [
    { to: MOTHER, from: MAKER, isCall: true, consumer: '13800000066', hoursAgo: 220 },
    { to: MOTHER, from: MAKER, consumer: '13800000001', hoursAgo: 219 },
    { to: MOTHER, from: STERILISER, consumer: '13800000001', hoursAgo: 50 },
  ],
  reports: {
    [MOTHER]: 'a year with milk boost',
    [NEIGHBOUR]: 'a year without milk boost',
    [FATHER]: 'no pumpings',
  },
}
