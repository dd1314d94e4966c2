import type { TaskName } from './taskTable'

type Listener = (userId: string, task: TaskName) => void
const listeners: Listener[] = []

/** Any area calls this whenever a user does the thing. */
export const reportTask: Listener = (userId, task) =>
  listeners.forEach((listen) => listen(userId, task))

/** For the record of tasks, which reads the areas' own records and so is none that they can call. */
export const onReport = (listen: Listener) => void listeners.push(listen)
