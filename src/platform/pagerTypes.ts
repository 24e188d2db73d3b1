import type { ReactNode } from 'react';
import type { AccessibilityProps } from 'react-native';

/** With accessibility props the pager is one element to screen readers. */
export interface PagerProps extends AccessibilityProps {
  /** One child a page, the first where reading begins. Pages far from the one in view may be null. */
  children: ReactNode[];
  /** Of a page, and so of the pager. */
  width: number;
  /** The page to show. A change moves there; a new width keeps it in place. */
  page: number;
  /** Told once the pages have come to rest on another page than `page`, moved by a finger, the mouse or a key. */
  onRest: (page: number) => void;
  /** Where the pages run from right to left; by default in the layouts that do. An Arabic book always does. */
  rtl?: boolean;
}
