/*
 * Shares whether the page is online, as its `isOnline` property says.
 */
import type { PropsWithChildren } from 'react';
import { createSharedValue, createWrapper } from './shared_value';

/**
 * Stays `undefined` until a container first renders, so readers must tell "unknown" from `false`.
 */
const isOnlineNow = createSharedValue<boolean | undefined>(undefined);

export function NetworkConnectionContainer({
  isOnline,
  children,
}: PropsWithChildren<{ isOnline: boolean }>) {
  isOnlineNow.useSharing(isOnline);
  return children;
}

export const useNetworkConnection = () => [isOnlineNow.useValue(), {}] as const;

export const WithNetworkConnection = createWrapper(
  'WithNetworkConnection',
  'isOnline',
  isOnlineNow.useValue,
);
