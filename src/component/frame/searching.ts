import { ref, watch } from 'vue'
import { keyboard } from '@/plugins/device'

/** On a small phone the keyboard leaves no room for what a search finds: meanwhile the steps and the footer are away. */
export const isSearching = ref(false)
watch(
  () => keyboard.isOpen,
  (isOpen) => {
    const field = document.activeElement
    const isSearch = field instanceof HTMLInputElement && field.type === 'search'
    isSearching.value = isOpen && isSearch && window.screen.height < 740
  },
)
