import { build, mergeConfig, type Rollup } from 'vite';
import { expect, it } from 'vitest';
import { buildConfig } from './pages.mjs';

/** The program of a page that shows an alert and does nothing else. */
async function buildWithAlert(page: string): Promise<string> {
  const entry = {
    name: 'entry',
    resolveId: (id: string) => (id === 'entry' ? id : undefined),
    load: (id: string) =>
      id === 'entry'
        ? `import { Alert } from '/src/library/dialogs/alert'; Alert.ok('Hello');`
        : undefined,
  };
  const result = await build(
    mergeConfig(buildConfig(page, { outDir: 'unused' }), {
      plugins: [entry],
      build: { write: false, rolldownOptions: { input: 'entry' } },
    }),
  );
  const { output } = result as Rollup.RollupOutput;
  return output.map((file) => ('code' in file ? file.code : '')).join('\n');
}

it('leaves out of a page the form of alerts that it does not use', async () => {
  const [host, inPage] = ['okAlertRequested', ':modal-backdrop-overlay'];
  const forms = async (page: string) => {
    const program = await buildWithAlert(page);
    return [host, inPage].filter((form) => program.includes(form));
  };
  expect(await forms('one_up')).toEqual([host]);
  expect(await forms('messaging')).toEqual([inPage]);
});
