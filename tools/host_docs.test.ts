/*
 * Fails when docs/host.md differs from hostDocs(); Vitest's update flag rewrites it.
 */
import { expect, test } from 'vitest';
import { hostDocs } from './host_docs';

test('docs/host.md says what the tables say', async () => {
  await expect(hostDocs()).toMatchFileSnapshot('../docs/host.md');
});
