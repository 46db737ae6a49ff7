/** By how much the phone enlarges all text: 1.3 at 130 %. Boxes don't grow with it. */
export function textZoom(): number {
  const probe = document.body.appendChild(document.createElement('div'))
  probe.style.fontSize = '100px'
  const shown = Number.parseFloat(getComputedStyle(probe).fontSize)
  probe.remove()
  return shown / 100
}
