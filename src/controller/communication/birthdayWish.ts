/*
 * Loads the cards, keeps the position of the chosen one and sends it to the students given by the
 * caller. The answer true tells the caller to reload.
 */
import { ref } from 'vue'
import { useScreen } from '@/app/history'
import { showAlert } from '@/app/prompts'
import { useLoaded } from '@/component/loading/useLoaded'
import { getLogin } from '@/service/remote/environment'
import { failsAs } from '@/service/remote/failsAs'
import { change, req } from '@/service/remote/requests'

/** Lets the user choose the birthday card for some students, and sends it. */
export function birthdayWishCtrl() {
  const { inputs, answer } = useScreen('birthdayWish')
  const { students } = inputs
  const position = ref(0)
  const {
    value: cards,
    hasFailed,
    load,
  } = useLoaded(async () => {
    const { showImg, indexImg, imgName } = await req('/birthMedia/getBirthdayImg', {})
    // The three lists belong together by index, so entry 2 of each describes the same card.
    return showImg.map((picture, index) => ({ picture, thumbnail: indexImg[index], name: imgName[index] }))
  })

  async function send() {
    const stuList = students.map(({ stuId }) => stuId)
    // Positions count from 0 but cards from 1: position 2 is sent as card 3.
    const wishes = { orgId: getLogin.orgId, stuList, cardNum: position.value + 1 }
    // A failure stops here, so the screen stays open with its choice and no answer is given.
    await failsAs('提交失败', change('/notification/sendBirthdayWishes', wishes))
    await showAlert('操作成功，生日祝福会在学员生日当天送达')
    await answer(true)
  }

  return { students, cards, hasFailed, load, position, send }
}
