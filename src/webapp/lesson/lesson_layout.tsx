/*
 * Draws a lesson from its record: a header over the hero picture, then the body text beside a
 * column of cards. It holds no state and sends nothing. The same props travel down to each part,
 * so every control for trying the lesson calls one callback and reacts to one busy flag.
 */
import Card from '@mui/material/Card';
import Container from '@mui/material/Container';
import Grid from '@mui/material/Grid';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CoreCardActionArea } from '../../web_kit/controls/core_card_action_area';
import { LoadingButton } from '../widgets/loading_button';
import { TitledCard } from '../widgets/titled_card';
import type { Lesson } from './lesson_service';
import { RichText } from './rich_text';

/**
 * Two equal stops make a flat layer of 30% black. It is written as a gradient because
 * background-image accepts images but not plain colours.
 */
const OVERLAY = 'linear-gradient(rgba(0, 0, 0, 0.3), rgba(0, 0, 0, 0.3))';

interface LessonLayoutProps {
  lesson: Lesson;
  /**
   * Disables the clickable card and puts both buttons into their loading state.
   */
  isAssigning: boolean;
  onTry(): void;
}

/**
 * From the md breakpoint the columns take 8 and 4 of the grid's 12 and share a row. Below it each
 * takes all 12, so the side cards drop under the text. A lesson without a body leaves its card
 * empty.
 */
export function LessonLayout(props: LessonLayoutProps) {
  const { body } = props.lesson;
  return (
    <>
      <Header {...props} />
      <Container maxWidth="lg" sx={{ paddingBottom: 4 }}>
        <Grid container spacing={2}>
          <Grid size={{ xs: 12, md: 8 }}>
            <Card sx={{ paddingX: { xs: 2, sm: 3 }, paddingY: 1, overflowWrap: 'anywhere' }}>
              {body && <RichText node={body} />}
            </Card>
          </Grid>
          <Grid size={{ xs: 12, md: 4 }}>
            <SideCards {...props} />
          </Grid>
        </Grid>
      </Container>
    </>
  );
}

function Header(props: LessonLayoutProps) {
  const { title, subtitle, heroImage } = props.lesson;
  // Any link of this chain may be missing. The overlay then lies on the grey background alone.
  const picture = heroImage?.fields?.file?.url;
  // The overlay comes first in the list and so is painted on top of the picture. JSON.stringify
  // quotes the address and escapes quotes in it, so a name like a(1).png becomes url("a(1).png")
  // and its bracket doesn't end the url early.
  return (
    <Box
      style={{ backgroundImage: picture ? `${OVERLAY}, url(${JSON.stringify(picture)})` : OVERLAY }}
      sx={{
        marginBottom: 4,
        color: 'common.white',
        // The picture may be light and busy.
        textShadow: '0 1px 2px black, 0 0 8px rgba(0, 0, 0, 0.9), 0 0 20px rgba(0, 0, 0, 0.7)',
        bgcolor: 'grey.800',
        backgroundSize: 'cover',
        backgroundPosition: 'center',
        backgroundRepeat: 'no-repeat',
      }}
    >
      <Box
        sx={{
          flexDirection: 'column',
          alignItems: 'flex-start',
          gap: 2,
          width: { xs: '100%', md: '50%' },
          padding: { xs: '24px', md: '48px 0 48px 48px' },
        }}
      >
        <Typography variant="h3" component="h1" sx={{ fontWeight: 700 }}>
          {title}
        </Typography>
        <Typography variant="h5" component="p" sx={{ fontWeight: 600 }}>
          {subtitle}
        </Typography>
        <TryButton {...props} />
      </Box>
    </Box>
  );
}

/**
 * Labelled by the lesson itself, not by a translation. It is rendered in the header and again in
 * the side column, so its test id occurs twice on the page.
 */
function TryButton({ lesson, isAssigning, onTry }: LessonLayoutProps) {
  return (
    <LoadingButton
      variant="contained"
      color="secondary"
      size="large"
      data-testid=":tryLessonButton"
      instrument="clickTryLesson"
      isLoading={isAssigning}
      onClick={onTry}
    >
      {lesson.saveLessonCTA}
    </LoadingButton>
  );
}

/**
 * The button sits beside the clickable area and not inside it, as one button may not contain
 * another. Both call onTry and report the same click name.
 */
function SideCards(props: LessonLayoutProps) {
  const { t } = useTranslation('common');
  // Missing values don't hide their cards: the time is left blank, and the lists keep their
  // titles.
  const { estimatedTime, standards, gradeLevels } = props.lesson;
  return (
    <Box sx={{ flexDirection: 'column', gap: 4 }}>
      <Card>
        <CoreCardActionArea
          data-testid=":tryLessonCard"
          instrument="clickTryLesson"
          disabled={props.isAssigning}
          sx={{ padding: 2 }}
          onClick={props.onTry}
        >
          <Typography variant="h6" component="h2" gutterBottom>
            {t('lessonInfoTryLessonHeader')}
          </Typography>
          <Typography>{t('lessonInfoTryLessonBody')}</Typography>
        </CoreCardActionArea>
        <Box sx={{ flexDirection: 'column', padding: 2, paddingTop: 0.5 }}>
          <TryButton {...props} />
        </Box>
      </Card>
      <TitledCard>
        <div>
          <Typography>{t('lessonInfoTimeRequiredHeader')}</Typography>
          <Typography variant="h5" component="p">
            {estimatedTime}
          </Typography>
        </div>
      </TitledCard>
      <ListCard title={t('lessonInfoStandardsHeader')} lines={standards} />
      <ListCard title={t('lessonInfoGradeLevelsHeader')} lines={gradeLevels} />
    </Box>
  );
}

/**
 * Each line is its own React key, so the lines of one list must differ from each other. Without
 * lines the list is empty.
 */
function ListCard({ title, lines }: { title: string; lines?: string[] }) {
  return (
    <TitledCard title={title}>
      <ul style={{ display: 'grid', gap: 8, margin: 0, padding: 0, listStyle: 'none' }}>
        {lines?.map((line) => (
          <li key={line}>{line}</li>
        ))}
      </ul>
    </TitledCard>
  );
}
