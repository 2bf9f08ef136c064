import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { ensurePackages } from './packages.mjs';

const USUAL_PORT = 7999;

ensurePackages(resolve(dirname(fileURLToPath(import.meta.url)), '..'));
const { DESK_PATH, startDevelopment } = await import('./development.mjs');
const port = Number(process.env.PORT ?? USUAL_PORT);
try {
  const { origin } = await startDevelopment({ port });
  console.log(`\n  The phone is at ${origin}${DESK_PATH}\n`);
} catch (error) {
  const isTaken = error.code === 'EADDRINUSE';
  console.error(isTaken ? `Port ${port} is taken: name another one in the setting PORT.` : error);
  process.exit(1);
}
