import { reloadAppAsync } from 'expo';

/** Starts the app afresh in place; rejects when the platform refuses. */
export function reloadApp(): Promise<void> {
  return reloadAppAsync('layout direction');
}
