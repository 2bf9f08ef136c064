import { useId, useLayoutEffect, useSyncExternalStore } from 'react';
import { ExternalStore } from '../../library/external_store';

/** The mounted cards. Of those with the same key, the first owns the dialog. */
const store = new ExternalStore<{ cards: { cardId: string; key: string }[] }>({ cards: [] });

const cardsExcept = (cardId: string) => store.state.cards.filter((card) => card.cardId !== cardId);

/**
 * Several cards may show one post or item, whose route must open only one dialog: that of the card
 * that claimed it last, or else of the one that mounted first.
 */
export function useDialogOwner(key: string) {
  const cardId = useId();
  const isOwner = useSyncExternalStore(
    store.subscribe,
    () => store.state.cards.find((card) => card.key === key)?.cardId === cardId,
  );
  useLayoutEffect(() => {
    store.setState({ cards: [...store.state.cards, { cardId, key }] });
    return () => store.setState({ cards: cardsExcept(cardId) });
  }, [cardId, key]);
  return {
    isOwner,
    claim: () => store.setState({ cards: [{ cardId, key }, ...cardsExcept(cardId)] }),
  };
}
