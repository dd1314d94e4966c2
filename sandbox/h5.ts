import { colors } from '../src/styles/tokens'
import { Hono } from 'hono'
import { html, raw } from 'hono/html'

/** The web site whose pages open inside the app. Each area has its pages in `sandbox/h5/`. */
export const site = new Hono()

/** A page in the app's look, from a body of clean HTML. */
export const webPage = (title: string, body: string) =>
  html`<!doctype html>
    <html lang="zh-CN">
      <head>
        <meta charset="utf-8" />
        <meta name="viewport" content="width=device-width, initial-scale=1" />
        <title>${title}</title>
        <style>
          ${raw(style)}
        </style>
      </head>
      <body>
        ${raw(body)}
      </body>
    </html>`

const style = `
  * { box-sizing: border-box; }
  body { margin: 0; padding: 20px 16px 56px; color: ${colors.ink}; background: ${colors.white}; overflow-wrap: anywhere;
    font: 15px/1.8 'PingFang SC', 'Noto Sans SC', 'Noto Sans CJK SC', 'Microsoft YaHei', sans-serif; }
  h1 { margin: 0 0 16px; font-size: 22px; line-height: 1.4; }
  h2 { margin: 28px 0 6px; font-size: 17px; }
  p, ul, ol { margin: 0 0 10px; }
  ul, ol { padding-left: 1.5em; }
  small { color: ${colors.hint}; font-size: 12px; }
  a { color: ${colors.primary}; text-decoration: none; }
  table { width: 100%; border-collapse: collapse; font-size: 13px; line-height: 1.6; }
  th, td { padding: 8px; border: 1px solid ${colors.line}; text-align: left; }
  th { background: ${colors.page}; }
`
