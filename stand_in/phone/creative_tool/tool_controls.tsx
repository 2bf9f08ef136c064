import { OPENINGS, type OpeningName } from './openings';

interface ToolControlsProps {
  opening: OpeningName;
  onChange(opening: OpeningName): void;
}

/** What the creative tool is opened with. Each choice has an autosave of its own. */
export function ToolControls({ opening, onChange }: ToolControlsProps) {
  return (
    <section aria-label="The tool opens with">
      <h2>The tool opens with</h2>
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
    </section>
  );
}
