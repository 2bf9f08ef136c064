/*
 * Mounts and unmounts keyboard shortcuts by checkbox, so overlapping keys can be tried in any
 * order. Each mounted binding reports its name and the shortcut it received.
 */
import { useState } from 'react';
import { Hotkeys, type HotkeysProps } from '../../../src/library/input/hotkeys';
import { TextInput } from '../../../src/library/input/text_input';
import { View } from '../../../src/library/views/view';
import { report } from '../reports';

/** The person mounts the shortcuts. If two have the same key, the one mounted last gets it. */
const BINDINGS: Record<string, HotkeysProps> = {
  A: { keyName: 'left,right' },
  B: { keyName: 'right' },
  C: { keyName: 'delete' },
  D: { keyName: 'ctrl+enter', filter: () => true },
};

export default function HotkeysShowcase() {
  // Holds names in the order in which they were ticked, not in the order of BINDINGS.
  const [mounted, setMounted] = useState<string[]>([]);
  // Ticking again puts a name at the end: from A, B, unticking A leaves B, and ticking it once
  // more gives B, A. Both bind "right", so this order matters.
  const toggle = (name: string) =>
    setMounted(
      mounted.includes(name) ? mounted.filter((each) => each !== name) : [...mounted, name],
    );
  return (
    <View style={{ padding: 40, gap: 20, alignItems: 'flex-start' }}>
      {Object.entries(BINDINGS).map(([name, { keyName, filter }]) => (
        <label key={name}>
          <input
            type="checkbox"
            data-testid={`:bind-${name.toLowerCase()}`}
            onChange={() => toggle(name)}
          />
          {` ${name}: ${keyName}${filter ? ', in text fields too' : ''}`}
        </label>
      ))}
      <TextInput testID=":field" accessibilityLabel="A text field" style={{ borderWidth: 1 }} />
      {mounted.map((name) => (
        <Hotkeys
          key={name}
          keyName=""
          {...BINDINGS[name]}
          onKeyDown={(shortcut) => report(name, shortcut)}
        />
      ))}
    </View>
  );
}
