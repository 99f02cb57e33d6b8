import { readFileSync } from 'node:fs'
import type { Linter } from 'eslint'
import { globalIgnores } from 'eslint/config'
import { defineConfigWithVueTs, vueTsConfigs } from '@vue/eslint-config-typescript'
import pluginVue from 'eslint-plugin-vue'
import skipFormatting from '@vue/eslint-config-prettier/skip-formatting'

interface Rule {
  selector: string
  message: string
}

/** Subsystems whose designs others share; of the rest they know what `open`, `keys` and `kinds` offer. */
const designs = 'archives|archive_stats|data_map|hazards|patrol|publicity|video'

/** What the files of a folder may import from outside it, types aside. */
const mayImport = (folder: string, allowed: string): Linter.Config => ({
  files: [`src/${folder}/**`],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            regex: `^@/(?!${allowed})`,
            allowTypeImports: true,
            message: 'CONTRIBUTING.md, "A hand-over", tells what other folders offer.',
          },
        ],
      },
    ],
  },
})

/** What is called an id; `inspection` holds one too. */
const id = '/(id|inspection|troubleshoot)(_[A-Z]+)?$/i'
/** Where its name stands in `id`, `row.id`, `row?.id`, and in each of them before `?? 0`. */
const named = ['', 'left.'].flatMap((before) =>
  ['name', 'property.name', 'expression.property.name'].map((name) => before + name),
)
/** It may have letters, or more digits than a number holds. */
const countedIds: Rule = {
  selector: [
    'CallExpression[callee.name="parseInt"]',
    ...named.map((name) => `CallExpression[callee.name="Number"][arguments.0.${name}=${id}]`),
    `CallExpression[callee.property.name="number"][arguments.0.value=${id}]`,
  ].join(),
  message:
    'An id is compared and passed on as it came: see `readId`, `isId` and `.id(…)` of a store.',
}

/** The files whose queues are known at every start. */
const queues = readFileSync(new URL('src/frame/queues.ts', import.meta.url), 'utf8')
const filesOfQueues = [...queues.matchAll(/'@\/(.+)'/g)].map(([, file]) => `src/${file}.ts`)
const lateQueue: Rule = {
  selector: 'CallExpression[callee.name="declareQueue"]',
  message:
    'What waits in it would stay on the phone after a restart: frame/queues.ts has to name this file.',
}

const taps = "VAttribute[directive=true][key.name.name='on'][key.argument.name='click']"

/** Whoever awaits one of these goes no further once the user has left: it throws `movedOn`. */
const awaits = '/^(waitFor|ask([A-Z]\\w*)?)$/'

const inScripts: Rule[] = [
  {
    selector:
      'Property[key.name="ok"] > ArrayExpression[elements.length=2]:has([value=0]):has([value=200])',
    message: "A route that names no success code takes `ok: 'read'` or `ok: 'saved'`.",
  },
  {
    selector:
      'CallExpression[callee.name=/^ask(Uncoded|Bare)$/] > TSTypeParameterInstantiation > TSTypeReference[typeName.name="Reply"]',
    message: "What has `rows` is asked for with `ask`; where no code tells, with `ok: 'read'`.",
  },
  {
    selector: [
      `CallExpression[callee.property.name="catch"][callee.object.callee.name=${awaits}]`,
      `TryStatement:has(> .block:has(CallExpression[callee.name=${awaits}])) > CatchClause:not(:has(ThrowStatement))`,
    ].join(),
    message:
      'It would catch what ends whoever has moved on: catch what is awaited, as in `waitFor(work.catch(…))`.',
  },
]
const inTemplates: Rule[] = [
  {
    selector: `VElement[name=/^transition/], VStartTag:has(VAttribute[key.name='type'][value.value=/checkbox|radio/]) > VAttribute[directive=true][key.name.name='model']`,
    message:
      'What Vue needs for it would come with every start: things move by CSS, and a checkbox has `:checked` and `@change`.',
  },
  {
    selector: "VAttribute[key.argument.name='src'] ~ VAttribute[key.name='loading']",
    message: 'A picture that hears of `loading` after its address is loaded at once.',
  },
  {
    selector: `VElement:has(> VStartTag:has(${taps}:not([key.modifiers.0.name='self']))) VElement > VStartTag > ${taps}`,
    message:
      'Of two elements around each other only one may take taps: Vue drops the second handler of a tap that seems older than it, for hours once the clock of the phone was set back.',
  },
]
const noSyntax = (...more: Rule[]): Linter.RulesRecord => ({
  'no-restricted-syntax': ['error', ...inScripts, ...more],
  'vue/no-restricted-syntax': ['error', ...inTemplates, ...more],
})

export default defineConfigWithVueTs(
  { name: 'app/files-to-lint', files: ['**/*.{ts,mts,vue}'] },
  globalIgnores(['dist', '.cache', 'gallery', 'test-results']),
  pluginVue.configs['flat/essential'],
  vueTsConfigs.recommended,
  {
    rules: {
      // A screen is named by its route path, which is one word.
      'vue/multi-word-component-names': 'off',
      ...noSyntax(),
    },
  },
  // The sample district gives out its ids itself, and knows that they are numbers.
  { files: ['src/**'], rules: noSyntax(countedIds, lateQueue) },
  { files: [...filesOfQueues, 'src/**/*.test.ts'], rules: noSyntax(countedIds) },
  mayImport('*', `(common|platform|${designs})/|\\w+/(open|keys|kinds)\\b`),
  // The frame shows the home screen and the sign-in first; these three are one program.
  mayImport(
    '{frame,home,account}',
    `(common|platform|frame|home|account|${designs})/|\\w+/(open|keys|kinds)\\b`,
  ),
  mayImport('common', '(common|platform)/'),
  mayImport('platform', 'platform/'),
  skipFormatting,
)
