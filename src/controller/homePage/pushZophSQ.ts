import { useScreen } from '@/app/history'
import { getLogin } from '@/service/remote/environment'
import { change } from '@/service/remote/requests'
import { usePost } from './feed/usePost'

/** Publishes a post in the community, which is then shown in this screen's place. */
export function pushZophSQCtrl() {
  const { inputs, finish } = useScreen('pushZophSQ')
  const { post, store, ...editor } = usePost(inputs.medias)

  async function publish() {
    const written = { orgId: getLogin.orgId, comment: post.text, medias: post.medias }
    const isStored = await store(() => change('/homepage/addUserShare', written))
    if (isStored) await finish('ZophSQ')
  }

  return { ...editor, post, publish }
}
