import { styled } from '@mui/material/styles';
import {
  type ComponentProps,
  type ReactNode,
  type SyntheticEvent,
  useImperativeHandle,
  useLayoutEffect,
  useState,
} from 'react';
import { flushSync } from 'react-dom';
import { type Instrumented, useInstrumented } from './use_instrumented';

type Listener = (event: SyntheticEvent<HTMLButtonElement>) => void;
type Listeners = Record<string, Listener>;

interface LightButtonProps extends ComponentProps<'button'>, Instrumented {
  /** A button of the kit that takes these props, and the tooltip around it, if there is one. */
  effects(serving: ReturnType<typeof serve>['serving']): ReactNode;
}

/**
 * A button for long lists that costs little more than its element. The kit's ripple and tooltip come when it is
 * first hovered, focused or touched, and serve the element that is there: the press that calls them isn't lost.
 */
export function LightButton({
  effects,
  instrument,
  eventProperties,
  onClick,
  children,
  ...props
}: LightButtonProps) {
  const handleClick = useInstrumented(onClick, { instrument, eventProperties });
  const [servant, setServant] = useState<ReturnType<typeof serve>>();

  const callFor = (name: string) => (event: SyntheticEvent<HTMLButtonElement>) => {
    const called = serve(event.currentTarget);
    flushSync(() => setServant(called));
    called.listeners[name]?.(event);
  };
  const listeners = servant?.listeners ?? {
    onMouseOver: callFor('onMouseOver'),
    onFocus: callFor('onFocus'),
    onTouchStart: callFor('onTouchStart'),
  };
  return (
    <PlainButton type="button" {...props} {...listeners} onClick={handleClick}>
      {children}
      {servant && effects(servant.serving)}
    </PlainButton>
  );
}

/** All that the kit's buttons and tooltips listen to, but for the click. */
const LISTENERS = [
  'onBlur',
  'onContextMenu',
  'onDragLeave',
  'onFocus',
  'onKeyDown',
  'onKeyUp',
  'onMouseDown',
  'onMouseLeave',
  'onMouseOver',
  'onMouseUp',
  'onTouchEnd',
  'onTouchMove',
  'onTouchStart',
];

interface Served {
  element: HTMLButtonElement;
  /** What the kit's button would have its own element listen to. */
  latest: Partial<Listeners>;
}

function serve(element: HTMLButtonElement) {
  const served: Served = { element, latest: {} };
  const forward =
    (name: string): Listener =>
    (event) =>
      served.latest[name]?.(event);
  const listeners: Partial<Listeners> = Object.fromEntries(
    LISTENERS.map((name) => [name, forward(name)]),
  );
  return { listeners, serving: { component: Servant, nativeButton: true, served } };
}

/** Rendered by a button of the kit in place of its element. Nothing of it shows but the ripple. */
function Servant({
  ref,
  served,
  children,
  ...props
}: ComponentProps<'button'> & { served: Served }) {
  useImperativeHandle(ref, () => served.element, [served]);
  useLayoutEffect(() => {
    served.latest = props as Listeners;
    // In development a tooltip looks for this, to see that its props have arrived.
    served.element.setAttribute('data-mui-internal-clone-element', 'true');
  });
  return children;
}

/** Looks like the kit's plain clickable base. */
const PlainButton = styled('button')({
  position: 'relative',
  display: 'inline-flex',
  alignItems: 'center',
  justifyContent: 'center',
  boxSizing: 'border-box',
  margin: 0,
  border: 0,
  padding: 0,
  outline: 0,
  background: 'none',
  color: 'inherit',
  font: 'inherit',
  verticalAlign: 'middle',
  cursor: 'pointer',
  userSelect: 'none',
  WebkitTapHighlightColor: 'transparent',
});
