import { FabricImage, type FabricObject } from 'fabric';
import { BasicButtonStyles } from '../../../library/buttons/basic_button_styles';
import { ButtonStyles } from '../../../library/buttons/creative_tool_button_styles';
import { ImageButton } from '../../../library/buttons/image_button';
import { Images } from '../../../library/pictures/images';
import { getControlPoints } from '../../engine/base/object_geometry';
import { LockUtils } from '../../engine/locking/lock_utils';
import { isObjectFitToCanvas } from '../../engine/page/background_image';
import type { CanvasView } from '../canvas_view';

const TOP = 30;

/** Whether the object is a picture or a video that spans the canvas in width or in height. */
export function isImageFitToCanvas(view: CanvasView, object: FabricObject): boolean {
  const { zoom } = view._canvasViewportManager.getVirtualDimensions();
  return object instanceof FabricImage && isObjectFitToCanvas(object, view.props.dimensions, zoom);
}

/** A locked picture has no handles, but one that fills the page can still be turned. */
export function RotateBackgroundButton({
  view,
  object,
}: {
  view: CanvasView;
  object: FabricObject;
}) {
  if (LockUtils.objectIsActionable(object) || !isImageFitToCanvas(view, object)) return null;
  const { ml, mr } = getControlPoints(object);
  return (
    <ImageButton
      testID=":rotate-background-image"
      accessibilityLabel="Rotate Background Image"
      imageSrc={Images.Icons.rotate90_black_v2}
      imageProps={{ style: ButtonStyles.backgroundImageRotateIcon }}
      style={[ButtonStyles.objectButton, { left: (ml.x + mr.x) / 2, top: TOP }]}
      hoverStyle={BasicButtonStyles.blueShadow}
      activeStyle={BasicButtonStyles.blueShadow}
      onPress={() => view.rotateObject(object)}
    />
  );
}
