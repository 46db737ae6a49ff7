import { drawExamPicture } from './exams'
import { drawPortrait } from './faces'
import { drawGreeting } from './greetings'
import { drawGoods } from './mall'
import { drawManual } from './manual'
import { drawMessageIcon } from './messages'
import { drawPosterPicture } from './posters'
import { drawPromotion } from './promotion'
import { drawScene } from './scenes'
import { drawSubject } from './subjects'

/** The app's fixed artwork, drawn when it is asked for: an SVG, whatever the ending of the path says. */
export function drawArtwork(path: string): string | undefined {
  return (
    drawPortrait(path) ??
    drawSubject(path) ??
    drawMessageIcon(path) ??
    drawGreeting(path) ??
    drawExamPicture(path) ??
    drawPosterPicture(path) ??
    drawPromotion(path) ??
    drawManual(path) ??
    drawGoods(path) ??
    drawScene(path)
  )
}
