import { reactive } from 'vue'
import { type OpenScreen, useOpenScreen } from '@/app/history'
import { showOver } from '@/app/overlays'
import type { Id } from '@/records/id'
import type { CommonWords, PhraseGroup } from '@/records/work'
import { req } from '@/service/remote/requests'
import PhrasePicker from './PhrasePicker.vue'

interface Phrase {
  text: string
}

export interface PhraseSection {
  title: string
  isOpen: boolean
  groups: { title: string; isOpen: boolean; good: Phrase[]; bad: Phrase[] }[]
  /** In the order in which they were tapped. */
  chosen: Set<Phrase>
}

function sectionOf(title: string, groups: PhraseGroup[] = []): PhraseSection {
  const phrases = (texts: string[] = []) => texts.map((text) => ({ text }))
  return {
    title,
    isOpen: true,
    groups: groups.map((group) => ({
      title: group.title,
      isOpen: false,
      good: phrases(group.goodList),
      bad: phrases(group.badList),
    })),
    chosen: new Set(),
  }
}

function sectionsOf({ classPerformanceList, classCommentList }: CommonWords, opensAnySection?: boolean) {
  const performance = sectionOf('课堂表现', classPerformanceList)
  const skill = sectionOf('专业评价', classCommentList)
  const first = performance.groups.at(0) ?? (opensAnySection ? skill.groups.at(0) : undefined)
  if (first) first.isOpen = true
  return reactive([performance, skill])
}

/** A screen asks for the phrases once, and they stay as they were left, whichever of its boxes opens them. */
const kept = new WeakMap<OpenScreen, PhraseSection[]>()

/**
 * Gives the means to pick ready-made phrases: it resolves with the chosen ones as one text, or with nothing on "返回".
 * The first group on behaviour is open at first; where there is none, `opensAnySection` opens the first on skill.
 */
export function usePhrases(classhourId: Id, { opensAnySection }: { opensAnySection?: boolean } = {}) {
  const screen = useOpenScreen()
  return async (): Promise<string | undefined> => {
    const sections =
      kept.get(screen) ??
      sectionsOf(await req('/classhourstudent/getClasshourCommonWords', { classhourId }), opensAnySection)
    kept.set(screen, sections)
    if (!(await showOver(PhrasePicker, { sections }))) return
    const texts = sections.flatMap(({ chosen }) => [...chosen].map(({ text }) => text))
    for (const { chosen } of sections) chosen.clear()
    return texts.join(',')
  }
}
