import { sanitizeObjectForJSON } from '../basics/json_values';
import { boxOf, createMessageIds, type Transport, type TriggeringEvent } from './bridge_message';
import { hostCommands } from './host_commands';
import type { ActionOn, ParametersOf } from './host_contract';
import { toJsonText } from './json_text';

type Name = 'viewer' | 'drawing canvas';

/** A channel on which a page sends its host actions without namespaces. */
export interface HostChannel<On extends Name = Name> {
  helpers: {
    /**
     * An empty answer is a failure, as is one of the type "error", whose code becomes the message.
     * Without a host nothing is sent, and the promise stays pending.
     */
    send<Action extends ActionOn<On>, Answer = unknown>(
      event: TriggeringEvent | null,
      action: Action,
      parameters: ParametersOf<On, Action>,
      boundingElement?: Element | null,
    ): Promise<Answer>;
  };
}

/** The function of Android's host object that takes the messages of a channel, as JSON text. */
type AndroidEntryPoint = 'processDrawingCanvasMessage' | 'processMobile1upMessage';

declare global {
  interface Window {
    /** There on Android. */
    androidBridge?: Partial<Record<AndroidEntryPoint, (text: string) => void>>;
  }
}

/** When one of these fails nobody is told: that would only send another. */
const REPORTS = ['jsEventError', 'reactError', 'logRequested'];

/** Of every channel, since the host answers all of them through the same page global. */
const pendingMessages = new Map<
  string,
  { resolve(answer: unknown): void; reject(error: Error): void }
>();

/** By action. A host answers few of them, and they come with every stroke, so only the newest is pending. */
const pendingAutosaves = new Map<string, string>();

/** What the host calls. */
export const nativeBridge = {
  ...hostCommands,

  /** Answers to messages that aren't pending are late or doubled, and harmless. */
  respond(messageId: string, result?: unknown) {
    const message = pendingMessages.get(messageId);
    pendingMessages.delete(messageId);
    const { type, code }: { type?: unknown; code?: string } = Object(result);
    if (!result) message?.reject(new Error());
    else if (type === 'error') message?.reject(new Error(code));
    else message?.resolve(result);
  },
};
Object.assign(window, { nativeBridge });

export function createHostChannel<On extends Name>(
  androidEntryPoint: AndroidEntryPoint,
  findEmbeddingPage?: () => Transport | undefined,
): HostChannel<On> {
  const nextMessageId = createMessageIds();

  /** An embedding page goes before Android's host object, and that before iOS's. */
  function findTransport(): Transport | undefined {
    const embeddingPage = findEmbeddingPage?.();
    if (embeddingPage) return embeddingPage;
    const { androidBridge } = window;
    if (androidBridge?.[androidEntryPoint]) {
      return (message) => androidBridge[androidEntryPoint]?.(toJsonText(message));
    }
    const ios = window.webkit?.messageHandlers?.bridgeCall;
    return ios && ((message) => ios.postMessage(sanitizeObjectForJSON(message)));
  }

  return {
    helpers: {
      send<Answer>(
        event: TriggeringEvent | null,
        action: string,
        parameters: unknown,
        boundingElement?: Element | null,
      ) {
        event?.stopPropagation();
        const answer = new Promise<Answer>((resolve, reject) => {
          const messageId = nextMessageId();
          pendingMessages.set(messageId, { resolve, reject });
          if (action.startsWith('autosave')) {
            pendingMessages.delete(pendingAutosaves.get(action) ?? '');
            pendingAutosaves.set(action, messageId);
          }
          findTransport()?.({ action, messageId, parameters, ...boxOf(boundingElement, event) });
        });
        return REPORTS.includes(action) ? answer.catch(() => undefined as Answer) : answer;
      },
    },
  };
}
