/** The library's encoder alone, without its renderers for canvas and SVG. */
declare module 'qrcode/lib/core/qrcode' {
  export { create } from 'qrcode';
}
