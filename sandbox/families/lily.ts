/*
 * Describes the English-speaking family as plain data; nothing here runs beyond building one
 * object. Its records refer to each other by value: people by uid, appliances by MAC, and rooms by
 * the exact text of their name, so "Nursery" on the warmer has to match a room in a home of its
 * owner. The order counts as well, since the first person is the demo account and the tests take
 * the second appliance for their calls. Names, numbers and addresses must differ from the Chinese
 * family's, because a text that both have can't show whose data an answer contains.
 */
import { models } from '../appliances/models.ts'
import type { Family } from './family.ts'

/**
 * Must be unique among all families: `familyOf` returns the first family that has the uid, so one
 * shared with Xiaoman's would lead there. It stands for the owner in homes and in `users`, and for
 * the receiver of notices and alarm messages.
 */
const MOM = '2001'
/**
 * Lives in the first home through `others`, but owns the studio and its formula maker, which his
 * partner may only control.
 */
const DAD = '2002'
/** Lives next door. */
const NEIGHBOUR = '2008'
/**
 * Network of the three appliances at home that have Wi-Fi set; the pump has no `ssid`. The first
 * home's name is the same text but written out separately, so changing one leaves the other as it
 * is.
 */
const HOME_WIFI = "Lily's home"

/**
 * This family's MACs all begin with A4C13801 and Xiaoman's with A4C13800, which keeps them apart.
 * No scene, notice or alarm message refers to the pump.
 */
const PUMP = 'A4C138010086'
/**
 * Has to stay second in `appliances` for the tests. Four of the five scenes send it values, and
 * two alarm messages come from it: a call to the grandmother's number 220 hours ago, then a text
 * to the mother's an hour later.
 */
const MAKER = 'A4C138010075'
/**
 * Source of both notices, the older one read and the newer one not, and of the latest alarm
 * message.
 */
const STERILISER = 'A4C138019347'
/**
 * Used in three scenes as a key of `steps`, always together with the formula maker; "Feeding" sets
 * it to 40 and the maker to 45.
 */
const WARMER = 'A4C138016010'

/** A family in Portland with a baby of four months, in English. */
export const lily: Family = {
  language: 'en',
  town: 'Portland',
  country: 'US',
  people: [
    {
      uid: MOM,
      phoneCode: '+1',
      phone: '5035550101',
      email: 'mom@example.com',
      nickName: "Lily's mom",
      avatar: '/pictures/mom.png',
      gender: 2,
      identity: 1,
      birthday: '1994-05-20',
      address: 'Portland, Oregon',
    },
    {
      uid: DAD,
      phoneCode: '+1',
      phone: '5035550102',
      nickName: "Lily's dad",
      avatar: '/pictures/dad.png',
      gender: 1,
      identity: 2,
      birthday: '1992-11-02',
      external: { google: 'google-dad', wechat: 'wx-union-dad' },
      openid: 'wx-open-dad',
    },
    { uid: NEIGHBOUR, phoneCode: '+1', phone: '5035550108', nickName: "Next door's mom" },
  ],
  babies: [
    {
      parent: MOM,
      name: 'Lily',
      gender: 2,
      days: 130,
      bottle: "Lily's bottle",
      formulas: [
        { from: 20, brand: 'Dewy Pastures', series: 'First Sprout', price: 268 },
        { from: 75, brand: 'Cloud Meadow', series: 'Cosy', price: 319.5 },
      ],
    },
    { parent: MOM, name: 'Little bean', days: -200 },
  ],
  homes: [
    {
      owner: MOM,
      name: "Lily's home",
      address: 'Portland, Oregon',
      latitude: 45.5231,
      longitude: -122.6765,
      rooms: [
        { name: 'Bedroom', icon: 'woshi' },
        { name: 'Nursery', icon: 'yingerfang' },
        { name: 'Kitchen', icon: 'chufang' },
        { name: 'Living room', icon: 'keting' },
      ],
      others: { [DAD]: 'Dad' },
      contacts: [{ name: "Lily's grandma", areaCode: '+1', mobile: '5415550166' }],
      scenes: [
        {
          name: 'Feeding',
          icon: 'weinai',
          steps: { [MAKER]: { switch: true, temp_set: 45 }, [WARMER]: { switch: true, temp_set: 40 } },
          shown: true,
        },
        {
          name: 'Bottles',
          icon: 'xizao',
          steps: { [STERILISER]: { switch: true, work_mode: 0 } },
          shown: true,
        },
        {
          name: 'Good night',
          icon: 'shuijue',
          steps: { [MAKER]: { night_mode: true, mute: true }, [WARMER]: { mute: true } },
          shown: true,
        },
        {
          name: 'Off we go',
          icon: 'lijia',
          steps: { [MAKER]: { switch: false }, [STERILISER]: { switch: false }, [WARMER]: { switch: false } },
          shown: true,
        },
        { name: 'Good morning', icon: 'richu', steps: { [MAKER]: { switch: true, night_mode: false } } },
      ],
    },
    {
      owner: MOM,
      name: "Grandma's house",
      wallpaper: './static/bg_b_x.png',
      address: 'Eugene, Oregon',
      latitude: 44.0521,
      longitude: -123.0868,
      rooms: [
        { name: 'Living room', icon: 'keting' },
        { name: "Lily's corner", icon: 'yingerfang' },
      ],
    },
    {
      owner: DAD,
      name: "Dad's studio",
      wallpaper: './static/bg_c_x.png',
      rooms: [{ name: 'Lounge', icon: 'batai' }],
    },
  ],
  appliances: [
    { mac: PUMP, model: models.pumpR86, users: { [MOM]: 'owner' }, name: "Mom's pump", room: 'Bedroom' },
    {
      mac: MAKER,
      model: models.makerN75,
      users: { [MOM]: 'owner' },
      ssid: HOME_WIFI,
      name: 'Formula maker',
      room: 'Kitchen',
    },
    {
      mac: STERILISER,
      model: models.steriliserH86,
      users: { [MOM]: 'owner' },
      ssid: HOME_WIFI,
      name: 'Bottle sterilizer',
      room: 'Kitchen',
    },
    {
      mac: WARMER,
      model: models.warmerW60,
      users: { [MOM]: 'owner' },
      ssid: HOME_WIFI,
      name: 'Night warmer',
      room: 'Nursery',
    },
    { mac: 'A4C138011075', model: models.pump75 },
    { mac: 'A4C138011005', model: models.pumpWearable },
    { mac: 'A4C138011064', model: models.makerN64 },
    { mac: 'A4C138011086', model: models.steriliserH86 },
    { mac: 'A4C138011008', model: models.pumpK8, users: { [NEIGHBOUR]: 'owner' } },
    // In other homes, out of the phone's reach.
    {
      mac: 'A4C138019351',
      model: models.steriliserH75,
      users: { [MOM]: 'owner' },
      ssid: 'Grandparents',
      reachable: false,
      name: "Grandma's sterilizer",
      room: "Lily's corner",
    },
    {
      mac: 'A4C138019518',
      model: models.steriliserMakerC98,
      users: { [MOM]: 'owner' },
      ssid: 'Grandparents',
      reachable: false,
      name: "Grandma's formula maker",
      room: "Lily's corner",
    },
    {
      mac: 'A4C138018027',
      model: models.makerN86pro,
      users: { [DAD]: 'owner', [MOM]: 'control' },
      ssid: "Dad's studio",
      reachable: false,
      name: "Dad's maker",
      room: 'Lounge',
    },
  ],
  notices: [
    { to: MOM, from: STERILISER, text: 'Done: the bottles are sterile and dry.', hoursAgo: 26, read: true },
    { to: MOM, from: STERILISER, text: 'The filter is good for another 4,000 hours.', hoursAgo: 3 },
  ],
  alarmMessages: [
    { to: MOM, from: MAKER, isCall: true, consumer: '5415550166', hoursAgo: 220 },
    { to: MOM, from: MAKER, consumer: '5035550101', hoursAgo: 219 },
    { to: MOM, from: STERILISER, consumer: '5035550101', hoursAgo: 50 },
  ],
  reports: {
    [MOM]: 'a year with milk boost',
    [NEIGHBOUR]: 'a year without milk boost',
    [DAD]: 'no pumpings',
  },
}
