/*
 * Holds the state of the whole desk and passes it down: the program, the shape of the device, who
 * uses each phone, and how the tool opens. The values that need a fresh page are joined into one
 * session text, which is the key of the first screen. When a page starts, the screen reports it
 * through onShow, and its phone reaches the host buttons and the log from there. A new session
 * empties that record before the next page reports itself.
 */
import { mdiCellphoneLink } from '@mdi/js';
import { useReducer, useState } from 'react';
import type { OpeningName } from '../creative_tool/openings';
import { ToolControls } from '../creative_tool/tool_controls';
import { clearStored } from '../device_storage';
import type { Phone } from '../host';
import { Button } from './controls';
import { Device, DeviceControls, type Shape } from './device';
import { HolderControls, type PhoneUse } from './holder_controls';
import { HostButtons } from './host_buttons';
import { Log } from './log';
import { createOwnStorage } from './own_storage';
import { PhoneScreen, type ShownPage } from './phone_screen';
import { ProgramMenu } from './program_menu';
import { hintOf, MESSAGING, SHARED_LINKS, TOOL, VIEWER } from './programs';

/**
 * Made once for the module, so what the second phone has stored outlasts closing and reopening it,
 * until the desk itself is reloaded.
 */
const giveOwnStorage = createOwnStorage();

/** A phone on a desk: the program in it, the controls for that program on its left, what is said on its right. */
export function Desk() {
  const [program, setProgram] = useState(() => location.hash.slice(1) || VIEWER);
  const [shape, setShape] = useState<Shape>({ size: 'phone', isOnItsSide: false });
  const [start, restart] = useReducer((count: number) => count + 1, 0);
  // A shared link starts with nobody signed to the phone, in step with what open does when such a
  // link is chosen later.
  const [first, setFirst] = useState<PhoneUse>({
    holder: program in SHARED_LINKS ? 'nobody' : 'teacher',
    isOnline: true,
  });
  const [second, setSecond] = useState<PhoneUse>();
  const [opening, setOpening] = useState<OpeningName>('drawing');
  const [showsSavedPost, setShowsSavedPost] = useState(false);
  // A change in any of these remounts the first screen. The network is left out on purpose:
  // cutting it must reach the running page, not reload it.
  const session = `${program} ${start} ${first.holder} ${opening} ${showsSavedPost}`;
  const { front, phones, onShow } = useShownPages(session);

  const changeFirst = (use: PhoneUse) => {
    // Whom the last holder viewed as, or chose, is not the next one's business.
    if (use.holder !== first.holder) sessionStorage.clear();
    setFirst(use);
  };

  // The saved post is shown for one opening: any call without the second argument sets it back to
  // false. The tool's onClose passes true when it closes with a post and false when it closes
  // without one.
  const open = (chosen: string, withSavedPost = false) => {
    location.hash = chosen;
    setProgram(chosen);
    if (chosen in SHARED_LINKS) changeFirst({ ...first, holder: 'nobody' });
    // The second phone runs the messaging program, and its switch is offered only there, so it
    // goes when another program is opened.
    if (chosen !== MESSAGING) setSecond(undefined);
    setShowsSavedPost(withSavedPost);
  };

  return (
    <div className="desk">
      <ProgramMenu program={program} onOpen={open} />
      <aside className="controls" aria-label="Controls">
        <p className="hint">{hintOf(program)}</p>
        {program === TOOL && (
          <ToolControls
            opening={opening}
            onChange={setOpening}
            onForget={() => clearStored().then(restart)}
          />
        )}
        <HostButtons phone={front?.phone} program={front?.program ?? program} onRestart={restart} />
        {program !== VIEWER && (
          <HolderControls name="Who holds the phone" use={first} onChange={changeFirst} />
        )}
        {second && <HolderControls name="Who holds the second" use={second} onChange={setSecond} />}
        <DeviceControls shape={shape} onChange={setShape}>
          {program === MESSAGING && (
            <Button
              icon={mdiCellphoneLink}
              aria-pressed={Boolean(second)}
              onClick={() => setSecond(second ? undefined : { holder: 'parent', isOnline: true })}
            >
              Second phone
            </Button>
          )}
        </DeviceControls>
      </aside>
      <main>
        <Device {...shape}>
          <PhoneScreen
            key={session}
            title="Screen"
            program={program}
            tool={{ opening, showsSavedPost, onClose: (post) => open(VIEWER, Boolean(post)) }}
            onShow={onShow}
            holder={first.holder}
            // The viewer has no switch for it.
            isOnline={first.isOnline || program === VIEWER}
          />
        </Device>
        {second && (
          <Device {...shape}>
            <PhoneScreen
              key={second.holder}
              title="Second screen"
              program={MESSAGING}
              prepare={giveOwnStorage}
              {...second}
            />
          </Device>
        )}
      </main>
      <Log phones={phones} />
    </div>
  );
}

interface ShownPages {
  session?: string;
  /** The page that hears the host's keys. */
  front?: ShownPage;
  /** Of every page since the program was started. */
  phones: Phone[];
}

const NO_PAGES: ShownPages = { phones: [] };

function useShownPages(session: string) {
  const [shown, setShown] = useState(NO_PAGES);
  // Setting state during render makes React render again before it gets to the children, so they
  // are not handed a phone of the previous session. The stored session then equals the new one,
  // which ends the repetition.
  if (shown.session !== session) setShown({ ...NO_PAGES, session });
  // A page that comes to the front again reports the same phone. The set keeps it from being
  // listed twice and leaves the phones in the order they first appeared.
  const onShow = (front: ShownPage) =>
    setShown((known) => ({
      ...known,
      front,
      phones: [...new Set([...known.phones, front.phone])],
    }));
  return { ...shown, onShow };
}
