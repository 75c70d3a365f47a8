/*
 * Keeps the questions and answers for each kind of appliance and finds them for a product key or a
 * group's id. The entries in KINDS are tied to behaviours; at load, groups gives them ids by their
 * position. groupsOf goes from the key to the model, from there to its behaviour and so to the
 * groups, while groupOf searches the groups of all kinds. The answers keep the placeholder
 * {origin}, which is not filled in here.
 */
import type { Behaviour } from './appliances/behaviour.ts'
import { formulaMaker } from './appliances/formulaMaker.ts'
import { models } from './appliances/models.ts'
import { pump } from './appliances/pump.ts'
import { steriliser } from './appliances/steriliser.ts'
import { warmer } from './appliances/warmer.ts'
import type { Words } from './language.ts'

interface Question {
  title: Words
  /** HTML as the brand's editor for answers writes it. */
  answer: Words
}

interface Group {
  id: number
  title: Words
  questions: Question[]
}

/**
 * No dollar sign stands before {origin}, so it stays in the text as it is, while the name is put
 * in. The name is the file's, without .mp4.
 */
const video = (name: string) =>
  `<iframe class="ql-video" frameborder="0" allowfullscreen="true" src="{origin}/clips/${name}.mp4"></iframe>`
/**
 * Entries are put in as HTML without escaping, so they can hold tags such as strong, and a literal
 * less-than sign or ampersand must be written as an entity.
 */
const steps = (...entries: string[]) => `<ol>${entries.map((entry) => `<li>${entry}</li>`).join('')}</ol>`
const points = (...entries: string[]) => `<ul>${entries.map((entry) => `<li>${entry}</li>`).join('')}</ul>`
const END = '<p><br></p>'

const first: Words = { zh: '第一次使用', en: 'First steps' }
const care: Words = { zh: '清洁与保养', en: 'Cleaning and care' }
const trouble: Words = { zh: '遇到问题', en: 'When something is wrong' }

/**
 * The same object stands in the last group of all four kinds, so a change here shows up in each of
 * them.
 */
const connection: Question = {
  title: { zh: '手机连不上设备怎么办？', en: 'My phone doesn’t find the appliance' },
  answer: {
    zh: `<p>请按顺序检查：</p>${steps('手机的<strong>蓝牙</strong>和<strong>定位</strong>都已打开；', '设备已通电，离手机不超过 3 米；', '家里的 Wi-Fi 是 2.4 GHz。')}<p class="ql-align-center"><span class="ql-size-small" style="color: rgb(136, 136, 136);">还是不行？点下方按钮告诉我们。</span></p>${END}`,
    en: `<p>Please check one after the other:</p>${steps('<strong>Bluetooth</strong> and <strong>location</strong> are on.', 'The appliance has power and stands within 3 meters.', 'Your Wi-Fi works at 2.4 GHz.')}<p class="ql-align-center"><span class="ql-size-small" style="color: rgb(136, 136, 136);">Still nothing? Tell us with the button below.</span></p>${END}`,
  },
}

/**
 * The order matters: ids come from the positions of kinds and groups. Adding at the end keeps the
 * existing ids; inserting or moving entries changes them, and an id kept from before then leads to
 * another group or none.
 */
const KINDS: [Behaviour, Omit<Group, 'id'>[]][] = [
  [
    pump,
    [
      {
        title: first,
        questions: [
          {
            title: { zh: '怎样开始第一次吸奶？', en: 'How do I pump for the first time?' },
            answer: {
              zh: `<p><span class="ql-size-large">放轻松，慢慢来</span></p><p>先看一遍怎么操作：</p>${video('sxh_video')}${steps('护罩对准乳头，轻轻贴紧；', '从<em>最低档</em>开始，吸 2 分钟；', '觉得舒服，再加一档。')}<p>每次 15 分钟左右就够了。</p>${END}`,
              en: `<p><span class="ql-size-large">Relax, there is no hurry</span></p><p>See how it works first:</p>${video('sxh_video')}${steps('Place the shield around your nipple and press it on gently.', 'Begin with the <em>lowest</em> level for 2 minutes.', 'Go up a level when it feels good.')}<p>About 15 minutes are enough.</p>${END}`,
            },
          },
          {
            title: { zh: '多大的护罩适合我？', en: 'Which shield fits me?' },
            answer: {
              zh: '<p>量一下乳头根部的直径，再加 2 到 3 毫米。吸完后乳头不疼、不发白，就是合适的。</p>',
              en: '<p>Measure your nipple at its base and add 2 to 3 millimeters. It fits when nothing hurts or turns white afterwards.</p>',
            },
          },
        ],
      },
      {
        title: care,
        questions: [
          {
            title: { zh: '哪些配件可以水洗？', en: 'Which parts can I wash?' },
            answer: {
              zh: `<p>碰到奶的都可以洗：</p>${points('护罩、阀门和奶瓶：每次用完都洗；', '硅胶膜：轻轻冲，别用刷子；', '主机：<u>只用湿布擦</u>，不能进水。')}`,
              en: `<p>Everything that touches milk:</p>${points('Shield, valve and bottle: after each use.', 'The membrane: rinse it, no brush.', 'The pump itself: <u>only wipe it</u>, never put it under water.')}`,
            },
          },
        ],
      },
      { title: trouble, questions: [connection] },
    ],
  ],
  [
    formulaMaker,
    [
      {
        title: first,
        questions: [
          {
            title: { zh: '怎样冲第一瓶奶？', en: 'How do I make the first bottle?' },
            answer: {
              zh: `${video('boil-check')}${steps('水箱加满水，先烧开一次；', '水降到 45 °C 后，按出水；', '加奶粉，摇匀，滴在手腕上试温。')}${END}`,
              en: `${video('boil-check')}${steps('Fill the tank and let it boil once.', 'When the water has come down to 45 °C, let it pour.', 'Add the powder, shake, and try a drop on your wrist.')}${END}`,
            },
          },
        ],
      },
      {
        title: care,
        questions: [
          {
            title: { zh: '多久除一次水垢？', en: 'How often do I remove limescale?' },
            answer: {
              zh: '<p>大约每月一次。加一小包柠檬酸，选“清洁”，然后用清水再烧开一次。</p>',
              en: '<p>About once a month. Add a sachet of citric acid, choose “Clean”, and boil fresh water once afterwards.</p>',
            },
          },
        ],
      },
      { title: trouble, questions: [connection] },
    ],
  ],
  [
    steriliser,
    [
      {
        title: first,
        questions: [
          {
            title: { zh: '奶瓶怎么摆放？', en: 'How do I place the bottles?' },
            answer: {
              zh: `<p>拆开、冲净、瓶口朝下，彼此留一点空。</p>${video('openVideo9246')}${END}`,
              en: `<p>Take them apart, rinse them and turn them upside down, with a little room between them.</p>${video('openVideo9246')}${END}`,
            },
          },
        ],
      },
      { title: trouble, questions: [connection] },
    ],
  ],
  [
    warmer,
    [
      {
        title: first,
        questions: [
          {
            title: { zh: '母乳热到多少度合适？', en: 'How warm should breast milk be?' },
            answer: {
              zh: `<p>37 到 40 °C。太热会破坏营养，请不要用微波炉。</p>${video('clean-heating')}`,
              en: `<p>37 to 40 °C. More than that harms it, so please don’t use a microwave.</p>${video('clean-heating')}`,
            },
          },
        ],
      },
      { title: trouble, questions: [connection] },
    ],
  ],
]

/**
 * Positions make the id: the steriliser is third (kind 2) and its second group has index 1, so 100
 * * 3 + 10 * 1 = 310. Ten groups fit in a kind; an eleventh of the first kind would get 200, which
 * is the first group of the second kind.
 */
const groups = KINDS.map(([behaviour, all], kind) => ({
  behaviour,
  groups: all.map((group, index) => ({ id: 100 * (kind + 1) + 10 * index, ...group })),
}))

/**
 * Behaviours are compared by identity, so a model has to refer to the very object that stands in
 * KINDS; models with the same behaviour share their groups. A key that no model has leaves the
 * behaviour undefined, which matches no kind, and the result is an empty list.
 */
export function groupsOf(productKey = '') {
  const model = Object.values(models).find((one) => one.productKey === productKey)
  return groups.find(({ behaviour }) => behaviour === model?.behaviour)?.groups ?? []
}

/**
 * Needs no product key because ids are unique across the kinds; an unknown id gives undefined.
 */
export const groupOf = (id: number) => groups.flatMap((kind) => kind.groups).find((group) => group.id === id)
