import { useId, useLayoutEffect, useSyncExternalStore } from 'react';
import { ExternalStore } from '../../../library/external_store';

/** The mounted cards. Of those with the same item, the first owns its dialog. */
const store = new ExternalStore({ cards: [] as { cardId: string; itemId: string }[] });

const cardsExcept = (cardId: string) => store.state.cards.filter((card) => card.cardId !== cardId);

/** Several messages may hold one item, whose route shows one dialog: that of the card that opened it. */
export function useDialogOwner(itemId: string) {
  const cardId = useId();
  const isOwner = useSyncExternalStore(
    store.subscribe,
    () => store.state.cards.find((card) => card.itemId === itemId)?.cardId === cardId,
  );
  useLayoutEffect(() => {
    store.setState({ cards: [...store.state.cards, { cardId, itemId }] });
    return () => store.setState({ cards: cardsExcept(cardId) });
  }, [cardId, itemId]);
  return {
    isOwner,
    claim: () => store.setState({ cards: [{ cardId, itemId }, ...cardsExcept(cardId)] }),
  };
}
