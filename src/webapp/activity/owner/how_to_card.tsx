/*
 * Explains how pupils get to an activity, either to the teacher or, on a card to be shown or
 * printed, to the pupils themselves. `HowToCard` picks one of three cards from the mode and from
 * whether the post has a short code. The cards keep no state: clicks go up through the callbacks
 * in the props, and the parent runs the sharing request or opens the dialogs. Printing is the
 * exception, as the pupils' card calls the browser for it directly.
 */
import Link from '@mui/material/Link';
import Typography from '@mui/material/Typography';
import { ServiceSettings } from '../../../bridge/service_settings';
import { useTranslation } from '../../../services/texts/i18n';
import { CoreButton } from '../../../web_kit/controls/core_button';
import { activityPath, type PostRecord } from '../../posts/post_record';
import { LoadingButton } from '../../widgets/loading_button';
import { TitledCard } from '../../widgets/titled_card';

interface HowToCardProps {
  activityPost: PostRecord;
  mode: 'teacherInstructions' | 'studentInstructions';
  /**
   * Only the card of an unshared activity uses this, for the loading state of its sharing button.
   */
  isRunningEnableSharingRequest?: boolean;
  /**
   * The handlers are optional because the pupils' card uses none of them. The teacher's card calls
   * this one from two places, the link inside the sentence and the button below it.
   */
  onClickShowStudentInstructions?(): void;
  onClickViewAsStudent?(): void;
  onClickEnableSharing?(): void;
}

/**
 * The mode is looked at first, so the pupils' card appears with or without a short code.
 */
export function HowToCard(props: HowToCardProps) {
  if (props.mode === 'studentInstructions') return <StudentInstructionsCard {...props} />;
  // The variable needs its capital letter: JSX would take a lower-case name for an HTML tag.
  const Card = props.activityPost.short_code ? TeacherInstructionsCard : UnsharedActivityCard;
  return <Card {...props} />;
}

/**
 * The sentence is put together from three texts with the link in the middle. JSX drops the line
 * breaks between them, so the blanks around the link have to be written out. The link is a button
 * underneath, because it opens something on this page and has no address.
 */
function TeacherInstructionsCard(props: HowToCardProps) {
  const { t } = useTranslation('common');
  return (
    <TitledCard title={t('activityPageTeacherInstructionsTitle')}>
      <Typography>
        {t('activityPageTeacherInstructionsBodyPrefix')}{' '}
        <Link
          component="button"
          data-testid=":studentInstructionsLink"
          sx={{ font: 'inherit', fontWeight: 700, verticalAlign: 'baseline' }}
          onClick={props.onClickShowStudentInstructions}
        >
          {t('activityPageTeacherInstructionsLink')}
        </Link>{' '}
        {t('activityPageTeacherInstructionsBodySuffix')}
      </Typography>
      <CoreButton
        variant="contained"
        data-testid=":showStudentInstructionsButton"
        instrument="expandHowToCard"
        onClick={props.onClickShowStudentInstructions}
      >
        {t('activityPageTeacherInstructionsShowStudentInstructionsButton')}
      </CoreButton>
      <TryAsStudentButton {...props} />
    </TitledCard>
  );
}

/**
 * Stands in for the teacher's instructions until the post has a short code. When the parent passes
 * a post that has one, `HowToCard` changes to the other card by itself.
 */
function UnsharedActivityCard(props: HowToCardProps) {
  const { t } = useTranslation('common');
  return (
    <TitledCard title={t('activityPageTeacherInstructionsTitle')}>
      <Typography>{t('activityPageTeacherInstructionsUnsharedBody')}</Typography>
      <Typography>{t('activityPageHowToCardEnableSharingDescription')}</Typography>
      <LoadingButton
        variant="contained"
        data-testid=":enableSharingButton"
        instrument="enableSharing"
        isLoading={props.isRunningEnableSharingRequest}
        onClick={props.onClickEnableSharing}
      >
        {t('activityPageHowToCardEnableSharingButton')}
      </LoadingButton>
      <TryAsStudentButton {...props} />
    </TitledCard>
  );
}

/**
 * Both of the teacher's cards hand over all their props, and only the one handler is used.
 */
function TryAsStudentButton({ onClickViewAsStudent }: HowToCardProps) {
  const { t } = useTranslation('common');
  return (
    <CoreButton
      variant="outlined"
      data-testid=":tryAsStudentButton"
      instrument="tryAsStudent"
      onClick={onClickViewAsStudent}
    >
      {t('activityPageTeacherInstructionsTryAsStudentButton')}
    </CoreButton>
  );
}

function StudentInstructionsCard({ activityPost }: HowToCardProps) {
  const { t } = useTranslation('common');
  // The path alone has no host. Pupils type or scan this on another device, so the origin goes in
  // front, and the same text serves the link and the QR code.
  const address = window.location.origin + activityPath(activityPost);
  return (
    <TitledCard title={t('activityPageStudentInstructionsTitle')}>
      <Typography>{t('activityPageStudentInstructionBody')}</Typography>
      <Link
        href={address}
        variant="h5"
        align="center"
        data-testid=":activityAddressLink"
        sx={{ fontWeight: 700, overflowWrap: 'anywhere' }}
      >
        {address}
      </Link>
      <img
        alt="QR Code"
        title="QR Code"
        src={`${ServiceSettings.apiBase}/api/qr_code/generate?data=${address}`}
        style={{ height: '50vmin', objectFit: 'contain' }}
      />
      <CoreButton
        variant="outlined"
        data-testid=":printInstructionsButton"
        instrument="printHowToCard"
        sx={{ alignSelf: 'center', displayPrint: 'none' }}
        onClick={() => window.print()}
      >
        {t('activityPageHowToCardPrintButton')}
      </CoreButton>
    </TitledCard>
  );
}
