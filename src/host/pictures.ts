/** Ms after which a browser has given up a picture that nobody wants any more. */
const givenUp = 100

/** Asked for again at once, a picture would go on waiting for what is under way already. */
function loadAnew(isMissing: (picture: HTMLImageElement) => boolean) {
  const missing = [...document.querySelectorAll('img')]
    .filter((picture) => picture.src && isMissing(picture))
    .map((picture) => ({ picture, src: picture.src }))
  for (const { picture } of missing) picture.removeAttribute('src')
  setTimeout(() => {
    for (const { picture, src } of missing) if (!picture.hasAttribute('src')) picture.src = src
  }, givenUp)
}

/** A browser never asks again for a picture that didn't come. */
export const loadLostPictures = () =>
  loadAnew(({ complete, naturalWidth }) => complete && !naturalWidth)

/** Asked for anew, they stand behind all calls. */
export const loadStuckPictures = () => loadAnew(({ complete }) => !complete)
