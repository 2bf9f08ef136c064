import { useEffect, useEffectEvent, useState } from 'react';
import { useHistory, useQueryParam } from '../../../webapp/session/routes/router';
import { getQueryParam, removeQueryParam } from '../../../webapp/session/routes/url_utils';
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

/** The composer's text and attachment, kept in step with their stored draft. The owner must not change. */
export function useComposerDraft({ personId, conversationId }: DraftOwner) {
  const history = useHistory();
  const queryItemId = useQueryParam(ITEM_QUERY_KEY);

  const read = (field: DraftStorageKey) =>
    String(readDraftField(field, personId, conversationId) ?? '');
  const write = (field: DraftStorageKey, value: string | undefined) =>
    writeDraftField(field, value || undefined, personId, conversationId);

  const [text, setText] = useState(() => read(DRAFT_TEXT));
  const [itemId, setItemId] = useState(() => queryItemId || read(DRAFT_ITEM_ID) || undefined);

  function attach(newItemId: string | undefined): void {
    write(DRAFT_ITEM_ID, newItemId);
    setItemId(newItemId);
  }

  function dropQueryItem(): void {
    if (getQueryParam(ITEM_QUERY_KEY)) {
      history.replace(removeQueryParam(history.getLocation(), ITEM_QUERY_KEY));
    }
  }

  const attachFromQuery = useEffectEvent(attach);
  useEffect(() => {
    if (queryItemId) attachFromQuery(queryItemId);
  }, [queryItemId]);

  return {
    text,
    itemId,
    attach,
    detach() {
      attach(undefined);
      dropQueryItem();
    },
    type(newText: string) {
      setText(newText);
      saveDraftTextLater(newText, personId, conversationId);
    },
    saveTextNow: () => write(DRAFT_TEXT, text),
    /**
     * Empties the box, and returns a function that refills it unless another draft has been begun by then.
     * The stored draft stays, to outlast a reload, until whoever sends it has it safe.
     */
    take() {
      write(DRAFT_TEXT, text);
      setText('');
      setItemId(undefined);
      dropQueryItem();
      return () => {
        setText((begun) => begun || text);
        setItemId((begun) => begun ?? itemId);
      };
    },
  };
}
