/**
 * The picture of an asset, as SVG. `file` is the last part of its address: the asset's id, its size
 * and its ending, as in `dish_congee-800x600.svg`. Nothing comes back for what is no such name.
 */
export function drawPicture(file: string): string | undefined {
  const [, id, width, height] = /^(\w+)-(\d+)x(\d+)\.\w+$/.exec(file) ?? [];
  if (id === undefined) return undefined;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}"><rect width="100%" height="100%" fill="#161314"/><circle cx="50%" cy="50%" r="20%" fill="#DE3641"/></svg>`;
}
