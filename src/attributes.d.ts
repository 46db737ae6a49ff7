import type { HTMLAttributes } from 'vue'

declare module 'vue' {
  interface LabelHTMLAttributes {
    /** For a style sheet to show. */
    'data-text'?: string
  }

  /** What any component may be given beside its own properties: it falls through to its outermost element. */
  interface AllowedComponentProps extends Pick<HTMLAttributes, 'id' | 'role' | 'tabindex' | 'onClick'> {}
}
