/*
 * Adds a single release note, its text written as HTML.
 */
import type { Store } from '../store'

export function seedReleases(store: Store) {
  store.releaseNotes.add({
    notice: '<p><b>本次更新</b></p><ol><li>首页新增开课、开班引导</li><li>选择学员时可按拼音首字母搜索</li></ol>',
  })
}
