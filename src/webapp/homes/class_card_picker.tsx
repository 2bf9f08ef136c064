/*
 * Shows a strip that starts with a card for creating a class, followed by one card for each class
 * of the signed-in user. It decides nothing about what a click leads to: both callbacks come from
 * the parent, and the chosen class record is passed up whole.
 */
import Card from '@mui/material/Card';
import Typography from '@mui/material/Typography';
import { useTranslation } from '../../services/texts/i18n';
import { CoreCardActionArea } from '../../web_kit/controls/core_card_action_area';
import { AddCard, FeedSectionHeader, type SectionHeading, Strip, StripSlot } from '../feeds/strip';
import type { ClassRecord } from '../session/auth/records';
import { useAuth } from '../session/auth/use_auth';

/**
 * In pixels. The picture area keeps this height with or without an icon, so the names line up
 * across the strip.
 */
const PICTURE_HEIGHT = 150;

/**
 * Whatever is not one of the two callbacks is collected as the heading and spread into the section
 * header.
 */
interface ClassCardPickerProps extends SectionHeading {
  onChooseClass(chosen: ClassRecord): void;
  onCreateClass(): void;
}

/** The classes that the signed-in person teaches, as a strip. */
export function ClassCardPicker({
  onChooseClass,
  onCreateClass,
  ...heading
}: ClassCardPickerProps) {
  const { t } = useTranslation('common');
  // Either the user or the list of classes may be absent. The strip then holds just the card for
  // creating a class.
  const [{ authUser }] = useAuth();
  return (
    <>
      <FeedSectionHeader {...heading} />
      <Strip>
        <AddCard
          action="add"
          buttonTitle={t('createClassButtonTitle')}
          instrument="clickCreateClass"
          onClick={onCreateClass}
        />
        {authUser?.teaches?.objects.map((classObj) => (
          <StripSlot key={classObj.class_id}>
            <ClassCard classObj={classObj} onClickClass={() => onChooseClass(classObj)} />
          </StripSlot>
        ))}
      </Strip>
    </>
  );
}

interface ClassCardProps {
  classObj: ClassRecord;
  onClickClass(): void;
}

/** @public */
export function ClassCard({ classObj: { name, icon_url, theme }, onClickClass }: ClassCardProps) {
  // The name labels the whole clickable area, which is why the picture has an empty alt text.
  // Without an icon the block of theme colour remains, and without a theme it has no colour of its
  // own.
  return (
    <Card>
      <CoreCardActionArea
        aria-label={name}
        data-testid=":classCard"
        instrument="clickClass"
        sx={{ display: 'flex', flexDirection: 'column', alignItems: 'stretch', height: '100%' }}
        onClick={() => onClickClass()}
      >
        <span title={name} style={{ height: PICTURE_HEIGHT, backgroundColor: theme?.color }}>
          {icon_url && (
            <img
              alt=""
              src={icon_url}
              style={{ width: '100%', height: '100%', objectFit: 'contain' }}
            />
          )}
        </span>
        <Typography variant="body2" component="span" sx={{ flex: 1, padding: 2, fontWeight: 700 }}>
          {name}
        </Typography>
      </CoreCardActionArea>
    </Card>
  );
}
