import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { useHistory, useQueryParam } from '../../../webapp/session/routes/router';
import { removeQueryParam } from '../../../webapp/session/routes/url_utils';
import { addDraftPlace, attachItem } from '../../core/drafts/draft_places';
import {
  type DraftOwner,
  DraftStorageKey,
  readDraftField,
  saveDraftTextLater,
  writeDraftField,
} from '../../core/drafts/draft_storage';

const { DRAFT_TEXT, DRAFT_ITEM_ID } = DraftStorageKey;

/** The query parameter in which the host names an item to attach. */
const ITEM_QUERY_KEY = 'itemId';

export type ComposerDraft = ReturnType<typeof useComposerDraft>;

/**
 * The composer's text and attachment, kept in step with their stored draft. The text is the text box's
 * own, so that a key renders nothing. The owner must not change.
 */
export function useComposerDraft({ personId, conversationId }: DraftOwner) {
  const box = useRef<HTMLTextAreaElement>(null);
  const history = useHistory();
  const queryItemId = useQueryParam(ITEM_QUERY_KEY);

  const read = (field: DraftStorageKey) =>
    String(readDraftField(field, personId, conversationId) ?? '');
  const write = (field: DraftStorageKey, value: string | undefined) =>
    writeDraftField(field, value || undefined, personId, conversationId);

  const [storedText] = useState(() => read(DRAFT_TEXT));
  // Whoever goes on with a draft writes behind it. A new value moves the cursor there; to set the selection
  // would give the box the focus on iPhones.
  useLayoutEffect(() => {
    if (!box.current) return;
    box.current.value = '';
    box.current.value = storedText;
  }, [storedText]);
  const [hasText, setHasText] = useState(storedText !== '');
  const [itemId, setItemId] = useState(() => queryItemId || read(DRAFT_ITEM_ID) || undefined);

  const [place] = useState(() => addDraftPlace({ personId, conversationId }));
  useLayoutEffect(() => {
    place.showItem = setItemId;
    return () => {
      place.showItem = undefined;
    };
  }, [place]);

  const readText = () => box.current?.value ?? storedText;

  function fillBox(text: string): void {
    if (!box.current) return;
    box.current.value = text;
    // As after a key: the box takes the height of its text.
    box.current.dispatchEvent(new Event('input', { bubbles: true }));
    setHasText(text !== '');
  }

  const attach = (newItemId: string | undefined) => attachItem(place, newItemId);

  const attachFromQuery = useEffectEvent((queryItem: string) => {
    attach(queryItem);
    // The next person would find it in their draft.
    history.replace(removeQueryParam(history.getLocation(), ITEM_QUERY_KEY));
  });
  useEffect(() => {
    if (queryItemId) attachFromQuery(queryItemId);
  }, [queryItemId]);

  return {
    box,
    storedText,
    hasText,
    readText,
    itemId,
    attach,
    handleTyping() {
      const text = readText();
      setHasText(text !== '');
      saveDraftTextLater(text, personId, conversationId);
    },
    saveTextNow: () => write(DRAFT_TEXT, readText()),
    /**
     * Empties the box, and returns a function that refills it unless another draft has been begun by then.
     * The stored draft stays, to outlast a reload, until whoever sends it has it safe.
     */
    take() {
      const text = readText();
      write(DRAFT_TEXT, text);
      fillBox('');
      setItemId(undefined);
      return () => {
        fillBox(readText() || text);
        setItemId((begun) => begun ?? itemId);
      };
    },
  };
}
