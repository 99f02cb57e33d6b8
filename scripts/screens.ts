// Finds the file of every route: `src/<folder>/screens/<route path>.vue`.
// The client imports the result as `virtual:screens`, and the bare paths, which every start needs, as
// `virtual:paths`: those of kept screens in one text, the others in another.
import { existsSync } from 'node:fs'
import { resolve } from 'node:path'
import type { Plugin } from 'vite'
import { routes } from '../src/frame/routes.ts'

const name = 'virtual:screens'
const paths = 'virtual:paths'
const source = resolve(import.meta.dirname, '../src')

export function screenFiles(): [route: string, file: string][] {
  return Object.entries(routes).flatMap(([folder, paths]) =>
    Object.keys(paths).map((path): [string, string] => {
      const file = `/${folder}/screens${path}.vue`
      if (!existsSync(source + file))
        throw new Error(`The route ${path} has no file in src/${folder}/screens`)
      return [path, `/src${file}`]
    }),
  )
}

function pathsThatAre(kept: boolean) {
  const all = Object.values(routes).flatMap((paths) => Object.entries<boolean>(paths))
  const list = all.filter(([, mark]) => mark === kept).map(([path]) => path)
  return JSON.stringify(list.join(' '))
}

export function screens(): Plugin {
  return {
    name: 'screens',
    resolveId: (id) => (id === name || id === paths ? `\0${id}` : undefined),
    load(id) {
      if (id === `\0${paths}`)
        return `export const kept = ${pathsThatAre(true)}\nexport const fresh = ${pathsThatAre(false)}`
      if (id !== `\0${name}`) return
      const lines = screenFiles().map(([path, file]) => `  '${path}': () => import('${file}'),`)
      return `export default {\n${lines.join('\n')}\n}`
    },
    configureServer(server) {
      // A screen that is added or removed while the development server runs.
      const refresh = (file: string) => {
        const known = server.moduleGraph.getModuleById(`\0${name}`)
        if (!known || !file.startsWith(source)) return
        server.moduleGraph.invalidateModule(known)
        server.ws.send({ type: 'full-reload' })
      }
      server.watcher.on('add', refresh).on('unlink', refresh)
    },
  }
}
