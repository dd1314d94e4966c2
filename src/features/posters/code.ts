import { pic, settings } from '@/settings'

/** The QR pictures that lead to the app. */
export const codeList = {
  test: pic('share/testUser.png'),
  acceptance: pic('share/uatUser.png'),
  production: pic('share/envUser.png'),
}

/** That of the environment which the app was built for. */
export const posterCode = (env = settings.env) =>
  ({ 1: codeList.test, 2: codeList.acceptance })[env] ?? codeList.production
