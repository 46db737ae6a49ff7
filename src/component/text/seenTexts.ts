type StoredText = string | null | undefined

/** The service may give back blanks and line breaks otherwise than they were typed. */
const withoutBlanks = (text: StoredText) => text?.replace(/\s/g, '') ?? ''

/** Remembers what a user has had before him of texts that others change too, so that he replaces none unseen. */
export function seenTexts() {
  const seen = new Set([''])

  function add(...texts: StoredText[]) {
    for (const text of texts) seen.add(withoutBlanks(text))
  }

  /** To be called just before a text is sent. Gives what to tell the user first, if anything: each stored text once. */
  function problemOf(title: string, stored: StoredText, typed: StoredText): string | undefined {
    // A reply can be lost, so what is sent may be found stored the next time.
    add(typed)
    if (seen.has(withoutBlanks(stored))) return
    add(stored)
    return `${title}已被修改为：\n${stored}\n请核对后再提交。`
  }

  return { add, problemOf }
}
