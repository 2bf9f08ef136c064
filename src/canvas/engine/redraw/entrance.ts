import { FabricImage, util } from 'fabric';
import { wrapMethod } from '../base/fabric_internals';

export type Entrance = 'bounce' | 'fadeIn';

interface Look {
  scale: number;
  opacity: number;
}

const DURATION = 300;

const ENTRANCES = {
  bounce: { of: 'scale', startValue: 0.75, delay: 0, easing: util.ease.easeOutBack },
  fadeIn: { of: 'opacity', startValue: 0.1, delay: 200, easing: util.ease.easeInQuad },
} as const;

const looks = new WeakMap<FabricImage, Look>();

/**
 * Animates how a new picture is drawn on the screen, and nothing else: the picture itself is final from
 * the start, so no record, page picture or page turn can catch it half way.
 */
export function showEntrance(picture: FabricImage, entrance: Entrance): void {
  const { of, ...animation } = ENTRANCES[entrance];
  const show = (value: number) => {
    looks.set(picture, { scale: 1, opacity: 1, [of]: value });
    picture.dirty = true;
    picture.canvas?.requestRenderAll();
  };
  show(animation.startValue);
  util.animate({
    ...animation,
    endValue: 1,
    duration: DURATION,
    onChange: show,
    onComplete: () => looks.delete(picture),
  });
}

export function drawEntrances(): void {
  wrapMethod(FabricImage.prototype, 'render', (render) => {
    return function (this: FabricImage, ctx) {
      const look = looks.get(this);
      if (!look || ctx !== this.canvas?.getContext()) return render.call(this, ctx);
      const { x, y } = this.getCenterPoint();
      ctx.save();
      ctx.globalAlpha *= look.opacity;
      ctx.transform(look.scale, 0, 0, look.scale, x * (1 - look.scale), y * (1 - look.scale));
      render.call(this, ctx);
      ctx.restore();
    };
  });
}
