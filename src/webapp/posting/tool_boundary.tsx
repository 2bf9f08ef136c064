/*
 * Shows a message with a retry button in place of children that threw while rendering, and reports
 * the error. The failed children are unmounted meanwhile, so whatever has to survive must be held
 * above this boundary. Errors in event handlers or in asynchronous code don't arrive here, as
 * React boundaries don't catch them.
 */
import Typography from '@mui/material/Typography';
import { Component, type ErrorInfo, type ReactNode } from 'react';
import { useTranslation } from '../../services/texts/i18n';
import { Box } from '../../web_kit/box';
import { CoreButton } from '../../web_kit/controls/core_button';
import { captureException } from '../session/errors/error_reporting';

interface ToolBoundaryProps {
  /** Offered where leaving the failed screen leads back to the drawing. */
  onGoBack?(): void;
  /** Called just before the children are mounted again. */
  onRetry(): void;
  children: ReactNode;
}

/** Keeps a screen that crashes, or whose code doesn't load, from taking down the host that holds the work. */
export class ToolBoundary extends Component<ToolBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  /**
   * React calls this first and renders again with the result, which brings up the failure screen.
   */
  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    captureException(error, { componentStack });
  }

  /**
   * An arrow function, since it is passed on as a bare callback and needs `this`. `onRetry` runs
   * first so that the host can prepare what the new children start from. If they fail again, the
   * failure screen returns.
   */
  private readonly retry = () => {
    this.props.onRetry();
    this.setState({ hasFailed: false });
  };

  override render() {
    const { children, onGoBack } = this.props;
    if (!this.state.hasFailed) return children;
    return <Failure onGoBack={onGoBack} onRetry={this.retry} />;
  }
}

/**
 * A function component of its own because the translation hook can't be called in a class. Without
 * `onGoBack` only the retry is offered.
 */
function Failure({ onGoBack, onRetry }: { onGoBack?(): void; onRetry(): void }) {
  const { t } = useTranslation('common');
  return (
    <Box
      sx={{
        flex: 1,
        flexDirection: 'column',
        alignItems: 'center',
        justifyContent: 'center',
        gap: 2,
      }}
    >
      <Typography role="alert" variant="h6" component="p" align="center">
        {t('genericErrorTitle')}
      </Typography>
      <Box sx={{ gap: 2 }}>
        {onGoBack && (
          <CoreButton variant="outlined" data-testid=":leaveToolButton" onClick={() => onGoBack()}>
            {t('goBackButtonTitle')}
          </CoreButton>
        )}
        <CoreButton variant="contained" data-testid=":retryToolButton" onClick={onRetry}>
          {t('retryButtonTitle')}
        </CoreButton>
      </Box>
    </Box>
  );
}
