import classic from '@/../assets/sounds/click.wav';
import digital from '@/../assets/sounds/generated/click_digital.wav';
import soft from '@/../assets/sounds/generated/click_soft.wav';
import stone from '@/../assets/sounds/generated/click_stone.wav';
import water from '@/../assets/sounds/generated/click_water.wav';
import wood from '@/../assets/sounds/generated/click_wood.wav';
import bell from '@/../assets/sounds/generated/round_bell.wav';
import chime from '@/../assets/sounds/generated/round_chime.wav';
import achievement from '@/../assets/sounds/generated/set_achievement.wav';
import complete from '@/../assets/sounds/generated/set_complete.wav';
import type { SoundSource } from '@/platform/audio';

type Files = Record<string, SoundSource>;

export const CLICK_FILES: Files = { classic, wood, stone, digital, water, soft };
export const ROUND_FILES: Files = { bell, chime };
export const SET_FILES: Files = { complete, achievement };
