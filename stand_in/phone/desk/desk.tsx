import { useEffect, useReducer, useState } from 'react';
import type { OpeningName } from '../creative_tool/openings';
import { ToolControls } from '../creative_tool/tool_controls';
import type { Phone } from '../host';
import { forgetAll } from '../memory';
import { HolderControls, type PhoneUse } from './holder_controls';
import { HostButtons } from './host_buttons';
import { Log } from './log';
import { createOwnStorage } from './own_storage';
import { PhoneScreen } from './phone_screen';

/** Whoever is signed in would get the conversations there. */
const VISITOR_LINKS = { 'activity/AbC123': 'An activity', 'lesson/L1': 'A lesson' };

const SHELVES = {
  Programs: {
    'one_up.html': 'One-up viewer',
    'creative_tool.html': 'Creative tool',
    'messaging.html': 'Messaging',
  },
  'Links for visitors': VISITOR_LINKS,
  Benches: {
    'bench/library.html': 'Library',
    'bench/webapp.html': 'Web app',
  },
};

const SIZES = {
  phone: { name: 'Phone', width: 390, height: 780 },
  tablet: { name: 'Tablet', width: 820, height: 1100 },
};
type Size = keyof typeof SIZES;

const giveOwnStorage = createOwnStorage();

/** The frame around the screen, on both sides together. */
const FRAME_PX = 24;

/** A phone on a desk: the program in it, the host's buttons on its left, what is said on its right. */
export function Desk() {
  const [program, setProgram] = useState(() => location.hash.slice(1) || 'one_up.html');
  const [size, setSize] = useState<Size>('phone');
  const [start, restart] = useReducer((count: number) => count + 1, 0);
  const [phone, setPhone] = useState<Phone>();
  const [first, setFirst] = useState<PhoneUse>({
    holder: program in VISITOR_LINKS ? 'nobody' : 'teacher',
    isOnline: true,
  });
  const [second, setSecond] = useState<PhoneUse>();
  const [opening, setOpening] = useState<OpeningName>('drawing');
  const [showsSavedPost, setShowsSavedPost] = useState(false);

  const changeFirst = (use: PhoneUse) => {
    // Whom the last holder viewed as, or chose, is not the next one's business.
    if (use.holder !== first.holder) sessionStorage.clear();
    setFirst(use);
  };

  const open = (chosen: string, withSavedPost = false) => {
    location.hash = chosen;
    setProgram(chosen);
    if (chosen in VISITOR_LINKS) changeFirst({ ...first, holder: 'nobody' });
    setShowsSavedPost(withSavedPost);
  };

  return (
    <div className="desk">
      <nav>
        <h1>Orvane</h1>
        {Object.entries(SHELVES).map(([shelf, programs]) => (
          <section key={shelf} aria-label={shelf}>
            <h2>{shelf}</h2>
            {Object.entries(programs).map(([address, name]) => (
              <button
                type="button"
                key={address}
                data-testid={`:open-${address}`}
                aria-pressed={address === program}
                onClick={() => open(address)}
              >
                {name}
              </button>
            ))}
          </section>
        ))}
      </nav>
      <main>
        <Device size={size}>
          <PhoneScreen
            key={`${program} ${start} ${first.holder} ${opening} ${showsSavedPost}`}
            title="Screen"
            program={program}
            tool={{ opening, showsSavedPost, onClose: (isSaved) => open('one_up.html', isSaved) }}
            onStart={setPhone}
            {...first}
          />
        </Device>
        {second && (
          <Device size={size}>
            <PhoneScreen
              key={second.holder}
              title="Second screen"
              program="messaging.html"
              onStart={(_phone, page) => giveOwnStorage(page)}
              {...second}
            />
          </Device>
        )}
      </main>
      <aside className="controls">
        {program === 'creative_tool.html' && (
          <ToolControls opening={opening} onChange={setOpening} />
        )}
        <HostButtons phone={phone} program={program} />
        <HolderControls name="Phone" use={first} onChange={changeFirst} />
        {second && <HolderControls name="Second phone" use={second} onChange={setSecond} />}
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
          <button
            type="button"
            aria-pressed={Boolean(second)}
            onClick={() => setSecond(second ? undefined : { holder: 'parent', isOnline: true })}
          >
            Second phone
          </button>
          <button type="button" onClick={restart}>
            Start again
          </button>
          <button
            type="button"
            onClick={() =>
              forgetAll()
                .then(() => open(program))
                .then(restart)
            }
          >
            Forget saved work
          </button>
        </section>
      </aside>
      <Log phone={phone} />
    </div>
  );
}

/** The frame keeps the device's true number of pixels and shrinks as a whole on a small screen. */
function Device({ size, children }: { size: Size; children: React.ReactNode }) {
  const { width, height } = SIZES[size];
  const [place, setPlace] = useState<HTMLDivElement | null>(null);
  const [scale, setScale] = useState(1);
  useEffect(() => {
    if (!place) return;
    const observer = new ResizeObserver(() => {
      const { clientWidth, clientHeight } = place;
      setScale(Math.min(1, clientWidth / (width + FRAME_PX), clientHeight / (height + FRAME_PX)));
    });
    observer.observe(place);
    return () => observer.disconnect();
  }, [place, width, height]);
  return (
    <div className="device-place" ref={setPlace} style={{ maxHeight: height + FRAME_PX }}>
      <div className="device" style={{ width, height, transform: `scale(${scale})` }}>
        {children}
      </div>
    </div>
  );
}
