import { useEffect, useRef, useState } from 'react';
import { confirmDiscard } from '../../posting/leaving/confirm_discard';
import { useLeaveGuard } from '../../posting/leaving/use_leave_guard';
import { useSetAside } from '../../posting/leaving/use_set_aside';
import type { PostUploadData } from '../../posting/upload/post_uploader';
import { useRouteMatch } from '../../session/routes/router';
import { joinPath } from '../../session/routes/url_utils';

interface CommentDraft {
  text: string;
  attachment?: PostUploadData;
  /** While the comment is being sent. Resolves with whether the server has it. */
  saving?: Promise<boolean>;
  /** Of the comments that were there before it was first sent. */
  earlierIds?: string[];
}

const EMPTY: CommentDraft = { text: '' };

const isAtOrBelow = (pathname: string, base: string) =>
  `${pathname}/`.startsWith(joinPath(base, ''));

/**
 * What the form holds. It is there again when its person comes back to the post, unless the server has
 * it by then. With an attachment it isn't left without a question.
 */
export function useCommentDraft(parentPostId: string) {
  const { url } = useRouteMatch();
  const isGivenUp = useRef(false);
  const getUnsaved = (): CommentDraft | undefined =>
    (draft.text || draft.attachment) && !isGivenUp.current ? draft : undefined;
  const found = useSetAside(`comment on ${parentPostId}`, getUnsaved);
  const [draft, setDraft] = useState(found ?? EMPTY);
  const { saving } = draft;
  useEffect(() => {
    saving?.then((isSaved) =>
      setDraft((held) => (isSaved ? EMPTY : { ...held, saving: undefined })),
    );
  }, [saving]);

  useLeaveGuard({
    hasUnsavedWork: () => getUnsaved()?.attachment !== undefined,
    // Below an activity's address only the response is a screen of its own.
    isLeftBy: ({ pathname, isExit }) =>
      isExit || !isAtOrBelow(pathname, url) || isAtOrBelow(pathname, joinPath(url, 'respond')),
    async ask(proceed, isExit) {
      if (!(await confirmDiscard())) return;
      // Whoever signs out may only hand the tablet on, and come back.
      isGivenUp.current = !isExit;
      proceed();
    },
  });

  return {
    ...draft,
    change: (change: Partial<CommentDraft>) => setDraft((held) => ({ ...held, ...change })),
  };
}
