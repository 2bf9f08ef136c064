import { createHostChannel, nativeBridge } from './host_channel';
import { registerCallback } from './host_commands';

/** Talks to the host of the one-up viewer. */
export const Mobile1upBridge = {
  ...createHostChannel<'viewer'>('processMobile1upMessage'),
  registerCallback,
  nativeBridge,
};
