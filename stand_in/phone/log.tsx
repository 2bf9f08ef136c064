import { useEffect, useReducer, useRef } from 'react';
import type { HostMessage, Phone } from './host';

/** Everything said between the page and the host, oldest first. */
export function Log({ phone }: { phone?: Phone }) {
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const end = useRef<HTMLLIElement>(null);
  useEffect(() => {
    if (!phone) return;
    phone.onChange = redraw;
    return () => {
      phone.onChange = () => {};
    };
  }, [phone]);
  const count = phone?.messages.length ?? 0;
  useEffect(() => {
    if (count > 0) end.current?.scrollIntoView({ block: 'nearest' });
  }, [count]);

  return (
    <aside className="log" aria-label="Messages between page and host">
      <h2>Page and host</h2>
      {count === 0 && <p className="empty">The page has not said anything yet.</p>}
      <ol>
        {phone?.messages.map((message) => (
          <Entry key={message.messageId} message={message} phone={phone} />
        ))}
        {phone?.faults.map((fault) => (
          <li key={fault} className="fault">
            {fault}
          </li>
        ))}
        <li ref={end} aria-hidden="true" />
      </ol>
    </aside>
  );
}

function Entry({ message, phone }: { message: HostMessage; phone: Phone }) {
  const answer = phone.answered.find(({ messageId }) => messageId === message.messageId);
  return (
    <li>
      <details>
        <summary>
          <span className="action">{message.action}</span>
          <span className="channel">{message.channel}</span>
          <span className="time">{(message.time / 1000).toFixed(1)} s</span>
        </summary>
        <pre>{shorten(message.parameters)}</pre>
        {answer && <pre className="answer">{shorten(answer.value)}</pre>}
      </details>
    </li>
  );
}

/** Pictures travel as long texts: enough of each is shown to know it. */
function shorten(value: unknown): string {
  const text = JSON.stringify(
    value,
    (_key, part) =>
      typeof part === 'string' && part.length > 200 ? `${part.slice(0, 200)} …` : part,
    2,
  );
  return text ?? 'nothing';
}
