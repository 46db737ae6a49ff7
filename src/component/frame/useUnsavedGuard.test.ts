/*
 * Mounts a one-field editor over a plain piece and leaves it by back presses, to see when the
 * guard asks. The form is compared with its state at the mount.
 */
import { expect, test } from 'vitest'
import { defineComponent, h, reactive } from 'vue'
import { enter } from '@/app/history'
import { addState } from '@/app/states'
import CountedTextarea from '@/component/fields/CountedTextarea.vue'
import { mountPiece } from '../../../test/app/mountPiece'
import { useUnsavedGuard } from './useUnsavedGuard'

test('a changed form is left only after a question, an unchanged one at once', async () => {
  const form = reactive({ id: 7, remarks: null as string | null })
  const editor = defineComponent(() => {
    useUnsavedGuard(() => form)
    // A cleared field may give undefined; the form then holds null, as at the start.
    const write = (text?: string | null) => {
      form.remarks = text ?? null
    }
    return () => h(CountedTextarea, { max: 5, label: '备注', modelValue: form.remarks, 'onUpdate:modelValue': write })
  })
  const app = await mountPiece({ render: () => '课程' })
  addState('editor', async () => ({ default: editor }))
  const open = async () => {
    await enter('editor')
    await app.settle()
  }

  await open()
  await app.back()
  expect(app.screen()).toBe('piece')

  await open()
  // Six characters are typed into a field of five, so the last is cut off.
  await app.type('备注', '需要自带画具')
  expect(app.text()).toContain('需要自带画 5/5')
  await app.back()
  expect(app.text()).toContain('信息尚未保存，确认返回吗？')
  // Back is pressed again with the question open. One "取消" must then clear the screen, so no
  // second question may lie beneath.
  await app.back()
  await app.tap('取消')
  expect(app.text()).not.toContain('确认返回吗')
  expect(app.screen()).toBe('editor')
  await app.back()
  await app.tap('确定')
  expect(app.screen()).toBe('piece')
})
