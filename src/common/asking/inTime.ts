// Ends a wait for what may never come.

/** In a cellar the phone may have a signal through which nothing passes: then we go on without. */
const limit = 8000

/** Answers nothing when the work takes too long. */
export const inTime = <Result>(work: Promise<Result>, within = limit) =>
  Promise.race([work, new Promise<undefined>((resolve) => setTimeout(resolve, within))])

/**
 * Asks the backend where one can go on without it: the answer is 'unreached' when the transfer broke
 * or takes too long, and never for a refusal. `work` hands `broken` to `ask`.
 */
export const reach = <Result>(work: (broken: () => void) => Promise<Result>, within = limit) =>
  new Promise<Result | 'unreached'>((resolve, reject) => {
    const giveUp = () => resolve('unreached')
    setTimeout(giveUp, within)
    work(giveUp).then(resolve, reject)
  })
