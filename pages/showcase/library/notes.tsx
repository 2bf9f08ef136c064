/*
 * Lays two error pills, an error with an icon and a column of link boxes over a grey page, without
 * state or callbacks.
 */
import { ErrorPill } from '../../../src/library/status/error_pill';
import { ErrorWithIcon } from '../../../src/library/status/error_with_icon';
import { Colors } from '../../../src/library/style/colors';
import { Screen } from '../../../src/library/views/screen';
import { CanvasLinkDetails } from '../../../src/links/canvas_link_details';

const LONG = 'Volcanoes of the world, and how they came to be where they are';

/**
 * The cases differ in what is known of the link: a title alone, a title with an address, a long
 * one of each, and undefined for no details at all. React keys are taken from these values, so two
 * entries must not share an address, or a title where there is none.
 */
const LINKS = [
  { title: 'Page 2' },
  { title: 'Deleted Page' },
  { title: 'Volcanoes', url: 'https://volcano.example' },
  { title: LONG, url: `https://volcano.example/${LONG.replaceAll(' ', '-')}` },
  undefined,
];

/** Small boxes that lie over a page: errors, and where a link leads. */
export default function NotesShowcase() {
  // The link boxes are stacked by index, 70 apart: the first at 220, the fifth at 220 + 4 * 70 =
  // 500.
  return (
    <Screen style={{ backgroundColor: Colors.backgroundGray }}>
      <ErrorPill error="You're offline. Trying to reconnect." containerStyle={{ top: 18 }} />
      <ErrorPill
        error="Can't play video while recording. Stop the recording first, then play the video that you want to see."
        containerStyle={{ top: 80 }}
      />
      <ErrorWithIcon error="Can't play audio while recording" style={{ marginTop: 160 }} />
      {LINKS.map((linkDetails, index) => (
        <CanvasLinkDetails
          key={linkDetails?.url ?? linkDetails?.title ?? 'none'}
          linkDetails={linkDetails}
          calculatedStyles={{ left: 20, top: 220 + index * 70, width: 250, paddingRight: 36 }}
        />
      ))}
    </Screen>
  );
}
