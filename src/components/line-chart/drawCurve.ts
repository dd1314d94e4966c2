import {
  CategoryScale,
  Chart,
  Filler,
  LinearScale,
  LineController,
  LineElement,
  PointElement,
  Tooltip,
  type ScriptableContext,
} from 'chart.js'
import { colors } from '@/styles/tokens'

Chart.register(
  LineController,
  LineElement,
  PointElement,
  CategoryScale,
  LinearScale,
  Filler,
  Tooltip,
)

export interface Curve {
  /** What the values are. */
  name: string
  /** One for each value, along the lower edge. */
  labels: string[]
  values: number[]
  /** The units of the labels and of the values. */
  xTitle?: string
  yTitle?: string
}

function fading({ chart: { ctx, chartArea } }: ScriptableContext<'line'>) {
  // The first look comes before the layout.
  if (!chartArea) return colors.white
  const gradient = ctx.createLinearGradient(0, chartArea.top, 0, chartArea.bottom)
  gradient.addColorStop(0, `${colors.primary}66`)
  gradient.addColorStop(1, `${colors.white}00`)
  return gradient
}

const quiet = { color: colors.hint, font: { size: 10 } }

export const drawCurve = (
  canvas: HTMLCanvasElement,
  { name, labels, values, xTitle = '', yTitle = '' }: Curve,
) =>
  new Chart(canvas, {
    type: 'line',
    data: {
      labels: [...labels],
      datasets: [
        {
          data: [...values],
          cubicInterpolationMode: 'monotone',
          borderColor: colors.primary,
          borderWidth: 3,
          borderCapStyle: 'round',
          fill: true,
          backgroundColor: fading,
          pointRadius: 0,
          pointHoverRadius: 4,
          pointHoverBackgroundColor: colors.white,
          pointHoverBorderWidth: 2,
        },
      ],
    },
    options: {
      animation: false,
      maintainAspectRatio: false,
      interaction: { mode: 'index', intersect: false },
      scales: {
        x: {
          title: { ...quiet, display: Boolean(xTitle), text: xTitle, align: 'end', padding: 0 },
          ticks: { ...quiet, maxTicksLimit: 7, maxRotation: 0, padding: 8 },
          grid: { display: false, drawTicks: false },
          border: { color: colors.edge },
        },
        y: {
          beginAtZero: true,
          ticks: {
            ...quiet,
            maxTicksLimit: 5,
            padding: 8,
            callback: (value, index, all) =>
              index === all.length - 1 ? `${value} ${yTitle}`.trim() : value,
          },
          grid: { color: colors.line, drawTicks: false },
          border: { display: false, dash: [3, 3] },
        },
      },
      plugins: {
        tooltip: {
          displayColors: false,
          backgroundColor: colors.night,
          padding: 8,
          callbacks: {
            title: ([{ label }]) => `${label || 0} ${xTitle}`,
            label: ({ formattedValue }) => `${name} ${formattedValue} ${yTitle}`,
          },
        },
      },
    },
  })
