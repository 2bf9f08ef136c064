import { HOLDERS, type Holder } from '../holders';

export interface PhoneUse {
  holder: Holder;
  isOnline: boolean;
}

interface HolderControlsProps {
  /** Such as "Second phone". */
  name: string;
  use: PhoneUse;
  onChange(use: PhoneUse): void;
}

/** Who holds a phone, and whether it has a network. */
export function HolderControls({ name, use, onChange }: HolderControlsProps) {
  return (
    <section aria-label={name}>
      <h2>{name}</h2>
      <select
        aria-label="Who holds it"
        value={use.holder}
        onChange={({ target }) => onChange({ ...use, holder: target.value as Holder })}
      >
        {Object.entries(HOLDERS).map(([holder, { name }]) => (
          <option key={holder} value={holder}>
            {name}
          </option>
        ))}
      </select>
      <button
        type="button"
        aria-pressed={!use.isOnline}
        onClick={() => onChange({ ...use, isOnline: !use.isOnline })}
      >
        {use.isOnline ? 'Cut the network' : 'Restore the network'}
      </button>
    </section>
  );
}
