import { type FabricObject, Textbox } from 'fabric';
import { useEffect, useRef } from 'react';
import { LOCK_STATUS } from '../../../canvas/engine/base/saved_keys';
import { standard_shapes } from '../../../canvas/engine/objects/standard_shapes';
import { FocusRing } from '../focus_ring';
import { kindOf } from './object_kind';

const NO_BREAK_SPACE = '\u00A0';

interface CanvasFocusViewProps {
  focusedObject: FabricObject | null;
  activeObject?: FabricObject;
  hideBorder: boolean;
}

/** The ring around the object that has the keyboard focus, and a live region that describes it. */
export function CanvasFocusView({ focusedObject, activeObject, hideBorder }: CanvasFocusViewProps) {
  const focusChanges = useRef(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: it counts the changes of that value.
  useEffect(() => {
    focusChanges.current++;
  }, [focusedObject]);
  if (!focusedObject) return null;

  const isLocked = focusedObject.orvaneLockStatus === LOCK_STATUS.LOCKED;
  const state = focusedObject === activeObject ? `, selected${isLocked ? ', locked' : ''}` : '';
  // A live region speaks only when it changes, and two objects in a row may read alike.
  const suffix = state + (focusChanges.current % 2 === 1 ? NO_BREAK_SPACE : '');
  return (
    <FocusRing fabricObject={focusedObject} hideBorder={hideBorder}>
      {/* biome-ignore lint/a11y/useSemanticElements: a section is a region only with a name, which would be read too. */}
      <div
        role="region"
        aria-atomic
        aria-live="assertive"
        style={{ opacity: 0, overflow: 'hidden' }}
      >
        <Description object={focusedObject} suffix={suffix} />
      </div>
    </FocusRing>
  );
}

function Description({ object, suffix }: { object: FabricObject; suffix: string }) {
  if (object instanceof Textbox) return <p>{(object.orvaneAltText || object.text) + suffix}</p>;
  const name = defaultNameOf(object);
  return name && <div role="img" aria-label={(object.orvaneAltText || name) + suffix} />;
}

function defaultNameOf(object: FabricObject): string | undefined {
  switch (kindOf(object)) {
    case 'image':
      return 'unlabeled image';
    case 'orvaneVideo':
      return 'unlabeled video';
    case 'shape':
      return standard_shapes[object.orvaneShapeId ?? '']?.label ?? 'unlabeled shape';
    default:
      return undefined;
  }
}
