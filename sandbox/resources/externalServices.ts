import { randomBytes } from 'node:crypto'
import settings from '../../settings/sandbox.json' with { type: 'json' }
import { DEMO_PHONE, type Provider } from '../accounts.ts'
import { plain, type Resource, readBody } from '../http.ts'
import type { Language } from '../language.ts'
import type { World } from '../world.ts'
import { pictureAddress } from './pictures.ts'

/** A person with an account at another service; `id` is that service's id for them. */
interface Person {
  id: string
  /** Only phones in this language offer the person. */
  speaks?: Language
  name: string
  note: string
  openid?: string
  sex?: number
  picture?: string
  email?: string
}

const sunny = { id: 'google-sunny', name: 'Sunny', note: 'sunny@example.com', email: 'sunny@example.com' }

const PEOPLE: Record<Provider, Person[]> = {
  wechat: [
    {
      id: 'wx-union-papa',
      speaks: 'zh',
      openid: 'wx-open-papa',
      name: '小满爸爸',
      note: '已绑定手机号',
      sex: 1,
      picture: '/pictures/papa.png',
    },
    {
      id: 'wx-union-sunny',
      speaks: 'zh',
      openid: 'wx-open-sunny',
      name: '晴天妈妈',
      note: '还没有绑定手机号',
      sex: 2,
      picture: '/pictures/sunny.png',
    },
    {
      id: 'wx-union-dad',
      speaks: 'en',
      openid: 'wx-open-dad',
      name: "Lily's dad",
      note: 'Has a phone number',
      sex: 1,
      picture: '/pictures/dad.png',
    },
    {
      id: 'wx-union-sunshine',
      speaks: 'en',
      openid: 'wx-open-sunshine',
      name: 'Sunny',
      note: 'Has no phone number yet',
      sex: 2,
      picture: '/pictures/sunny.png',
    },
  ],
  google: [
    {
      id: 'google-papa',
      speaks: 'zh',
      name: 'Papa Xiaoman',
      note: 'papa@example.com',
      email: 'papa@example.com',
    },
    { id: 'google-dad', speaks: 'en', name: "Lily's dad", note: 'dad@example.com', email: 'dad@example.com' },
    sunny,
  ],
  apple: [{ ...sunny, id: 'apple-sunny' }],
}

const secret = () => randomBytes(16).toString('hex')

/** The codes and tokens that the other services have handed out, with the person that each stands for. */
class Grants {
  readonly codes = new Map<string, Person>()
  readonly tokens = new Map<string, { provider: Provider; person: Person }>()

  give(provider: Provider, person: Person) {
    const token = secret()
    this.tokens.set(token, { provider, person })
    return token
  }
}

const grants = (world: World) => world.slice('grants', () => new Grants())

/** The person's id for a log-in with an external account; undefined when its provider didn't hand out the token. */
export function personId(world: World, body: { thirdType: string; token?: string; tokenIdentity?: string }) {
  const grant = grants(world).tokens.get(body.tokenIdentity ?? body.token ?? '')
  return grant?.provider === body.thirdType ? grant?.person.id : undefined
}

/** The carrier of the phone's SIM card. The simulated phone has none until one is inserted. */
class Carrier {
  /** The SIM card's number with its prefix; '' without a card. */
  sim = ''
  private readonly tokens = new Map<string, string>()

  insert(mobile = `+86${DEMO_PHONE}`) {
    this.sim = mobile
  }

  give() {
    const token = secret()
    this.tokens.set(token, this.sim)
    return token
  }

  /** The number that a token stands for; each token works once. */
  redeem(token: string) {
    const mobile = this.tokens.get(token)
    this.tokens.delete(token)
    return mobile
  }
}

export const carrier = (world: World) => world.slice('carrier', () => new Carrier())

interface SentText {
  by: 'wechat' | 'sms'
  text: string
}

/** Texts that were sent to friends, the newest last. */
export const texts = (world: World) => world.slice('texts', (): SentText[] => [])

/** Simulates WeChat, Google, Apple and the carrier as far as the app needs them. */
export const externalServices: Resource = (app, world) => {
  app.post('/parties/texts', async (c) => {
    const { by, text } = await readBody(c)
    texts(world()).push({ by, text: String(text) })
    return plain(c, {})
  })

  app.get('/parties/carrier/sim', (c) => {
    const { sim } = carrier(world())
    if (!sim) return c.body(null, 204)
    return plain(c, {
      number: sim.slice(-11).replace(/^(...)....(.*)$/, '$1****$2'),
      operator: '天翼账号提供认证服务',
    })
  })

  app.post('/parties/carrier/token', (c) =>
    carrier(world()).sim ? plain(c, { token: carrier(world()).give() }) : c.body(null, 204),
  )

  app.get('/parties/:provider/people', (c) => {
    const people = PEOPLE[c.req.param('provider') as Provider]
    if (!people) return c.notFound()
    const here = people.filter(({ speaks }) => !speaks || speaks === c.get('language'))
    return plain(
      c,
      here.map(({ id, name, note }) => ({ id, name, note })),
    )
  })

  app.post('/parties/:provider/grant', async (c) => {
    const provider = c.req.param('provider') as Provider
    const body = await readBody(c)
    const person = PEOPLE[provider]?.find(({ id }) => id === body.person)
    if (!person) return c.notFound()
    const allGrants = grants(world())
    if (provider === 'wechat') {
      if (body.appid !== settings.wechat.appID) return plain(c, {}, 403)
      const code = secret()
      allGrants.codes.set(code, person)
      return plain(c, { code })
    }
    const token = allGrants.give(provider, person)
    const { id, name, email } = person
    return plain(
      c,
      provider === 'google'
        ? { idToken: token, user: { id, name, email, photo: null } }
        : {
            user: id,
            fullName: { givenName: name, familyName: null },
            email,
            authorizationCode: secret(),
            identityToken: token,
          },
    )
  })

  // WeChat's own web API
  app.get('/sns/oauth2/access_token', (c) => {
    const { appid, secret: given, code = '' } = c.req.query()
    const allGrants = grants(world())
    const person = allGrants.codes.get(code)
    if (appid !== settings.wechat.appID || given !== settings.wechat.secret) {
      return plain(c, { errcode: 40125, errmsg: 'invalid appsecret' })
    }
    if (!person) return plain(c, { errcode: 40029, errmsg: 'invalid code' })
    allGrants.codes.delete(code)
    return plain(c, {
      access_token: allGrants.give('wechat', person),
      expires_in: 7200,
      openid: person.openid,
      scope: 'snsapi_userinfo',
    })
  })

  app.get('/sns/userinfo', (c) => {
    const person = grants(world()).tokens.get(c.req.query('access_token') ?? '')?.person
    if (!person || person.openid !== c.req.query('openid')) {
      return plain(c, { errcode: 40001, errmsg: 'invalid credential' })
    }
    const { openid, id, name, sex, picture = '' } = person
    return plain(c, { openid, unionid: id, nickname: name, sex, headimgurl: pictureAddress(c, picture) })
  })
}
