/*
 * Draws one navigation bar from three tables of programs, turning each entry into a button. It
 * keeps no state: a press hands the entry's address to onOpen, and a button looks pressed only
 * while the caller passes that same address back as program.
 */
import { Button, Panel } from './controls';
import { PROGRAMS, SHARED_LINKS, SHOWCASES } from './programs';

interface ProgramMenuProps {
  program: string;
  onOpen(program: string): void;
}

/** All that can be put into the phone. */
export function ProgramMenu({ program, onOpen }: ProgramMenuProps) {
  const buttonsOf = (group: typeof PROGRAMS) =>
    Object.entries(group).map(([address, { name, icon }]) => (
      <Button
        key={address}
        icon={icon}
        data-testid={`:open-${address}`}
        aria-pressed={address === program}
        onClick={() => onOpen(address)}
      >
        {name}
      </Button>
    ));
  return (
    <nav className="program-menu">
      <h1>Orvane</h1>
      <section aria-label="Programs" className="programs">
        {buttonsOf(PROGRAMS)}
      </section>
      <Panel name="Shared links">{buttonsOf(SHARED_LINKS)}</Panel>
      <Panel name="Showcases">{buttonsOf(SHOWCASES)}</Panel>
    </nav>
  );
}
