import { Animated } from 'react-native';

import { animations } from '../../config/theme';
import { useNativeDriver } from '../../platform/animation';

interface Size {
  width: number;
  height: number;
}

export const MAX_SCALE = 4;
const DOUBLE_TAP_SCALE = 2;
/** A zoom below this counts as accidental and is reset. */
const SNAP_BACK_SCALE = 1.02;

const FITTED = { scale: 1, x: 0, y: 0 };

const within = (value: number, least: number, most: number) =>
  Math.min(most, Math.max(least, value));

/**
 * The zoom and position of a photo on its page. The animated values are rendered; the plain numbers
 * are the start of the next gesture.
 */
export class PhotoZoom {
  readonly scale = new Animated.Value(1);
  readonly x = new Animated.Value(0);
  readonly y = new Animated.Value(0);
  private shown = FITTED;
  private pinchStart = FITTED;
  private dragStart = FITTED;

  startPinch() {
    this.pinchStart = this.shown;
  }

  /** `factor` is the distance between the fingers, relative to the start of the gesture. */
  pinch(factor: number, page: Size) {
    const scale = within(this.pinchStart.scale * factor, 1, MAX_SCALE);
    this.show({ ...this.shown, scale }, page);
  }

  /** Returns whether the photo stays zoomed, as `doubleTap` does. */
  endPinch(): boolean {
    if (this.shown.scale <= SNAP_BACK_SCALE) this.animateTo(FITTED);
    return this.shown.scale > 1;
  }

  doubleTap(): boolean {
    this.animateTo(this.shown.scale > 1 ? FITTED : { ...FITTED, scale: DOUBLE_TAP_SCALE });
    return this.shown.scale > 1;
  }

  startDrag() {
    this.dragStart = this.shown;
  }

  drag(x: number, y: number, page: Size) {
    this.show({ ...this.shown, x: this.dragStart.x + x, y: this.dragStart.y + y }, page);
  }

  reset() {
    this.show(FITTED, { width: 0, height: 0 });
  }

  /** Clamps the position, so that the photo always covers its page, also after zooming out. */
  private show({ scale, x, y }: typeof FITTED, { width, height }: Size) {
    const maxX = ((scale - 1) * width) / 2;
    const maxY = ((scale - 1) * height) / 2;
    this.shown = { scale, x: within(x, -maxX, maxX), y: within(y, -maxY, maxY) };
    this.scale.setValue(this.shown.scale);
    this.x.setValue(this.shown.x);
    this.y.setValue(this.shown.y);
  }

  private animateTo(target: typeof FITTED) {
    this.shown = target;
    const glide = (value: Animated.Value, toValue: number) =>
      Animated.timing(value, {
        toValue,
        duration: animations.duration.normal,
        useNativeDriver,
      });
    Animated.parallel([
      glide(this.scale, target.scale),
      glide(this.x, target.x),
      glide(this.y, target.y),
    ]).start();
  }
}
