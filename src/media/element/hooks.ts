import { useEffect, useRef, useState } from 'react';
import type { PressHandler } from '../../library/primitives/press_tracker';
import { useLatest } from '../../services/use_latest';
import { createHtmlMediaHook } from './create_html_media_hook';

export const useAudioElement = createHtmlMediaHook<HTMLAudioElement>('audio');
export const useVideoElement = createHtmlMediaHook<HTMLVideoElement>('video');

/** Runs the latest callback `delay` milliseconds after the first render, or after the latest restart. */
export function useRestartableTimeout(callback: () => void, delay: number) {
  const latest = useLatest(callback);
  const [{ isReady, clear, restartAfter }] = useState(() => createTimeout(() => latest.current()));
  const restart = () => restartAfter(delay);
  useEffect(() => {
    restartAfter(delay);
    return clear;
  }, [restartAfter, clear, delay]);
  return [isReady, clear, restart] as const;
}

function createTimeout(run: () => void) {
  /** Null when nothing is awaited and nothing has come. */
  let hasRun: boolean | null = null;
  let timer = 0;
  const clear = () => {
    hasRun = null;
    clearTimeout(timer);
  };
  return {
    isReady: () => hasRun,
    clear,
    restartAfter(delay: number) {
      clear();
      hasRun = false;
      timer = window.setTimeout(() => {
        hasRun = true;
        run();
      }, delay);
    },
  };
}

interface ClickHandlers {
  onClick: PressHandler;
  onDoubleClick: PressHandler;
  /** How long a press waits for a second one, in milliseconds. */
  timeout?: number;
}

/**
 * Returns one handler for presses that tells single ones, a little late, from double ones. Its
 * `cancel` forgets a press that still waits.
 */
export function useClickOrDoubleClick({
  onClick,
  onDoubleClick,
  timeout,
}: ClickHandlers): PressHandler & { cancel(): void } {
  const waiting = useRef<number>(undefined);
  const [cancel] = useState(() => () => {
    clearTimeout(waiting.current);
    waiting.current = undefined;
  });
  useEffect(() => cancel, [cancel]);
  const press: PressHandler = (event) => {
    if (waiting.current) {
      cancel();
      onDoubleClick(event);
      return;
    }
    waiting.current = window.setTimeout(() => {
      waiting.current = undefined;
      onClick(event);
    }, timeout || 300);
  };
  return Object.assign(press, { cancel });
}
