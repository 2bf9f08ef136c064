/*
 * Shows a post as a card and, on a route nested below the current one, the same post full size in
 * a dialog with its comments. The two components call each other: PostCard mounts FullSizeView
 * inside the nested route, and FullSizeView renders PostCard again with disable1up, which leaves
 * out that route and so ends the recursion after one level. Opening and closing go through the
 * route rather than through local state. The approval props travel along with the others, so the
 * banner works in both places.
 */
import Card from '@mui/material/Card';
import CardContent from '@mui/material/CardContent';
import DialogContent from '@mui/material/DialogContent';
import Typography from '@mui/material/Typography';
import { useRef } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CloseDialogButton } from '../../web_kit/controls/close_dialog_button';
import { Dialog } from '../../web_kit/dialog';
import { useAuth } from '../session/auth/use_auth';
import { escapeForPattern } from '../session/routes/path_pattern';
import { NestedRoute } from '../session/routes/router';
import { LoadingButton } from '../widgets/loading_button';
import { useDialogOwner } from '../widgets/use_dialog_owner';
import { useDialogRoute } from '../widgets/use_dialog_route';
import { CommentsFeed } from './comments/comments_feed';
import { PostContentPreview } from './post_content_preview';
import { PostFooter, postCardLayout } from './post_footer';
import { PostOptionsMenu } from './post_options_menu';
import type { ThumbnailAspectRatio } from './post_page_view';
import { isWaitingForApproval, type PostRecord } from './post_record';
import type { ApprovalProps } from './use_approve_posts';

export interface PostCardProps extends ApprovalProps {
  post: PostRecord;
  thumbnailAspectRatio: ThumbnailAspectRatio;
  /** In place of opening the full-size view. */
  onClick?(): void;
  /** The picture opens nothing, and videos play in place. */
  disable1up?: boolean;
}

const banner = { paddingX: 1.5, paddingY: 1 };

/** The card of a post. Its full-size view, with the comments, is a route below the current one. */
export function PostCard(props: PostCardProps) {
  // A given onClick replaces only what a press on the picture does. The nested route is mounted
  // all the same, so its address still shows the full-size view. With disable1up both the press
  // and the route are gone, and onClick is ignored.
  const { post, thumbnailAspectRatio, onClick, disable1up = false } = props;
  const { t } = useTranslation('common');
  const { post_id: postId, in_response_to_post: parent } = post;
  const fullSizeView = useDialogRoute(encodeURIComponent(postId));
  // The doubled && in the sx of CardContent raises its specificity, because MUI gives the last
  // child a bottom padding of its own that a plain rule would not override.
  return (
    <Card data-testid=":postCard" sx={postCardLayout}>
      <div>
        {isWaitingForApproval(post) && <ApprovalBanner {...props} />}
        {parent && (
          <Typography noWrap variant="body2" sx={{ ...banner, bgcolor: 'primary.light' }}>
            {t('postInResponseToBanerTitle', { parentPostName: parent.main_content?.name })}
          </Typography>
        )}
        <CardContent sx={{ position: 'relative', '&&': { padding: disable1up ? 1 : 0 } }}>
          <PostOptionsMenu post={post} />
          {post.main_content && (
            <PostContentPreview
              postId={postId}
              classId={post.class_id}
              inResponseToPostId={post.in_response_to_post_id}
              contentFieldName="main_content"
              thumbnailAspectRatio={thumbnailAspectRatio}
              allowInlinePlayback={disable1up}
              onOpen={disable1up ? undefined : (onClick ?? fullSizeView.open)}
            />
          )}
        </CardContent>
      </div>
      <PostFooter post={post} />
      {!disable1up && (
        <NestedRoute pathSuffix={`/:postId(${escapeForPattern(postId)})`}>
          <FullSizeView {...props} onClose={fullSizeView.close} />
        </NestedRoute>
      )}
    </Card>
  );
}

/**
 * Receives all props of the card but reads only these two. Everyone sees the text, and only a
 * teacher gets the button. Without onApprovePost a press does nothing.
 */
function ApprovalBanner({ isApprovingPost, onApprovePost }: ApprovalProps) {
  const { t } = useTranslation('common');
  const [{ role }] = useAuth();
  return (
    <Box
      sx={{
        ...banner,
        flexWrap: 'wrap',
        alignItems: 'center',
        justifyContent: 'space-between',
        gap: 1,
        bgcolor: 'secondary.light',
      }}
    >
      <Typography variant="body2">{t('postWaitingForApprovalBannerTitle')}</Typography>
      {role === 'teacher' && (
        <LoadingButton
          variant="contained"
          color="secondary"
          data-testid=":approvePostButton"
          instrument="clickApprovePost"
          isLoading={isApprovingPost}
          onClick={() => onApprovePost?.()}
        >
          {t('postWaitingForApprovalBannerApproveButton')}
        </LoadingButton>
      )}
    </Box>
  );
}

/**
 * Takes onClose out, so that what remains is exactly what the inner PostCard accepts.
 */
function FullSizeView({ onClose, ...props }: PostCardProps & { onClose(): void }) {
  const { post } = props;
  const { t } = useTranslation('common');
  // Points at the scrolling part of the dialog. It is null until the dialog has rendered and again
  // after it closes, hence the optional call in the frame callback.
  const content = useRef<HTMLDivElement>(null);
  // A post can stand in two strips, and the route matches below both cards.
  const { isOwner } = useDialogOwner(post.post_id);
  const title = t('journalPost1UpTitle', { ownerName: post.owner?.display_name });
  // A frame later the new comment is there to be scrolled to.
  const scrollToBottom = () =>
    requestAnimationFrame(() =>
      content.current?.scrollTo({ top: content.current.scrollHeight, behavior: 'smooth' }),
    );
  // Has to stay below the hooks, since React needs them called in the same order on each render,
  // whatever isOwner says.
  if (!isOwner) return null;
  return (
    <Dialog
      open
      fullWidth
      maxWidth="xl"
      pageTitle={title}
      slotProps={{ paper: { 'aria-label': title, sx: { margin: 1, width: '100%' } } }}
      onClose={onClose}
    >
      <CloseDialogButton onClose={onClose} />
      <DialogContent ref={content} sx={{ padding: 2, paddingTop: 0.5 }}>
        <PostCard {...props} disable1up />
        <CommentsFeed parentPost={post} onAddComment={scrollToBottom} />
      </DialogContent>
    </Dialog>
  );
}
