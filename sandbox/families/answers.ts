/*
 * Holds what the feeding assistant can say, as a list of patterns with fixed texts in two
 * languages. Order is part of the meaning, because the first match wins. Illness stands at the
 * top, so a question about a fever at night leads to a doctor and not to advice on night feeds.
 * Appliances come before the general subjects: “Breast pump R86” would otherwise get the answer
 * about breast milk, and “消毒柜” the one about cleaning bottles. A new entry therefore goes above
 * every broader one that shares its words.
 */
import type { Words } from '../language.ts'

/**
 * One pattern covers both languages. Names in Latin letters stand between `\b`, which treats
 * Chinese characters as no part of a word: “我的R86怎么用” matches without spaces, while “pumpkin” is
 * no pump. The patterns have no `g` flag, which would make a RegExp remember its last position and
 * miss matches when it is used again for the next question.
 */
interface Answer {
  /** What the question is about, in either language. */
  about: RegExp
  /**
   * The tests look for “发现” in the answer about bottles and for “请现在就联系医生” at the very start of
   * the one about illness, so a new wording has to keep both.
   */
  text: Words
  /** The answer has a button that searches the guides for these words. */
  search?: Words
  /** What the service returns as the meaning of the question; by default the question itself. */
  understood?: Words
}

/** The answer to questions that name an appliance: it leads to the guides for it. */
const guidesOf = (about: RegExp, search: Words): Answer => ({
  about,
  text: {
    zh: `${search.zh}怎么用，“发现”里有教程，点一下就能看到。`,
    en: `The guides for your ${search.en} stand under “发现”, just tap the word.`,
  },
  search,
})

/** The feeding assistant's answers. The first whose `about` matches is given. */
export const answers: Answer[] = [
  {
    about:
      /发烧|发热|高烧|体温|3[89](\.\d)? ?度|抽搐|呼吸|便血|吐血|不肯吃|不肯喝|不吃奶|没精神|叫不醒|fever|a temperature|seizure|breath|blood|limp|(won['’]?t|will not|refuses to|doesn['’]?t|does not) (drink|eat|feed|wake)/i,
    text: {
      zh: '请现在就联系医生。发烧、不肯喝奶、没精神或者呼吸费力，都不要等，三个月以内的宝宝更要马上去医院。\n\n呼吸困难、抽搐或者叫不醒时，请立刻拨打急救电话。',
      en: 'Please call your doctor now. Don’t wait with a fever, a baby that won’t drink, or one that is limp, least of all in the first three months.\n\nIf your baby struggles to breathe, has a seizure or can’t be woken, call the emergency number at once.',
    },
  },
  guidesOf(/吸奶器|\bpumps?\b|\b(R86|K8)\b/i, { zh: '吸奶器', en: 'pump' }),
  guidesOf(/泡奶机|冲奶机|formula maker|\bN75\b/i, { zh: '泡奶机', en: 'formula maker' }),
  guidesOf(/消毒柜|消毒器|sterili[sz]er|\bH86\b/i, { zh: '消毒柜', en: 'sterilizer' }),
  guidesOf(/暖奶器|温奶器|warmer|\bW60\b/i, { zh: '暖奶器', en: 'warmer' }),
  {
    about: /奶瓶|消毒|清洗|bottle|steril|clean/i,
    text: {
      zh: '奶瓶每次用完都拆开：先用冷水冲掉残奶，再用热水和清洁剂刷干净，冲净后放进消毒柜，烘干了再收好。\n\n图文教程在“发现”里，点一下就能看到。',
      en: 'Take the bottle apart after every feed: rinse it cold, wash it with hot water and soap, rinse again, then sterilize it and let it dry.\n\nThere is a guide with pictures under “发现”, just tap the word.',
    },
    search: { zh: '奶瓶', en: 'bottle' },
  },
  {
    about: /夜奶|夜里|晚上|半夜|night/i,
    text: {
      zh: '夜里喂奶，灯光暗一点、动作慢一点，喂完就放回小床，宝宝会慢慢分清白天和黑夜。\n\n“发现”里有一篇妈妈们常看的经验，可以看看。',
      en: 'At night keep the light low and everything slow, and put your baby back to bed right after the feed: little by little, day and night become different things.\n\nOther mothers like to read what stands about it under “发现”.',
    },
    understood: { zh: '夜里', en: 'night' },
  },
  {
    about: /辅食|米粉|solid|cereal/i,
    text: {
      zh: '大约满 6 个月、能扶着坐稳、对大人的饭菜感兴趣，就可以开始了。\n\n先从一勺高铁米粉开始，一次只加一种新食物，观察两三天。早产或容易过敏的宝宝，请先问问医生。',
      en: 'At about 6 months, once your baby sits with a little support and looks at what you eat.\n\nBegin with one spoon of iron-rich cereal and add one new food at a time, with two or three days in between. If your baby came early or has allergies, ask your doctor first.',
    },
  },
  {
    about: /母乳|奶粉|混合|breast|formula/i,
    text: {
      zh: '先喂母乳，不够再补奶粉，分开喂，不要混在一个瓶子里。\n\n奶粉按罐上的比例冲，不要加浓，也不要多加水。冲好后两小时内喝；宝宝开始喝了，就在一小时内喝完，剩下的倒掉。',
      en: 'Offer the breast first and formula afterwards if your baby is still hungry, each by itself and not in one bottle.\n\nMix formula exactly as the tin says. Use it within two hours, and within one hour once your baby has begun to drink; pour the rest away.',
    },
  },
  {
    about: /多少|多久|几次|how much|how often/i,
    text: {
      zh: '宝宝饿了就喂，不用掐着表。头一个月大多一天 8 到 12 次，以后间隔会慢慢变长。\n\n一天有 6 片以上湿尿布、体重稳稳地长，就是吃够了。要是宝宝没精神、不肯吃，或者尿布明显变少，请马上联系医生。',
      en: 'Feed your baby whenever it is hungry, not by the clock. In the first month that is mostly 8 to 12 times a day, later less often.\n\nSix wet diapers a day and a steady weight gain mean that it is enough. If your baby is limp, refuses to drink or has far fewer wet nappies, call your doctor at once.',
    },
  },
]

/**
 * For questions that no pattern above matches. An illness in words that the list doesn't know,
 * such as “宝宝咳嗽了”, falls through to this text as well, which is why it also points to a doctor.
 */
export const NO_ANSWER: Words = {
  zh: '这个我还说不准。您可以换个说法再问我一次；如果是宝宝的身体不舒服，请直接联系医生。',
  en: 'I’m not sure about that. Could you ask me in other words? If your baby is unwell, please call your doctor.',
}

/** The text that speech recognition finds in every recording. */
export const RECOGNISED_TEXT: Words = { zh: '宝宝多久喂一次合适？', en: 'How often should I feed my baby?' }
