/**
 * Runs in a page. Lifts the mark off the tile with which a logo begins, or takes the name's first
 * letter where there is no logo, and draws it as the pictures that Android wants. Gives the
 * tile's colour and the pictures.
 */
export async function drawIcons({ logo, name, colors, otherInks }) {
  const SIZE = 512;
  const canvas = (size = SIZE) =>
    Object.assign(document.createElement('canvas'), { width: size, height: size }).getContext('2d');
  const hex = color => `#${[...color].map(part => part.toString(16).padStart(2, '0')).join('')}`;

  /** The tile stands at the logo's left edge, on white. */
  async function tileOfLogo() {
    const image = Object.assign(new Image(), { src: logo });
    await image.decode();
    const whole = canvas(Math.max(image.width, image.height));
    whole.drawImage(image, 0, 0);
    const column = whole.getImageData(Math.round(image.height * 0.4), 0, 1, image.height).data;
    let top = 0;
    while (Math.min(...column.slice(top * 4, top * 4 + 3)) > 200) top++;
    const side = image.height - 2 * top;
    const tile = canvas();
    // Blurred here and sharpened below, a small logo gets smooth edges.
    tile.filter = `blur(${(SIZE / side) * 1.1}px)`;
    tile.drawImage(image, 0, top, side, side, 0, 0, SIZE, SIZE);
    return tile;
  }

  function tileOfLetter() {
    const tile = canvas();
    tile.fillStyle = colors.ground;
    tile.fillRect(0, 0, SIZE, SIZE);
    Object.assign(tile, {
      fillStyle: colors.ink,
      font: '380px Brand',
      textAlign: 'center',
      filter: 'blur(2px)',
    });
    tile.fillText(name[0], SIZE / 2, SIZE / 2 + tile.measureText(name[0]).actualBoundingBoxAscent / 2);
    return tile;
  }

  await document.fonts.load('380px Brand');
  const { data } = (logo ? await tileOfLogo() : tileOfLetter()).getImageData(0, 0, SIZE, SIZE);
  const colorAt = pixel => data.slice(pixel * 4, pixel * 4 + 3);
  const ground = colorAt((SIZE / 2) * SIZE + Math.round(SIZE * 0.08));
  const isInside = pixel => [pixel % SIZE, pixel / SIZE].every(place => Math.abs(place / SIZE - 0.5) < 0.38);
  const contrast = pixel => Math.hypot(...[...colorAt(pixel)].map((part, i) => part - ground[i]));
  const inside = Array.from({ length: SIZE * SIZE }, (_, pixel) => pixel).filter(isInside);
  const strongest = inside.reduce((best, pixel) => (contrast(pixel) > contrast(best) ? pixel : best));

  const shape = new ImageData(SIZE, SIZE);
  for (const pixel of inside)
    shape.data[pixel * 4 + 3] = 128 + (contrast(pixel) / contrast(strongest) - 0.5) * 1600;

  /** The mark in one colour, on a tile that takes this share of the picture. */
  function picture(ink, share, tileColor) {
    const mark = canvas();
    mark.putImageData(shape, 0, 0);
    Object.assign(mark, { globalCompositeOperation: 'source-in', fillStyle: ink });
    mark.fillRect(0, 0, SIZE, SIZE);
    const result = canvas();
    if (tileColor) {
      result.fillStyle = tileColor;
      result.roundRect(0, 0, SIZE, SIZE, SIZE * 0.22);
      result.fill();
    }
    const margin = (SIZE * (1 - share)) / 2;
    result.drawImage(mark.canvas, margin, margin, SIZE * share, SIZE * share);
    return result.canvas.toDataURL().split(',')[1];
  }

  const solid = inside.filter(pixel => contrast(pixel) > contrast(strongest) * 0.93);
  const mean = i => Math.round(solid.reduce((sum, pixel) => sum + colorAt(pixel)[i], 0) / solid.length);
  const ink = hex([0, 1, 2].map(mean));
  // Launchers cut an adaptive icon down to a circle of 61% at the least.
  const ADAPTIVE = 0.58;
  const others = Object.entries(otherInks).map(([key, color]) => [key, picture(color, ADAPTIVE)]);
  return {
    color: hex(ground),
    pictures: {
      icon: picture(ink, 1, hex(ground)),
      mark: picture(ink, ADAPTIVE),
      notice: picture('#ffffff', 1.25),
      ...Object.fromEntries(others),
    },
  };
}
