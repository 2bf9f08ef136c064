import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { ensurePackages } from './packages.mjs';

const USUAL_PORT = 7999;

ensurePackages(resolve(dirname(fileURLToPath(import.meta.url)), '..'));
const { startDevelopment } = await import('./development.mjs');
const { origin } = await startDevelopment({ port: Number(process.env.PORT ?? USUAL_PORT) });
console.log(`\n  The phone is at ${origin}\n`);
