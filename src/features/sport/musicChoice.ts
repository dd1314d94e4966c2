import type { MoveType, SportMusicItem, WorkoutMusic } from '@/api/sport'
import { getStored, setStored } from '@/host/storage'

/** The piece that accompanies a sport, until the user or the end of a workout takes it back. */
export type MusicChoice = Omit<SportMusicItem, 'id'> & { musicId: string }

/** What a live page publishes for the picker above it. */
export interface PlaysMusic {
  /** Plays the stored choice, or falls silent without one. */
  readonly getMusic: () => void
  /** Sets the cover turning. */
  readonly Picturerotation: () => void
}

/** Without a sport the digit is 0: the plain key is the course editor's. */
const keyOf = (moveType?: MoveType) => `SportsMusic${moveType ?? 0}` as const

export function chosenMusic(moveType?: MoveType): MusicChoice | undefined {
  const stored = getStored(keyOf(moveType))
  return stored && 'audio' in stored ? stored : undefined
}

export function choiceOf({ id, img, type, introduction, audio }: SportMusicItem): MusicChoice {
  return { img, type, introduction, audio, musicId: id }
}

export function chooseMusic(moveType: MoveType | undefined, piece: SportMusicItem) {
  const choice = choiceOf(piece)
  setStored(keyOf(moveType), choice)
  return choice
}

export const forgetMusic = (moveType?: MoveType) => setStored(keyOf(moveType), {})

/** A choice as the backend keeps it with a workout. */
export const workoutMusic = (choice?: MusicChoice): WorkoutMusic =>
  choice ? { musicIcon: choice.img, musicId: choice.musicId, musicUrl: choice.audio } : {}
