/*
 * Builds the four fallback guides once, while the module loads, each as a list of steps plus the
 * texts of those steps in 28 languages. A step holds only a key: PLACES turns it into a column,
 * TEXTS has a row for each language, and `guide` cuts a small table out of the two. The calls at
 * the bottom read both constants at once, so they must stay below them. correctProduct takes the
 * steps where a product's own guide is empty, and merges the texts into the product's tables.
 */
import { settings } from '../settings'
import type { GuideItem, IConfigDeviceTips, LanguageTables } from './types'

/** The texts mean: power on; power on and hold 5 seconds; flashes fast; press Start; hold 3 seconds; flashes slowly. */
const TEXTS: Record<string, [string, string, string, string, string, string]> = {
  zh: [
    '将设备接通电源',
    '接通电源，长按开关5秒',
    '确认指示灯快闪（1秒4次）',
    '点击开始按钮',
    '长按开关3秒',
    '确认指示灯慢闪（1秒1次）并持续闪烁',
  ],
  'zh-Hant': [
    '將設備接通電源',
    '接通電源，長按開關5秒',
    '確認指示燈快閃（1秒4次）',
    '點擊開始按鈕',
    '長按開關3秒',
    '確認指示燈慢閃（1秒1次）並持續閃爍',
  ],
  en: [
    'Power on',
    'Turn on the power and Long press the switch for 5 seconds',
    'Confirm that the indicator light flashes quickly (1 second 4 times)',
    'Click the "Start" button',
    'Long press the switch for 3 seconds',
    'Confirm that the indicator light flashes slowly (1 second 1 time) and keep flashing',
  ],
  de: [
    'Schalten Sie das Gerät ein',
    'Schalten Sie das Gerät ein und halten Sie den Schalter 5 Sekunden lang gedrückt',
    'Prüfen Sie, ob die Anzeige schnell blinkt (4-mal pro Sekunde)',
    'Tippen Sie auf „Starten“',
    'Halten Sie den Schalter 3 Sekunden lang gedrückt',
    'Prüfen Sie, ob die Anzeige dauerhaft langsam blinkt (1-mal pro Sekunde)',
  ],
  es: [
    'Encienda el dispositivo',
    'Encienda el dispositivo y mantenga pulsado el interruptor durante 5 segundos',
    'Compruebe que el indicador parpadea rápido (4 veces por segundo)',
    'Pulse el botón «Empezar»',
    'Mantenga pulsado el interruptor durante 3 segundos',
    'Compruebe que el indicador parpadea despacio (1 vez por segundo) y sin parar',
  ],
  fr: [
    'Mettez l’appareil sous tension',
    'Mettez l’appareil sous tension et appuyez sur l’interrupteur pendant 5 secondes',
    'Vérifiez que le voyant clignote vite (4 fois par seconde)',
    'Appuyez sur le bouton « Démarrer »',
    'Appuyez sur l’interrupteur pendant 3 secondes',
    'Vérifiez que le voyant clignote lentement (1 fois par seconde) et sans s’arrêter',
  ],
  ja: [
    '機器の電源を入れてください',
    '電源を入れ、スイッチを5秒間長押ししてください',
    'ランプが速く点滅している（1秒に4回）ことを確認してください',
    '「始める」ボタンをタップしてください',
    'スイッチを3秒間長押ししてください',
    'ランプがゆっくり（1秒に1回）点滅し続けていることを確認してください',
  ],
  ar: [
    'شغّل الجهاز',
    'شغّل الجهاز واضغط مطولاً على المفتاح لمدة 5 ثوانٍ',
    'تأكد من أن ضوء المؤشر يومض بسرعة (4 مرات في الثانية)',
    'اضغط على زر «بدء»',
    'اضغط مطولاً على المفتاح لمدة 3 ثوانٍ',
    'تأكد من أن ضوء المؤشر يومض ببطء (مرة واحدة في الثانية) ويستمر في الوميض',
  ],
  bg: [
    'Включете устройството',
    'Включете устройството и задръжте ключа за 5 секунди',
    'Уверете се, че индикаторът мига бързо (4 пъти в секунда)',
    'Докоснете бутона „Старт“',
    'Задръжте ключа за 3 секунди',
    'Уверете се, че индикаторът мига бавно (1 път в секунда) и продължава да мига',
  ],
  hr: [
    'Uključite uređaj',
    'Uključite uređaj i držite prekidač 5 sekundi',
    'Provjerite treperi li indikator brzo (4 puta u sekundi)',
    'Dodirnite gumb „Počni“',
    'Držite prekidač 3 sekunde',
    'Provjerite treperi li indikator sporo (1 put u sekundi) i bez prestanka',
  ],
  cs: [
    'Zapněte zařízení',
    'Zapněte zařízení a podržte spínač 5 sekund',
    'Ověřte, že kontrolka rychle bliká (4krát za sekundu)',
    'Klepněte na tlačítko „Začít“',
    'Podržte spínač 3 sekundy',
    'Ověřte, že kontrolka pomalu bliká (1krát za sekundu) a bliká dál',
  ],
  da: [
    'Tænd enheden',
    'Tænd enheden, og hold kontakten nede i 5 sekunder',
    'Kontrollér, at indikatoren blinker hurtigt (4 gange i sekundet)',
    'Tryk på knappen "Start"',
    'Hold kontakten nede i 3 sekunder',
    'Kontrollér, at indikatoren bliver ved med at blinke langsomt (1 gang i sekundet)',
  ],
  nl: [
    'Zet het apparaat aan',
    'Zet het apparaat aan en houd de schakelaar 5 seconden ingedrukt',
    'Controleer of het lampje snel knippert (4 keer per seconde)',
    'Tik op de knop ‘Beginnen’',
    'Houd de schakelaar 3 seconden ingedrukt',
    'Controleer of het lampje langzaam (1 keer per seconde) blijft knipperen',
  ],
  id: [
    'Nyalakan perangkat',
    'Nyalakan perangkat lalu tekan lama sakelar selama 5 detik',
    'Pastikan lampu indikator berkedip cepat (4 kali per detik)',
    'Ketuk tombol "Mulai"',
    'Tekan lama sakelar selama 3 detik',
    'Pastikan lampu indikator terus berkedip lambat (1 kali per detik)',
  ],
  hu: [
    'Kapcsolja be a készüléket',
    'Kapcsolja be a készüléket, és tartsa nyomva a kapcsolót 5 másodpercig',
    'Ellenőrizze, hogy a jelzőfény gyorsan villog (másodpercenként 4-szer)',
    'Koppintson az „Kezdés” gombra',
    'Tartsa nyomva a kapcsolót 3 másodpercig',
    'Ellenőrizze, hogy a jelzőfény folyamatosan, lassan villog (másodpercenként 1-szer)',
  ],
  el: [
    'Ενεργοποιήστε τη συσκευή',
    'Ενεργοποιήστε τη συσκευή και πατήστε παρατεταμένα τον διακόπτη για 5 δευτερόλεπτα',
    'Βεβαιωθείτε ότι η ενδεικτική λυχνία αναβοσβήνει γρήγορα (4 φορές το δευτερόλεπτο)',
    'Πατήστε το κουμπί «Έναρξη»',
    'Πατήστε παρατεταμένα τον διακόπτη για 3 δευτερόλεπτα',
    'Βεβαιωθείτε ότι η ενδεικτική λυχνία αναβοσβήνει αργά (1 φορά το δευτερόλεπτο) και συνεχόμενα',
  ],
  kk: [
    'Құрылғыны іске қосыңыз',
    'Құрылғыны іске қосып, ажыратқышты 5 секунд басып тұрыңыз',
    'Индикатордың жылдам жыпылықтайтынын тексеріңіз (секундына 4 рет)',
    '«Бастау» түймесін түртіңіз',
    'Ажыратқышты 3 секунд басып тұрыңыз',
    'Индикатордың баяу (секундына 1 рет) және тоқтаусыз жыпылықтайтынын тексеріңіз',
  ],
  ko: [
    '기기의 전원을 켜세요',
    '전원을 켜고 스위치를 5초간 길게 누르세요',
    '표시등이 빠르게 깜박이는지(1초에 4번) 확인하세요',
    '"시작" 버튼을 누르세요',
    '스위치를 3초간 길게 누르세요',
    '표시등이 느리게(1초에 1번) 계속 깜박이는지 확인하세요',
  ],
  lo: [
    'Power on',
    'ເປີດເຄື່ອງ ແລ້ວກົດປຸ່ມຄ້າງໄວ້ 5 ວິນາທີ',
    'ກວດເບິ່ງວ່າໄຟສັນຍານກະພິບໄວ (4 ເທື່ອຕໍ່ວິນາທີ)',
    'ແຕະປຸ່ມ "ເລີ່ມ"',
    'ກົດປຸ່ມຄ້າງໄວ້ 3 ວິນາທີ',
    'ກວດເບິ່ງວ່າໄຟສັນຍານກະພິບຊ້າ (1 ເທື່ອຕໍ່ວິນາທີ) ຢ່າງຕໍ່ເນື່ອງ',
  ],
  ms: [
    'Hidupkan peranti',
    'Hidupkan peranti dan tekan lama suis selama 5 saat',
    'Pastikan lampu penunjuk berkelip pantas (4 kali sesaat)',
    'Ketik butang "Mula"',
    'Tekan lama suis selama 3 saat',
    'Pastikan lampu penunjuk terus berkelip perlahan (1 kali sesaat)',
  ],
  ro: [
    'Porniți dispozitivul',
    'Porniți dispozitivul și țineți apăsat comutatorul timp de 5 secunde',
    'Verificați că indicatorul clipește rapid (de 4 ori pe secundă)',
    'Atingeți butonul „Începeți”',
    'Țineți apăsat comutatorul timp de 3 secunde',
    'Verificați că indicatorul clipește lent (o dată pe secundă) și continuu',
  ],
  pt: [
    'Ligue o dispositivo',
    'Ligue o dispositivo e mantenha o interruptor premido durante 5 segundos',
    'Confirme que a luz indicadora pisca rapidamente (4 vezes por segundo)',
    'Toque no botão "Começar"',
    'Mantenha o interruptor premido durante 3 segundos',
    'Confirme que a luz indicadora pisca lentamente (1 vez por segundo) e sem parar',
  ],
  pl: [
    'Włącz urządzenie',
    'Włącz urządzenie i przytrzymaj przełącznik przez 5 sekund',
    'Sprawdź, czy kontrolka miga szybko (4 razy na sekundę)',
    'Naciśnij przycisk „Zaczynamy”',
    'Przytrzymaj przełącznik przez 3 sekundy',
    'Sprawdź, czy kontrolka miga powoli (1 raz na sekundę) i nie przestaje',
  ],
  sv: [
    'Slå på enheten',
    'Slå på enheten och håll strömbrytaren intryckt i 5 sekunder',
    'Kontrollera att lampan blinkar snabbt (4 gånger per sekund)',
    'Tryck på knappen ”Starta”',
    'Håll strömbrytaren intryckt i 3 sekunder',
    'Kontrollera att lampan fortsätter att blinka långsamt (1 gång per sekund)',
  ],
  ru: [
    'Включите устройство',
    'Включите устройство и удерживайте выключатель 5 секунд',
    'Убедитесь, что индикатор быстро мигает (4 раза в секунду)',
    'Нажмите кнопку «Начать»',
    'Удерживайте выключатель 3 секунды',
    'Убедитесь, что индикатор медленно мигает (1 раз в секунду) и не перестаёт',
  ],
  th: [
    'เปิดเครื่อง',
    'เปิดเครื่องแล้วกดสวิตช์ค้างไว้ 5 วินาที',
    'ตรวจสอบว่าไฟแสดงสถานะกะพริบเร็ว (4 ครั้งต่อวินาที)',
    'แตะปุ่ม "เริ่ม"',
    'กดสวิตช์ค้างไว้ 3 วินาที',
    'ตรวจสอบว่าไฟแสดงสถานะกะพริบช้า (1 ครั้งต่อวินาที) อย่างต่อเนื่อง',
  ],
  vi: [
    'Bật nguồn thiết bị',
    'Bật nguồn và nhấn giữ công tắc trong 5 giây',
    'Kiểm tra đèn báo nhấp nháy nhanh (4 lần mỗi giây)',
    'Nhấn nút "Bắt đầu"',
    'Nhấn giữ công tắc trong 3 giây',
    'Kiểm tra đèn báo nhấp nháy chậm (1 lần mỗi giây) và liên tục',
  ],
  it: [
    'Accendi il dispositivo',
    'Accendi il dispositivo e tieni premuto l’interruttore per 5 secondi',
    'Verifica che la spia lampeggi velocemente (4 volte al secondo)',
    'Tocca il pulsante “Inizia”',
    'Tieni premuto l’interruttore per 3 secondi',
    'Verifica che la spia lampeggi lentamente (1 volta al secondo) e di continuo',
  ],
}

/** Index of each text in the rows of TEXTS. */
const PLACES: Record<string, number> = {
  COMMON_TEXT_1: 0,
  COMMON_TEXT_2: 1,
  COMMON_TEXT_3: 2,
  COMMON_TEXT_4: 3,
  COMMON_TEXT_5: 4,
  COMMON_TEXT_6: 5,
  COMMON_TEXT_7: 0,
}

/**
 * Turns steps into a guide that carries its own texts. For the steps COMMON_TEXT_5 and
 * COMMON_TEXT_6 the columns are 4 and 5, so the English table becomes "Long press the switch for 3
 * seconds" and the line about slow flashing, and the other 27 languages get the same two keys. The
 * return type makes `language` mandatory, which lets correctProduct merge it without a check.
 */
function guide(...content: GuideItem[]): Required<IConfigDeviceTips> {
  // A step names its text in `text` or in `title`, and `text` wins if it has both; the title would
  // then get no entry in the tables. The assertion hides a precondition: a step with neither would
  // be filed under the key "undefined", with no text behind it.
  const keys = content.map((item) => (item.text ?? item.title)!)
  // The outer keys are language codes as in TEXTS, including "zh-Hant", and the inner ones are
  // text keys. This is the shape that mergeLanguage expects, so a guide can be laid over the
  // tables of a product language by language.
  const language: LanguageTables = {}
  // Going through TEXTS rather than a list of languages means that a new row there reaches all
  // four guides by itself. The row needs its six texts in the same order as the others, since a
  // text is found by position alone.
  for (const [key, row] of Object.entries(TEXTS)) {
    // Only the keys of this guide are copied, so a product that lacks one guide doesn't receive
    // the texts of the rest. A key that PLACES doesn't know gives an undefined index and so an
    // undefined text, without an error: a new key needs its entry there first.
    language[key] = Object.fromEntries(keys.map((name) => [name, row[PLACES[name]]]))
  }
  // `content` is the array of the arguments itself, and correctProduct hands that same array to
  // each product that falls back on this guide. Treat the steps as read-only: a change to them for
  // one product would show in the others.
  return { content, language }
}

/** Guides for products that bring none of their own. */
export const commonWavecast = guide({ title: 'COMMON_TEXT_1', ...settings.commonGuide })
/**
 * The two steps use columns 4 and 5: hold the switch for 3 seconds, then wait for slow flashing,
 * once a second. The reset guide below asks for 5 seconds and fast flashing, four times a second,
 * so the keys of the two guides can't be exchanged.
 */
export const commonSoftAP = guide({ title: 'COMMON_TEXT_5' }, { title: 'COMMON_TEXT_6' })
/**
 * COMMON_TEXT_7 points to column 0 like COMMON_TEXT_1, so both guides say "Power on" under keys of
 * their own. The settings are spread last, here and in commonWavecast: a `title` or `text` in them
 * would take precedence over the key given here, and would then need an entry in PLACES.
 */
export const commonBTWifi = guide({ title: 'COMMON_TEXT_7', ...settings.commonGuide })
/**
 * These steps use `text` where the other guides use `title`; `guide` accepts both. With them the
 * four guides cover COMMON_TEXT_1 to COMMON_TEXT_7 without overlap, so a product that has no guide
 * at all ends up with seven guide texts in each language.
 */
export const commonRestDevice = guide(
  { text: 'COMMON_TEXT_2' },
  { text: 'COMMON_TEXT_3' },
  { text: 'COMMON_TEXT_4' },
)
