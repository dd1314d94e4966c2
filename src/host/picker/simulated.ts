import type { Component } from 'vue'
import { ignoreFailure } from '../failure'
import { extensionOf, keepFile, readFile } from '../files'
import { chooseAction, showLoading, toast } from '../overlays'
import { visitScreen } from '../pageOverlay'
import { requestPermissions } from '../permissions'
import type { Source, Wish } from '../picker'
import AlbumScreen from './AlbumScreen.vue'
import CameraScreen from './CameraScreen.vue'
import { photos, videos, type Shot } from './shots'

const doors = {
  camera: { action: '拍摄', permission: 'camera', refusal: '未获得相机权限，请在系统设置中开启' },
  album: {
    action: '从相册选择',
    permission: 'photoLibrary',
    refusal: '未获得相册权限，请在系统设置中开启',
  },
}

/** Where the user wants to go and the app may; undefined for nowhere. */
async function chooseSource(sources: Source[]): Promise<Source | undefined> {
  const offered = (['camera', 'album'] as const).filter((source) => sources.includes(source))
  const index = offered.length > 1 ? await chooseAction(offered.map((to) => doors[to].action)) : 0
  const source = offered[index]
  if (!source) return undefined
  const answer = await requestPermissions([doors[source].permission]).catch(ignoreFailure)
  return answer?.granted.length ? source : void toast(doors[source].refusal)
}

const visit = async (card: Component, props?: Record<string, unknown>) =>
  (await visitScreen<Shot[]>(card, props)) ?? []

const asFile = async ({ address }: Shot) => keepFile(await readFile(address), extensionOf(address))

export async function pickPictures({ count, sources }: Wish): Promise<string[]> {
  const source = await chooseSource(sources)
  if (!source) return []
  const shots = await (source === 'album'
    ? visit(AlbumScreen, { shots: photos, count })
    : visit(CameraScreen))
  return Promise.all(shots.map(asFile))
}

export async function pickVideo(): Promise<string[]> {
  if (!(await chooseSource(['album']))) return []
  const shots = await visit(AlbumScreen, { shots: videos, count: 1 })
  return Promise.all(shots.map(asFile)).finally(showLoading('正在准备视频'))
}
