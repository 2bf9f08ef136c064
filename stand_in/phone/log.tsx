/*
 * Shows what the page told its host and what it asked of the platform as one list in order of
 * time. Messages, answers and faults are read straight from the Phone, which changes in place and
 * reports through onChange; platform requests are polled into React state. Both kinds become a
 * Line, so each render can merge, sort and draw them alike.
 */
import { useEffect, useReducer, useRef, useState } from 'react';
import type { ReceivedRequest } from '../platform/request_log';
import type { HostMessage, Phone } from './host';

const POLL_MS = 500;

interface Line {
  key: string;
  time: number;
  name: string;
  /** A channel of the host, or the platform. */
  to: string;
  said: unknown;
  answer?: unknown;
}

/** Everything that the page says to its host and to the platform, oldest first. */
export function Log({ phone }: { phone?: Phone }) {
  // The phone's arrays are mutated, not replaced, so React sees no change by itself. Counting up
  // forces the render that reads them again.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const end = useRef<HTMLDivElement>(null);
  const requests = usePlatformRequests(phone);
  useEffect(() => {
    if (!phone) return;
    // The phone has room for one listener, so this replaces any earlier one, and the cleanup puts
    // an empty function back.
    phone.onChange = redraw;
    return () => {
      phone.onChange = () => {};
    };
  }, [phone]);

  const lines = phone
    ? [
        ...phone.messages.map((message) => lineOfMessage(message, phone)),
        ...requests.map(lineOfRequest),
      ]
    : [];
  lines.sort((one, other) => one.time - other.time);
  // Depends on the number of lines, so an answer that arrives for an old line doesn't scroll the
  // list.
  useEffect(() => {
    if (lines.length > 0) end.current?.scrollIntoView({ block: 'nearest' });
  }, [lines.length]);

  return (
    <aside className="log" aria-label="What the page says">
      <h2>What the page says</h2>
      <div className="lines">
        {lines.length === 0 && <p className="empty">Nothing yet.</p>}
        {lines.map((line) => (
          <details key={line.key}>
            <summary>
              <span className="name">{line.name}</span>
              <span className="to">{line.to}</span>
              <span className="time">
                {((line.time - (phone?.startedAt ?? 0)) / 1000).toFixed(1)} s
              </span>
            </summary>
            <pre>{shorten(line.said)}</pre>
            {line.answer !== undefined && <pre className="answer">{shorten(line.answer)}</pre>}
          </details>
        ))}
        {[...new Set(phone?.faults)].map((fault) => (
          <p key={fault} className="fault">
            {fault}
          </p>
        ))}
        <div ref={end} />
      </div>
    </aside>
  );
}

function lineOfMessage(
  { messageId, time, action, channel, parameters }: HostMessage,
  phone: Phone,
): Line {
  // Undefined until the phone has answered, which hides the answer block; an answer of null still
  // shows, as "null".
  const answer = phone.answered.find((answered) => answered.messageId === messageId)?.value;
  return { key: messageId, time, name: action, to: channel, said: parameters, answer };
}

function lineOfRequest({ number, time, method, path, query, body }: ReceivedRequest): Line {
  const said = { query, ...(body && { body }) };
  return { key: `request ${number}`, time, name: `${method} ${path}`, to: 'platform', said };
}

/** The calls that reached the platform since the phone was started. */
function usePlatformRequests(phone?: Phone): ReceivedRequest[] {
  const [requests, setRequests] = useState<ReceivedRequest[]>([]);
  useEffect(() => {
    if (!phone) return;
    setRequests([]);
    // The highest request number seen, read from the end of each reply. If two slow polls both
    // asked after 4 and both bring 5 and 6, the second finds last at 6 and adds nothing.
    let last = 0;
    const timer = setInterval(async () => {
      const answer = await fetch(`/stand_in/requests?after=${last}`).catch(() => null);
      if (!answer?.ok) return;
      const received: ReceivedRequest[] = await answer.json();
      // Requests from before this phone started are left out, yet they still move last forward.
      const news = received.filter(({ number, time }) => number > last && time >= phone.startedAt);
      last = received.at(-1)?.number ?? last;
      if (news.length > 0) setRequests((known) => [...known, ...news]);
    }, POLL_MS);
    return () => clearInterval(timer);
  }, [phone]);
  return requests;
}

/** Pictures travel as long texts: enough of each is shown to know it. */
function shorten(value: unknown): string {
  const text = JSON.stringify(
    value,
    (_key, part) =>
      typeof part === 'string' && part.length > 200 ? `${part.slice(0, 200)} …` : part,
    2,
  );
  // JSON.stringify returns undefined for undefined, as when a message had no parameters.
  return text ?? 'nothing';
}
