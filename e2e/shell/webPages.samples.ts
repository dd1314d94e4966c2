import { protocolList } from '../../sandbox/world/account/protocols.ts'
import type { Samples } from '../samples.ts'

export default {
  'pages/webView/webview': () => ({
    url: `agreement/index/index.html?type=${protocolList()[0].id}`,
  }),
} satisfies Samples
