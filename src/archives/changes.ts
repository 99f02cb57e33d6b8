// How often this phone has changed something about archived objects: figures of before are out of date.
let changes = 0

export const noteChange = () => void changes++
export const changesSoFar = () => changes
