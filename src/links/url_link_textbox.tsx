/*
 * Renders the address field with its clear button, Done button or spinner, and error message. All
 * state but the focus lives in the `updateUrlEntry` reducer: events and network changes are
 * dispatched to it, and the markup follows from the entry. A submitted address appears there as
 * `urlToFetch`, which an effect passes to `onInsertExternalLink`; the outcome returns to the
 * reducer as an action. Setting the link and closing the box are left to the owner, so after a
 * successful answer the box just stays as it is.
 */
import {
  memo,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useReducer,
  useRef,
  useState,
} from 'react';
import { DoneButton } from '../library/buttons/done_button';
import { ImageButton } from '../library/buttons/image_button';
import { TextInput } from '../library/input/text_input';
import { Images } from '../library/pictures/images';
import type { StyleValue } from '../library/primitives/style';
import { ActivityIndicator } from '../library/status/activity_indicator';
import { Colors } from '../library/style/colors';
import { StyleSheet } from '../library/style/discrete';
import { square, squares } from '../library/style/squares';
import { Text } from '../library/views/text';
import { View } from '../library/views/view';
import { useFeatureFlag } from '../services/containers/feature_flags_container';
import { useNetworkConnection } from '../services/containers/network_connection_container';
import { type FetchLinkDetails, getLinkURL, type LinkCarrier } from './canvas_link_utils';
import { updateUrlEntry } from './url_entry';

/** At the field's right end, for the clear button. A hint needs that room itself. */
const CLEAR_ROOM = 45;

const styles = StyleSheet.create({
  row: { alignItems: 'center', flexDirection: 'row', justifyContent: 'center' },
  field: {
    borderColor: Colors.lightGray,
    borderRadius: 6,
    borderWidth: 1,
    flexShrink: 1,
    fontSize: 20,
    fontWeight: 300,
    height: 42,
    outlineStyle: 'none',
    paddingLeft: 10,
    paddingRight: 4,
    width: '90%',
  },
  clearable: { paddingRight: CLEAR_ROOM },
  focused: { borderColor: Colors.primary, borderWidth: 2 },
  refused: { borderColor: Colors.alert, borderWidth: 2 },
  clear: { alignItems: 'center', marginLeft: -CLEAR_ROOM, paddingVertical: 8, width: CLEAR_ROOM },
  clearIcon: square(25),
  // The spinner takes the place of the button without moving the field.
  submit: {
    justifyContent: 'center',
    marginLeft: 10,
    ...squares({ small: 30, medium: 35, large: 40 }),
  },
  message: {
    color: Colors.alert,
    left: 0,
    marginTop: 2,
    position: 'absolute',
    top: '100%',
    small: { fontSize: 10 },
  },
});

export interface UrlLinkTextBoxProps {
  /** The object whose link is edited. The text starts as its address. */
  fabricObject?: LinkCarrier | null;
  /** Looks the address up. If the answer allows, it sets the link and closes the box. */
  onInsertExternalLink: FetchLinkDetails;
  /** The clear button was pressed while an object's link is edited. */
  onRemove: () => void;
  /**
   * Gets the text as typed, and an empty string on clearing. The address that the box starts with
   * is not reported.
   */
  onChangeText?: (text: string) => void;
  width?: number;
  style?: { inputContainer?: StyleValue; textInput?: StyleValue };
  /**
   * Has no effect while the link tool is disabled.
   */
  autoFocus?: boolean;
}

/** One line for a web address: checks it while it is typed, and says why a lookup was refused. */
export const UrlLinkTextBox = memo(function UrlLinkTextBox({
  fabricObject,
  onInsertExternalLink,
  onRemove,
  onChangeText,
  width,
  style,
  autoFocus = false,
}: UrlLinkTextBoxProps) {
  // As long as the connection state is undefined, the box counts as online.
  const [isOnline = true] = useNetworkConnection();
  const isLinkToolDisabled = Boolean(useFeatureFlag('disable-link-tool'));
  const field = useRef<HTMLInputElement>(null);
  const [isFocused, setIsFocused] = useState(false);
  const [{ urlInput, status, errorMessage, isLoading, urlToFetch }, dispatch] = useReducer(
    updateUrlEntry,
    { urlInput: getLinkURL(fabricObject) ?? '', status: 'empty' },
  );
  const isBlocked = status === 'blocked';

  // A layout effect runs before the browser paints, so the provisional status isn't shown. Once
  // blocked, the box stays so until it is mounted anew: the "network" action sent when the flag is
  // switched off again changes nothing.
  useLayoutEffect(() => {
    dispatch(isLinkToolDisabled ? { type: 'block' } : { type: 'network', isOnline });
  }, [isLinkToolDisabled, isOnline]);

  // Effect events see the latest props and network state without being dependencies. If the effect
  // depended on `onInsertExternalLink`, an owner that passes a new function on each render would
  // start another lookup every time.
  const lookUp = useEffectEvent((url: string) => onInsertExternalLink(url));
  const applyAnswer = useEffectEvent((answer?: string) =>
    dispatch({ type: 'answer', status: answer, isOnline }),
  );
  // Runs when the address changes, not on each submit, so pressing Enter again during a lookup
  // does nothing more.
  useEffect(() => {
    if (!urlToFetch) return;
    // Belongs to this one lookup. Typing or clearing drops `urlToFetch`, the cleanup sets this to
    // false, and a late answer can't put an error under the newer text. Unmounting has the same
    // effect.
    let isNewest = true;
    // A rejection is handled here as an answer without a status, which the reducer turns into the
    // general or the offline message.
    lookUp(urlToFetch).then(
      (details) => isNewest && applyAnswer(details.url_status),
      () => isNewest && applyAnswer(),
    );
    return () => {
      isNewest = false;
    };
  }, [urlToFetch]);

  // Safe to call with any text, as the reducer checks it and asks for a lookup only if it is
  // valid. Enter relies on this, since it isn't held back by the disabled Done button.
  const submit = () => dispatch({ type: 'submit', isOnline });
  const clear = () => {
    // The clear button is still shown while blocked, so this check is what preserves the text and
    // the object's link.
    if (isBlocked) return;
    dispatch({ type: 'clear', isOnline });
    onChangeText?.('');
    // The clear button disappears along with the text, so the focus goes back to the field.
    field.current?.focus();
    // Without an object there is no link to remove, and only the text is cleared.
    if (fabricObject) onRemove();
  };

  return (
    <View style={[styles.row, style?.inputContainer]}>
      <TextInput
        ref={field}
        testID=":external-link-textinput"
        accessibilityLabel="external-link-textinput"
        placeholder="Enter a website URL"
        inputMode="url"
        autoComplete="off"
        autoCapitalize="none"
        autoCorrect={false}
        autoFocus={autoFocus && !isLinkToolDisabled}
        editable={!isBlocked}
        value={urlInput}
        onChangeText={(text) => {
          // Also abandons a lookup in progress, because the entry that results has no
          // `urlToFetch`.
          dispatch({ type: 'type', text, isOnline });
          onChangeText?.(text);
        }}
        onSubmitEditing={submit}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        style={[
          styles.field,
          { width },
          urlInput !== '' && styles.clearable,
          isFocused && styles.focused,
          style?.textInput,
          (isBlocked || status === 'invalid') && styles.refused,
        ]}
      />
      {urlInput !== '' && (
        <ImageButton
          testID=":external-link-cancel-button"
          accessibilityLabel="cancel-link"
          imageSrc={Images.Icons.x_black}
          imageProps={{ style: styles.clearIcon }}
          style={styles.clear}
          onPress={clear}
        />
      )}
      <View style={styles.submit}>
        {isLoading ? (
          <ActivityIndicator />
        ) : (
          <DoneButton
            testID=":external-link-done-button"
            isDisabled={status !== 'valid'}
            onPress={({ pressedBy }) => {
              // Dispatched before the focus moves; the spinner replaces the button only with the
              // render that follows.
              submit();
              // The button gives way to the spinner, and would take the focus with it.
              if (pressedBy !== 'touch') field.current?.focus();
            }}
          />
        )}
      </View>
      {errorMessage && (
        <Text accessibilityRole="alert" style={styles.message}>
          {errorMessage}
        </Text>
      )}
    </View>
  );
});
