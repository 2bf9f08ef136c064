import { gql } from '@apollo/client';
import { useEffect, useMemo, useRef } from 'react';
import { fieldsOf, textOf } from '../../../basics/outside_values';
import { NativeNamespace, useNativeAction } from '../../../bridge/native_bridge';
import { useApiPostWithAlert, useGqlQuery } from '../../../services/alerting_requests';
import * as FEATURE_FLAGS from '../../../services/feature_flags/feature_flag_names';
import {
  useFeatureFlagDeliveryCount,
  useLoadedFeatureFlag,
} from '../../../services/feature_flags/feature_flags';
import { GqlPayloadError } from '../../../services/graphql/gql_error';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { ItemFieldsFragment } from '../../core/graphql/fragments';
import { readPayload } from '../../core/graphql/read_payload';
import type { ItemPayload } from '../../core/records';
import type { ComposerDraft } from './use_composer_draft';

const itemQuery = gql`
  query item($itemId: String!) {
    item(input: { itemId: $itemId }) {
      __typename
      ... on Error { debugMessage }
      ... on ItemPayload { item { ...ItemFieldsFragment } }
    }
  }
  ${ItemFieldsFragment}
`;

/** So long the host may take to open its tool. */
const OPENING_MS = 1000;

/** The item that is attached to a draft. The host makes and edits it, and the platform holds it. */
export function useItemAttachment(personId: string, draft: ComposerDraft) {
  const { itemId } = draft;
  const { presentAlert, presentConfirmationAlert } = useAlert();
  const [isEnabled] = useLoadedFeatureFlag(FEATURE_FLAGS.ENABLED_FALVENDO_MESSAGE_ATTACHMENTS);
  const isFlagKnown = useFeatureFlagDeliveryCount() > 0;
  const createNewItem = useNativeAction(NativeNamespace.MessageAttachment, 'createNewItem');
  const editItem = useNativeAction(NativeNamespace.MessageAttachment, 'editItem');
  const { run: deleteItem } = useApiPostWithAlert('/api/item/delete');
  const {
    run: loadItem,
    data,
    isLoading,
  } = useGqlQuery<ItemPayload>({
    query: itemQuery,
    variables: { itemId },
  });

  useEffect(() => {
    if (itemId) loadItem();
  }, [itemId, loadItem]);

  // Until the newest run has ended, the data is that of the item attached before.
  const loaded = useMemo(() => readPayload(data?.result?.item), [data]);
  const item = loaded?.id === itemId ? loaded : undefined;
  // A message carries only the id, and can go without the preview. An item that the server refuses can't.
  const isPreviewMissing = !isLoading && data?.error && !(data.error instanceof GqlPayloadError);
  const sendableItem = item ?? (itemId && isPreviewMissing ? { id: itemId } : undefined);

  const openingUntil = useRef(0);
  async function idFromHost(ask: () => Promise<unknown>) {
    // A double tap would have the host open its tool twice.
    if (performance.now() < openingUntil.current) return undefined;
    openingUntil.current = performance.now() + OPENING_MS;
    try {
      return textOf(fieldsOf(await ask()).itemId);
    } catch (refusal) {
      const { name, message } = fieldsOf(refusal);
      presentAlert({ title: textOf(name) ?? '', message: textOf(message) });
      return undefined;
    } finally {
      openingUntil.current = 0;
    }
  }

  return {
    isOffered: Boolean(isEnabled) && createNewItem.canDoAction,
    /** What waits in the draft goes out with the next text, however late the flags are. */
    isShown: Boolean(itemId && (isEnabled || !isFlagKnown) && createNewItem.canDoAction),
    item,
    sendableItem,
    async add() {
      // The page may not outlive the host's own screens.
      draft.saveTextNow();
      const newItemId = await idFromHost(() => createNewItem.doAction());
      if (newItemId) draft.attach(newItemId);
    },
    async edit() {
      if (!itemId || !editItem.canDoAction) return;
      const edited = await idFromHost(() => editItem.doAction({ itemId, userId: personId }));
      if (edited) loadItem();
    },
    askToDelete() {
      presentConfirmationAlert(
        { key: 'deleteItemAttachmentAlertTitle' },
        () => {
          deleteItem({ item_id: itemId });
          draft.attach(undefined);
        },
        { key: 'delete' },
        { key: 'deleteItemAttachmentAlertMessage' },
      );
    },
  };
}
