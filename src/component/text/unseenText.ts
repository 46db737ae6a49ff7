export type StoredText = string | null | undefined

interface Versions {
  /** The last stored text that the user has had before him. */
  seen: StoredText
  stored: StoredText
  typed: StoredText
}

/** What to tell a user, once, before his text replaces one that a colleague has stored and that he hasn't seen. */
export function unseenText(title: string, { seen, stored, typed }: Versions): string | undefined {
  if (!stored || stored === seen || stored === typed) return
  return `${title}已由其他老师修改为：\n${stored}\n请核对后再提交。`
}
