import type { Device } from '../device'
import type { Facility } from '../frame/control'
import { getStored } from '../storage'

/** No page shows a reading, so what the app has stored stands here, the latest first. */
const latest = <Row>(rows: readonly Row[] | '') => (rows || []).slice(-5).reverse()
const resistance = (ohms: number) => (ohms ? `${ohms} Ω` : '无阻抗')
const unused = (device: Device) =>
  device.stepOnScale ? undefined : '应用还没有用过蓝牙，请先打开「搜索体脂秤」'

export default {
  area: 'health',
  controls: [
    { label: '蓝牙', choice: 'bluetooth', names: { on: '开', off: '关', denied: '未授权' } },
    {
      label: '体脂秤',
      choice: 'scale',
      names: { connectable: '可连接', ca20: 'CA20 广播', c0: 'C0 广播', off: '关机' },
    },
    { label: '评估表的设备', choice: 'equipment', names: { near: '在附近', away: '不在' } },
    {
      label: '连接结果',
      choice: 'connecting',
      names: { succeeds: '成功', timesOut: '超时', fails: '失败' },
    },
    { label: '上秤方式', choice: 'feet', names: { bare: '光脚', socks: '穿袜（无阻抗）' } },
    {
      label: '站上秤（5–180 kg）',
      example: '65.4',
      act: (device, kg) => device.stepOnScale?.(Number(kg)),
      hindrance(device, kg) {
        if (!(Number(kg) >= 5 && Number(kg) <= 180)) return '请输入 5 到 180 之间的体重'
        if (device.scale === 'off') return '体脂秤已关机'
        return unused(device)
      },
    },
    { label: '断开蓝牙连接', act: (device) => device.dropConnections?.(), hindrance: unused },
    {
      label: '最近一次称重',
      lines: () =>
        (getStored('db_last_data') || { fat_data: [] }).fat_data
          .filter(({ fat_data }) => fat_data !== '未知')
          .map(({ fat_name, fat_data }) => `${fat_name} ${fat_data}`),
    },
    {
      label: '已保存的读数',
      lines: () =>
        latest(getStored('db_list_data')).map(
          ({ date, weight, ResL }) => `${date} · ${weight} kg · ${resistance(ResL)}`,
        ),
    },
    {
      label: '待上传（相差超过 2.5 kg）',
      lines: () =>
        latest(getStored('db_off_line_data')).map(
          ({ MeasureTime, Weight, Resis }) =>
            `${MeasureTime} · ${Weight} kg · ${resistance(Resis)}`,
        ),
    },
  ],
} satisfies Facility
