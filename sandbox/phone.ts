import { networkInterfaces } from 'node:os'
import QRCode from 'qrcode'
import { certificateFor } from './certificate'
import { serve } from './serve'
import { web } from './server'

/**
 * `npm run phone`: the built app and its backend for a phone on the local network. Over HTTPS,
 * since only then does a browser give out position, camera and microphone.
 */
const ofHomeNetwork = (address: string) => Number(address.startsWith('192.168.'))

/** Containers and tunnels have addresses too: the likeliest comes first. */
const addresses = process.env.HOST
  ? [process.env.HOST]
  : Object.values(networkInterfaces())
      .flatMap((adapters) => adapters ?? [])
      .filter(({ family, internal }) => family === 'IPv4' && !internal)
      .map(({ address }) => address)
      .sort((a, b) => ofHomeNetwork(b) - ofHomeNetwork(a))

if (!addresses.length) {
  console.error('This machine is on no network. Join the one that the phone is on.')
  process.exit(1)
}

const hosts = ['localhost', '127.0.0.1', ...addresses]
const certificate = await certificateFor(hosts, '.cache/certificate.json')
web.get('/sorvek.crt', (context) =>
  context.body(certificate.authority, 200, { 'Content-Type': 'application/x-x509-ca-cert' }),
)

const here = await serve({ host: '0.0.0.0', certificate, app: 'dist' })
const [first, ...others] = addresses.map((address) => here.replace('localhost', address))

console.log(`
${await QRCode.toString(first, { type: 'terminal', small: true })}
  On the phone        ${[first, ...others].join('/\n                      ')}/
  Its certificate     ${first}/sorvek.crt
  On this machine     ${here}/device.html   (SMS codes, and the other side's hand)

  The phone warns of the certificate, which was made here: go on to the site.
  For the home screen, and for chat on an iPhone, install and trust it.
`)
