import { computed } from 'vue'
import { keyboard } from '@/plugins/device'

/** A phone's keyboard leaves little room for what a search finds: meanwhile the steps and the footer are away. */
export const isSearching = computed(
  () =>
    keyboard.isOpen && document.activeElement instanceof HTMLInputElement && document.activeElement.type === 'search',
)
