import { post } from '../../../services/rest/rest_client';
import { type LevelName, Logger } from './logger';
import { retryQueue } from './retry_queue';

const MAX_VALUE_LENGTH = 1000;
const PAUSE_MS = 500;
const MAX_ATTEMPTS = 5;

/** JSON would write an error as an empty object: its message and stack are not enumerable. */
function withErrorsSpelledOut(_key: string, value: unknown): unknown {
  return value instanceof Error ? JSON.stringify(value, Object.getOwnPropertyNames(value)) : value;
}

function toShortJson(value: unknown): string | undefined {
  return JSON.stringify(value, withErrorsSpelledOut, 2)?.slice(0, MAX_VALUE_LENGTH);
}

function toParams(data: unknown): Record<string, unknown> {
  if (typeof data === 'string') return { data: data.slice(0, MAX_VALUE_LENGTH) };
  if (typeof data === 'number' || typeof data === 'boolean') return { data };
  if (typeof data !== 'object') return {};
  const nameOf = (key: string) => (Array.isArray(data) ? `data_arg_${key}` : key);
  try {
    // Null and what refers to itself throw here.
    const entries = Object.entries(data as object);
    return Object.fromEntries(entries.map(([key, value]) => [nameOf(key), toShortJson(value)]));
  } catch {
    return { data: 'Failed to parse arguments.' };
  }
}

/** The answer is not waited for: an entry that doesn't arrive is lost. */
function sendRemoteLog(msg: string, data: unknown, level: LevelName, elapsedMs?: number): void {
  post('/api/debug/log', { params: { msg, level, elapsed_time: elapsedMs, ...toParams(data) } });
}

/** Tells the server of errors, warnings and infos. It keeps out of the console unless asked. */
export const pageLogger = new Logger({
  prefix: '[TEST_ENV_ONLY]:',
  logLevel: 0,
  reportLevel: 3,
  reporter: retryQueue(sendRemoteLog, PAUSE_MS, MAX_ATTEMPTS),
});
