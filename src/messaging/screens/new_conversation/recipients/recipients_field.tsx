import Autocomplete, { type AutocompleteRenderGroupParams } from '@mui/material/Autocomplete';
import InputBase from '@mui/material/InputBase';
import ListSubheader from '@mui/material/ListSubheader';
import Typography from '@mui/material/Typography';
import { useCallback, useMemo, useRef } from 'react';
import { useBackKey } from '../../../../library/back_key';
import { useTranslation } from '../../../../services/texts/i18n';
import { Box } from '../../../../web_kit/box';
import { CircularProgress } from '../../../../web_kit/circular_progress';
import type { PersonRecord } from '../../../../webapp/session/auth/records';
import { useHistory } from '../../../../webapp/session/routes/router';
import { useDraftConversationRecipients } from '../../../core/drafts/new_conversation_recipients';
import { conversationPath } from '../../conversation_routes';
import { isClassRoleKey, type Recipient, RecipientChip } from './recipient_chip';
import { isConversation, type SearchResult, SearchResultItem } from './search_result_item';
import { useExistingConversations } from './use_existing_conversations';
import { usePeopleSearch } from './use_people_search';
import { useShownChips } from './use_shown_chips';

/** The field holds recipients and offers search results. */
type Entry = Recipient | SearchResult;

interface RecipientsFieldProps {
  user: PersonRecord;
  /** How much of the page's bottom the phone's keyboard covers. */
  keyboardHeight: number;
  onFocus(): void;
  onBlur(): void;
}

function keyOf(entry: Entry): string {
  if (isClassRoleKey(entry)) return `${entry.classFilter.id} ${entry.role}`;
  // A parent is listed under each of their children.
  return 'primaryUser' in entry ? `${entry.id} ${entry.primaryUser?.id}` : entry.id;
}

const labelOf = (entry: Entry) => ('displayName' in entry && entry.displayName) || keyOf(entry);

const isUnavailable = (entry: Entry) =>
  !isConversation(entry) && !('canMessageUser' in entry && entry.canMessageUser);

/** The recipients as chips, and the search that adds people or leads to a conversation with them. */
export function RecipientsField({ user, keyboardHeight, onFocus, onBlur }: RecipientsFieldProps) {
  const { t } = useTranslation('messaging');
  const history = useHistory();
  const [{ personRecipients, classRoleKeyRecipients }, actions] = useDraftConversationRecipients();
  const { addPerson, removePerson, removeClassRoleKey } = actions;
  const { searchText, search, people, isSearching, hasFailed } = usePeopleSearch();
  useBackKey(() => search(''), searchText !== '');
  const { conversations, isProbing } = useExistingConversations(user.person_id);

  const recipients = useMemo(
    (): Recipient[] => [...personRecipients, ...classRoleKeyRecipients],
    [personRecipients, classRoleKeyRecipients],
  );
  const offered = people.filter(({ id }) => !personRecipients.some((held) => held.id === id));
  // Enter takes the first: it must be found by the text that now stands in the field.
  const options: Entry[] = isSearching ? [] : [...offered, ...conversations];

  const remove = useCallback(
    (recipient: Recipient) =>
      isClassRoleKey(recipient) ? removeClassRoleKey(recipient) : removePerson(recipient),
    [removeClassRoleKey, removePerson],
  );

  function choose(entry: Entry): void {
    if (isConversation(entry)) history.replace(conversationPath(entry.id));
    else if (!isClassRoleKey(entry) && !isUnavailable(entry)) addPerson(entry);
  }

  const input = useRef<HTMLInputElement>(null);
  const chips = useShownChips(recipients.length, input);
  const { firstShown, outOfSightCount } = chips;

  return (
    <Box
      sx={{ display: 'block', position: 'relative', flex: 1, minWidth: 0 }}
      onFocus={chips.handleFocus}
    >
      <Autocomplete<Entry, true, true>
        multiple
        fullWidth
        disableClearable
        autoHighlight
        forcePopupIcon={false}
        value={recipients}
        options={options}
        inputValue={searchText}
        open={searchText !== ''}
        loading={isSearching || isProbing}
        loadingText={<CircularProgress size={20} sx={{ display: 'block', mx: 'auto' }} />}
        noOptionsText={t(hasFailed ? 'common:cannotLoad' : 'common:noResults')}
        filterOptions={(all) => all}
        groupBy={(entry) => t(isConversation(entry) ? 'existingConversations' : 'people')}
        getOptionKey={keyOf}
        // MUI carries its highlight into a new list by the label. A new answer begins at its first.
        getOptionLabel={(entry) => (options.includes(entry) ? labelOf(entry) : '')}
        getOptionDisabled={isUnavailable}
        onInputChange={(_event, text) => search(text)}
        onClose={(_event, reason) => reason === 'escape' && search('')}
        onChange={(_event, _entries, reason, details) => {
          if (details && reason === 'selectOption') choose(details.option);
          if (details && reason === 'removeOption') remove(details.option);
        }}
        slotProps={{ paper: { elevation: 6 }, listbox: { sx: listStyle(keyboardHeight) } }}
        renderValue={() =>
          recipients
            .slice(firstShown)
            .map((recipient, index) => (
              <RecipientChip
                key={keyOf(recipient)}
                recipient={recipient}
                index={firstShown + index}
                onRemove={remove}
              />
            ))
        }
        renderGroup={renderGroup}
        renderOption={({ key, ...option }, entry) =>
          !isClassRoleKey(entry) && (
            <SearchResultItem key={key} {...option} result={entry} {...{ user, searchText }} />
          )
        }
        renderInput={({ id, slotProps }) => (
          <InputBase
            {...slotProps.input}
            fullWidth
            id={id}
            inputRef={input}
            placeholder={t('search')}
            inputProps={{
              ...slotProps.htmlInput,
              'aria-label': t('toHeader'),
              'data-testid': ':recipientsInput',
            }}
            onFocus={() => {
              if (searchText) search(searchText);
              onFocus();
            }}
            onBlur={onBlur}
            onScroll={chips.handleScroll}
          />
        )}
        sx={FIELD}
      />
      {outOfSightCount > 0 && (
        <Typography
          aria-hidden
          variant="body2"
          color="textSecondary"
          data-testid=":hiddenRecipients"
          sx={HIDDEN_COUNT}
        >
          +{outOfSightCount}
        </Typography>
      )}
    </Box>
  );
}

/** MUI's own groups are nested lists, which hide the options from a screen reader. */
const renderGroup = ({ key, group, children }: AutocompleteRenderGroupParams) => (
  // biome-ignore lint/a11y/useSemanticElements: a listbox holds groups, not fieldsets.
  <div key={key} role="group" aria-label={group}>
    <ListSubheader aria-hidden component="div" sx={{ top: -8 }}>
      {group}
    </ListSubheader>
    {children}
  </div>
);

/** Never less than two results, wherever the keyboard ends. */
const listStyle = (keyboardHeight: number) => ({
  maxHeight: `max(140px, min(50vh, 100vh - ${keyboardHeight}px - 160px))`,
  // MUI shows no highlight on a touch screen, where Enter chooses by it all the same.
  '& .MuiAutocomplete-option.Mui-focused:not(.Mui-focusVisible)': { bgcolor: 'action.hover' },
  '& .MuiAutocomplete-option[aria-disabled="true"]': { opacity: 0.7 },
});

/** In the corner that the input, which comes last, leaves free. */
const HIDDEN_COUNT = {
  position: 'absolute',
  right: 8,
  bottom: 5,
  px: 0.5,
  borderRadius: 1,
  bgcolor: 'background.paper',
  pointerEvents: 'none',
} as const;

/** The chips are styled from here, so that each of them costs little. Two rows show on a phone. */
const FIELD = {
  minWidth: 0,
  '& .MuiInputBase-root': {
    minHeight: 46,
    gap: '3px',
    maxHeight: { xs: 57, sm: 95 },
    px: 0.75,
    py: { xs: '2px', sm: 0.75 },
    overflowY: 'auto',
    overflowAnchor: 'none',
    border: 1,
    borderColor: 'action.disabled',
    borderRadius: 1,
    '&.Mui-focused': {
      borderColor: 'primary.main',
      outline: '1px solid',
      outlineColor: 'primary.main',
    },
  },
  '& .MuiAutocomplete-inputRoot .MuiAutocomplete-input': {
    minWidth: 70,
    px: 0.75,
    py: 0,
    height: { xs: 24, sm: 32 },
  },
  '& .MuiChip-root': { height: { xs: 24, sm: 32 } },
  '& .MuiChip-root .MuiChip-avatar': { width: 20, height: 20, color: 'common.white' },
  '& .MuiChip-avatar svg': { fontSize: 16 },
  '& .MuiChip-root .MuiChip-deleteIcon': { color: 'action.active', fontSize: 20 },
} as const;
