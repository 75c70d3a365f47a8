/*
 * Holds the guides and articles that families can read, and the categories of appliances that
 * guides belong to. Two small builders turn a picture name and texts into a `Post`, and `posts`
 * joins the results with those of the first page in one series of ids: 1 to 8 come from
 * `homePosts`, 9 to 24 are written here. The spread stands first, so an id used again here would
 * silently replace a post of the first page. A guide is tied to its category by its model alone:
 * "K8" is a key in the models of category 1, so guide 11 is one for breast pumps.
 */
import type { Words } from '../language.ts'
import { homePosts, type Post, plain } from './posts.ts'

/** Kinds of appliances that there are guides for. */
export const categories: { id: number; name: Words; models: Record<string, Words> }[] = [
  {
    id: 1,
    name: { zh: '吸奶器', en: 'Breast pumps' },
    models: {
      R86: { zh: '轻韵吸奶器', en: 'Breast pump' },
      K8: { zh: '随身吸奶器', en: 'Wearable pump' },
    },
  },
  {
    id: 2,
    name: { zh: '泡奶机', en: 'Formula makers' },
    models: { N75: { zh: '智能泡奶机', en: 'Formula maker' } },
  },
  {
    id: 3,
    name: { zh: '消毒柜', en: 'Sterilizers' },
    models: { H86: { zh: '弯月消毒柜', en: 'Sterilizer' } },
  },
  {
    id: 4,
    name: { zh: '暖奶器', en: 'Bottle warmers' },
    models: { W60: { zh: '暖奶器', en: 'Bottle warmer' } },
  },
]

/**
 * Builds a guide for one model. To the compiler `model` is just a string, so a code that is no key
 * in `categories` still compiles but belongs to no category. `plain` gives both languages the same
 * picture, so the cover should have no title drawn into it, unlike those made with `both`, where
 * English has its own picture ending in "-en". `more` is spread last and wins over the fields
 * before it: guide 10 adds a clip and an author with it, guide 13 only a clip. `tall` stays unset
 * unless `more` brings it.
 */
const guide = (model: string, cover: string, title: Words, text: Words, more: Partial<Post> = {}): Post => ({
  kind: 'guide',
  model,
  cover: plain(cover),
  title,
  text,
  ...more,
})

/**
 * Builds an activity or a brand story. One picture name serves twice, as the cover in both
 * languages and as the tall picture: 'tall-quiet' gives a `cover` of 'tall-quiet' for zh and en,
 * and the same `tall`. So the picture has to work in both places and without words in either
 * language. The type of `kind` leaves out guides, which need a model, and offers, which come from
 * `homePosts` alone. Unlike `guide` it takes no further fields, so an article with an author or a
 * clip needs another parameter or a `Post` written out in full.
 */
const article = (kind: 'activity' | 'brand', tall: string, title: Words, text: Words): Post => ({
  kind,
  cover: plain(tall),
  tall,
  title,
  text,
})

/** What every family can read, by id; the newest come first in lists. */
export const posts: Record<number, Post> = {
  ...homePosts,
  9: guide(
    'R86',
    'guide-pump',
    { zh: '第一次用吸奶器', en: 'Your first time with the pump' },
    {
      zh: '洗净双手，坐稳，把喇叭罩对准。\\n从刺激模式的 1 档开始，两分钟后换到吸乳模式。疼就降一档，不用硬撑。',
      en: 'Wash your hands, sit down well and center the shield.\\nBegin in massage mode at level 1 and change to expression after two minutes. If it hurts, go down a level.',
    },
  ),
  10: guide(
    'R86',
    'guide-flange',
    { zh: '喇叭罩选多大', en: 'Which shield fits' },
    {
      zh: '量一量乳头根部的直径，再加 1 到 3 毫米，就是合适的尺寸。\\n两边可能不一样大，各量一次。',
      en: 'Measure across the base of the nipple and add 1 to 3 mm: that is your size.\\nBoth sides can differ, so measure each.',
    },
    { clip: 'measure_nipple', author: { zh: '哺乳顾问小林', en: 'Lin, lactation consultant' } },
  ),
  11: guide(
    'K8',
    'guide-pump',
    { zh: '上班路上也能吸', en: 'Pumping on the way to work' },
    {
      zh: '出门前充满电，戴好后再扣上内衣。\\n吸完的奶 4 小时内放进冰箱。',
      en: 'Charge it before you leave, and put it in place before you close your bra.\\nThe milk goes into a fridge within 4 hours.',
    },
  ),
  12: guide(
    'N75',
    'guide-maker',
    { zh: '半夜一键冲奶', en: 'A bottle at night with one touch' },
    {
      zh: '睡前加满水，按奶粉罐上的说明选好水温和奶量。\\n夜里只按一下，几秒就好。冲好先滴一滴在手腕上。',
      en: 'Fill the tank before you go to bed, and choose the amount and the warmth that the tin names.\\nAt night one touch is enough. Try a drop on your wrist first.',
    },
  ),
  13: guide(
    'N75',
    'guide-descale',
    { zh: '泡奶机怎么除垢', en: 'Descaling the formula maker' },
    {
      zh: '每月一次：水箱里加柠檬酸和水，运行清洗，再用清水冲两遍。',
      en: 'Once a month: citric acid and water into the tank, run the cleaning, then rinse twice with fresh water.',
    },
    { clip: 'clean-boil' },
  ),
  14: guide(
    'H86',
    'guide-steriliser',
    { zh: '奶瓶这样放更干', en: 'How bottles dry best' },
    {
      zh: '瓶口朝下，奶嘴单独放，互相别挨着。\\n烘干后不急着拿，留在柜里更干净。',
      en: 'Openings down, teats apart, nothing touching.\\nLeave them inside once they are dry: that is the cleanest place.',
    },
  ),
  15: guide(
    'H86',
    'guide-steriliser',
    { zh: '哪些东西不能进消毒柜', en: 'What doesn’t belong in the sterilizer' },
    {
      zh: '吸奶器主机、电池、木头和不耐 100 度的塑料都不行。底部有标记的才放进去。',
      en: 'The pump’s motor, batteries, wood, and plastics that don’t stand 100 °C (212 °F). Look for the mark underneath.',
    },
  ),
  16: guide(
    'W60',
    'guide-warmer',
    { zh: '冷藏的奶怎么温', en: 'Warming milk from the fridge' },
    {
      zh: '从冰箱拿出来直接放进暖奶器，选 40 度。\\n轻轻摇匀，别用微波炉。温过的奶喝不完就倒掉。',
      en: 'Put it straight into the warmer at 40 °C (104 °F).\\nSwirl it gently, and never use a microwave. What is left after the feed goes away.',
    },
  ),
  17: guide(
    'R86',
    'guide-flange',
    { zh: '吸完之后怎么洗', en: 'Cleaning up after pumping' },
    {
      zh: '接触奶的零件拆下来，先冷水冲，再温水加洗洁精，最后消毒。主机只用湿布擦。',
      en: 'Take off what touched milk, rinse it cold, wash it warm with soap, then sterilize. The motor only gets a damp cloth.',
    },
  ),
  18: guide(
    'W60',
    'guide-warmer',
    { zh: '夜里不用等的暖奶', en: 'Warm milk without the wait' },
    {
      zh: '在 App 里约好时间，奶瓶睡前放进去。宝宝醒来时刚刚好。',
      en: 'Set the time in the app and put the bottle in before you sleep. It is ready when your baby wakes.',
    },
  ),
  19: guide(
    'N75',
    'guide-maker',
    { zh: '先放水还是先放粉', en: 'Water or powder first' },
    {
      zh: '先水后粉，按罐子上的比例，平勺。泡奶机已经替你算好了。',
      en: 'Water first, then level scoops as the tin says. The formula maker has worked it out for you.',
    },
  ),
  20: article(
    'activity',
    'tall-full-moon',
    { zh: '满月礼：写下第一个月', en: 'One month: tell us how it went' },
    {
      zh: '说说这一个月最难忘的一刻，每周送出十份储奶瓶。',
      en: 'Share the moment you will remember. Ten sets of storage bottles go out every week.',
    },
  ),
  21: article(
    'activity',
    'tall-night-corner',
    { zh: '晒晒你的夜奶角落', en: 'Show us your night corner' },
    {
      zh: '一盏小灯、一把椅子、一瓶水。拍下来，给别的爸妈一点灵感。',
      en: 'A small light, a chair, some water. Take a picture and give other parents an idea.',
    },
  ),
  22: article(
    'brand',
    'tall-story',
    { zh: '我们为什么做小家电', en: 'Why we make small appliances' },
    {
      zh: '因为我们也在凌晨三点找过奶瓶。',
      en: 'Because we have looked for a clean bottle at three in the morning, too.',
    },
  ),
  23: article(
    'brand',
    'tall-tests',
    { zh: '一台机器要过多少关', en: 'What a machine has to pass' },
    {
      zh: '跌落、进水、连续工作一千小时，一关不过就重来。',
      en: 'Falls, water and a thousand hours at work. If it fails once, we begin again.',
    },
  ),
  24: article(
    'brand',
    'tall-quiet',
    { zh: '安静是设计出来的', en: 'Quiet by design' },
    {
      zh: '每一声“滴”都能关掉，每一盏灯都能调暗。',
      en: 'Every beep can be switched off and every light dimmed.',
    },
  ),
}
