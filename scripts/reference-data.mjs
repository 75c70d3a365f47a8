// Writes the tables of countries and time-zone cities in src/config/reference/data, from open data and what stands here.
// Run it only to take over newer data: node scripts/reference-data.mjs
import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs'
import { join } from 'node:path'
import { getCountryCallingCode, isSupportedCountry } from 'libphonenumber-js'
import { root } from './lib.mjs'
import { sources } from './sources.mjs'

const target = join(root, 'src/config/reference/data')

/**
 * Each call gives a `require` function bound to its own folder of installed packages, so
 * `current('pinyin-pro')` loads a module and `current('….json')` gives parsed JSON. The packages
 * are only installed while that folder has no `node_modules`: a version changed here has no effect
 * until the cached folder is deleted.
 */
const current = sources('current', 'cldr-dates-full@48.2.0', 'cldr-bcp47@48.2.0', 'pinyin-pro@3.29.5')
/** An older release, which still names the cities of time zones that were given up since. */
const older = sources('older', 'cldr-dates-full@27.0.3')

/**
 * With `inRows`, `value` must be an array, and each entry gets a line of its own, so a changed
 * entry shows as one changed line. `name` may include a subfolder, which must exist already, since
 * `writeFileSync` makes none.
 */
function write(name, value, inRows) {
  const text = inRows ? `[\n${value.map((row) => JSON.stringify(row)).join(',\n')}\n]` : JSON.stringify(value)
  writeFileSync(join(target, `${name}.json`), `${text}\n`)
}

// ── Countries ──

const COUNTRIES =
  'AD AE AF AG AI AL AM AO AQ AR AS AT AU AW AZ BA BB BD BE BF BG BH BI BJ BL BM BN BO BQ BR BS BT BW BY BZ CA CC CD CF CG CH CI CK CL CM CN CO CR CU CV CW CX CY CZ DE DJ DK DM DO DZ EC EE EG EH ER ES ET FI FJ FK FM FO FR GA GB GD GE GF GG GH GI GL GM GN GP GQ GR GS GT GU GW GY HK HN HR HT HU ID IE IL IM IN IO IQ IR IS IT JE JM JO JP KE KG KH KI KM KN KP KR KW KY KZ LA LB LC LI LK LR LS LT LU LV LY MA MC MD ME MF MG MH MK ML MM MN MO MP MQ MR MS MT MU MV MW MX MY MZ NA NC NE NF NG NI NL NO NP NR NU NZ OM PA PE PF PG PH PK PL PM PN PR PS PT PW PY QA RE RO RS RU RW SA SB SC SD SE SG SH SI SJ SK SL SM SN SO SR SS ST SV SX SY SZ TC TD TG TH TJ TK TL TM TN TO TR TT TV TW TZ UA UG US UY UZ VA VC VE VG VI VN VU WF WS YE YT ZA ZM ZW'.split(
    ' ',
  )
/** Phone codes under which accounts have been registered, even where the numbering plans differ. */
const OWN_PHONE_CODES = {
  AQ: '+672',
  CW: '+5999',
  EH: '+210',
  GS: '+500',
  KZ: '+77',
  PN: '+872',
  SX: '+599',
  VA: '+379',
}
/** Countries that are listed by their short names, since the long ones are official titles. */
const SHORT_NAMES = new Set(['HK', 'MO', 'PS'])

/**
 * The codes listed above win over the library's: KZ gives "+77" from the list, while FR gives
 * "+33" from the library. A country that neither knows stops the run, so no table is written with
 * a gap.
 */
const phoneCode = (code) => {
  if (OWN_PHONE_CODES[code]) return OWN_PHONE_CODES[code]
  if (!isSupportedCountry(code)) throw new Error(`No phone code is known for ${code}.`)
  return `+${getCountryCallingCode(code)}`
}

/** "刚果（金）" gives "gang guo （jin）": a syllable a character, the parentheses left where they are. */
const pinyinOf = (name) =>
  current('pinyin-pro')
    .pinyin(name, { toneType: 'none', type: 'array', v: true })
    .join(' ')
    .replace(/（ /g, '（')
    .replace(/ ）/g, '）')
    .replace('hong dou la', 'hong du la')

/**
 * NFD splits an accented letter into the plain letter and its accent, so "Ägypten" gives "A".
 */
const firstPlainLetter = (name) => name.normalize('NFD')[0].toUpperCase()
/**
 * The keys are also the languages for which country tables are written, so a new language needs
 * its rule here. Chinese is grouped by the first pinyin letter, in lower case, and Japanese by the
 * country code. Spanish and French take the first character as it is, so "États-Unis" goes under
 * "É", not "E".
 */
const GROUP_KEYS = {
  zh: (record) => record.countryPinyin[0],
  es: (record) => record.countryName[0],
  fr: (record) => record.countryName[0],
  ja: (record) => record.countryCode[0],
  en: (record) => firstPlainLetter(record.countryName),
  de: (record) => firstPlainLetter(record.countryName),
}

/**
 * Gives `{ key, data }` groups for one language, for example key "D" with Deutschland, "+49" and
 * "DE" in it for German. Within a group the countries keep the order of COUNTRIES, which is by
 * code and not by name. The names come from the Intl data of the Node that runs the script, so
 * another Node version can change them.
 */
function countryTable(language) {
  const long = new Intl.DisplayNames(language, { type: 'region' })
  const short = new Intl.DisplayNames(language, { type: 'region', style: 'short' })
  const groups = {}
  for (const countryCode of COUNTRIES) {
    const countryName = (SHORT_NAMES.has(countryCode) ? short : long).of(countryCode)
    const record = { countryName, phoneCode: phoneCode(countryCode), countryCode }
    // This must come before the key is taken, since the Chinese rule reads `countryPinyin`.
    if (language === 'zh') record.countryPinyin = pinyinOf(countryName)
    const key = GROUP_KEYS[language](record)
    groups[key] ??= []
    groups[key].push(record)
  }
  // A plain `sort` compares character codes, so a group such as "É" comes after "Z".
  return Object.keys(groups)
    .sort()
    .map((key) => ({ key, data: groups[key] }))
}

// Creates the data folder too if it is missing, and has to run before the first table is written.
mkdirSync(join(target, 'countries'), { recursive: true })
for (const language of Object.keys(GROUP_KEYS)) write(`countries/${language}`, countryTable(language), true)

// ── Time-zone cities ──

const CITY_LANGUAGES =
  'en zh zh-Hant de es fr ja ar bg hr cs da nl id hu el kk ko lo ms ro pt pl sv ru th vi it'.split(' ')
/**
 * Leaves out names outside these areas, such as "US/Pacific", which are second names of zones and
 * name no city.
 */
const AREAS = /^(Africa|America|Antarctica|Arctic|Asia|Atlantic|Australia|Europe|Indian|Pacific)\//
/** City names that the appliances' cloud uses instead of the usual ones. */
const KNOWN_CITIES = { 'Africa/Cairo': { fr: 'Caire', ms: 'Kaherah', lo: 'ເມືອງ Cairo' } }
/** Places with a former zone of their own, which no source translates. */
const FORMER_LANGUAGES = ['zh', 'zh-Hant', 'ja', 'ko', 'ru', 'bg', 'kk', 'el', 'ar', 'th', 'lo']
/**
 * A row holds a zone and then its names in the order of FORMER_LANGUAGES. A column that is left
 * out would move all later names of that row to the wrong language, and a language added there
 * needs a column in every row.
 */
const FORMER_PLACES = `
Africa/Timbuktu|廷巴克图|廷巴克圖|トンブクトゥ|팀북투|Тимбукту|Тимбукту|Тимбукту|Τιμπουκτού|تمبكتو|ทิมบักตู|ທິມບັກຕູ
America/Argentina/ComodRivadavia|里瓦达维亚海军准将城|里瓦達維亞海軍准將城|コモドロ・リバダビア|코모도로리바다비아|Комодоро-Ривадавия|Комодоро Ривадавия|Комодоро-Ривадавия|Κομοδόρο Ριβαδάβια|كومودورو ريفادافيا|โกโมโดโร รีบาดาเบีย|ໂຄໂມໂດໂຣ ຣິວາດາເວຍ
America/Atka|阿特卡|阿特卡|アトカ|앳카|Атка|Атка|Атка|Άτκα|أتكا|แอตกา|ແອັດກາ
America/Ensenada|恩塞纳达|恩塞納達|エンセナーダ|엔세나다|Энсенада|Енсенада|Энсенада|Ενσενάδα|إنسينادا|เอนเซนาดา|ເອັນເຊນາດາ
America/Fort_Wayne|韦恩堡|韋恩堡|フォートウェイン|포트웨인|Форт-Уэйн|Форт Уейн|Форт-Уэйн|Φορτ Γουέιν|فورت واين|ฟอร์ตเวย์น|ຟອດເວນ
America/Montreal|蒙特利尔|蒙特婁|モントリオール|몬트리올|Монреаль|Монреал|Монреаль|Μόντρεαλ|مونتريال|มอนทรีออล|ມອນທຣີອໍ
America/Porto_Acre|波尔图阿克里|波爾圖阿克里|ポルト・アクレ|포르투아크리|Порту-Акри|Порто Акри|Порту-Акри|Πόρτο Άκρε|بورتو أكري|โปร์ตูอาเกร|ປໍໂຕ ອາເກຣ
America/Rosario|罗萨里奥|羅薩里奧|ロサリオ|로사리오|Росарио|Росарио|Росарио|Ροζάριο|روساريو|โรซารีโอ|ໂຣຊາຣິໂອ
America/Shiprock|希普罗克|希普羅克|シップロック|십록|Шипрок|Шипрок|Шипрок|Σίπροκ|شيبروك|ชิปร็อก|ຊິບຣັອກ
America/Virgin|维尔京群岛|維京群島|ヴァージン諸島|버진아일랜드|Виргинские острова|Вирджински острови|Виргин аралдары|Παρθένοι Νήσοι|جزر العذراء|หมู่เกาะเวอร์จิน|ໝູ່ເກາະເວີຈິນ
Antarctica/South_Pole|南极点|南極點|南極点|남극점|Южный полюс|Южен полюс|Оңтүстік полюс|Νότιος Πόλος|القطب الجنوبي|ขั้วโลกใต้|ຂົ້ວໂລກໃຕ້
Asia/Chongqing|重庆|重慶|重慶|충칭|Чунцин|Чунцин|Чунцин|Τσονγκτσίνγκ|تشونغتشينغ|ฉงชิ่ง|ສົງສິງ
Asia/Chungking|重庆|重慶|重慶|충칭|Чунцин|Чунцин|Чунцин|Τσονγκτσίνγκ|تشونغتشينغ|ฉงชิ่ง|ສົງສິງ
Asia/Harbin|哈尔滨|哈爾濱|ハルビン|하얼빈|Харбин|Харбин|Харбин|Χαρμπίν|هاربين|ฮาร์บิน|ຮາບິນ
Asia/Kashgar|喀什|喀什|カシュガル|카슈가르|Кашгар|Кашгар|Қашғар|Κασγκάρ|كاشغر|คัชการ์|ຄັດສະກາ
Asia/Tel_Aviv|特拉维夫|特拉維夫|テルアビブ|텔아비브|Тель-Авив|Тел Авив|Тель-Авив|Τελ Αβίβ|تل أبيب|เทลอาวีฟ|ເທລອາວີບ
Atlantic/Jan_Mayen|扬马延岛|揚馬延島|ヤンマイエン島|얀마옌섬|Ян-Майен|Ян Майен|Ян-Майен|Γιαν Μαγιέν|يان ماين|ยานไมเอน|ຢານໄມເອນ
Australia/ACT|澳大利亚首都领地|澳洲首都領地|オーストラリア首都特別地域|오스트레일리아 수도 준주|Австралийская столичная территория|Австралийска столична територия|Австралия астаналық аумағы|Περιφέρεια Αυστραλιανής Πρωτεύουσας|إقليم العاصمة الأسترالية|ออสเตรเลียนแคพิทัลเทร์ริทอรี|ເຂດນະຄອນຫຼວງອອສເຕຣເລຍ
Australia/Canberra|堪培拉|坎培拉|キャンベラ|캔버라|Канберра|Канбера|Канберра|Καμπέρα|كانبرا|แคนเบอร์รา|ແຄນເບີຣາ
Australia/NSW|新南威尔士|新南威爾斯|ニューサウスウェールズ|뉴사우스웨일스|Новый Южный Уэльс|Нов Южен Уелс|Жаңа Оңтүстік Уэльс|Νέα Νότια Ουαλία|نيو ساوث ويلز|นิวเซาท์เวลส์|ນິວເຊົາເວວສ໌
Australia/North|北领地|北領地|ノーザンテリトリー|노던준주|Северная территория|Северна територия|Солтүстік аумақ|Βόρεια Επικράτεια|الإقليم الشمالي|นอร์เทิร์นเทร์ริทอรี|ເຂດພາກເໜືອ
Australia/Queensland|昆士兰|昆士蘭|クイーンズランド|퀸즐랜드|Квинсленд|Куинсланд|Квинсленд|Κουίνσλαντ|كوينزلاند|ควีนส์แลนด์|ຄວີນສແລນ
Australia/South|南澳大利亚|南澳洲|サウスオーストラリア|사우스오스트레일리아|Южная Австралия|Южна Австралия|Оңтүстік Австралия|Νότια Αυστραλία|جنوب أستراليا|เซาท์ออสเตรเลีย|ອອສເຕຣເລຍໃຕ້
Australia/Tasmania|塔斯马尼亚|塔斯馬尼亞|タスマニア|태즈메이니아|Тасмания|Тасмания|Тасмания|Τασμανία|تاسمانيا|แทสเมเนีย|ທັສເມເນຍ
Australia/Victoria|维多利亚|維多利亞|ビクトリア|빅토리아|Виктория|Виктория|Виктория|Βικτώρια|فيكتوريا|วิกตอเรีย|ວິກຕໍເຣຍ
Australia/West|西澳大利亚|西澳洲|西オーストラリア|웨스턴오스트레일리아|Западная Австралия|Западна Австралия|Батыс Австралия|Δυτική Αυστραλία|غرب أستراليا|เวสเทิร์นออสเตรเลีย|ອອສເຕຣເລຍຕາເວັນຕົກ
Australia/Yancowinna|扬科温纳|揚科溫納|ヤンコウィナ|양코위나|Янковинна|Янковина|Янковинна|Γιανκογουίνα|يانكوينا|แยนโควินนา|ແຢນໂຄວິນນາ
Europe/Belfast|贝尔法斯特|貝爾法斯特|ベルファスト|벨파스트|Белфаст|Белфаст|Белфаст|Μπέλφαστ|بلفاست|เบลฟาสต์|ເບລຟາສ
Europe/Tiraspol|蒂拉斯波尔|提拉斯浦|ティラスポリ|티라스폴|Тирасполь|Тираспол|Тирасполь|Τιρασπόλ|تيراسبول|ตีรัสปอล|ຕີຣັສໂປນ
Pacific/Samoa|萨摩亚|薩摩亞|サモア|사모아|Самоа|Самоа|Самоа|Σαμόα|ساموا|ซามัว|ຊາມົວ
Pacific/Yap|雅浦岛|雅浦島|ヤップ島|야프섬|Яп|Яп|Яп|Γιαπ|ياب|แยป|ແຢບ
`

/**
 * Turns the rows into a lookup by zone and language: `formerPlaces['America/Atka'].ru` is "Атка".
 * Without `trim`, the line breaks at both ends would add entries for an empty zone.
 */
const formerPlaces = Object.fromEntries(
  FORMER_PLACES.trim()
    .split('\n')
    .map((line) => line.split('|'))
    .map(([zone, ...names]) => [
      zone,
      Object.fromEntries(names.map((name, at) => [FORMER_LANGUAGES[at], name])),
    ]),
)

/** Zones of the same place, its former names among them. */
const samePlace = {}
// `_alias` lists the names of one zone, separated by spaces. An entry without it yields one empty
// string, which AREAS drops.
for (const { _alias } of Object.values(current('cldr-bcp47/bcp47/timezone.json').keyword.u.tz)) {
  const zones = (_alias ?? '').split(' ').filter((zone) => AREAS.test(zone))
  // The names of a place share one array, which also contains the zone that is looked up.
  for (const zone of zones) samePlace[zone] = zones
}

// A city's place in the list is its number in the appliances' cloud: new ones only ever follow at the end.
const zonesFile = join(target, 'cities/zones.json')
/**
 * The file is both input and output of this script. If it were deleted, the next run would sort
 * all zones afresh and so give them other numbers.
 */
const listedZones = existsSync(zonesFile) ? JSON.parse(readFileSync(zonesFile, 'utf8')) : []
/**
 * Listed zones keep their places even if the source no longer has them; only the new ones are
 * sorted. With B and A listed and D and C new, the result is B, A, C, D.
 */
const zones = [
  ...listedZones,
  ...Object.keys(samePlace)
    .filter((zone) => !listedZones.includes(zone))
    .sort(),
]

/**
 * Loads the table of a language once and returns a lookup from zone to city. `source` is one of
 * the two `require` functions, so a language without a file in that release stops the run.
 */
const cityIn = (source, language) => {
  const { zone: areas } = source(`cldr-dates-full/main/${language}/timeZoneNames.json`).main[language].dates
    .timeZoneNames
  // Zones can have two or three parts, and each part leads one level deeper into the table. A
  // missing level gives undefined, so that callers can go on to their next source.
  return (zone) => zone.split('/').reduce((area, part) => area?.[part], areas)?.exemplarCity
}

/**
 * The last resort is the zone's own name: "America/Fort_Wayne" gives "Fort Wayne", and
 * "ComodRivadavia" gives "Comodoro Rivadavia".
 */
const plainName = (zone) => zone.split('/').at(-1).replaceAll('_', ' ').replace('ComodR', 'Comodoro R')
const english = cityIn(current, 'en')
/**
 * Tries the zone's own entry, then that of another name of the same place, then the plain name.
 * Former places skip the second step, or Harbin could appear under the name of the city whose zone
 * it shares now.
 */
const englishName = (zone) =>
  english(zone) ??
  (formerPlaces[zone] ? undefined : samePlace[zone]?.map(english).find(Boolean)) ??
  plainName(zone)

mkdirSync(join(target, 'cities'), { recursive: true })
write('cities/zones', zones, true)
for (const language of CITY_LANGUAGES) {
  const now = cityIn(current, language)
  const then = cityIn(older, language)
  const cityName = (zone) => {
    // The order decides: names fixed above win over both releases, so Africa/Cairo is "Caire" in
    // French whatever the data says. The older release is only asked where the current one has no
    // entry.
    const known = KNOWN_CITIES[zone]?.[language] ?? formerPlaces[zone]?.[language] ?? now(zone) ?? then(zone)
    // A second name of the same place is translated like that place; a former zone's own place has its own name.
    const other = formerPlaces[zone] ? undefined : samePlace[zone]?.map(now).find(Boolean)
    // A place that has no translation at all appears under its English name, so no entry is left
    // empty.
    return known ?? other ?? englishName(zone)
  }
  // The names have no zone beside them: entry 5 of each language belongs to entry 5 of
  // `cities/zones`. All the files must therefore be written from the same `zones`.
  write(`cities/${language}`, zones.map(language === 'en' ? englishName : cityName), true)
}
