/*
 * Shows one comment as a chat bubble, on the right side for the signed-in person's own and on the
 * left for others. The bubble holds the text, a preview of the pages, or both. Below it, a comment
 * that waits for approval has a button for teachers and a note for everybody else.
 */
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../../services/texts/i18n';
import { Box } from '../../../web_kit/box';
import { ChatBubbleCard } from '../../../web_kit/chat_bubble_card';
import { useAuth } from '../../session/auth/use_auth';
import { LoadingButton } from '../../widgets/loading_button';
import { PostContentPreview } from '../post_content_preview';
import { isWaitingForApproval, type PostRecord } from '../post_record';
import type { ApprovalProps } from '../use_approve_posts';

const MAX_VIDEO_WIDTH = 600;

/**
 * The approval part depends on the post, so it goes away once the updated post comes in.
 * `onApprovePost` is optional; without it a click on the button does nothing.
 */
export function CommentPostBubble({
  post,
  isApprovingPost,
  onApprovePost,
}: ApprovalProps & { post: PostRecord }) {
  const { t } = useTranslation('common');
  const [{ user, role }] = useAuth();
  // The check for a user comes first so that a missing user and a post without an owner don't
  // count as a match.
  const fromMe = user !== undefined && post.owner_id === user.person_id;
  // A post without content is treated as having no text and 0 pages, which leaves an empty bubble.
  const { text, num_pages = 0 } = post.main_content ?? {};
  // Pages give the bubble a fixed share of the window, 60vw, as the preview has no text to set its
  // width. A comment of text alone is as wide as its words need.
  const hasPages = num_pages > 0;
  return (
    <Box
      data-testid=":comment"
      sx={{ flexDirection: 'column', alignItems: fromMe ? 'flex-end' : 'flex-start', gap: 0.5 }}
    >
      <ChatBubbleCard fromMe={fromMe}>
        <Box
          sx={{
            flexDirection: 'column',
            gap: 1,
            padding: 1.5,
            maxWidth: '100%',
            width: hasPages ? '60vw' : undefined,
          }}
        >
          {text && (
            <Typography sx={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}>
              {text}
            </Typography>
          )}
          {hasPages && (
            <PostContentPreview
              postId={post.post_id}
              classId={post.class_id}
              inResponseToPostId={post.in_response_to_post_id}
              contentFieldName="main_content"
              thumbnailAspectRatio={16 / 9}
              allowInlinePlayback
              maxVideoWidth={MAX_VIDEO_WIDTH}
            />
          )}
        </Box>
      </ChatBubbleCard>
      {isWaitingForApproval(post) &&
        (role === 'teacher' ? (
          <LoadingButton
            size="small"
            variant="contained"
            color="secondary"
            data-testid=":approveCommentButton"
            instrument="clickApproveComment"
            isLoading={isApprovingPost}
            onClick={() => onApprovePost?.()}
          >
            {t('commentApproveButton')}
          </LoadingButton>
        ) : (
          <Typography variant="caption" color="primary" sx={{ fontStyle: 'italic' }}>
            {t('commentWaitingForApprovalText')}
          </Typography>
        ))}
    </Box>
  );
}
