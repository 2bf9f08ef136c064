/*
 * Lets the person at the desk choose what the tool starts with and discard the work it has stored.
 * It keeps no state: the select shows the opening it is given, and a new choice or a click on the
 * button goes straight to the parent's callbacks.
 */
import { mdiDeleteOutline } from '@mdi/js';
import { Button, Panel } from '../desk/controls';
import { OPENINGS, type OpeningName } from './openings';

interface ToolControlsProps {
  opening: OpeningName;
  onChange(opening: OpeningName): void;
  onForget(): void;
}

/** What the creative tool is opened with. Each choice has an autosave of its own. */
export function ToolControls({ opening, onChange, onForget }: ToolControlsProps) {
  return (
    <Panel name="The tool opens with">
      <select
        aria-label="What the tool opens with"
        value={opening}
        onChange={({ target }) => onChange(target.value as OpeningName)}
      >
        {Object.entries(OPENINGS).map(([key, { name }]) => (
          <option key={key} value={key}>
            {name}
          </option>
        ))}
      </select>
      <Button icon={mdiDeleteOutline} onClick={onForget}>
        Forget saved work
      </Button>
    </Panel>
  );
}
