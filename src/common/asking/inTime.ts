// Ends a wait for what may never come.

/** In a cellar the phone may have a signal through which nothing passes: then we go on without. */
export const inTime = <Result>(work: Promise<Result>) =>
  Promise.race([work, new Promise<undefined>((resolve) => setTimeout(resolve, 8000))])
