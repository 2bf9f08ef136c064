import {
  createContext,
  createRef,
  type ReactNode,
  type RefObject,
  useContext,
  useEffect,
  useMemo,
  useState,
} from 'react';

/** The selection is updated this long after a scroll, so that nothing is measured during it. */
const SELECTION_DELAY_MS = 100;

/** A section that is further from the offset line is never selected. */
const MAX_DISTANCE = 10_000;

type SectionRef = RefObject<HTMLElement | null>;

interface Sections {
  /** Empty while there is none. */
  selectedSection: string;
  scrollToSection(name: string): void;
  /** The same reference for the same name. */
  registerSection(name: string): SectionRef;
}

/** @public */
export const SectionContext = createContext<Sections>({
  selectedSection: '',
  scrollToSection() {},
  registerSection: () => createRef(),
});

/** Of two that are equally near, the one registered first. */
function nearestSection(sections: Map<string, SectionRef>, offset: number): string {
  let nearest = { name: '', distance: MAX_DISTANCE };
  for (const [name, { current }] of sections) {
    if (!current) continue;
    const distance = Math.abs(current.getBoundingClientRect().top - offset);
    if (distance < nearest.distance) nearest = { name, distance };
  }
  return nearest.name;
}

/** A scroll spy: knows which of the sections inside it begins nearest to `offset` px below the window's top. */
export function SectionTracker({ offset = 0, children }: { offset?: number; children: ReactNode }) {
  const [sections] = useState(() => new Map<string, SectionRef>());
  const [selectedSection, select] = useState('');

  const selectSoon = useMemo(() => {
    let isScheduled = false;
    return () => {
      if (isScheduled) return;
      isScheduled = true;
      setTimeout(() => {
        isScheduled = false;
        select(nearestSection(sections, offset));
      }, SELECTION_DELAY_MS);
    };
  }, [sections, offset]);

  useEffect(() => {
    // Scroll events of elements don't bubble, but they can be captured.
    window.addEventListener('scroll', selectSoon, true);
    return () => window.removeEventListener('scroll', selectSoon, true);
  }, [selectSoon]);

  const context = useMemo<Sections>(
    () => ({
      selectedSection,
      registerSection(name) {
        const known = sections.get(name);
        if (known) return known;
        const section = createRef<HTMLElement>();
        sections.set(name, section);
        selectSoon();
        return section;
      },
      scrollToSection(name) {
        const element = sections.get(name)?.current;
        if (!element) return console.warn('Section ID not recognized!');
        select(name);
        const top = window.scrollY + element.getBoundingClientRect().top - offset;
        window.scrollTo({ top, behavior: 'smooth' });
      },
    }),
    [selectedSection, sections, selectSoon, offset],
  );
  return <SectionContext value={context}>{children}</SectionContext>;
}

export function TrackedSection({ name, children }: { name: string; children?: ReactNode }) {
  const { registerSection } = useContext(SectionContext);
  return (
    <section id={name} ref={registerSection(name)}>
      {children}
    </section>
  );
}

interface SectionLinkProps {
  name: string;
  children(link: { onClick(): void; isSelected: boolean }): ReactNode;
}

export function SectionLink({ name, children }: SectionLinkProps) {
  const { selectedSection, scrollToSection } = useContext(SectionContext);
  return children({ onClick: () => scrollToSection(name), isSelected: selectedSection === name });
}
