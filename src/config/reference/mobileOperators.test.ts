import { data, getDeviceMobileNetworkName, getDeviceMobileNetworkOperator } from './mobileOperators'

test.each([
  ['460', '00', 'zh', '中国移动通信集团有限公司'],
  [460, 0, 'en', 'China Mobile'],
  ['460', '04', 'de', 'China Mobile'],
  ['460', '1', 'zh-Hant', '中国联合网络通信集团有限公司'],
  ['466', '11', 'en', 'Chunghwa Telecom'],
  ['455', '01', 'zh', '澳门电讯有限公司'],
  ['208', '01', 'zh', 'Orange S.A.'],
  ['460', '', 'zh', null],
  ['460', '77', 'zh', null],
  ['999', '01', 'en', null],
  [undefined, undefined, 'en', null],
])('the network %s-%s reads in "%s": %s', (mcc, mnc, language, name) => {
  expect(getDeviceMobileNetworkName({ mcc, mnc }, language)).toBe(name)
})

test('the table holds the networks of the whole world', () => {
  expect(getDeviceMobileNetworkOperator({ mcc: '454', mnc: '11' })).toEqual({
    brand: '',
    operator: 'China-Hong Kong Telecom',
    operatorName: { en: 'China-Hong Kong Telecom', zh: '中港通电讯有限公司' },
  })
  expect(Object.values(data).flatMap((own) => Object.keys(own)).length).toBeGreaterThan(2500)
})
