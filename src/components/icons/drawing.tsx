import type { ReactNode } from 'react';
import Svg, { Defs, LinearGradient, Stop, type SvgProps } from 'react-native-svg';

export type IconProps = {
  size?: number;
  color?: string;
  /** In units of the icon's grid, so lines grow with the size. Line icons only. */
  strokeWidth?: number;
  /** Tab icons only. */
  variant?: 'filled' | 'outline';
};

/**
 * The shapes of an icon; a function where a shape needs the colour as its own fill. Each shape takes about as long to draw
 * as a text, so icons of the home screen are a single path.
 */
type Shapes = ReactNode | ((color: string) => ReactNode);

type Defaults = { grid?: number; size?: number; color?: string };

type DrawingProps = SvgProps & { size: number; grid: number };

/** A square drawing surface. Icons are decoration: the control around one carries the label. */
export function Drawing({ size, grid, ...rest }: DrawingProps) {
  return (
    <Svg width={size} height={size} viewBox={`0 0 ${grid} ${grid}`} fill="none" aria-hidden {...rest} />
  );
}

/**
 * Colours at even steps across each shape painted with `url(#id)`: from its top left to its bottom
 * right corner, or straight down. Take the id from `useId`: in a browser all drawings share one page.
 */
export function Gradient({ id, colors, down }: { id: string; colors: string[]; down?: boolean }) {
  return (
    <Defs>
      <LinearGradient id={id} x1="0%" y1="0%" x2={down ? '0%' : '100%'} y2="100%">
        {colors.map((color, step) => (
          <Stop key={color} offset={`${(100 * step) / (colors.length - 1)}%`} stopColor={color} />
        ))}
      </LinearGradient>
    </Defs>
  );
}

const paint = (shapes: Shapes, color: string) => (typeof shapes === 'function' ? shapes(color) : shapes);

const line = (color: string, strokeWidth: number) =>
  ({ stroke: color, strokeWidth, strokeLinecap: 'round', strokeLinejoin: 'round' }) as const;

/** An icon of lines. With `fixedWidth` it ignores the caller's `strokeWidth`. */
export function lineIcon(
  shapes: Shapes,
  defaults: Defaults & { strokeWidth?: number; fixedWidth?: number } = {},
) {
  const { grid = 24, fixedWidth } = defaults;
  return function LineIcon({
    size = defaults.size ?? 24,
    color = defaults.color ?? '#FFFFFF',
    strokeWidth = defaults.strokeWidth ?? 1.5,
  }: IconProps) {
    return (
      <Drawing size={size} grid={grid} {...line(color, fixedWidth ?? strokeWidth)}>
        {paint(shapes, color)}
      </Drawing>
    );
  };
}

/** An icon of filled shapes; `outline` adds a line of that width around them. */
export function solidIcon(shapes: Shapes, defaults: Defaults & { outline?: number } = {}) {
  const { grid = 24, outline } = defaults;
  return function SolidIcon({
    size = defaults.size ?? 24,
    color = defaults.color ?? '#FFFFFF',
  }: IconProps) {
    return (
      <Drawing size={size} grid={grid} {...(outline && line(color, outline))} fill={color}>
        {paint(shapes, color)}
      </Drawing>
    );
  };
}

/** An icon with a filled form for the selected tab and an outline for the others. */
export function tabIcon(
  filled: ReactNode,
  outline: ReactNode,
  defaults: { variant?: 'filled' | 'outline'; strokeWidth?: number } = {},
) {
  const Filled = solidIcon(filled);
  const Outline = lineIcon(outline, { strokeWidth: defaults.strokeWidth ?? 2 });
  return function TabIcon({ variant = defaults.variant ?? 'filled', ...props }: IconProps) {
    return variant === 'filled' ? <Filled {...props} /> : <Outline {...props} />;
  };
}
