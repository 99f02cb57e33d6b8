// Guides the user from where they stand to a record, with a map app of the phone.
import { host, terminals } from '@/platform/host'
import type { Position } from '@/platform/host/position'
import { settings } from '@/platform/settings'
import { waitFor } from '../asking/waitFor'
import { choose } from '../choosing/sheets'
import { useEntry } from '../moving/navigation'
import { thisStay } from '../moving/stay'
import { confirm, notice } from '../showing/notices'
import type { Stop } from './mapApps'

/** Answers a function that offers the map apps: `navigateTo({ name, lng, lat })`. */
export function useNavigateTo() {
  let here: Position | undefined
  const locate = async () => (here = await host.position())
  useEntry({ enter: () => void locate() })

  return async (to: Stop) => {
    if (!here) {
      const stillHere = thisStay()
      void notice('正在获取当前位置')
      const found = await locate()
      stillHere()
      if (!found) void notice('定位失败')
      return
    }
    const from = { name: '当前位置', lng: here.lng, lat: here.lat }
    const { mapApps, routeAddress } = await waitFor(import('./mapApps'))
    const { iPhone, iPad } = terminals()
    const iOS = iPhone || iPad
    const offered = mapApps.filter((app) => iOS || !app.iOSOnly)
    const choices = offered.map(({ code, label }) => ({ id: code, name: label }))
    const choice = await choose({ title: '请选择地图', choices })
    const app = offered.find(({ code }) => code === choice?.id)
    if (!app) return

    const { appStore, downloads, ...about } = settings.mapApps
    if (await host.openAddress(routeAddress(app.code, iOS, { from, to }, about))) return
    // On a slow phone it may still open.
    const opened = new AbortController()
    document.addEventListener('visibilitychange', () => opened.abort(), { once: true })
    const message = `未安装${app.label}，是否前往下载安装？`
    if (await confirm({ message }, opened.signal))
      await host.openAddress(app.code === 'pg' || iOS ? appStore + app.store : downloads[app.code])
  }
}
