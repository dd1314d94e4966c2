import { existsSync, readdirSync, readFileSync } from 'node:fs'
import postcss, { type Plugin, type Root, type Rule } from 'postcss'
import { vantPxToRem } from './rpx.ts'

const vant = `${import.meta.dirname}/../node_modules/vant/es`

const onRoot = (css: Root, visit: (rule: Rule) => unknown) =>
  css.walkRules(/^:root/, (rule) => void visit(rule))

/** Variable → its value on the root. */
function declaredIn(paths: string[]) {
  const values = new Map<string, string>()
  for (const path of paths) {
    onRoot(postcss.parse(readFileSync(path, 'utf8')), (rule) =>
      rule.walkDecls(/^--van-/, ({ prop, value }) => void values.set(prop, value)),
    )
  }
  return values
}

const variable = /var\((--van-[\w-]+)\)/g

/**
 * Vant's controls declare their variables on the document's root. So the first page with a picker
 * would have the browser work out the styles of all open pages anew, in the middle of the push.
 * What a control declares goes where it is read instead: `var(--van-picker-toolbar-height, .88rem)`.
 * Vant also hides what has the focus, which is the app's own to show.
 */
export function vantDefaults(): Plugin {
  const controls = readdirSync(vant).map((control) => `${vant}/${control}/index.css`)
  const ofControls = declaredIn(controls.filter((path) => existsSync(path)))
  const all = new Map([...declaredIn([`${vant}/style/base.css`]), ...ofControls])
  /** As the root would have it, where the app's own theme doesn't reach. */
  const resolved = (value: string): string =>
    value.replace(variable, (use, name: string) => (all.has(name) ? resolved(all.get(name)!) : use))

  return {
    postcssPlugin: 'vant-defaults',
    Once(css) {
      const isControl = /\/vant\/es\/(?!style\/)/.test(css.source?.input.file ?? '')
      if (isControl) onRoot(css, (rule) => rule.remove())
      css.walkRules(/\[class\*=['"]?van-['"]?\]:focus$/, (rule) => void rule.remove())
      css.walkDecls((declaration) => {
        declaration.value = declaration.value.replace(variable, (use, name: string) => {
          const value = ofControls.get(name)
          return value ? `var(${name}, ${vantPxToRem(resolved(value))})` : use
        })
      })
    },
  }
}
