/*
 * Shows an activity as a card: a preview of its content, the instructions if the card is large,
 * and a footer with the button for responding. The preview and the button lead to different
 * places, the activity itself and its respond page. The read-only variant is the same card with
 * both ways out switched off.
 */
import Card from '@mui/material/Card';
import CardContent from '@mui/material/CardContent';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { CoreButton } from '../../web_kit/controls/core_button';
import { useAuth } from '../session/auth/use_auth';
import { useHistory } from '../session/routes/router';
import { PostContentPreview } from './post_content_preview';
import { PostFooter, postCardLayout } from './post_footer';
import type { ThumbnailAspectRatio } from './post_page_view';
import { activityPath, type PostRecord } from './post_record';

export interface ActivityPostCardProps {
  post: PostRecord;
  thumbnailAspectRatio: ThumbnailAspectRatio;
  /** The picture opens nothing. */
  disable1up?: boolean;
  /**
   * Leaves out the button for responding. The card doesn't decide this by role, so the caller has
   * to.
   */
  hideAddResponseButton?: boolean;
  /** In place of opening the activity's page. */
  onClick?(): void;
  /** A large card shows the instructions too. */
  size: 'small' | 'large';
}

/**
 * A post without `main_content` still gets its card and footer, without preview, instructions or
 * title. A large card whose text is empty leaves out the instructions, so no blank block appears.
 */
export function ActivityPostCard({
  post,
  thumbnailAspectRatio,
  disable1up = false,
  hideAddResponseButton = false,
  onClick,
  size,
}: ActivityPostCardProps) {
  const { t } = useTranslation('common');
  // Affects nothing but the colour of the respond button: `secondary` for a student, `inherit` for
  // other roles or none.
  const [{ role }] = useAuth();
  const history = useHistory();
  const { post_id, main_content: content } = post;
  // `onClick` replaces this step for the preview alone; the respond button goes to its own path
  // regardless. With `disable1up` neither `onClick` nor the default is passed on to the preview.
  const open = onClick ?? (() => history.push(activityPath(post)));
  return (
    <Card data-testid=":activityPostCard" sx={postCardLayout}>
      {content && (
        <CardContent sx={{ padding: disable1up ? 2 : 0 }}>
          <PostContentPreview
            postId={post_id}
            classId={post.class_id}
            contentFieldName="main_content"
            thumbnailAspectRatio={thumbnailAspectRatio}
            onOpen={disable1up ? undefined : open}
          />
        </CardContent>
      )}
      {size === 'large' && content?.text && (
        <CardContent sx={{ paddingTop: 0 }}>
          <Typography sx={{ whiteSpace: 'pre-wrap', overflowWrap: 'anywhere' }}>
            {content.text}
          </Typography>
        </CardContent>
      )}
      <PostFooter post={post} title={content?.name}>
        {!hideAddResponseButton && (
          <CoreButton
            variant="contained"
            size="small"
            color={role === 'student' ? 'secondary' : 'inherit'}
            aria-label="Respond to activity"
            data-testid=":addResponseButton"
            instrument="clickRespondToActivity"
            sx={{ flexShrink: 0 }}
            onClick={() => history.push(`${activityPath({ post_id })}/respond`)}
          >
            {t('activityPostAddResponseButtonTitle')}
          </CoreButton>
        )}
      </PostFooter>
    </Card>
  );
}

/** The activity with its instructions, only to be read. */
export function ActivityInstructionsCard({ post }: { post: PostRecord }) {
  // No `onClick` is needed here, since `disable1up` would keep it from being used.
  return (
    <ActivityPostCard
      post={post}
      size="large"
      thumbnailAspectRatio="natural"
      disable1up
      hideAddResponseButton
    />
  );
}
