import { memo, useEffect, useReducer, useRef, useState } from 'react';
import type { ReceivedRequest } from '../../platform/request_log';
import { GRAPHQL_PATH } from '../../service_paths';
import type { HostCommand, HostMessage, Phone } from '../host';

const POLL_MS = 500;
/** Whoever has scrolled further up than this is reading, and is left there. */
const NEAR_END_PX = 40;

interface Line {
  id: string;
  time: number;
  name: string;
  /** From the page to a channel of the host or to the platform, or from the host to the page. */
  way: string;
  receiver: 'host' | 'platform' | 'page';
  said: unknown;
  answer?: unknown;
}

/**
 * Everything that the pages in a phone say to their host and to the platform, and the host of itself,
 * oldest first. Each page that is loaded has a `Phone` of its own.
 */
export function Log({ phones }: { phones: Phone[] }) {
  const [, rerender] = useReducer((count: number) => count + 1, 0);
  const list = useRef<HTMLDivElement>(null);
  const isAtEnd = useRef(true);
  const lastTop = useRef(0);
  const requests = usePlatformRequests(phones[0]);
  useEffect(() => {
    for (const phone of phones) phone.onChange = rerender;
    // A page may have spoken meanwhile.
    rerender();
    return () => {
      for (const phone of phones) phone.onChange = () => {};
    };
  }, [phones]);

  const lines = [...phones.flatMap(linesOf), ...requests];
  lines.sort((one, other) => one.time - other.time);
  useEffect(() => {
    if (lines.length > 0 && isAtEnd.current)
      list.current?.scrollTo({ top: list.current.scrollHeight });
  }, [lines.length]);

  return (
    <aside className="log" aria-label="What is said">
      <header>
        <h2>What is said</h2>
        <span className="to-host">to host</span>
        <span className="to-page">to page</span>
        <span className="to-platform">to platform</span>
      </header>
      <div
        className="lines"
        ref={list}
        onScroll={({ currentTarget: { scrollHeight, scrollTop, clientHeight } }) => {
          // Lines can come between a scroll to the end and its event: only going up leaves the end.
          const isNearEnd = scrollHeight - scrollTop - clientHeight < NEAR_END_PX;
          if (isNearEnd || scrollTop < lastTop.current) isAtEnd.current = isNearEnd;
          lastTop.current = scrollTop;
        }}
      >
        {lines.length === 0 && <p className="empty">Nothing yet.</p>}
        {lines.map((line) => (
          <LogLine key={line.id} {...line} startedAt={phones[0]?.startedAt ?? 0} />
        ))}
        {[...new Set(phones.flatMap(({ faults }) => faults))].map((fault) => (
          <p key={fault} className="fault">
            {fault}
          </p>
        ))}
      </div>
    </aside>
  );
}

/** Re-renders only when its answer comes: what was said can be a whole drawing. */
const LogLine = memo(function LogLine(line: Line & { startedAt: number }) {
  const { time, name, way, receiver, said, answer, startedAt } = line;
  const text = textOf(said);
  return (
    <details className={`to-${receiver}`}>
      <summary>
        <span className="name">{name}</span>
        <span className="time">{((time - startedAt) / 1000).toFixed(1)} s</span>
        <span className="about">
          {way} <code>{text.replace(/\s+/g, ' ')}</code>
        </span>
      </summary>
      <pre>{text || 'Nothing more was said.'}</pre>
      {answer !== undefined && (
        <>
          <h3>Answer</h3>
          <pre>{textOf(answer) || 'Empty'}</pre>
        </>
      )}
    </details>
  );
});

function linesOf(phone: Phone, index: number): Line[] {
  return [
    ...phone.messages.map((message) => lineOfMessage(message, phone)),
    ...phone.commands.map(lineOfCommand),
  ].map((line) => ({ ...line, id: `${index} ${line.id}` }));
}

function lineOfMessage(message: HostMessage, phone: Phone): Line {
  const { messageId, time, action, channel, parameters } = message;
  const answer = phone.answered.find((answered) => answered.messageId === messageId)?.value;
  return {
    id: messageId,
    time,
    name: action,
    way: `from ${speakerOn(channel)} to the host`,
    receiver: 'host',
    said: parameters,
    answer,
  };
}

/** Each of the two older channels belongs to one program. The others are namespaces of the messaging page. */
function speakerOn(channel: string): string {
  if (channel === 'viewer') return 'the viewer';
  return channel === 'drawing canvas' ? 'the tool' : `messaging (${channel})`;
}

function lineOfCommand({ name, values, time }: HostCommand, index: number): Line {
  return {
    id: `command ${index}`,
    time,
    name,
    way: 'from the host to the page',
    receiver: 'page',
    said: values[0],
  };
}

function lineOfRequest({ number, time, method, path, query, body }: ReceivedRequest): Line {
  const search = new URLSearchParams({
    ...query,
    ...(query.password && { password: 'hidden' }),
  }).toString();
  const [operation] =
    /\b(?:query|mutation) \w+/.exec(path === GRAPHQL_PATH ? (body ?? '') : '') ?? [];
  const name = operation ?? `${method} ${path}${search && `?${search}`}`;
  return {
    id: `request ${number}`,
    time,
    name,
    way: 'from the page to the platform',
    receiver: 'platform',
    said: readBody(body),
  };
}

function readBody(body = ''): unknown {
  try {
    return JSON.parse(body);
  } catch {
    return body;
  }
}

/** The calls that reached the platform since the phone was started. */
function usePlatformRequests(phone?: Phone): Line[] {
  const [requests, setRequests] = useState<Line[]>([]);
  useEffect(() => {
    if (!phone) return;
    setRequests([]);
    let last = 0;
    const timer = setInterval(async () => {
      const answer = await fetch(`/stand_in/requests?after=${last}`).catch(() => null);
      if (!answer?.ok) return;
      const received: ReceivedRequest[] = await answer.json();
      const fresh = received.filter(({ number, time }) => number > last && time >= phone.startedAt);
      last = received.at(-1)?.number ?? last;
      if (fresh.length > 0) setRequests((known) => [...known, ...fresh.map(lineOfRequest)]);
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [phone]);
  return requests;
}

/** Pictures travel as long texts: enough of each is shown to know it. Nothing said is an empty text. */
function textOf(value: unknown): string {
  const text = JSON.stringify(
    value,
    (_key, part) =>
      typeof part === 'string' && part.length > 200 ? `${part.slice(0, 200)} …` : part,
    2,
  );
  return [undefined, 'null', '""', '{}'].includes(text) ? '' : text;
}
