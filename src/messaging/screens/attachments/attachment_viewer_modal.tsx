/*
 * Shows an item as a card and, when the route names that item, as a dialog. Card and dialog work
 * on the same itemPages, so the dialog opens at the page where the card stands, and turning pages
 * in it moves the card too. A collection gets the paged view and a text the note, and both open
 * the dialog through openItemModal. Other types get a picture that answers a press with an alert.
 */
import Card from '@mui/material/Card';
import { useState } from 'react';
import { useTranslation } from '../../../services/texts/i18n';
import { useAlert } from '../../../web_kit/alerts/use_alert';
import { CoreButtonBase } from '../../../web_kit/controls/core_button_base';
import { escapeForPattern } from '../../../webapp/session/routes/path_pattern';
import { NestedRoute } from '../../../webapp/session/routes/router';
import { ItemType } from '../../../webapp/session/shared_enums';
import { useDialogOwner } from '../../../webapp/widgets/use_dialog_owner';
import { useDialogRoute } from '../../../webapp/widgets/use_dialog_route';
import type { Item } from '../../core/records';
import { ItemDialog } from './item_dialog';
import { CollectionFeedItem } from './item_view/collection_feed_item';
import { INLINE_CARD, INLINE_ITEM_HEIGHT, THUMBNAIL_SIZE } from './item_view/layout';
import { NoteItemPage } from './item_view/note_item_page';
import { SaveItemMenu } from './save_item_menu';
import { type LoadItem, useItemPages } from './use_item_pages';

const ITEM_SEGMENT = 'item';

export interface AttachmentViewerModalProps {
  item: Item;
  loadItem: LoadItem;
}

/** The item of a message: a card in the bubble, and on its own route a dialog with the item in full size. */
export function AttachmentViewerModal({ item, loadItem }: AttachmentViewerModalProps) {
  const itemPages = useItemPages(item, loadItem);
  // The address holds the id encoded, so "a/b" becomes item/a%2Fb and stays one segment; the
  // NestedRoute below takes the plain id, escaped for a pattern.
  const dialog = useDialogRoute(`${ITEM_SEGMENT}/${encodeURIComponent(item.id)}`);
  // The route names only the item, so two cards of one item would both match it. The dialog is
  // drawn just where isOwner holds.
  const { isOwner, claim } = useDialogOwner(item.id);
  const [activePayloadIndex, setActivePayloadIndex] = useState<number>();

  // The active index belongs to one page, so it is dropped before another page comes. The dialog
  // gets this function in place of the one in itemPages.
  function goToPage(index: number): void {
    setActivePayloadIndex(undefined);
    itemPages.goToPage(index);
  }

  // A press on the carousel passes a pageIndex and the note passes nothing; either way
  // activePayloadIndex becomes undefined and no earlier choice lingers. The claim comes before the
  // route opens, so that ownership is asked for before the route can match.
  function openItemModal(opening?: { activePayloadIndex?: number }): void {
    setActivePayloadIndex(opening?.activePayloadIndex);
    itemPages.loadAllPages();
    claim();
    dialog.open();
  }

  function closeModal(): void {
    setActivePayloadIndex(undefined);
    dialog.close();
  }

  return (
    <>
      <Card variant="outlined" data-testid=":attachmentCard" sx={INLINE_CARD}>
        {item.primaryType === ItemType.COLLECTION ? (
          <CollectionFeedItem
            item={itemPages.itemRecord}
            pages={itemPages.pages}
            pageIndex={itemPages.pageIndex}
            feedThumbnailImageSize={THUMBNAIL_SIZE}
            onPage={goToPage}
            onOpenItemModal={openItemModal}
          />
        ) : item.primaryType === ItemType.TEXT ? (
          <NoteItemPage
            height={INLINE_ITEM_HEIGHT}
            text={item.text}
            audioCaptionUrl={item.audioCaptionUrl}
            onOpenItemModal={openItemModal}
          />
        ) : (
          <LegacyItemPicture item={item} />
        )}
        <SaveItemMenu loadAllPages={itemPages.loadAllPages} />
      </Card>
      <NestedRoute pathSuffix={`/${ITEM_SEGMENT}/${escapeForPattern(item.id)}`}>
        {isOwner && (
          <ItemDialog
            item={item}
            itemPages={{ ...itemPages, goToPage }}
            activePayloadIndex={activePayloadIndex}
            onClose={closeModal}
          />
        )}
      </NestedRoute>
    </>
  );
}

/** Of an older kind of item there is only a picture. */
function LegacyItemPicture({ item }: { item: Item }) {
  const { t } = useTranslation('common');
  const { presentAlert } = useAlert();
  const explain = () =>
    presentAlert({
      title: t('unableToLoadAttachmentTitle'),
      message: t('unableToLoadAttachmentMessage'),
    });
  return (
    <CoreButtonBase
      data-testid=":openLegacyItemButton"
      instrument="clickOpenLegacyItemOneUp"
      onClick={explain}
    >
      <img
        alt={t('attachment')}
        src={item.compositeImageUrl}
        style={{ width: '100%', height: INLINE_ITEM_HEIGHT, objectFit: 'contain' }}
      />
    </CoreButtonBase>
  );
}
