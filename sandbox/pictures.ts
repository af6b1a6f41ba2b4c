/** Draws the picture of an asset as SVG, from its id alone: the same one every time. */
export function drawPicture(id: string, width: number, height: number): string {
  const hue = [...id].reduce((sum, letter) => (sum * 31 + letter.charCodeAt(0)) % 360, 7);
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}">
  <rect width="100%" height="100%" fill="hsl(${hue} 45% 22%)"/>
  <circle cx="70%" cy="40%" r="35%" fill="hsl(${(hue + 40) % 360} 70% 55%)"/>
</svg>`;
}
