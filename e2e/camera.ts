import type { Page } from '@playwright/test';
import QRCode from 'qrcode';

interface Lens {
  /**
   * The modules of the QR code in front of the camera, row by row. Without it, the camera sees a
   * wall.
   */
  lens?: { size: number; modules: number[] };
}

/**
 * Gives the page a camera that is permitted and films what `showToCamera` shows it. Call it first.
 */
export async function installCamera(page: Page): Promise<void> {
  await page.addInitScript(() => {
    navigator.mediaDevices.enumerateDevices = async () => [];
    navigator.mediaDevices.getUserMedia = async () => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 960 });
      const context = canvas.getContext('2d') as CanvasRenderingContext2D;
      setInterval(() => {
        const { size = 0, modules = [] } = (window as Lens).lens ?? {};
        const unit = Math.floor(260 / size);
        const [left, top] = [240 - (size * unit) / 2, 480 - (size * unit) / 2];
        context.fillStyle = '#DDDDDD';
        context.fillRect(0, 0, canvas.width, canvas.height);
        context.fillStyle = '#111111';
        modules.forEach((isDark, place) => {
          const [x, y] = [place % size, Math.floor(place / size)];
          if (isDark !== 0) context.fillRect(left + x * unit, top + y * unit, unit, unit);
        });
      }, 33);
      return canvas.captureStream();
    };
  });
}

/** Shows the camera the QR code of a text. Without a text, takes the code away. */
export async function showToCamera(page: Page, text?: string): Promise<void> {
  const code = text === undefined ? undefined : QRCode.create(text).modules;
  await page.evaluate(
    (lens) => void Object.assign(window, { lens }),
    code && { size: code.size, modules: [...code.data] },
  );
}
