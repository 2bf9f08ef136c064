import {
  type ComponentType,
  type FunctionComponent,
  useLayoutEffect,
  useState,
  useSyncExternalStore,
} from 'react';
import { nameOfComponent } from './component_name';

/**
 * A value that a page sets once near the top of its tree and that any component reads, also in
 * dialogs with a root of their own, which a context would not reach.
 */
export function createSharedValue<Value>(initial: Value) {
  let current = initial;
  const readers = new Set<() => void>();

  function subscribe(reader: () => void) {
    readers.add(reader);
    return () => {
      readers.delete(reader);
    };
  }

  return {
    useValue: () => useSyncExternalStore(subscribe, () => current),

    /**
     * Readers get the committed value: a render may be thrown away. Only the first is written while
     * rendering, so that the components that mount with it never see the page without one.
     */
    useSharing(value: Value) {
      useState(() => {
        current = value;
      });
      useLayoutEffect(() => {
        current = value;
        for (const reader of readers) reader();
      });
    },
  };
}

/** Makes a wrapper that hands its component the value as a prop, whatever the caller gave. */
export function createWrapper<Name extends string, Value>(
  wrapperName: string,
  property: Name,
  useValue: () => Value,
) {
  return <Props extends { [key in Name]?: Value }>(
    Component: ComponentType<Props>,
  ): FunctionComponent<Omit<Props, Name>> => {
    function Wrapper(props: Omit<Props, Name>) {
      const withValue = { ...props, [property]: useValue() } as Props;
      return <Component {...withValue} />;
    }
    Wrapper.displayName = `${wrapperName}(${nameOfComponent(Component)})`;
    return Wrapper;
  };
}
