/*
 * Turns two compact tables of vaccines into one flat list of doses, and words the age at which a
 * dose is due. Each age in a row of a table becomes a dose of its own, with the row's texts
 * repeated. The free doses come first and the paid ones after them, and a dose's place in that
 * list gives its id, so the order of the tables and their rows matters.
 */
import type { Language, Words } from '../language.ts'

export interface VaccineDose {
  id: number
  name: Words
  /** Such as "Dose 2", for vaccines with several doses. */
  label?: Words
  about: Words
  way: Words
  /** Age in months at which it is due. */
  months: number
  isPaid: boolean
}

const MUSCLE = { zh: '肌内注射', en: 'Injection into the muscle' }
const SKIN = { zh: '皮下注射', en: 'Injection under the skin' }
const MOUTH = { zh: '口服', en: 'By mouth' }

/** Name in both languages, what it prevents, how it is given, and the age in months at each dose. */
const VACCINES: [zh: string, en: string, zhAbout: string, enAbout: string, way: Words, months: number[]][] = [
  ['乙肝疫苗', 'Hepatitis B', '预防乙型病毒性肝炎', 'Protects against hepatitis B', MUSCLE, [0, 1, 6]],
  ['卡介苗', 'BCG', '预防儿童结核病', 'Protects children against tuberculosis', SKIN, [0]],
  ['脊灰疫苗', 'Polio', '预防脊髓灰质炎', 'Protects against polio', MUSCLE, [2, 3, 4, 48]],
  [
    '百白破疫苗',
    'DTaP',
    '预防百日咳、白喉和破伤风',
    'Protects against diphtheria, tetanus and whooping cough',
    MUSCLE,
    [2, 4, 6, 18],
  ],
  [
    '麻腮风疫苗',
    'MMR',
    '预防麻疹、流行性腮腺炎和风疹',
    'Protects against measles, mumps and rubella',
    SKIN,
    [8, 18],
  ],
  [
    '乙脑疫苗',
    'Japanese encephalitis',
    '预防流行性乙型脑炎',
    'Protects against Japanese encephalitis',
    SKIN,
    [8, 24],
  ],
  ['流脑疫苗', 'Meningitis', '预防流行性脑脊髓膜炎', 'Protects against meningitis', SKIN, [6, 9, 36]],
  ['甲肝疫苗', 'Hepatitis A', '预防甲型病毒性肝炎', 'Protects against hepatitis A', SKIN, [18]],
]
const PAID: typeof VACCINES = [
  [
    '13价肺炎疫苗',
    'Pneumococcal (PCV13)',
    '预防肺炎球菌引起的肺炎、脑膜炎和中耳炎',
    'Protects against pneumonia, meningitis and ear infections',
    MUSCLE,
    [2, 4, 6, 12],
  ],
  [
    '五价轮状病毒疫苗',
    'Rotavirus',
    '预防轮状病毒引起的严重腹泻',
    'Protects against severe diarrhoea caused by rotavirus',
    MOUTH,
    [2, 3, 4],
  ],
  ['手足口病疫苗', 'EV71', '预防手足口病', 'Protects against hand, foot and mouth disease', MUSCLE, [6, 7]],
  ['流感疫苗', 'Flu', '预防流行性感冒', 'Protects against the flu', MUSCLE, [6, 7]],
  ['水痘疫苗', 'Chickenpox', '预防水痘', 'Protects against chickenpox', SKIN, [12, 48]],
]

/**
 * The order of the ages gives the numbers: [0, 1, 6] becomes "Dose 1" to "Dose 3". A vaccine with
 * a single age gets no label.
 */
const dosesOf = (table: typeof VACCINES, isPaid: boolean) =>
  table.flatMap(([zh, en, zhAbout, enAbout, way, ages]) =>
    ages.map((months, index) => ({
      name: { zh, en },
      label: ages.length > 1 ? { zh: `第${index + 1}剂`, en: `Dose ${index + 1}` } : undefined,
      about: { zh: zhAbout, en: enAbout },
      way,
      months,
      isPaid,
    })),
  )

/**
 * The free doses take ids 1 to 20 and the paid ones 21 to 33. An age or row added in the middle
 * shifts the ids of all doses after it. The vaccination plans hold these very objects and compare
 * them by identity, so they must not be copied.
 */
export const doses: VaccineDose[] = [...dosesOf(VACCINES, false), ...dosesOf(PAID, true)].map(
  (dose, index) => ({ id: index + 1, ...dose }),
)

export function labelOfMonths(months: number, language: Language) {
  // Years are used from 24 months on, and only when they come out whole: 48 is "4 years", while 18
  // and 12 stay "18 months" and "12 months".
  const isYears = months >= 24 && months % 12 === 0
  const count = isYears ? months / 12 : months
  // Zero months is the birth itself and has wording of its own in both languages.
  if (language === 'zh') return months ? `${count}${isYears ? '岁' : '月龄'}` : '出生时'
  if (!months) return 'At birth'
  return `${count} ${isYears ? 'year' : 'month'}${count > 1 ? 's' : ''}`
}
