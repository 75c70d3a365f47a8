import type { Words } from '../language.ts'

export interface Post {
  /** An "offer" is shown on the app's first page, and in none of the community's lists. */
  kind: 'guide' | 'activity' | 'brand' | 'offer'
  title: Words
  /** Its picture in each language, since most contain the title. */
  cover: Words
  /**
   * Picture for lists of two columns, which would cut words off a wide one, and for an offer's page, where the back
   * button would cover them.
   */
  tall?: string
  /** For an offer: name of the picture that shows the goods and their advantages; "NAME-card" shows the goods alone. */
  goods?: Words
  text: Words
  author?: Words
  /** For a guide: an appliance of a category of `categories`. */
  model?: string
  /** Name of one of the app's own video clips. */
  clip?: string
}

const both = (name: string): Words => ({ zh: name, en: `${name}-en` })
export const plain = (name: string): Words => ({ zh: name, en: name })

/** The posts on the app's first page. */
export const homePosts: Record<number, Post> = {
  1: {
    kind: 'activity',
    tall: 'tall-first-days',
    title: { zh: '第一周，慢慢来', en: 'The first week: take it slowly' },
    cover: both('first-days'),
    text: {
      zh: '头几天奶量少很正常。\n每次吸 15 分钟，从最低档开始，觉得舒服再加一档。喝口温水，靠着枕头，慢慢来。',
      en: 'Little milk in the first days is quite normal.\nPump for 15 minutes, begin with the lowest level and go up when it feels good. Have some warm water, lean back and take your time.',
    },
  },
  2: {
    kind: 'activity',
    tall: 'tall-quiet-nights',
    title: { zh: '夜奶也能睡个好觉', en: 'Night feeds, good sleep' },
    cover: both('quiet-nights'),
    text: {
      zh: '睡前把奶瓶放进暖奶器，约好时间。\n宝宝醒来时奶刚好温热，不用开大灯，喂完接着睡。',
      en: 'Put a bottle into the warmer before you go to bed and set the time.\nWhen your baby wakes up, the milk is just right. Leave the big light off, feed, and sleep on.',
    },
  },
  3: {
    kind: 'activity',
    tall: 'tall-clean-bottles',
    title: { zh: '奶瓶怎么洗才放心', en: 'Bottles that are really clean' },
    cover: both('clean-bottles'),
    text: {
      zh: '拆开、冲净、倒扣，再交给消毒柜。\n烘干后留在柜里，24 小时内取用都可以。',
      en: 'Take them apart, rinse them, turn them upside down, and leave the rest to the sterilizer.\nDried and kept inside, they stay ready for 24 hours.',
    },
  },
  4: {
    kind: 'offer',
    title: { zh: '爸爸的第一瓶奶', en: 'Dad’s first bottle' },
    cover: plain('fathers-bottle'),
    goods: both('goods-maker'),
    text: {
      zh: '水温、水量都由冲奶机来定，爸爸只管抱好宝宝。',
      en: 'The formula maker takes care of warmth and amount, so Dad has both arms for the baby.',
    },
    author: { zh: '一位新手爸爸', en: 'A new dad' },
  },
  5: {
    kind: 'offer',
    title: { zh: '背奶路上的小包', en: 'Milk on the go' },
    cover: both('milk-on-the-way'),
    tall: 'milk-on-the-way_bare',
    goods: both('goods-bag'),
    text: {
      zh: '两块冰袋、四个储奶瓶、一条毛巾，装得下一整天的口粮。',
      en: 'Two ice packs, four bottles and a towel: room for a whole day’s milk.',
    },
  },
  6: {
    kind: 'offer',
    title: { zh: '外婆的摇篮曲', en: 'Grandma’s lullaby' },
    cover: both('grandmothers-song'),
    tall: 'grandmothers-song_bare',
    goods: both('goods-night-light'),
    text: {
      zh: '同一首歌，同一个时间，宝宝慢慢就懂得该睡了。',
      en: 'The same song at the same time: little by little, your baby knows that it’s time to sleep.',
    },
  },
  7: {
    kind: 'offer',
    title: { zh: '洗澡时间', en: 'Bath time' },
    cover: both('bath-time'),
    tall: 'bath-time_bare',
    goods: both('goods-thermometer'),
    text: {
      zh: '水温 38 度，时间十分钟，先洗脸，最后洗头。',
      en: 'Water at 38 °C (100 °F), ten minutes, the face first and the hair last.',
    },
  },
  8: {
    kind: 'offer',
    title: { zh: '第一口辅食', en: 'The first spoon' },
    cover: both('first-spoon'),
    tall: 'first-spoon_bare',
    goods: both('goods-spoons'),
    text: {
      zh: '满六个月后，从一勺高铁米粉开始，稀一点，少一点。',
      en: 'From six months on, begin with one spoon of iron-rich rice cereal, thin and not too much.',
    },
  },
}
