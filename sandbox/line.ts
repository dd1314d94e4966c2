import { connect, createServer, type AddressInfo, type Socket } from 'node:net'

/** A line from phones to the sandbox that can be lost as a radio is: nobody there hears a goodbye. */
export async function openLine(url: string) {
  const { port, protocol } = new URL(url)
  const phones = new Map<Socket, Socket>()
  const held: Socket[] = []
  let isSilent = false
  const server = createServer((phone) => {
    if (isSilent) return void held.push(phone.on('error', () => phone.destroy()).resume())
    const backend = connect(Number(port), '127.0.0.1')
    phones.set(phone, backend)
    phone.on('error', () => phone.destroy()).pipe(backend)
    backend.on('error', () => backend.destroy()).pipe(phone)
    phone.on('close', () => phones.delete(phone) && backend.destroy())
    backend.on('close', () => phone.destroy())
  })
  await new Promise<void>((open) => server.listen(0, '127.0.0.1', open))
  return {
    url: `${protocol}//localhost:${(server.address() as AddressInfo).port}`,
    /** Drops the phones' ends. The sandbox goes on writing into the others. */
    cut() {
      for (const [phone, backend] of phones) {
        phones.delete(phone)
        held.push(backend.unpipe(phone).resume())
        phone.unpipe(backend).destroy()
      }
    },
    /** Takes all that phones send, and answers nothing; what it has taken so is lost for good. */
    hush() {
      isSilent = true
      for (const [phone, backend] of phones) {
        phones.delete(phone)
        held.push(phone.unpipe(backend).resume(), backend.unpipe(phone).resume())
      }
    },
    speak: () => void (isSilent = false),
    close() {
      for (const socket of [...held, ...phones.keys(), ...phones.values()]) socket.destroy()
      server.close()
    },
  }
}
