import Typography from '@mui/material/Typography';
import { useEffect, useEffectEvent, useState } from 'react';
import { Carousel } from '../../library/navigation/carousel';
import { useRequestStateErrorAlert } from '../../web_kit/alerts/use_request_state_error_alert';
import { Box } from '../../web_kit/box';
import { CircularProgress } from '../../web_kit/circular_progress';
import { CoreButton } from '../../web_kit/controls/core_button';
import { CoreCardActionArea } from '../../web_kit/controls/core_card_action_area';
import { type PageLook, PostPageView } from './post_page_view';
import { loadedPagesOf } from './post_record';
import { type PostPlace, usePostStore } from './use_post_store';

interface PostContentPreviewProps extends PostPlace, PageLook {
  postId: string;
  contentFieldName: 'main_content';
  /** Makes the page a button. The paging controls stay outside it, since buttons can't be nested. */
  onOpen?(): void;
}

const placeholder = {
  height: '50vh',
  maxWidth: '100%',
  flexDirection: 'column',
  alignItems: 'center',
  justifyContent: 'center',
  // The paging buttons stand at half height, between the text and Retry.
  gap: 7,
} as const;

/** Pages through a post that one of the stores holds, and loads the pages that it lacks. */
export function PostContentPreview({
  postId,
  contentFieldName,
  classId,
  inResponseToPostId,
  onOpen,
  ...look
}: PostContentPreviewProps) {
  const [{ post: held, requestState }, { loadPost }] = usePostStore(postId, {
    classId,
    inResponseToPostId,
  });
  // A store notifies a moment after it changes, so a card can render once more after its post has left.
  const [post, setPost] = useState(held);
  if (held && held !== post) setPost(held);
  const [chosenIndex, setIndex] = useState(0);
  useRequestStateErrorAlert('userAction', requestState);

  const content = post?.[contentFieldName];
  const pageCount = content?.num_pages ?? 0;
  const index = chosenIndex < pageCount ? chosenIndex : 0;
  const loadedPage = loadedPagesOf(content)[index];
  // Also after a refresh of the list, which brings only first pages again.
  const missingIndex = pageCount > 0 && !loadedPage ? index : undefined;
  // The page in view stays until it has come anew, and its video plays on.
  const [shown, setShown] = useState({ index, page: loadedPage });
  if (loadedPage && loadedPage !== shown.page) setShown({ index, page: loadedPage });
  const page = loadedPage ?? (shown.index === index ? shown.page : undefined);
  // A page that has not been asked for yet has not failed.
  const [answeredIndex, setAnsweredIndex] = useState<number>();
  const loadPages = useEffectEvent(() => loadPost());
  useEffect(() => {
    if (missingIndex === undefined) return;
    loadPages().then(() => setAnsweredIndex(missingIndex));
    return () => setAnsweredIndex(undefined);
  }, [missingIndex]);

  if (!post) {
    throw new Error(
      `Post "${postId}" is not loaded in any store. To use PostContentPreview, load the post first`,
    );
  }
  if (!content) {
    throw new Error(
      `Post ${postId} does not have a field for the requested content: ${contentFieldName}`,
    );
  }
  if (pageCount === 0) return null;

  function renderPage() {
    if (!page) {
      const hasFailed = answeredIndex === index && !requestState.isLoading;
      return hasFailed ? <PageFailure onRetry={loadPost} /> : <PageLoading />;
    }
    const name = content?.name ?? post?.owner?.display_name;
    const label = [name, `page ${index + 1}`].filter(Boolean).join(', ');
    const view = (
      <PostPageView
        key={index}
        {...look}
        page={page}
        label={label}
        isButton={onOpen !== undefined}
      />
    );
    if (!onOpen) return view;
    return (
      <CoreCardActionArea data-testid=":openPostButton" instrument={false} onClick={() => onOpen()}>
        {view}
      </CoreCardActionArea>
    );
  }

  return (
    <Carousel
      items={Array.from({ length: pageCount })}
      renderItem={renderPage}
      currentIndex={index}
      goToIndex={setIndex}
      showPagingDots
    />
  );
}

function PageLoading() {
  return (
    <Box sx={placeholder}>
      <CircularProgress />
    </Box>
  );
}

function PageFailure({ onRetry }: { onRetry(): void }) {
  return (
    <Box sx={{ ...placeholder, width: (theme) => theme.breakpoints.values.md }}>
      <Typography sx={{ padding: 1, bgcolor: 'error.main', color: 'error.contrastText' }}>
        Failed to load post
      </Typography>
      <CoreButton
        variant="contained"
        color="inherit"
        data-testid=":retryLoadPostButton"
        instrument="clickRetryLoadPost"
        onClick={() => onRetry()}
      >
        Retry
      </CoreButton>
    </Box>
  );
}
