/*
 * Lets the person at the desk change the holder of one phone and cut or restore its network. The
 * parent keeps the values. A change comes back as a complete PhoneUse with one field replaced, so
 * the parent can store it as it is.
 */
import { mdiWifi, mdiWifiOff } from '@mdi/js';
import { HOLDERS, type Holder } from '../holders';
import { Button, Panel } from './controls';

export interface PhoneUse {
  holder: Holder;
  /**
   * The button names and pictures what a click will do, while its pressed state tells that the
   * network is cut.
   */
  isOnline: boolean;
}

interface HolderControlsProps {
  name: string;
  use: PhoneUse;
  onChange(use: PhoneUse): void;
}

/** Who holds a phone, and whether it has a network. */
export function HolderControls({ name, use, onChange }: HolderControlsProps) {
  return (
    <Panel name={name}>
      <select
        aria-label={name}
        value={use.holder}
        onChange={({ target }) => onChange({ ...use, holder: target.value as Holder })}
      >
        {Object.entries(HOLDERS).map(([holder, { name }]) => (
          <option key={holder} value={holder}>
            {name}
          </option>
        ))}
      </select>
      <Button
        icon={use.isOnline ? mdiWifiOff : mdiWifi}
        aria-pressed={!use.isOnline}
        onClick={() => onChange({ ...use, isOnline: !use.isOnline })}
      >
        {use.isOnline ? 'Cut the network' : 'Restore the network'}
      </Button>
    </Panel>
  );
}
