/*
 * Lets a person give files in a dialog, either samples of the requested kinds or files from their
 * own computer. Every way out calls answer with a list of File objects, which is empty after
 * Cancel. When several are allowed, pressed samples gather in chosen until Add; otherwise the
 * first press answers at once. The sheet doesn't close itself, so that is left to whoever renders
 * it.
 */
import { useState } from 'react';
import type { FileRequest } from './picker_answers';
import './picker_sheet.css';

interface Sample {
  name: string;
  kind: string;
  label: string;
}

/** Served by the stand-in platform. */
const SAMPLES: Sample[] = [
  ...[1, 2, 3, 4, 5, 6].map((number) => ({
    name: `garden_${number}.jpg`,
    kind: 'image',
    label: `Garden ${number}`,
  })),
  { name: 'bean.webm', kind: 'video', label: 'Bean video' },
  { name: 'voice_note.mp3', kind: 'audio', label: 'Voice note' },
];

export interface Picking extends FileRequest {
  /** Without files: the person backed out. */
  answer(files: File[]): void;
}

async function fileOf({ name }: Sample): Promise<File> {
  const bytes = await (await fetch(`/media/${name}`)).blob();
  // The type has to be carried over, since a File made without one has an empty type, and
  // pickAssets keeps only files whose type names a requested kind.
  return new File([bytes], name, { type: bytes.type });
}

/** The phone's gallery: sample files, and a way to those on the person's own computer. */
export function PickerSheet({ title, kinds, allowsSeveral, answer }: Picking) {
  const [chosen, setChosen] = useState<Sample[]>([]);
  // Answers once all the samples have loaded, in the order they were pressed.
  const take = async (samples: Sample[]) => answer(await Promise.all(samples.map(fileOf)));
  // Samples are compared by identity, which works because SAMPLES is built once. A second press
  // takes a sample out, and a third puts it at the end.
  const press = (sample: Sample) => {
    if (!allowsSeveral) void take([sample]);
    else if (chosen.includes(sample)) setChosen(chosen.filter((each) => each !== sample));
    else setChosen([...chosen, sample]);
  };
  return (
    <div className="phone-dialog picker" role="dialog" aria-label={title}>
      <div>
        <h3>{title}</h3>
        <div className="picker-samples">
          {SAMPLES.filter(({ kind }) => kinds.includes(kind)).map((sample) => (
            <button
              type="button"
              key={sample.name}
              aria-pressed={allowsSeveral ? chosen.includes(sample) : undefined}
              onClick={() => press(sample)}
            >
              {sample.kind === 'image' && <img alt="" src={`/media/${sample.name}`} />}
              {sample.kind === 'video' && <span aria-hidden>▶</span>}
              {sample.kind === 'audio' && <span aria-hidden>♪</span>}
              {sample.label}
            </button>
          ))}
        </div>
        <label>
          Or your own
          <input
            type="file"
            multiple={allowsSeveral}
            accept={kinds.map((kind) => `${kind}/*`).join(',')}
            onChange={({ target }) => answer([...(target.files ?? [])])}
          />
        </label>
        <button type="button" onClick={() => answer([])}>
          Cancel
        </button>
        {allowsSeveral && (
          <button type="button" disabled={chosen.length === 0} onClick={() => take(chosen)}>
            Add
          </button>
        )}
      </div>
    </div>
  );
}
