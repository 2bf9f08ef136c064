/**
 * Plays the native host inside the page's own window, as the phone's web view does. It is strict:
 * it refuses what a real host refuses, answers later and never within the call, and keeps a record
 * of every message.
 */
import type { BridgeMessage } from '../../src/bridge/bridge_message';
import { HOST_EVENTS } from '../../src/bridge/host_contract';
import { abridge } from './abridge';
import { type Answers, defaultAnswers, NOBODY, type Person } from './answers';
import { attachmentAnswers } from './attachment_answers';
import { SavedWork } from './creative_tool/saved_work';
import { type ToolOptions, toolAnswers } from './creative_tool/tool_answers';
import { accountAnswers, type Holder } from './holders';
import { findMessage, parameterFaults } from './message_check';
import { messagingAnswers, SUPPORTED_HANDLERS } from './messaging_answers';

export interface HostMessage extends BridgeMessage {
  /** A namespace, "drawing canvas" or "viewer". */
  channel: string;
  /** The text as the page sent it. */
  text: string;
  /** When it came, as `Date.now()` tells it. */
  time: number;
}

/** What the host says of itself. */
export interface HostCommand {
  /** The function of the page that it calls, or the channel on which it announces something. */
  name: string;
  values: unknown[];
  time: number;
}

export interface HostAnswer {
  messageId: string;
  value: unknown;
}

export interface PhoneOptions {
  /** Who is signed in to the native app: the teacher unless told otherwise. */
  holder?: Holder;
  tool?: ToolOptions;
  /** Milliseconds until an answer comes. */
  delay?: number;
  /** Answers that replace the phone's own, by action. Null is an empty answer; "*" stands for every action without one. */
  answers?: Record<string, unknown>;
  /** Actions that are never answered. */
  unanswered?: string[];
}

type HostFunction = (...values: unknown[]) => void;

interface HostedWindow {
  nativeBridge?: Record<string, HostFunction | undefined>;
  nativeBridgeMessageHandler?: Record<string, HostFunction | undefined>;
  androidBridge?: object;
}

export class Phone {
  readonly messages: HostMessage[] = [];
  readonly answered: HostAnswer[] = [];
  readonly commands: HostCommand[] = [];
  /** What a real host would have refused. A page that causes any is broken. */
  readonly faults: string[] = [];
  readonly options: PhoneOptions;
  /** What the creative tool has autosaved. */
  readonly savedWork: SavedWork;
  onChange: () => void = () => {};
  readonly startedAt = Date.now();

  readonly #page: HostedWindow & Window;
  readonly #answers: Record<string, Answers[keyof Answers]>;

  constructor(page: Window, options: PhoneOptions = {}, person: Person = NOBODY) {
    this.#page = page;
    this.options = options;
    this.savedWork = new SavedWork(options.tool?.workName ?? options.tool?.opening ?? 'drawing');
    this.#answers = {
      ...defaultAnswers(person),
      ...accountAnswers(page, options.holder ?? 'teacher'),
      ...toolAnswers(this.savedWork, person, options.holder ?? 'teacher', options.tool),
      ...messagingAnswers(options.answers),
      ...attachmentAnswers(person),
    };
    for (const namespace of Object.keys(SUPPORTED_HANDLERS)) {
      const host = {};
      Object.assign(host, { postMessage: this.#entry(host, namespace) });
      Object.assign(page, { [`androidBridge_${namespace}`]: host });
    }
    const host = {};
    Object.assign(host, {
      processDrawingCanvasMessage: this.#entry(host, 'drawing canvas'),
      processMobile1upMessage: this.#entry(host, 'viewer'),
    });
    this.#page.androidBridge = host;
  }

  /** Calls a function of the page as the host's own code does, such as "onBackPressed". */
  command(name: string, ...values: unknown[]): void {
    this.#note(name, values);
    this.#callPage(this.#page.nativeBridge, name, values);
  }

  /** Announces something on a channel of the messaging page, such as "androidAction". */
  broadcast(channel: string, payload: unknown): void {
    if (!Object.hasOwn(HOST_EVENTS, channel)) throw this.#fault(`No page listens to “${channel}”`);
    this.#note(channel, [payload]);
    this.#callPage(this.#page.nativeBridgeMessageHandler, 'broadcast', [channel, payload]);
  }

  #note(name: string, values: unknown[]): void {
    this.commands.push({ name, values, time: Date.now() });
    this.onChange();
  }

  /** The function that the page calls. Like a real host's, it works only as a method of its object. */
  #entry(host: object, channel: string) {
    const phone = this;
    return function (this: unknown, ...values: unknown[]): void {
      if (this !== host)
        throw phone.#fault(`${channel}: host functions are methods of their object`);
      const [text] = values;
      if (values.length !== 1 || typeof text !== 'string') {
        throw phone.#fault(`${channel}: the host takes one JSON text`);
      }
      phone.#receive(channel, text);
    };
  }

  #receive(channel: string, text: string): void {
    const message = this.#read(channel, text);
    this.messages.push(abridge(message));
    this.onChange();
    setTimeout(() => void this.#answer(message), this.options.delay ?? 0);
  }

  #read(channel: string, text: string): HostMessage {
    let record: Partial<HostMessage> | null = null;
    try {
      record = JSON.parse(text);
    } catch {
      // Told below, with every other record that is no message.
    }
    if (typeof record?.action !== 'string' || typeof record.messageId !== 'string') {
      throw this.#fault(`${channel}: not a message: ${text.slice(0, 200)}`);
    }
    const { action, messageId, parameters, x, y, width, height } = record;
    const known = findMessage(channel, action);
    if (!known) throw this.#fault(`${channel}: “${action}” is not in src/bridge/host_contract.ts`);
    for (const fault of parameterFaults(known, parameters)) {
      this.#fault(`${channel}, “${action}”: ${fault}`);
    }
    const box = x === undefined ? {} : { x, y, width, height };
    return { channel, action, messageId, parameters, ...box, text, time: Date.now() };
  }

  async #answer(message: HostMessage): Promise<void> {
    const { channel, action } = message;
    if (this.options.unanswered?.includes(action)) return;
    const value = await this.#answerTo(message);
    if (value === undefined) {
      const isPromised = findMessage(channel, action)?.answer !== undefined;
      if (isPromised) this.#fault(`${channel}: this phone has no answer to “${action}”`);
      return;
    }
    this.answered.push({ messageId: message.messageId, value });
    const isOlderChannel = channel === 'drawing canvas' || channel === 'viewer';
    const target = isOlderChannel ? this.#page.nativeBridge : this.#page.nativeBridgeMessageHandler;
    this.#callPage(target, 'respond', [message.messageId, value]);
    this.onChange();
  }

  /** Undefined is no answer at all. */
  #answerTo({ action, parameters }: HostMessage): unknown {
    const { answers = {} } = this.options;
    if (Object.hasOwn(answers, action)) return answers[action];
    if (Object.hasOwn(answers, '*')) return answers['*'];
    return this.#answers[action]?.((parameters ?? {}) as Record<string, unknown>);
  }

  #callPage(target: HostedWindow['nativeBridge'], name: string, values: unknown[]): void {
    const hostFunction = target?.[name];
    if (!hostFunction) {
      this.#fault(`The page has no function “${name}” for the host`);
      return;
    }
    // The values cross the border as JSON, as they do on a phone.
    const copies = values.map((value) =>
      value === undefined ? value : JSON.parse(JSON.stringify(value)),
    );
    hostFunction.apply(target, copies);
  }

  #fault(text: string): Error {
    this.faults.push(text);
    this.onChange();
    return new TypeError(text);
  }
}
