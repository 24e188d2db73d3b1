import { BlurView } from 'expo-blur';
import type { BlurProps } from './blur';

export const canBlur = true;

export const Blur = ({ scheme, ...props }: BlurProps) => <BlurView tint={scheme} {...props} />;
