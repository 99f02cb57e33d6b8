// The first screen has the network for itself. What runs behind all screens begins when it stands.
let begin: () => void
export const standing = new Promise<void>((resolve) => (begin = resolve))
export const stands = () => begin()
