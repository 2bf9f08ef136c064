/*
 * Keeps the text of the people search and asks the people cache for matches once typing has
 * paused. The results and the request state live in that cache, so they are reset when the text is
 * emptied and when the field goes away.
 */
import { useEffect, useRef, useState } from 'react';
import { usePeopleCache } from '../../people/people_cache';

const DEBOUNCE_MS = 200;

/** A search that is sent at a pause in typing. Only the answer to the newest text is shown. */
export function usePeopleSearch() {
  const [{ peopleSearchResults, peopleSearchRequestState }, actions] = usePeopleCache();
  const { searchPeople, cancelCurrentSearch, resetSearchState } = actions;
  const [searchText, setSearchText] = useState('');
  const [isTimerPending, setIsTimerPending] = useState(false);
  const timer = useRef<number>(undefined);

  useEffect(
    () => () => {
      clearTimeout(timer.current);
      resetSearchState();
    },
    [resetSearchState],
  );

  function search(text: string): void {
    clearTimeout(timer.current);
    cancelCurrentSearch();
    setSearchText(text);
    // Counts as searching from the first key, before any request. Two keys 100 ms apart send one
    // search, 200 ms after the second.
    setIsTimerPending(text !== '');
    if (!text) {
      resetSearchState();
      return;
    }
    timer.current = window.setTimeout(() => {
      searchPeople(text);
      setIsTimerPending(false);
    }, DEBOUNCE_MS);
  }

  return {
    searchText,
    search,
    people: peopleSearchResults,
    isSearching: isTimerPending || peopleSearchRequestState.isLoading,
    hasFailed: Boolean(peopleSearchRequestState.error),
  };
}
