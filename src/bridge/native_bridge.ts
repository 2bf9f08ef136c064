import { useEffect, useMemo } from 'react';
import { sanitizeObjectForJSON } from '../basics/json_values';
import { fieldsOf } from '../basics/outside_values';
import type { ValueOf } from '../basics/value_of';
import {
  boxOf,
  createMessageIds,
  type MessageHandlers,
  type Transport,
  type TriggeringEvent,
} from './bridge_message';
import type { ActionOn, Channel, ParametersOf } from './host_contract';

export const NativeNamespace = {
  Initializer: 'initializer',
  AppDelegate: 'appDelegate',
  AppConfig: 'appConfig',
  Auth: 'auth',
  EntryPoint: 'entryPoint',
  MessageAttachment: 'messageAttachment',
  CreativeTools: 'creativeTools',
  Camera: 'camera',
  Modal: 'modal',
  Navigation: 'navigation',
  Alert: 'alert',
} as const;
export type NativeNamespace = ValueOf<typeof NativeNamespace>;

/** The namespaces in which the pages send messages. */
type Namespace = Extract<Channel, NativeNamespace>;

interface MessageIn<In extends Namespace, Action extends ActionOn<In>> {
  namespace: In;
  action: Action;
  parameters?: ParametersOf<In, Action> | null;
  /** Its propagation is stopped, and the box of its target goes along. */
  event?: TriggeringEvent;
  /** Its box goes along in place of the event target's. */
  boundingElement?: Element;
}

export type NativeMessage = {
  [In in Namespace]: { [Action in ActionOn<In>]: MessageIn<In, Action> }[ActionOn<In>];
}[Namespace];

/** What the host broadcasts on a channel. Receivers ignore the types that they don't know. */
export interface ChannelEvent {
  type: string;
  [field: string]: unknown;
}
export type ChannelHandler = (event: ChannelEvent) => void;

/** The names of the actions that the host supports in each namespace. */
type SupportedActions = Partial<Record<NativeNamespace, string[]>>;

declare global {
  interface Window {
    [androidBridge: `androidBridge_${string}`]: { postMessage(text: string): void } | undefined;
    /** There when another web page embeds this one. */
    webappBridge?: { messageHandlers?: MessageHandlers };
  }
}

const nextMessageId = createMessageIds();
/** Messages stay here when they are answered: only an id that was never sent is a fault of the host. */
const sentMessages = new Map<
  string,
  { resolve(answer: unknown): void; reject(error: unknown): void }
>();
const subscribers = new Map<string, { handler: ChannelHandler; token: string }[]>();
let supportedActions: SupportedActions = {};
let hasFinishedLoading = false;

/** What the host calls. */
export const nativeBridgeMessageHandler = {
  register(actions: SupportedActions) {
    for (const namespace of Object.values(NativeNamespace)) {
      if (actions[namespace]) continue;
      console.warn(
        `Warning: Native bridge did not register a message handler for the ${namespace} namespace`,
      );
    }
    supportedActions = actions;
  },

  respond(messageId: string, payload?: unknown) {
    const message = sentMessages.get(messageId);
    if (!message) throw new Error(`Attempt to respond to an unknown message id: ${messageId}`);
    if (fieldsOf(payload).kind === 'error') message.reject(payload);
    else message.resolve(payload);
  },

  broadcast(channel: string, payload: ChannelEvent) {
    for (const { handler } of subscribers.get(channel) ?? []) handler(payload);
  },
};
Object.assign(window, { nativeBridgeMessageHandler });

/** The first way to the host that exists. The host's functions work only as methods of its objects. */
function findTransport(namespace: NativeNamespace): Transport | undefined {
  const ios = window.webkit?.messageHandlers?.[namespace];
  if (ios?.postMessage) return (message) => ios.postMessage(message);
  const android = window[`androidBridge_${namespace}`];
  if (android?.postMessage) return (message) => android.postMessage(JSON.stringify(message));
  const embedder = window.webappBridge?.messageHandlers?.[namespace];
  if (embedder?.postMessage) return (message) => embedder.postMessage(message);
  return undefined;
}

function canSendMessage({
  namespace,
  action,
}: Pick<NativeMessage, 'namespace' | 'action'>): boolean {
  return supportedActions[namespace]?.includes(action) ?? false;
}

function sendMessage<Answer = unknown>(message: NativeMessage): Promise<Answer> {
  const { namespace, action, parameters, event, boundingElement } = message;
  if (!canSendMessage(message)) {
    throw new Error(
      `Attempt to send an unsupported native message ${action}.` +
        'Check that the message is supported first by using canSendMessage',
    );
  }
  event?.stopPropagation();
  return new Promise((resolve, reject) => {
    const messageId = nextMessageId();
    sentMessages.set(messageId, { resolve, reject });
    const post = findTransport(namespace);
    if (!post) {
      throw new Error(
        `Attempt to send native message ${action}.` +
          `but no handler for the namespace ${namespace} is available.` +
          'This is a native app bug: every namespace it registers should exist as a global on the window',
      );
    }
    const box = boxOf(boundingElement, event);
    post(sanitizeObjectForJSON({ action, messageId, parameters: parameters || {}, ...box }));
  });
}

async function fetchSupportedHandlers(): Promise<void> {
  const question: NativeMessage = {
    namespace: NativeNamespace.Initializer,
    action: 'fetchSupportedHandlers',
  };
  nativeBridgeMessageHandler.register({ [question.namespace]: [question.action] });
  nativeBridgeMessageHandler.register(await sendMessage<SupportedActions>(question));
}

function subscribeToChannel(channel: string, handler: ChannelHandler): string {
  const token = String(Math.random());
  subscribers.set(channel, [...(subscribers.get(channel) ?? []), { handler, token }]);
  return token;
}

function unsubscribeFromChannel(channel: string, token: string): void {
  const remaining = subscribers.get(channel)?.filter((subscriber) => subscriber.token !== token);
  if (remaining) subscribers.set(channel, remaining);
}

/** Fire and forget. Returns whether the host supports the action. */
function sendIfSupported(message: NativeMessage): boolean {
  if (!canSendMessage(message)) return false;
  sendMessage(message).catch(() => {});
  return true;
}

function notifyFinishedLoadingScreen(): void {
  if (hasFinishedLoading) return;
  hasFinishedLoading = true;
  sendIfSupported({ namespace: NativeNamespace.AppDelegate, action: 'finishedLoadingApp' });
}

/**
 * Talks to a host that groups its actions by namespace. Ask `canSendMessage` first and take the
 * page's own way when it says no: sending an action that the host doesn't support throws at once.
 */
export const NativeBridge = {
  fetchSupportedHandlers,
  canSendMessage,
  sendMessage,
  sendIfSupported,
  subscribeToChannel,
  unsubscribeFromChannel,
  notifyFinishedLoadingScreen,
};

/** Subscribes to what the host broadcasts on a channel. Give it a handler that stays the same between renders. */
export function useChannel(channel: string, handler: ChannelHandler): void {
  useEffect(() => {
    const token = subscribeToChannel(channel, handler);
    return () => unsubscribeFromChannel(channel, token);
  }, [channel, handler]);
}

export function useNativeAction<In extends Namespace, Action extends ActionOn<In>>(
  namespace: In,
  action: Action,
) {
  return useMemo(() => {
    const message = { namespace, action } as unknown as NativeMessage;
    return {
      canDoAction: canSendMessage(message),
      doAction: (parameters?: ParametersOf<In, Action>): Promise<unknown> =>
        sendMessage({ ...message, parameters } as NativeMessage),
    };
  }, [namespace, action]);
}
