/*
 * Loads the audiences for a post, shows them in one or two select fields, and hands the picked
 * scopes to the dialog around them. Only the keys of the picked options are state. Each render
 * reads the options anew from the answer and looks those keys up, so a key that is not among them
 * falls back to a default instead of leaving a select without a value.
 */
import TextField from '@mui/material/TextField';
import { useEffect, useState } from 'react';
import { fieldsOf, listOf, textOf } from '../../../basics/outside_values';
import { useApiGetWithAlert } from '../../../services/alerting_requests';
import type { ApiError } from '../../../services/rest/api_error';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { MenuItem } from '../../../web_kit/controls/menu_item';

/** An audience, or a group of audiences of which one has to be chosen. */
interface ScopeOption {
  title: string;
  isDefault: boolean;
  /**
   * Stays undefined when the answer holds no list here. The dialog then asks for a choice instead
   * of submitting.
   */
  scopes?: string[];
  isGroup: boolean;
  children: ScopeOption[];
  /** What the children are, such as "Student". */
  childrenTitle?: string;
}

interface ScopeQuestion {
  postId?: string;
  classId?: string;
  inResponseToPostId?: string;
}

/**
 * The audience dialog opens only on `ready` and closes itself on `cancelled`. With an error it
 * stays shut.
 */
export type ScopePickerLoadingState = 'loading' | 'ready' | 'cancelled' | ApiError;

/** A crash here would take the drawing behind the dialog with it. */
function readOptions(list: unknown): ScopeOption[] {
  return listOf(fieldsOf(list).objects).flatMap((entry) => {
    const option = fieldsOf(entry);
    const title = textOf(option.localized_title);
    // Without a text as title there is nothing to show, so the entry is dropped and the others
    // remain.
    if (title === undefined) return [];
    const { objects: scopes } = fieldsOf(option.scopes);
    return {
      title,
      isDefault: Boolean(option.default),
      scopes: Array.isArray(scopes) ? scopes : undefined,
      isGroup: Boolean(option.is_group),
      children: option.is_group ? readOptions(option.children) : [],
      childrenTitle: textOf(option.localized_parameter_title),
    };
  });
}

/**
 * Serves as the value of the select and as what is remembered of a choice. A group goes by its
 * title, an audience by its scopes: `['a', 'b']` gives `a,b`. Options with equal keys can't be
 * told apart, and the first one is found.
 */
const keyOf = (option: ScopeOption) =>
  option.isGroup ? option.title : (option.scopes ?? []).join(',');

/**
 * An undefined key matches nothing, as `keyOf` always gives a string. That is how the defaults
 * apply before a choice is made.
 */
const findOption = (options: ScopeOption[], key?: string) =>
  options.find((option) => keyOf(option) === key);

/** Asks the server with whom a post may be shared, and the user with whom it is. */
export function useScopePicker({ postId, classId, inResponseToPostId }: ScopeQuestion) {
  const { t } = useTranslation('creativeTools');
  const [isCancelled, setCancelled] = useState(false);
  const [choice, setChoice] = useState<{ key?: string; childKey?: string }>({});
  const { run, data, isLoading } = useApiGetWithAlert<{ scope_options?: unknown } | null>(
    '/api/falvendo/post/scope/options',
    { post_id: postId, in_response_to_post_id: inResponseToPostId, class_id: classId },
    'userAction',
    () => setCancelled(true),
  );
  useEffect(() => {
    run();
  }, [run]);

  const options = readOptions(data?.result?.scope_options);
  // The user's choice comes first, then the option marked as default, then the first one. It is
  // undefined only when there are no options, and then no picker is shown.
  const option =
    findOption(options, choice.key) ?? options.find((offered) => offered.isDefault) ?? options[0];
  // Empty for a plain audience, so `child` is undefined and the second select is left out. A new
  // choice in the first select drops `childKey`, so each group starts at its first child.
  const children = option?.children ?? [];
  const child = findOption(children, choice.childKey) ?? children[0];

  const scopePicker = option && (
    <Box sx={{ flexWrap: 'wrap', justifyContent: 'space-between', gap: 2, marginTop: 3 }}>
      <ScopeSelect
        testId=":scopeSelect"
        label={t('savePostDialogScopePickerTitle')}
        options={options}
        chosen={option}
        onChoose={(key) => setChoice({ key })}
      />
      {child && (
        <ScopeSelect
          testId=":scopeChildSelect"
          label={option.childrenTitle}
          options={children}
          chosen={child}
          onChoose={(childKey) => setChoice({ ...choice, childKey })}
        />
      )}
    </Box>
  );

  // Before the first answer there is neither data nor an error, which also counts as loading.
  const answered: ScopePickerLoadingState =
    isLoading || !data ? 'loading' : (data.error ?? 'ready');
  // A cancel outranks whatever the request says. For a group the scopes are those of the child, so
  // an empty group yields undefined even if it is the chosen option.
  return {
    scopePicker,
    scopePickerLoadingState: isCancelled ? 'cancelled' : answered,
    chosenScopes: (option?.isGroup ? child : option)?.scopes,
  };
}

interface ScopeSelectProps {
  testId: string;
  label?: string;
  options: ScopeOption[];
  chosen: ScopeOption;
  onChoose(key: string): void;
}

function ScopeSelect({ testId, label, options, chosen, onChoose }: ScopeSelectProps) {
  return (
    <TextField
      select
      data-testid={testId}
      label={label}
      value={keyOf(chosen)}
      sx={{ flex: '1 1 200px', minWidth: 0 }}
      onChange={({ target }) => onChoose(target.value)}
    >
      {options.map((option) => (
        <MenuItem key={keyOf(option)} value={keyOf(option)} data-testid=":scopeOption">
          {option.title}
        </MenuItem>
      ))}
    </TextField>
  );
}
