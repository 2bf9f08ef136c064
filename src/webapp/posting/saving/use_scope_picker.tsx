import TextField from '@mui/material/TextField';
import { useEffect, useState } from 'react';
import { useApiGetWithAlert } from '../../../services/alerting_requests';
import type { ApiError } from '../../../services/rest/api_error';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { MenuItem } from '../../../web_kit/controls/menu_item';
import type { ObjectList } from '../../session/auth/records';

/** An audience, or a group of audiences of which one has to be chosen. */
interface ScopeOption {
  localized_title: string;
  default?: boolean;
  scopes?: ObjectList<string>;
  is_group?: boolean;
  children?: ObjectList<ScopeOption>;
  /** What the children are, such as "Student". */
  localized_parameter_title?: string;
}

interface ScopeQuestion {
  postId?: string;
  classId?: string;
  inResponseToPostId?: string;
}

export type ScopePickerLoadingState = 'loading' | 'ready' | 'cancelled' | ApiError;

const keyOf = (option: ScopeOption) =>
  option.is_group ? option.localized_title : (option.scopes?.objects ?? []).join(',');

const findOption = (options: ScopeOption[], key?: string) =>
  options.find((option) => keyOf(option) === key);

/** Asks the server with whom a post may be shared, and the user with whom it is. */
export function useScopePicker({ postId, classId, inResponseToPostId }: ScopeQuestion) {
  const { t } = useTranslation('creativeTools');
  const [isCancelled, setCancelled] = useState(false);
  const [choice, setChoice] = useState<{ key?: string; childKey?: string }>({});
  const { run, data, isLoading } = useApiGetWithAlert<{ scope_options?: ObjectList<ScopeOption> }>(
    '/api/falvendo/post/scope/options',
    { post_id: postId, in_response_to_post_id: inResponseToPostId, class_id: classId },
    'userAction',
    () => setCancelled(true),
  );
  useEffect(() => {
    run();
  }, [run]);

  const options = data?.result?.scope_options?.objects ?? [];
  const option =
    findOption(options, choice.key) ?? options.find((offered) => offered.default) ?? options[0];
  const children = (option?.is_group && option.children?.objects) || [];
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
          label={option.localized_parameter_title}
          options={children}
          chosen={child}
          onChoose={(childKey) => setChoice({ ...choice, childKey })}
        />
      )}
    </Box>
  );

  const answered: ScopePickerLoadingState =
    isLoading || !data ? 'loading' : (data.error ?? 'ready');
  return {
    scopePicker,
    scopePickerLoadingState: isCancelled ? 'cancelled' : answered,
    chosenScopes: (option?.is_group ? child : option)?.scopes?.objects,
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
          {option.localized_title}
        </MenuItem>
      ))}
    </TextField>
  );
}
