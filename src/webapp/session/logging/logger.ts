import { readStored } from '../../../basics/browser_storage';

/** A level's number is its place in this list, counted from 1. At 0 nothing is let through. */
const LEVELS = ['error', 'warn', 'info', 'log', 'debug', 'trace'] as const;
const DEFAULT_LOG_LEVEL = 3;
const DEFAULT_REPORT_LEVEL = 2;
/** A developer sets it in local storage to see more in the console. */
const LOG_LEVEL_KEY = 'log_level';

export type LevelName = (typeof LEVELS)[number];

export type Reporter = (
  message: string,
  data: unknown,
  level: LevelName,
  elapsedMs?: number,
) => Promise<unknown>;

export interface LoggerOptions {
  /** The highest level that is written to the console. */
  logLevel?: number;
  /** The highest level that is handed to the reporter. */
  reportLevel?: number;
  reporter?: Reporter;
  /** Written before every console line, never reported. */
  prefix?: string;
}

/** When each named timer began. All loggers of the page share them. */
const timers = new Map<string, number>();

const numberOf = (level: LevelName) => LEVELS.indexOf(level) + 1;

const numberOr = (value: unknown, fallback: number) =>
  typeof value === 'number' && !Number.isNaN(value) ? value : fallback;

/** Writes entries to the console and hands them to a reporter, each up to a level of its own. */
export class Logger {
  private readonly logLevel: number;
  private readonly reportLevel: number;
  private readonly reporter?: Reporter;
  private readonly prefix?: string;

  constructor({ logLevel, reportLevel, reporter, prefix }: LoggerOptions = {}) {
    this.logLevel = numberOr(logLevel, DEFAULT_LOG_LEVEL);
    this.reportLevel = numberOr(reportLevel, DEFAULT_REPORT_LEVEL);
    this.reporter = reporter;
    this.prefix = prefix;
  }

  error = (message: string, data?: unknown) => this.record('error', message, data);
  warn = (message: string, data?: unknown) => this.record('warn', message, data);
  info = (message: string, data?: unknown) => this.record('info', message, data);
  log = (message: string, data?: unknown) => this.record('log', message, data);
  debug = (message: string, data?: unknown) => this.record('debug', message, data);
  trace = (message: string, data?: unknown) => this.record('trace', message, data);

  time = (name: string) => void timers.set(name, Date.now());
  hasTimer = (name: string) => timers.has(name);
  timeEnd = (name: string, data?: unknown) => this._logTimingData('info', name, data);
  timeWarn = (name: string, data?: unknown) => this._logTimingData('warn', name, data);
  timeError = (name: string, data?: unknown) => this._logTimingData('error', name, data);

  getLogLevel = (): number => Number(readStored('local', LOG_LEVEL_KEY) || this.logLevel);
  getReportLevel = (): number => this.reportLevel;

  private async record(level: LevelName, message: string, data: unknown, elapsedMs?: number) {
    this._logAtLevel(level, message, data, elapsedMs);
    await this._reportAtLevel(level, message, data, elapsedMs);
  }

  private _logAtLevel(level: LevelName, ...entry: unknown[]): void {
    // A stored level that is no number is below none, and so lets everything through.
    if (this.getLogLevel() < numberOf(level)) return;
    console[level](...this._formatArgumentsForLogging(entry));
  }

  private _formatArgumentsForLogging(entry: unknown[]): unknown[] {
    return [this.prefix, ...entry].filter(Boolean);
  }

  private _reportAtLevel(level: LevelName, message: string, data: unknown, elapsedMs?: number) {
    if (this.reportLevel < numberOf(level)) return undefined;
    return this.reporter?.(message, data, level, elapsedMs);
  }

  private async _logTimingData(level: LevelName, name: string, data: unknown): Promise<void> {
    const start = timers.get(name);
    if (start === undefined) return this._logAtLevel(level, `Timer '${name}' does not exist`);
    timers.delete(name);
    await this.record(level, name, data, Date.now() - start);
  }
}
