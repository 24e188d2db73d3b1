// No screen leads here: see "On no screen" in docs/lookup.md.
import type { ReactElement } from 'react';
import { storage } from '@/platform/storage';
import { clamp } from '@/utils/clamp';

export interface WidgetListItem {
  id: string;
  component: ReactElement;
}

const KEY = '@kestrun_widget_order';

export const saveWidgetOrder = (order: string[]): Promise<void> => storage.setItem(KEY, JSON.stringify(order));

/** The ids from top to bottom as they were saved last; null when there are none to be had. */
export async function loadWidgetOrder(): Promise<string[] | null> {
  try {
    const order: unknown = JSON.parse((await storage.getItem(KEY)) ?? 'null');
    return Array.isArray(order) ? order : null;
  } catch {
    return null;
  }
}

/** Those that the order doesn't know come last, as they were. */
export function sortWidgetsByOrder(widgets: WidgetListItem[], order: string[] | null | undefined): WidgetListItem[] {
  if (!order) return widgets;
  const places = new Map(order.map((id, index) => [id, index]));
  const placeOf = ({ id }: WidgetListItem) => places.get(id) ?? order.length;
  return [...widgets].sort((one, other) => placeOf(one) - placeOf(other));
}

/** The place where a widget lands that was dragged so far; halves go down. */
export function dropIndex(from: number, distance: number, itemHeight: number, count: number): number {
  return clamp(Math.round(distance / itemHeight) + from, 0, count - 1);
}
