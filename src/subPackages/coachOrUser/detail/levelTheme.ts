import type { Numeric } from '@/api/model'

const themes = [
  {
    ground: '#E6EEFD',
    header: 'rz',
    isDark: false,
    ring: 'radial-gradient(#E2EAFF, #65A1FF, #BFD2FF)',
  },
  {
    ground: '#FFEFD4',
    header: 'qy',
    isDark: false,
    ring: 'linear-gradient(163deg, #FCB45B, #F47C3C)',
  },
  {
    ground: '#170C00',
    header: 'j1',
    isDark: true,
    ring: 'linear-gradient(165deg, #F2C099, #FFEFB8)',
  },
  {
    ground: '#210613',
    header: 'j2',
    isDark: true,
    ring: 'linear-gradient(163deg, #FFD1DF, #B47FA0)',
  },
  {
    ground: '#080727',
    header: 'j3',
    isDark: true,
    ring: 'linear-gradient(172deg, #E8E7FC, #CEC5FB)',
  },
]

/** A level that isn't known has the highest one's ground, without its ring. */
export const levelTheme = (level?: Numeric) =>
  themes[Number(level) - 1] ?? { ...themes[4], ring: 'none' }
