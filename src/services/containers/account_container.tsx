/*
 * Shares the current role and person id with components anywhere on the page.
 */
import { type PropsWithChildren, useMemo } from 'react';
import { createSharedValue, createWrapper } from './shared_value';

export interface Account {
  /** "teacher", "student", "family" or another role of the platform. */
  currentRole?: string;
  personId?: string;
}

const account = createSharedValue<Account | undefined>(undefined);

export function AccountContainer({ currentRole, personId, children }: PropsWithChildren<Account>) {
  // Readers compare by identity, so without the memo each render of the container would hand them
  // a new object and render them all again.
  account.useSharing(useMemo(() => ({ currentRole, personId }), [currentRole, personId]));
  return children;
}

export const useAccount = () => [account.useValue(), {}] as const;

export const WithAccount = createWrapper('WithAccount', 'account', account.useValue);
