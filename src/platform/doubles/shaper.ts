import { readFileSync } from 'node:fs';
import { constants, Script } from 'node:vm';
import type * as Shaper from 'harfbuzzjs';

// Draws texts with the library that Android draws them with.

/** Imports a module past Jest's own loader, which can't read those that are needed here. */
const load = (module: string) =>
  new Script(`import(${JSON.stringify(module)})`, { importModuleDynamically: constants.USE_MAIN_CONTEXT_DEFAULT_LOADER }).runInThisContext();

/** All verses as the backend sends them: plain, and marked with the rules of recitation. */
export async function loadVerses(): Promise<{ plain: string[]; marked: string[] }> {
  const { arabic } = await load(`${process.cwd()}/backend/src/quran/text.ts`);
  const { tajweed } = await load(`${process.cwd()}/backend/src/quran/tajweed.ts`);
  return { plain: arabic, marked: arabic.map(tajweed) };
}

/** A letter or sign that is seen, measured in parts of the font's size. */
export interface Glyph {
  id: number;
  left: number;
  right: number;
  top: number;
  bottom: number;
}

/** The way to draw Arabic in a face of `@expo-google-fonts`, perhaps without some of its features. */
export async function openFace(file: string, withoutFeatures: readonly string[] = []): Promise<(text: string) => Glyph[]> {
  const { Blob, Buffer, Direction, Face, Feature, Font, shape }: typeof Shaper = await load('harfbuzzjs');
  const face = new Face(new Blob(readFileSync(require.resolve(`@expo-google-fonts/${file}.ttf`))));
  const font = new Font(face);
  const features = withoutFeatures.map((name) => new Feature(name, 0));
  const boxes = new Map<number, Shaper.GlyphExtents | undefined>();
  const boxOf = (id: number) => {
    if (!boxes.has(id)) boxes.set(id, font.glyphExtents(id));
    return boxes.get(id);
  };
  const drawn = new Map<string, Glyph[]>();
  const draw = (line: string) => {
    const text = new Buffer();
    text.addText(line);
    text.setScript('Arab');
    text.setDirection(Direction.RTL);
    shape(font, text, features);
    const places = text.getGlyphPositions();
    let x = 0;
    return text.getGlyphInfos().flatMap(({ codepoint: id }, index) => {
      const { xAdvance, xOffset, yOffset } = places[index]!;
      const start = x;
      x += xAdvance;
      const box = boxOf(id);
      if (!box?.width) return [];
      const [left, top] = [start + xOffset + box.xBearing, yOffset + box.yBearing];
      const edges = [left, left + box.width, top, top + box.height].map((edge) => edge / face.upem);
      return { id, left: edges[0]!, right: edges[1]!, top: edges[2]!, bottom: edges[3]! };
    });
  };
  return (text) => {
    if (!drawn.has(text)) drawn.set(text, draw(text));
    return drawn.get(text)!;
  };
}
