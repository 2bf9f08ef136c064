import { useCallback, useState } from 'react';
import type { ClassFilter } from '../../../core/drafts/new_conversation_recipients';

/** The ticked classes by id, in the order of ticking. They stay ticked while a filter hides them. */
export function useClassSelection() {
  const [selected, setSelected] = useState<ReadonlyMap<string, ClassFilter>>(new Map());
  const setChecked = useCallback((classes: ClassFilter[], isChecked: boolean) => {
    setSelected((last) => {
      const next = new Map(last);
      for (const classFilter of classes) {
        if (isChecked) next.set(classFilter.id, classFilter);
        else next.delete(classFilter.id);
      }
      return next;
    });
  }, []);
  return [selected, setChecked] as const;
}
