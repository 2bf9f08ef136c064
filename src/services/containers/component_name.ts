import type { ReactElement } from 'react';

/** The name by which messages to developers call a component. */
export function nameOfComponent(type: ReactElement['type']): string {
  if (typeof type === 'string') return type;
  return (type as { displayName?: string }).displayName || type.name || 'Component';
}
