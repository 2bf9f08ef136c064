/** A drawing of many pages with plain buttons around it, for people and for scripts that drive `window.bench`. */
import '@fontsource/nunito/400.css';
import { useState } from 'react';
import { createRoot } from 'react-dom/client';
import type { DrawingPage } from '../../src/canvas/document/drawing_page';
import { DrawingState } from '../../src/canvas/document/drawing_state';
import type { FabricData } from '../../src/canvas/engine/base/page_record';
import type { CompositeImageData } from '../../src/canvas/engine/page/page_picture';
import type { CanvasView } from '../../src/canvas/view/canvas_view';
import { OrvaneFabricCanvas } from '../../src/canvas/view/orvane_fabric_canvas_web';
import type { PenSettings } from '../../src/canvas/view/pen_settings';
import { EventDispatcher } from '../../src/library/event_dispatcher';
import { MeasuredView } from '../../src/library/views/measured';
import { changeWork, currentWork, useWork } from './drawing/work';

/**
 * Typing the global as typeof bench keeps what scripts see in step with the object below.
 */
declare global {
  interface Window {
    bench: typeof bench;
  }
}

/**
 * With satisfies, both entries are checked as PenSettings while the keys stay the literal names
 * 'pen' and 'eraser', from which DrawingBench types its chosen pen.
 */
const PENS = {
  pen: { mode: 'default', size: 6, color: '#00BCFF' },
  eraser: { mode: 'erase', size: 20, color: '#000000' },
} satisfies Record<string, PenSettings>;

/**
 * The members ask currentWork() at the time of the call, so a script gets the drawing as it stands
 * then and not as it was at load. React sets view through keepView, so it is null until the canvas
 * has mounted.
 */
const bench = {
  view: null as CanvasView | null,
  /** Every record that the canvas view reported, oldest first. */
  reports: [] as FabricData[],
  pages: () => currentWork().drawing.toPages(),
  currentPageIndex: () => currentWork().drawing.currentPageIndex(),
  /** For each page in order, the address of the picture last taken of it. */
  get pictures() {
    // A page without a picture yields undefined, so position n in the result belongs to page n of
    // the drawing.
    const { drawing, pictures } = currentWork();
    return drawing.pageIdList().map((pageId) => pictures.get(pageId));
  },
  /** Starts the drawing anew from stored pages. */
  open(pages: DrawingPage[]) {
    // Both fields are replaced together because changeWork keeps whatever field it isn't given,
    // and pictures of the former drawing would stay in the map. The list of reports is not
    // emptied.
    changeWork({ drawing: DrawingState.fromPages(pages), pictures: new Map() });
  },
};
window.bench = bench;

function DrawingBench() {
  const { drawing, pictures } = useWork();
  const [pen, setPen] = useState<keyof typeof PENS>('pen');
  const [isLoading, setLoading] = useState(false);
  const [error, setError] = useState<unknown>();

  // The step gets the drawing from currentWork() and not the one last rendered. It is read after
  // finishGesture() has returned, so a record that the canvas reports during that call is already
  // in the drawing that the step builds on.
  const change = (step: (drawing: DrawingState) => DrawingState) => {
    bench.view?.finishGesture();
    changeWork({ drawing: step(currentWork().drawing) });
  };
  // Used for adding and choosing a page; moving and deleting go through change alone.
  const turnPage: typeof change = (step) => {
    // The gesture has to end before the flush, or the picture could be taken of a half-drawn
    // stroke.
    bench.view?.finishGesture();
    // The page that is left keeps a picture of how it is now.
    bench.view?._triggerGenerateThumbnailUrl.flush();
    // The page turns last, since the thumbnail listener below files a picture under the page that
    // is current when the event arrives. Turning first would put the old page's picture under the
    // new page's id.
    change(step);
  };

  return (
    <div className="drawing-bench" aria-busy={isLoading}>
      <div className="drawing-bench-row" role="toolbar" aria-label="Tools">
        <Tool testID=":pen" label="Pen" isChosen={pen === 'pen'} onPress={() => setPen('pen')} />
        <Tool
          testID=":eraser"
          label="Eraser"
          isChosen={pen === 'eraser'}
          onPress={() => setPen('eraser')}
        />
        <span className="drawing-bench-gap" />
        <Tool
          testID=":undo"
          label="Undo"
          isDisabled={!drawing.canUndo()}
          onPress={() => change((latest) => (latest.canUndo() ? latest.undo() : latest))}
        />
        <Tool
          testID=":redo"
          label="Redo"
          isDisabled={!drawing.canRedo()}
          onPress={() => change((latest) => (latest.canRedo() ? latest.redo() : latest))}
        />
      </div>
      <MeasuredView className="drawing-bench-page">
        {(dimensions) => (
          <OrvaneFabricCanvas
            ref={keepView}
            testID=":drawing-canvas"
            dimensions={dimensions}
            drawingMode="draw"
            pen={PENS[pen]}
            pageId={drawing.currentPageId()}
            fabricData={drawing.currentFabricData()}
            onFabricDataChanged={(fabricData) => {
              bench.reports.push(fabricData);
              // The record is pushed onto the latest drawing, because several reports may come in
              // before this closure is renewed by a render.
              changeWork({ drawing: currentWork().drawing.pushFabricData(fabricData) });
            }}
            setDeserializing={setLoading}
            onDeserialize={(failure, takeThumbnail) => {
              // An undefined failure takes away the message left by an earlier page. Any other
              // value, null included, shows it.
              setError(failure);
              takeThumbnail?.();
            }}
            addExternalAssetsToCanvas={() => {}}
          />
        )}
      </MeasuredView>
      {error !== undefined && (
        <p role="alert" className="drawing-bench-trouble">
          This page could not be opened: {String(error)}
        </p>
      )}
      <div className="drawing-bench-row" role="toolbar" aria-label="Pages">
        <div className="drawing-bench-pages">
          {drawing.pageIdList().map((pageId, index) => (
            <button
              type="button"
              key={pageId}
              className="drawing-bench-picture"
              data-testid={`:page-${index + 1}`}
              aria-label={`Page ${index + 1}`}
              aria-pressed={pageId === drawing.currentPageId()}
              style={{
                backgroundImage: pictures.has(pageId) ? `url(${pictures.get(pageId)})` : 'none',
              }}
              onClick={() => turnPage((latest) => latest.switchPageTo(pageId))}
            >
              <span>{index + 1}</span>
            </button>
          ))}
        </div>
        <Tool
          testID=":add-page"
          label="Add page"
          sign="+"
          onPress={() => turnPage((latest) => latest.insertBlankPage())}
        />
        <Tool
          testID=":move-page"
          label="Move page"
          sign="→"
          isDisabled={drawing.currentPageIndex() === drawing.numPages() - 1}
          onPress={() => change(moveOneOn)}
        />
        <Tool
          testID=":delete-page"
          label="Delete page"
          sign="×"
          isDisabled={!drawing.canDeleteCurrentPage()}
          onPress={() => change((latest) => latest.deleteCurrentPage())}
        />
      </div>
    </div>
  );
}

interface ToolProps {
  testID: string;
  label: string;
  /** Shown in place of the label. */
  sign?: string;
  /**
   * If left out, the button has no aria-pressed at all and counts as a plain button, not as a
   * toggle.
   */
  isChosen?: boolean;
  isDisabled?: boolean;
  onPress(): void;
}

/**
 * The label stays the accessible name even when a sign is shown, so "×" is still announced as
 * "Delete page".
 */
function Tool({ testID, label, sign = label, isChosen, isDisabled, onPress }: ToolProps) {
  return (
    <button
      type="button"
      data-testid={testID}
      aria-label={label}
      aria-pressed={isChosen}
      disabled={isDisabled}
      onClick={onPress}
    >
      {sign}
    </button>
  );
}

/**
 * It stands outside the component to remain the same function in each render. React would call a
 * new ref function on every render, first passing null to the old one.
 */
function keepView(view: CanvasView | null): void {
  bench.view = view;
}

/**
 * Swaps the current page with the one after it: with pages a, b, c and a current, taking out a
 * leaves b, c, and putting it in at index 1 gives b, a, c. On the last page the order stays as it
 * is, since splice cuts an index past the end down to the length.
 */
function moveOneOn(drawing: DrawingState): DrawingState {
  // The splices work on a copy, so the list that the drawing handed out is left alone.
  const pageIds = [...drawing.pageIdList()];
  const [moved] = pageIds.splice(drawing.currentPageIndex(), 1);
  pageIds.splice(drawing.currentPageIndex() + 1, 0, moved as string);
  return drawing.reorderPages(pageIds);
}

// Copies the map before adding the picture, so a Work object that a render already holds doesn't
// change under it.
EventDispatcher.addListener('drawing:thumbnail:changed', ({ cropped }: CompositeImageData) => {
  const { drawing, pictures } = currentWork();
  changeWork({ pictures: new Map(pictures).set(drawing.currentPageId(), cropped.imageUrl) });
});

createRoot(document.getElementById('root') as HTMLElement).render(<DrawingBench />);
