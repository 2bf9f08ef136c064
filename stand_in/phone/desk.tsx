/*
 * Shows one program in an iframe with the size of a device, beside buttons that change the
 * program, the size or the start count. The desk publishes a person and a connect function on its
 * window. Whoever calls connect hands over a Phone, which the host buttons and the log then work
 * with. Address and start count form the key of the iframe, so a change of either replaces the
 * frame and loads the program afresh.
 */
import { useCallback, useEffect, useReducer, useState } from 'react';
import type { Phone } from './host';
import { HostButtons } from './host_buttons';
import { Log } from './log';
import { forgetAll } from './memory';
import { PhoneDialog, usePerson } from './person';

const PROGRAMS = [
  { address: 'one_up.html', name: 'Post' },
  { address: 'creative_tool.html', name: 'Creative tool' },
  { address: 'messaging.html', name: 'Messages' },
  { address: 'bench/drawing.html', name: 'Drawing bench' },
  { address: 'bench/library.html', name: 'Library bench' },
];

const SIZES = {
  phone: { name: 'Phone', width: 390, height: 780 },
  tablet: { name: 'Tablet', width: 820, height: 1100 },
};
type Size = keyof typeof SIZES;

/** A phone on a desk: the program in it, the host's buttons on its left, what is said on its right. */
export function Desk() {
  // The hash names the program, so a reload opens the same one: "#messaging.html" gives
  // "messaging.html", and an empty hash gives "one_up.html".
  const [address, setAddress] = useState(() => location.hash.slice(1) || 'one_up.html');
  const [size, setSize] = useState<Size>('phone');
  // The count matters only as part of the iframe's key: going from 0 to 1 makes React drop the
  // frame and mount a new one at the same address.
  const [start, restart] = useReducer((count: number) => count + 1, 0);
  const [phone, setPhone] = useState<Phone>();
  const { person, question } = usePerson();

  // A fixed identity keeps the effect below from running again after every render.
  const connect = useCallback((connected: Phone) => setPhone(connected), []);
  useEffect(() => {
    window.phoneShell = { person, connect };
  }, [person, connect]);

  // The hash is read once, on mount, so the state has to be set as well for the iframe to change.
  const open = (program: string) => {
    location.hash = program;
    setAddress(program);
  };

  return (
    <div className="desk">
      <aside className="controls">
        <h1>Orvane</h1>
        <nav aria-label="Programs">
          {PROGRAMS.map((program) => (
            <button
              type="button"
              key={program.address}
              data-testid={`:open-${program.address}`}
              aria-pressed={program.address === address}
              onClick={() => open(program.address)}
            >
              {program.name}
            </button>
          ))}
        </nav>
        <HostButtons phone={phone} isMessaging={address === 'messaging.html'} />
        <section aria-label="Device">
          <h2>Device</h2>
          <div className="choice">
            {Object.entries(SIZES).map(([key, { name }]) => (
              <button
                type="button"
                key={key}
                aria-pressed={key === size}
                onClick={() => setSize(key as Size)}
              >
                {name}
              </button>
            ))}
          </div>
          <button type="button" onClick={restart}>
            Start again
          </button>
          <button type="button" onClick={() => forgetAll().then(restart)}>
            Forget saved work
          </button>
        </section>
      </aside>
      <main className="stage">
        <Device size={size}>
          <iframe
            key={`${address} ${start}`}
            title={PROGRAMS.find((program) => program.address === address)?.name ?? address}
            src={`/${address}`}
            allow="camera; microphone; fullscreen; autoplay; clipboard-read; clipboard-write"
          />
          <PhoneDialog question={question} />
        </Device>
      </main>
      <Log phone={phone} />
    </div>
  );
}

/** The frame keeps the device's true number of pixels and shrinks as a whole on a small screen. */
function Device({ size, children }: { size: Size; children: React.ReactNode }) {
  const { width, height } = SIZES[size];
  // Held as state and not in a ref, because the effect must run again once the element exists.
  const [stage, setStage] = useState<HTMLDivElement | null>(null);
  const [scale, setScale] = useState(1);
  useEffect(() => {
    if (!stage) return;
    const observer = new ResizeObserver(() => {
      const edge = 28;
      // The smaller ratio wins so that both sides fit, and the 1 keeps a device from being
      // enlarged. With its edge a tablet takes 848 by 1128, so a stage of 424 by 1128 gives min(1,
      // 0.5, 1) = 0.5.
      setScale(
        Math.min(1, stage.clientWidth / (width + edge), stage.clientHeight / (height + edge)),
      );
    });
    observer.observe(stage);
    return () => observer.disconnect();
  }, [stage, width, height]);
  return (
    <div className="device-place" ref={setStage}>
      <div className="device" style={{ width, height, transform: `scale(${scale})` }}>
        {children}
      </div>
    </div>
  );
}
