import type { SportRecordDetail } from '@/api/sport'
import { failAs, Failure } from '@/host/failure'
import type { Position } from '@/host/map/types'
import { settings } from '@/settings'

async function get(address: string) {
  const reply = await fetch(address, { credentials: 'omit' }).catch(failAs('noAnswer'))
  if (!reply.ok) throw new Failure('noAnswer', `${reply.status}`)
  return reply
}

/** The record that the page's address names; null for an unknown one. */
export async function loadRecord(): Promise<SportRecordDetail | null> {
  const query = location.search.split('?')[1]
  if (!new URLSearchParams(query).get('recordId')) return null
  const path = '/api/qen-motion/api/sport-record/detailData'
  const reply = await get(`${settings.h5GatewayUrl}${path}?${query}`)
  return (await reply.json().catch(failAs('noAnswer')))?.data ?? null
}

/** A small map with both ends of a route, as an address within this page. */
export async function loadShareImage(ends: Position[]) {
  const places = ends.map(({ longitude, latitude }) => `${longitude},${latitude}`).join(';')
  const query = new URLSearchParams({
    zoom: '10',
    size: '750*300',
    markers: `mid,0xFF2E52,A:${places}`,
    key: settings.mapKey,
  })
  const reply = await get(`${settings.mapUrl}/v3/staticmap?${query}`)
  const bytes = await reply.arrayBuffer().catch(failAs('noAnswer'))
  return URL.createObjectURL(new Blob([bytes], { type: 'application/octet-stream' }))
}

/** To the page that embeds this one, whichever it is. */
export const tellParent = (message: object) => parent.postMessage(message, '*')

/** A picture of the site on which the page stands. */
export const sitePic = (name: string) => `${settings.h5movementURL}/img/${name}`
