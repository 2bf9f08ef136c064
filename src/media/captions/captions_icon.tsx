/** Two round letters on a card, which is filled while captions are shown. */
export function CaptionsIcon({ isFilled }: { isFilled: boolean }) {
  return (
    <svg viewBox="0 0 24 24" width="24" height="24" fill="none" strokeWidth="2" aria-hidden="true">
      <rect
        {...{ x: 3, y: 5, width: 18, height: 14, rx: 2 }}
        fill={isFilled ? 'currentColor' : 'none'}
        stroke="currentColor"
      />
      <path
        d="M10.7 10.6a2 2 0 1 0 0 2.8M17.3 10.6a2 2 0 1 0 0 2.8"
        stroke={isFilled ? '#333333' : 'currentColor'}
        strokeLinecap="round"
      />
    </svg>
  );
}
