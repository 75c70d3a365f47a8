/*
 * Covers the merge rules on small inputs first, then the configuration as the app ships it, asked
 * through the functions of templateAccess. A changed switch in the app's document therefore shows
 * up in the last test.
 */
import * as access from './templateAccess'
import { buildTemplateConfig, deepMerge, getTemplateConfig, rawTemplateConfig } from './templateConfig'

// The angle brackets show in a result that the text went through the translation. Jest runs this
// before the imports above.
jest.mock('./i18n/translate', () => ({ translateIfKey: (key: string) => `<${key}>` }))

test('maps are merged, everything else is replaced whole', () => {
  // `kept` is a map that meets a number and survives; `none` is null, which is no map, and is
  // replaced.
  const target = { map: { a: 1, b: [1, 2] }, kept: { x: 1 }, none: null as any }
  expect(deepMerge(target, { map: { b: [3] }, kept: 5, none: { y: 1 } })).toEqual({
    map: { a: 1, b: [3] },
    kept: { x: 1 },
    none: { y: 1 },
  })
})

test('texts that a language lacks are taken from Chinese, and an empty text becomes a space', () => {
  const { language } = buildTemplateConfig({
    app: { name: '小满' },
    supportLanguages: [{ key: 'ja' }, { key: 'de' }],
    language: { zh: { APP_NAME: '小满', HINT: '' }, ja: { APP_NAME: 'みちる' } },
  })
  // `LOGIN_TITLE` comes from the framework's defaults, which insert the app's name. "en" gets a
  // table although it is not among the supported languages.
  const zh = { APP_NAME: '小满', HINT: ' ', LOGIN_TITLE: '小满' }
  expect(language).toEqual({ zh, en: zh, de: zh, ja: { ...zh, APP_NAME: 'みちる' } })
})

test('the shipped configuration has the right features switched on', () => {
  expect(access.getAppName('zh-Hant')).toBe('TAVEMI塔维米')
  expect(access.getSecondAreaDefaultName()).toBe('<FULL_HOME>')
  expect(access.getFirstAreaDefaultName()).toBe('<MY_HOME>')
  expect(access.getAllAppIDInfos().map(({ platform }) => platform)).toEqual(['android', 'ios'])
  // Calls each yes-or-no function by the pattern of its name, without arguments. The names with
  // "SupportNotice" are left out: one returns a list and the other needs an id.
  const flags = Object.entries(access).flatMap(([name, ask]) =>
    /^(get.*Support(?!Notice)|support|haveSupport|highLevel)/.test(name) && (ask as () => unknown)() === true
      ? [name]
      : [],
  )
  expect(flags.sort()).toEqual([
    'getFirstAreaSupport',
    'getSceneSupport',
    'getSecondAreaSupport',
    'getSupportNotificationCenter',
    'haveSupportWallet',
    'highLevelThanNormalLogin',
    'supportWechatBind',
    'supportsWechatLogin',
  ])
  // The merge must not have written into the app's own document.
  expect(rawTemplateConfig.login).not.toBe(getTemplateConfig().login)
  expect(rawTemplateConfig.language).toEqual({ zh: { APP_NAME: 'TAVEMI塔维米' } })
})
