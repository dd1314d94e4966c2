import { clip } from '../../world/clips'
import { portrait } from '../../world/people'
import { gym } from '../../world/places'
import { post } from '../../world/posts'

/** What the owner of the simulated phone has photographed, the newest first. */
const roll = [
  ...['run-a', 'meal-a', 'gear-a', 'yoga-b'].map(post),
  gym('album-1'),
  portrait('album-1', 'female'),
  ...['ride-c', 'meal-d', 'walk-e', 'gear-f', 'meal-g'].map(post),
  gym('album-2'),
  ...['yoga-h', 'gear-i'].map(post),
  portrait('album-2', 'male'),
  ...['run-j', 'meal-k', 'ride-l'].map(post),
  gym('album-3'),
  ...['gear-m', 'walk-n', 'meal-o', 'yoga-p', 'run-q'].map(post),
]

/** And filmed: each with its first frame. */
const films = ['run-album', 'strength-album', 'yoga-album', 'boxing-album'].flatMap((seed, index) =>
  ['mp4', 'jpg'].map((ending) => [`sorvek/phone/videos/${index + 1}.${ending}`, clip(seed, 2 / 3)]),
)

export default {
  ...Object.fromEntries(films),
  ...Object.fromEntries(roll.map((photo, index) => [`sorvek/phone/album/${index + 1}.jpg`, photo])),
  'sorvek/phone/camera/back.jpg': post('yoga-outside'),
  'sorvek/phone/camera/front.jpg': portrait('selfie', 'female'),
}
