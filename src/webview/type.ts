// The page "webview/type": the types that an object map can show alone.
import { query, show, tell } from './page'
import TypeFilter from '@/archive_stats/TypeFilter.vue'

function types() {
  try {
    return JSON.parse(query.typeObj || '{}') ?? {}
  } catch {
    return {}
  }
}

show(TypeFilter, { types: types(), onPick: (type: string) => tell(type)() })
