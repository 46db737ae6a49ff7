/** Notes on the phone that something was shown or accepted. While there is no room for the note, it is shown again. */
export function mark(key: string): void {
  try {
    localStorage.setItem(key, 'true')
  } catch {}
}
