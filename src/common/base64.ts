/** The UTF-8 text whose bytes a Base64 text carries; null when it is no Base64. */
export function fromBase64(text: string) {
  try {
    return new TextDecoder().decode(Uint8Array.from(atob(text), (byte) => byte.charCodeAt(0)))
  } catch (error) {
    if (error instanceof DOMException) return null
    throw error
  }
}
