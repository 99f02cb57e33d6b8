// Shares the modules of the client out among its files: a start loads little, a screen few files, and
// what screens have in common is there before the first tap.
import { readFileSync } from 'node:fs'
import { relative } from 'node:path'
import { fileURLToPath } from 'node:url'
import type { Plugin, Rolldown } from 'vite'

/** Characters of source that the screens of one parcel have of their own: some 8 KB on their way. */
const parcelSize = 40_000

/**
 * The file of each module:
 *
 * - `vue` and `start`: what every start needs
 * - `login` and `home`: the first screen, with what only it or the screens after it need
 * - `host`: the phone, which every start asks for its status bar
 * - `overlays`: dialogs and notices, which come beside the first screen
 * - `news` and `ways`: what the home screen loads as soon as it stands, with `screens`, the list of all others
 * - `blocks`: what more than two of the following share, and whatever two share of the common blocks
 * - a parcel: screens that follow each other in the route table, with all that only they need
 * - a pair: what just two of them share
 *
 * What is left, like the map, is loaded by itself. A module's needs are needed at least as widely as the
 * module itself, so no two files need each other.
 */
function shareOut(graph: Rolldown.PluginContext): Map<string, string> {
  const all = [...graph.getModuleIds()]
  const find = (end: string) => all.find((id) => id.endsWith(end))!
  const about = (id: string) => graph.getModuleInfo(id)!
  function needs(id: string, found = new Set<string>()) {
    if (!found.has(id)) {
      found.add(id)
      about(id).importedIds.forEach((one) => needs(one, found))
    }
    return found
  }
  const files = new Map<string, string>()
  function put(file: string, ids: Iterable<string>) {
    for (const id of ids) if (!files.has(id)) files.set(id, file)
  }
  const isBlock = (id: string) => /\/src\/(common|platform)\/|\/@tabler\//.test(id)

  // The secondary pages use the first two as well: they must not start the client.
  const page = find('/index.html')
  const main = find('/main.ts')
  const login = needs(find('/login.vue'))
  const ofVue = (id: string) => /\/node_modules\/(@vue|vue|vue-router)\//.test(id)
  put('vue', all.filter(ofVue))
  put('start', [...needs(page)].filter((id) => id !== page && id !== main)) // prettier-ignore
  put('host', needs(find('/platform/host/index.ts')))
  put('start', [...login].filter(isBlock))
  put('login', login)
  put('home', needs(find('/home/screens/index.vue')))
  put('overlays', needs(find('/Overlays.vue')))
  put('news', [...needs(find('/NewsFeed.vue')), ...needs(find('/HomeVisit.vue'))])
  const list = find('virtual:screens')
  put('screens', [list])
  put('ways', needs(find('/home/ways.ts')))

  const screens = about(list).dynamicallyImportedIds
  const parcels = new Map<string, string>()
  /** What several screens need counts once, with the first of them. */
  const counted = new Set(files.keys())
  let [subsystem, number, size] = ['', 0, 0]
  for (const screen of screens) {
    const own = [...needs(screen)].filter((id) => !counted.has(id) && !isBlock(id))
    own.forEach((id) => counted.add(id))
    const more = own.reduce((sum, id) => sum + (about(id).code?.length ?? 0), 0)
    const folder = screen.match(/\/src\/(\w+)\//)![1]!
    if (folder !== subsystem) [subsystem, number, size] = [folder, 1, 0]
    else if (size + more > parcelSize) [number, size] = [number + 1, 0]
    size += more
    parcels.set(screen, `${folder}-${number}`)
  }

  // Who needs a module: parcels, and whatever else is loaded by itself.
  const users = new Map<string, Set<string>>()
  const loaded = new Set(all.flatMap((id) => about(id).dynamicallyImportedIds))
  // This one only makes others ready.
  loaded.delete(find('/soon.ts'))
  for (const root of [...loaded, ...all.filter((id) => about(id).isEntry)])
    for (const id of needs(root))
      users.set(id, (users.get(id) ?? new Set()).add(parcels.get(root) ?? root))
  const names = new Set(parcels.values())
  const pairs: string[] = []
  for (const [id, by] of users) {
    const key = [...by].sort().join()
    if (by.size > 2 || (by.size > 1 && isBlock(id))) put('blocks', [id])
    else if (names.has(key)) put(key, [id])
    else if (by.size > 1) {
      if (!pairs.includes(key)) pairs.push(key)
      put(`pair-${pairs.indexOf(key) + 1}`, [id])
    }
  }
  return files
}

export function chunks(): Plugin {
  let files: Map<string, string>
  return {
    name: 'chunks',
    apply: 'build',
    config: () => ({
      build: {
        rolldownOptions: {
          preserveEntrySignatures: 'allow-extension',
          output: {
            codeSplitting: {
              includeDependenciesRecursively: false,
              groups: [{ name: (id) => files.get(id) ?? null, debugName: 'chunks' }],
            },
          },
        },
      },
    }),
    buildEnd() {
      files = shareOut(this)
    },
    // Tells `npm run bench` which files come with each module that is loaded by itself.
    generateBundle(_, bundle) {
      const built = Object.values(bundle).filter((one) => one.type === 'chunk')
      const holding = new Map(built.flatMap((one) => one.moduleIds.map((id) => [id, one.fileName])))
      function filesOf(name: string, found = new Set<string>()) {
        const one = bundle[name]
        if (one?.type !== 'chunk' || found.has(name)) return found
        found.add(name)
        one.imports.forEach((other) => filesOf(other, found))
        return found
      }
      const loaded = built.flatMap(({ moduleIds }) =>
        moduleIds.flatMap((id) => this.getModuleInfo(id)?.dynamicallyImportedIds ?? []),
      )
      const loads = Object.fromEntries(
        [...new Set(loaded)].map((id) => [relative('.', id), [...filesOf(holding.get(id) ?? '')]]),
      )
      const start = built.find(({ name, isEntry }) => isEntry && name === 'index')
      loads['index.html'] = [...filesOf(start?.fileName ?? '')]
      this.emitFile({ type: 'asset', fileName: '.vite/loads.json', source: JSON.stringify(loads) })
    },
  }
}

/** Imports each icon by itself: the list of all 5,000 would belong to the first file that needs one. */
export function icons(): Plugin {
  const library = '@tabler/icons-vue/dist/esm/'
  const files = new Map<string, string>()
  return {
    name: 'icons',
    apply: 'build',
    buildStart() {
      const list = fileURLToPath(import.meta.resolve(`${library}tabler-icons-vue.mjs`))
      for (const [, names, file] of readFileSync(list, 'utf8').matchAll(
        /export \{ default as (.+) \} from '\.\/(.+)'/g,
      ))
        for (const name of names!.split(', default as ')) files.set(name, file!)
    },
    transform: (code) =>
      code
        // The strokes of an icon never change places: Vue needs no names for them.
        .replaceAll(/, "key": "svg-\d+"/g, '')
        .replace(/import \{([^}]+)\} from ['"]@tabler\/icons-vue['"]/g, (_, names: string) =>
          (names.match(/\w+/g) ?? [])
            .map((name) => `import ${name} from '${library}${files.get(name)}'`)
            .join('; '),
        ),
  }
}
