import { crc32, deflateSync } from 'node:zlib';

const SIGNATURE = Buffer.from([0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a]);

function chunk(type, data) {
  const body = Buffer.concat([Buffer.from(type, 'latin1'), data]);
  const out = Buffer.alloc(body.length + 8);
  out.writeUInt32BE(data.length, 0);
  body.copy(out, 4);
  out.writeUInt32BE(crc32(body), body.length + 4);
  return out;
}

function paeth(a, b, c) {
  const pa = Math.abs(b - c);
  const pb = Math.abs(a - c);
  const pc = Math.abs(a + b - 2 * c);
  if (pa <= pb && pa <= pc) return a;
  return pb <= pc ? b : c;
}

const predictors = [
  () => 0,
  (a) => a,
  (_a, b) => b,
  (a, b) => (a + b) >> 1,
  paeth,
];

/**
 * Filters every row with the predictor that `choose` picks from the five candidates.
 *
 * A colour within the row's tolerance of its prediction is replaced by the prediction: smooth
 * gradients then shrink to long runs of zeros. The comparison is always with the
 * original colour, so errors never add up. Transparency stays exact.
 */
function filterRows(pixels, stride, height, bpp, tolerance, choose) {
  const out = Buffer.alloc((stride + 1) * height);
  const candidates = predictors.map(() => ({ residuals: Buffer.alloc(stride), row: Buffer.alloc(stride) }));
  let above = Buffer.alloc(stride);
  for (let y = 0; y < height; y += 1) {
    const original = pixels.subarray(y * stride, (y + 1) * stride);
    const slack = tolerance(y);
    predictors.forEach((predict, type) => {
      const { residuals, row } = candidates[type];
      for (let x = 0; x < stride; x += 1) {
        const left = x >= bpp ? row[x - bpp] : 0;
        const corner = x >= bpp ? above[x - bpp] : 0;
        const predicted = predict(left, above[x], corner);
        const exact = x % bpp === 3 || Math.abs(original[x] - predicted) > slack;
        row[x] = exact ? original[x] : predicted;
        residuals[x] = row[x] - predicted;
      }
    });
    const type = choose(candidates.map(({ residuals }) => residuals));
    out[y * (stride + 1)] = type;
    candidates[type].residuals.copy(out, y * (stride + 1) + 1);
    above = Buffer.from(candidates[type].row);
  }
  return out;
}

const smallestSum = (candidates) => {
  let best = 0;
  let bestSum = Infinity;
  candidates.forEach((row, type) => {
    let sum = 0;
    for (const byte of row) sum += byte < 128 ? byte : 256 - byte;
    if (sum < bestSum) {
      best = type;
      bestSum = sum;
    }
  });
  return best;
};

/**
 * Encodes premultiplied RGBA pixels; drops the alpha channel when nothing uses it.
 * `tolerance` tells by how much a colour of a given row may be off.
 */
export function encodePng(rgba, width, height, tolerance = () => 0) {
  let opaque = true;
  for (let i = 3; i < rgba.length && opaque; i += 4) opaque = rgba[i] === 255;
  const bpp = opaque ? 3 : 4;
  const pixels = Buffer.alloc(width * height * bpp);
  for (let from = 0, to = 0; from < rgba.length; from += 4, to += bpp) {
    const alpha = rgba[from + 3];
    // Colour under full transparency is never seen, so let it compress to nothing.
    if (alpha === 0) continue;
    for (let c = 0; c < 3; c += 1) pixels[to + c] = Math.min(255, Math.round((rgba[from + c] * 255) / alpha));
    if (!opaque) pixels[to + 3] = alpha;
  }

  const header = Buffer.alloc(13);
  header.writeUInt32BE(width, 0);
  header.writeUInt32BE(height, 4);
  header[8] = 8;
  header[9] = opaque ? 2 : 6;

  const strategies = [smallestSum, () => 4, () => 2, () => 0];
  const data = strategies
    .map((choose) =>
      deflateSync(filterRows(pixels, width * bpp, height, bpp, tolerance, choose), {
        level: 9,
        memLevel: 9,
      }),
    )
    .reduce((best, next) => (next.length < best.length ? next : best));

  return Buffer.concat([
    SIGNATURE,
    chunk('IHDR', header),
    chunk('IDAT', data),
    chunk('IEND', Buffer.alloc(0)),
  ]);
}
