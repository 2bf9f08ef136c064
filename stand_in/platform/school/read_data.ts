import { readFileSync } from 'node:fs';

/** A fresh copy of a file of the folder "data", which its reader may change. */
export function readData<Content>(name: string): Content {
  return JSON.parse(readFileSync(new URL(`../data/${name}.json`, import.meta.url), 'utf8'));
}
