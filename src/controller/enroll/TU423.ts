/*
 * Runs the form that adds a parent to a student. The relation is asked for on mounting and fills
 * in sex, portrait and name; saving then checks the fields, asks the service about the phone and
 * creates the parent only after that. Two flags in the closure remember what the user has set by
 * hand, so that a later change of relation doesn't overwrite it.
 */
import { onMounted, reactive } from 'vue'
import { ask, useScreen } from '@/app/history'
import { checkAlert2, prompt, showAlert } from '@/app/prompts'
import { settings } from '@/app/settings'
import { pickPortrait } from '@/component/people/pickPortrait'
import { getLogin } from '@/service/remote/environment'
import { change, req } from '@/service/remote/requests'

/**
 * By image name, the relations that it stands for, separated by spaces.
 */
const portraits: Record<string, string> = {
  man02: '爸爸',
  woman02: '妈妈',
  grandpa01: '爷爷',
  grandma02: '奶奶',
  grandpa02: '外公',
  grandma01: '外婆',
  girl02: '自己',
  boy03: '哥哥',
  boy01: '弟弟',
  girl03: '姐姐',
  girl01: '妹妹',
  man01: '伯父 叔叔 舅舅 姨父 姑父 干爸',
  woman04: '伯母 阿姨 舅妈 姨妈 姑姑 干妈',
}

const addressOf = (portrait: string) => `${settings.appFiles}portrait/${portrait}.png`

/** The portrait that goes with a relation, and the sex that it shows. */
function setHeadIco(relation: string) {
  // Split first, so that only a whole word matches: 舅舅 finds `man01`, a single 舅 finds nothing.
  const portrait = Object.keys(portraits).find((name) => portraits[name].split(' ').includes(relation))
  // The `^` matters, as "woman02" contains "man": `grandpa02` gives true, `woman02` false.
  return portrait && { portraitLink: addressOf(portrait), sex: /^(man|grandpa|boy)/.test(portrait) }
}

/** Registers one more parent of a student. Portrait and name follow the relation until the user has set them. */
export function TU423Ctrl() {
  const { inputs, finish } = useScreen('TU423')
  const { enrollId, aliasName } = inputs
  const form = reactive({ phone: '', relationship: '', sex: false, portraitLink: addressOf('woman02'), name: '' })
  let isNameTyped = false
  let isPortraitChosen = false

  /** There is no parent without a relation: it is asked for first, and who names none leaves. */
  async function goRole() {
    const chosen = await ask('selectparrole')
    if (!chosen) return form.relationship ? undefined : finish()
    const { selectparrole: relationship, parroleSex } = chosen
    // Later sources win, so the portrait's sex replaces the one from the picker. With a portrait
    // of the user's own, or a relation outside the table, the last source adds nothing and the
    // picker's sex stands.
    Object.assign(form, { relationship, sex: parroleSex === '男' }, !isPortraitChosen && setHeadIco(relationship))
    if (!isNameTyped) form.name = (aliasName ?? '') + relationship
  }
  onMounted(goRole)

  function typeName(name: string) {
    isNameTyped = true
    form.name = name
  }

  async function getImg() {
    const url = await pickPortrait('家长')
    if (!url) return
    isPortraitChosen = true
    form.portraitLink = url
  }

  function findProblem(): string | undefined {
    if (!form.phone) return '请输入家长电话'
    // A 1 and ten more digits, eleven in all. A number of another shape is cleared, so the next
    // try starts from an empty field.
    if (!/^1\d{10}$/.test(form.phone)) {
      form.phone = ''
      return '家长电话格式错误，请重新输入'
    }
    if (!form.name.trim()) return '请输入家长姓名'
    if (!form.relationship) return '请选择家长角色'
  }

  async function save() {
    const problem = findProblem()
    if (problem) return showAlert(problem)
    const link = { enrollId, orgId: getLogin.orgId, phone: form.phone }
    const { canSave, nameList } = await req('/enrollfm/checkCreateenrollrelative', link)
    if (!canSave) {
      return prompt({ title: '友情提示', text: '该手机号码已经注册为学员的家长，请勿重复添加', buttons: ['我知道了'] })
    }
    // A missing list and an empty one both give a falsy value, and no question is asked.
    const warning = nameList?.join(',')
    if (warning) {
      const question = ['该家长已经在本机构注册，其关联的学员有', { warning }, '，您确定继续登记这个家长吗？']
      if (!(await checkAlert2(question))) return
    }
    // `link` comes last, so the phone that is stored is the one that was checked, even if the
    // field has changed meanwhile.
    await change('/enrollfm/createenrollrelative', { ...form, ...link })
    await finish('TU42stustatus', { enrollId })
  }

  return { form, goRole, typeName, getImg, save }
}
