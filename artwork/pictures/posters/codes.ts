import QRCode from 'qrcode'
import { appIcon } from '../../brand'
import { picture } from '../../kinds'
import { ink, white } from '../../palette'
import { box, shape } from '../../parts'

const size = 400

/** A QR code with the app's icon in its middle. Its cells are whole pixels, and so stay sharp. */
function code(address: string) {
  const { modules } = QRCode.create(address, { errorCorrectionLevel: 'Q' })
  const cell = Math.floor(size / (modules.size + 4))
  const margin = Math.floor((size - cell * modules.size) / 2)
  const at = (place: number) => margin + place * cell
  const cells = [...modules.data].map((isDark, index) =>
    isDark
      ? `M${at(index % modules.size)} ${at(Math.floor(index / modules.size))}h${cell}v${cell}h-${cell}z`
      : '',
  )
  return picture(
    size,
    size,
    box(0, 0, size, size, { fill: white }),
    shape(cells.join(''), ink),
    box(162, 162, 76, 76, { fill: white, radius: 18 }),
    appIcon(200, 200, 62),
  )
}

/** The codes on posters, by environment. */
export default {
  'sorvek/share/testUser.png': code('https://test.sorvek.example'),
  'sorvek/share/uatUser.png': code('https://uat.sorvek.example'),
  'sorvek/share/envUser.png': code(process.env.POSTER_CODE_URL ?? 'https://sorvek.example'),
}
