/** Turns character references back into what they stand for, once. The result is not clean HTML. */
export const decodeReferences = (text: string) =>
  new DOMParser().parseFromString(text.replaceAll('<', '&lt;'), 'text/html').body.textContent ?? ''
