/*
 * Lays out a home from a list of sections and builds a drawer from the same list, so links and
 * content share their order, titles and icons. Both halves meet in the section tracker: sections
 * register under their names, and links use those names to scroll and to tell whether they are
 * selected.
 */
import {
  mdiAccountCheckOutline,
  mdiBookOpenPageVariantOutline,
  mdiBullhornOutline,
  mdiFolderStarOutline,
  mdiHelpCircleOutline,
  mdiLightbulbOnOutline,
} from '@mdi/js';
import List from '@mui/material/List';
import ListItemButton from '@mui/material/ListItemButton';
import ListItemText from '@mui/material/ListItemText';
import type { ReactNode } from 'react';
import { PathIcon } from '../../../web_kit/path_icon';
import type { SectionHeading } from '../../feeds/strip';
import { ScreenLayout, type ScreenLayoutProps } from '../../frame/screen_layout';
import { SectionLink, SectionTracker, TrackedSection } from './section_tracker';

/** Below the bar. */
const SECTION_OFFSET = 100;

/**
 * The keys are also the permitted section names, as HomeSection takes its name type from them. A
 * new section needs an icon here before it compiles.
 */
const SECTION_ICONS = {
  needsReviewRef: mdiAccountCheckOutline,
  classJournalRef: mdiBookOpenPageVariantOutline,
  activitiesRef: mdiLightbulbOnOutline,
  announcementsRef: mdiBullhornOutline,
  myWorkRef: mdiFolderStarOutline,
  classesRef: mdiAccountCheckOutline,
  helpRef: mdiHelpCircleOutline,
};

export interface HomeSection {
  /**
   * Serves as React key, as element id and as the tracker's key, so it must be unique within a
   * screen.
   */
  name: keyof typeof SECTION_ICONS;
  title: string;
  /**
   * Called as a plain function during the screen's own render, not mounted as a component. It must
   * not call hooks itself; the elements it returns may.
   */
  render(heading: SectionHeading): ReactNode;
}

export interface SectionedScreenProps extends Pick<ScreenLayoutProps, 'title' | 'navBar'> {
  sections: HomeSection[];
}

const iconOf = ({ name }: HomeSection) => <PathIcon path={SECTION_ICONS[name]} color="primary" />;

/** A home screen: its sections one below the other, and a drawer that jumps between them. */
export function SectionedScreen({ sections, ...layout }: SectionedScreenProps) {
  // The tracker has to enclose the layout, because the drawer and the sections both read its
  // context. With the offset of 100, a section 500 px below the window's top in a page scrolled by
  // 200 is scrolled to 200 + 500 - 100 = 600.
  return (
    <SectionTracker offset={SECTION_OFFSET}>
      <ScreenLayout {...layout} drawer={<SectionList sections={sections} />}>
        <div style={{ paddingBottom: 32 }}>
          {sections.map((section) => (
            <TrackedSection key={section.name} name={section.name}>
              {section.render({ icon: iconOf(section), localizedTitle: section.title })}
            </TrackedSection>
          ))}
        </div>
      </ScreenLayout>
    </SectionTracker>
  );
}

function SectionList({ sections }: { sections: HomeSection[] }) {
  return (
    <List component="div">
      {sections.map((section) => (
        <SectionLink key={section.name} name={section.name}>
          {({ onClick, isSelected }) => (
            <ListItemButton
              selected={isSelected}
              aria-current={isSelected}
              data-testid=":sectionLink"
              sx={{ gap: 1.5 }}
              onClick={onClick}
            >
              {iconOf(section)}
              <ListItemText primary={section.title} />
            </ListItemButton>
          )}
        </SectionLink>
      ))}
    </List>
  );
}
