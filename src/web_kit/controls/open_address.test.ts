/*
 * Checks that script and data addresses open no window, even with capitals, blanks, tabs or line
 * breaks in the scheme.
 */
import { expect, test, vi } from 'vitest';
import { openAddress } from './open_address';

test.each(['javascript:alert(1)', ' \tJava\nScript:alert(1)', 'data:text/html,<p>'])(
  '%j opens nothing',
  (address) => {
    const open = vi.spyOn(window, 'open').mockReturnValue(null);
    openAddress(address, '_blank');
    expect(open).not.toHaveBeenCalled();
  },
);
