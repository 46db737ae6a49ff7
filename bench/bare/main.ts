import { createApp, h, ref } from 'vue'

// The least that a login form in this framework can be: what the app's own start is measured against.
const phone = ref('')
createApp({
  render: () =>
    h('form', [
      h('input', {
        placeholder: '手机号',
        value: phone.value,
        onInput: ({ target }: Event) => {
          phone.value = (target as HTMLInputElement).value
        },
      }),
      h('input', { placeholder: '密码', type: 'password' }),
      h('button', { type: 'button' }, '登录'),
    ]),
}).mount('#app')
