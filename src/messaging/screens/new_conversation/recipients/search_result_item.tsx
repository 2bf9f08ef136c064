/*
 * Draws one option of the recipients field, either a person or a conversation that already exists.
 * `isConversation` tells the two apart, and the list item then shows a `ConversationSummary` or a
 * `PersonResult`. A person's name, photo and right to be messaged come from the search result
 * itself, while the role and the shared organisation are worked out from the people cache by id. A
 * person marked as a secondary result also gets a tree branch in front, joining them to the entry
 * above.
 */
import { mdiMessageOffOutline } from '@mdi/js';
import Avatar from '@mui/material/Avatar';
import Typography from '@mui/material/Typography';
import { type HTMLAttributes, useMemo } from 'react';
import { useTracking } from '../../../../services/analytics/tracking';
import { useTranslation } from '../../../../services/texts/i18n';
import { Box } from '../../../../web_kit/box';
import { PathIcon } from '../../../../web_kit/path_icon';
import type { PersonRecord } from '../../../../webapp/session/auth/records';
import { ConversationSummary } from '../../people/conversation_summary';
import { useCachedPeople } from '../../people/people_cache';
import type { PeopleSearchEntry } from '../../people/people_records';
import { participantRoleLabels } from '../../people/role_labels';
import { sharedOrganizationName } from './shared_organization';
import type { ExistingConversation } from './use_existing_conversations';

export type SearchResult = PeopleSearchEntry | ExistingConversation;

/**
 * Takes any object, since the recipients field also asks it about class role keys. An entry with
 * no `__typename`, or with a different one, is not a conversation.
 */
export const isConversation = (option: object): option is ExistingConversation =>
  '__typename' in option && option.__typename === 'Conversation';

interface SearchResultItemProps extends HTMLAttributes<HTMLLIElement> {
  result: SearchResult;
  user: PersonRecord;
  searchText: string;
}

/** An option of the recipients field. It takes the props that the field gives its options. */
export function SearchResultItem({
  result,
  user,
  searchText,
  onClick,
  ...option
}: SearchResultItemProps) {
  const { instrument } = useTracking();
  // A conversation is tracked by its type alone, a person also by the name that was shown.
  const chosen = isConversation(result)
    ? { type: 'conversation' }
    : { type: 'person', resultText: result.displayName };
  // The field's props are spread first, so the test id and the tracked click below cannot be
  // overwritten by them.
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: the keys are handled by the field's input.
    <li
      {...option}
      data-testid=":searchResultItem"
      onClick={instrument('selectSearchResult', onClick, { ...chosen, searchText })}
    >
      {isConversation(result) ? (
        <ConversationSummary conversation={result} />
      ) : (
        <PersonResult person={result} user={user} />
      )}
    </li>
  );
}

function PersonResult({ person, user }: { person: PeopleSearchEntry; user: PersonRecord }) {
  const { t } = useTranslation('messaging');
  const { id, displayName, primaryUser } = person;
  // The memo keeps one array for as long as the id is the same, where a plain `[id]` would be a
  // new one at each render. The cache may have no entry for the id, in which case no organisation
  // is shown.
  const [{ [id]: entry }] = useCachedPeople(useMemo(() => [id], [id]));
  const details = entry?.person?.person;
  const roleLabel = participantRoleLabels(t, [entry], user, primaryUser, false);
  // The avatar's letter comes from spreading the name, which splits it by code points: a name that
  // begins with an emoji gives a whole character, where `displayName[0]` would give half of a
  // surrogate pair. A person without a name is listed by id.
  return (
    <>
      {person.isSecondaryResult && (
        <SecondaryResultConnector isLast={person.isLastSecondaryResult} />
      )}
      <Avatar aria-hidden src={person.profilePhotoUrl || undefined} sx={{ mr: 1.5 }}>
        {[...(displayName ?? '')][0]}
      </Avatar>
      <Box sx={{ flex: 1, minWidth: 0, flexDirection: 'column' }}>
        <Box sx={{ alignItems: 'baseline', justifyContent: 'space-between', gap: 1 }}>
          <Typography noWrap data-testid=":searchResultName">
            {displayName ?? id}
          </Typography>
          <Typography
            noWrap
            variant="caption"
            color="textSecondary"
            sx={{ flex: '1 1 0' }}
            align="right"
          >
            {details && sharedOrganizationName(user, details)}
          </Typography>
        </Box>
        <Box sx={{ flexWrap: 'wrap', columnGap: 1, typography: 'body2', color: 'text.secondary' }}>
          <Typography noWrap variant="inherit" sx={{ flexGrow: 1 }}>
            {roleLabel}
          </Typography>
          {!person.canMessageUser && (
            <Box sx={{ alignItems: 'center', gap: 0.5 }}>
              <PathIcon path={mdiMessageOffOutline} fontSize="inherit" />
              {t('repliesTurnedOff')}
            </Box>
          )}
        </Box>
      </Box>
    </>
  );
}

/** The branch of a tree, from under the avatar of the person above. */
function SecondaryResultConnector({ isLast = false }: { isLast?: boolean }) {
  // The upper half draws the line down and the bend towards the avatar, the lower half carries the
  // line on to the next sibling. For the last one the lower half is hidden but keeps its space, so
  // the bend stays at the same height.
  return (
    <Box sx={CONNECTOR}>
      <Box
        sx={{ ...LINE, borderBottom: 2, borderBottomLeftRadius: isLast ? 8 : 0, ...LINE_COLOR }}
      />
      <Box sx={{ ...LINE, visibility: isLast ? 'hidden' : 'visible', ...LINE_COLOR }} />
    </Box>
  );
}

/** It reaches through the option's padding, to meet its neighbours. */
const CONNECTOR = {
  flex: 'none',
  flexDirection: 'column',
  alignSelf: 'stretch',
  width: 16,
  my: -0.75,
  ml: '19px',
  mr: 0.5,
} as const;
const LINE = { flex: 1, borderLeft: 2 };
/**
 * Must be spread after the borders: `borderLeft: 2` turns into a shorthand that resets the colour,
 * so a colour set before it would be lost.
 */
const LINE_COLOR = { borderColor: 'grey.400' };
