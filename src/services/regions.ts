import { locale } from '@/platform/locale'

export type ServiceKey = 'cn' | 'us' | 'eu'

const COUNTRIES: Record<ServiceKey, string> = {
  cn: 'CN',
  us: `
  AE AF AG AI AM AQ AR AS AU AW AZ BB BD BH BL BM BN BO BQ BR BS BT BZ CA CK CL CO CR CU CV CW DM DO
  EC FJ FK FM FO GD GE GF GL GP GS GT GU GY HK HN HT ID IL IN IQ IR JM JO JP KG KH KI KN KP KR KW KY
  KZ LA LB LC LK MF MH MM MN MO MP MQ MS MX MY NC NF NI NP NR NU NZ OM PA PE PF PG PH PK PM PN PR PS
  PW PY QA RE RU SA SB SG SH SJ SR SV SX SY TC TH TJ TK TL TM TO TT TV TW UM US UY UZ VC VE VG VI VN
  VU WF WS YE`,
  eu: `
  AD AL AO AT AX BA BE BF BG BI BJ BW BY CC CD CF CG CH CI CM CX CY CZ DE DJ DK DZ EE EG EH ER ES ET
  FI FR GA GB GG GH GI GM GN GQ GR GW HR HU IE IM IO IS IT JE KE KM LI LR LS LT LU LV LY MA MC MD ME
  MG MK ML MR MT MU MV MW MZ NA NE NG NL NO PL PT RO RS RW SC SD SE SI SK SL SM SN SO SS ST SZ TD TF
  TG TN TR TZ UA UG VA YT ZA ZM ZW`,
}

/** Upper-case country code to the region whose servers the country uses. */
export const serviceMap: Readonly<Record<string, ServiceKey>> = Object.fromEntries(
  Object.entries(COUNTRIES).flatMap(([region, codes]) =>
    codes
      .trim()
      .split(/\s+/)
      .map((code) => [code, region as ServiceKey]),
  ),
)

/** Also true for regions without an entry in `serviceMap`, such as Kosovo (XK). */
export const isCountry = (code?: string | null): code is string => /^[A-Z]{2}$/.test(code ?? '')

/**
 * The phone's country. Languages such as "en" and "es-419" name none: then it is China, whose dialling code the log-in
 * page also begins with.
 */
export function phoneCountry() {
  const { region } = locale.current()
  return isCountry(region) ? region : 'CN'
}

export const regionOf = (code: string): ServiceKey => serviceMap[code] ?? 'eu'
