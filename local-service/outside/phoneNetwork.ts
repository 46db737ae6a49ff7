/*
 * Stands in for what reaches a phone from outside: text message codes, pushed notifications and a
 * failing network. The network actions don't touch a request themselves; they tell the service
 * what to do with the next one on a path. All act on the service they are given, and nothing is
 * kept in this module.
 */
import { type Message, sendPush } from '../push'
import { choicesOf, form, list, type People } from '../sections'
import { knownPaths, type Service } from '../service'

export const readCode = ({ codes }: Service, { phone }: { phone: string }) => codes.get(phone)

export function push(service: Service, message: Message) {
  sendPush(service, message)
  return '已发送'
}

/**
 * The text is what the refusal says; the form starts with a general one.
 */
export function refuse(service: Service, { path, text }: { path: string; text: string }) {
  service.refuseNext(path, text)
  return `${path} 的下一次请求将被拒绝`
}

export function cut(service: Service, { path }: { path: string }) {
  service.cutNext(path)
  return `${path} 的下一次请求将被断开`
}

/**
 * Unlike `cut`, the request is carried out, so its changes stay although the caller gets no
 * answer. This is the case to try when repeated requests matter.
 */
export function lose(service: Service, { path }: { path: string }) {
  service.loseNext(path)
  return `${path} 的下一次请求会被执行，但响应将被丢弃`
}

/**
 * Suggestions for the `state` field: the key is sent as the page to open, and the Chinese text
 * only describes it.
 */
const pushedStates = Object.entries({
  FM211A: '文字通知',
  FM211B: '家长确认',
  FM211C: '请假与考勤',
  FM211D: '查看通知',
  FM211KaqQin: '考勤提醒',
  zuoyeInfo: '作业',
  GU611evateach: '学员作品与评价',
  TU67myorg: '我的机构',
}).map(([value, label]) => ({ value, label }))

export default {
  side: '手机',
  title: '手机网络',
  // Codes are listed in reverse, so the one added last stands first.
  sections: ({ store, codes }) => [
    list('短信验证码', [...codes].map(([phone, code]) => ({ text: phone, value: code })).reverse(), '暂无验证码'),
    form<{ path: string; text: string }>(
      '下一次请求',
      {
        path: { label: '路径', suggestions: knownPaths.map((path) => ({ value: path, label: path })) },
        text: { label: '拒绝时的提示', initial: '系统繁忙，请稍后再试' },
      },
      { 拒绝: refuse, 断开连接: cut, 丢弃响应: lose },
    ),
    form(
      '推送通知',
      {
        userId: {
          label: '发给',
          choices: choicesOf(store.users, ({ id, phone }) =>
            [store.teachers.find(({ userId }) => userId === id)?.name, phone].join(' '),
          ),
        },
        text: { label: '内容', initial: '您有一条新通知' },
        orgId: { label: '所属机构', choices: choicesOf(store.orgs, ({ name }) => name) },
        state: { label: '打开页面', initial: 'FM211A', suggestions: pushedStates },
        notificationId: { label: '消息 id', type: 'number', optional: true },
        classhourId: { label: '课时 id', type: 'number', optional: true },
        stuId: { label: '学员 id', type: 'number', optional: true },
      },
      { 发送: push },
    ),
  ],
} satisfies People
