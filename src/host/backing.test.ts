// @vitest-environment happy-dom
import { afterEach, expect, it, vi } from 'vitest'

vi.mock('virtual:pages', () => ({ default: {} }))

const iPhone = 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) Mobile/15E148'
const android = 'Mozilla/5.0 (Linux; Android 10; K) Mobile'
const mac = 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)'
const linux = 'Mozilla/5.0 (X11; Linux x86_64)'

const network = { hostname: '192.168.1.20' }

function openIn(
  userAgent: string,
  {
    maxTouchPoints = 5,
    pointer = 'coarse',
    search = '',
    hostname = 'localhost',
    framed = false,
  } = {},
) {
  vi.resetModules()
  vi.stubGlobal('matchMedia', (query: string) => ({ matches: query === `(pointer: ${pointer})` }))
  vi.stubGlobal('navigator', { userAgent, maxTouchPoints })
  vi.stubGlobal('location', { search, hostname })
  vi.stubGlobal('top', framed ? {} : self)
}

afterEach(() => {
  vi.unstubAllEnvs()
  vi.unstubAllGlobals()
  vi.restoreAllMocks()
})

it.each([
  ['an iPhone', iPhone, {}, true],
  ['an Android phone', android, {}, true],
  ['an iPhone that asks for desktop sites', mac, {}, true],
  ['a Mac', mac, { maxTouchPoints: 0 }, false],
  ['an Android tablet that asks for desktop sites', linux, {}, true],
  ['a laptop with a touch screen', 'Mozilla/5.0 (Windows NT 10.0; Win64; x64)', {}, false],
  ['a Linux laptop with a touch screen', linux, { pointer: 'fine' }, false],
  ['the phone frame on a phone', android, { framed: true }, false],
  ['a phone that chooses the simulation', iPhone, { search: '?phone=simulated' }, false],
  // Anybody on the network can send these.
  [
    'a phone that a link tells to simulate one',
    iPhone,
    { ...network, search: '?phone=simulated' },
    true,
  ],
  ['a phone on which a web page shows the app', android, { ...network, framed: true }, true],
  ['a laptop on the network', mac, { ...network, maxTouchPoints: 0 }, false],
])('%s is a real phone or not', async (_, userAgent, how, isReal) => {
  openIn(userAgent, how)
  expect((await import('./backing')).isRealPhone).toBe(isReal)
})

it("takes no link's word for it in a build for another backend", async () => {
  vi.stubEnv('VITE_API_URL', 'https://backend.test')
  openIn(iPhone, { search: '?phone=simulated' })
  expect((await import('./backing')).isRealPhone).toBe(true)
})

it('tells a real backend nothing made up, on a desk either', async () => {
  vi.stubEnv('VITE_API_URL', 'https://backend.test')
  openIn(mac, { maxTouchPoints: 0 })
  expect((await import('./backing')).isRealPhone).toBe(true)
  await expect((await import('./bluetooth')).openAdapter()).rejects.toThrow('denied')
  const { barePointName: name, placesNear } = await import('./places')
  expect(placesNear({ latitude: 31.2, longitude: 121.5 })).toMatchObject([{ name, distance: 0 }])
})

it.each([
  ['400-800-2026', 'tel:4008002026'],
  ['+86 138 0013 8001', 'tel:+8613800138001'],
  ['**21*13900000000#', 'tel:2113900000000'],
])('a real phone dials %s as a number and as nothing else', async (number, link) => {
  // Also where a link has the rest of the phone simulated.
  openIn(android, { search: '?phone=simulated' })
  const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
  ;(await import('./calls')).dial(number)
  expect(click.mock.contexts.map((tapped) => (tapped as Element).getAttribute('href'))).toEqual([
    link,
  ])
})

it.each([
  [android, '31.2', 'geo:31.2,121.5?q=31.2,121.5(A%26B%EF%BC%881%EF%BC%89)'],
  [iPhone, '31.2', 'maps://?ll=31.2,121.5&q=A%26B%EF%BC%881%EF%BC%89'],
  [android, '', undefined],
])(
  'a real phone hands its map app a place, if there is one (%#)',
  async (phone, latitude, link) => {
    openIn(phone)
    const click = vi.spyOn(HTMLAnchorElement.prototype, 'click').mockReturnValue()
    await (await import('./mapApp')).openLocation({ latitude, longitude: 121.5, name: 'A&B(1)' })
    expect((click.mock.contexts[0] as Element | undefined)?.getAttribute('href')).toBe(link)
  },
)
