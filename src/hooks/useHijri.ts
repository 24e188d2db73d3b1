import { useEffect, useEffectEvent, useState } from 'react';
import { type BackendHijriDate, convertToHijri, fetchHijriMonths, fetchHijriToday, type HijriToday } from '@/services/hijriClient';
import { messageOf } from '@/utils/messageOf';
import { useNewest } from '@/utils/newest';

/** Asks when it is told to; a former answer stays through a failure. */
function useAsked<Question extends unknown[], Answer>(first: Answer, startsLoading: boolean, ask: (...question: Question) => Promise<Answer>) {
  const asked = useNewest();
  const [state, setState] = useState({ answer: first, isLoading: startsLoading, error: null as string | null });
  const load = (...question: Question): Promise<Answer | null> => {
    const isNewest = asked.begin();
    const show = (change: Partial<typeof state>) => isNewest() && setState((current) => ({ ...current, ...change }));
    show({ isLoading: true, error: null });
    return ask(...question).then(
      (answer) => {
        show({ answer, isLoading: false });
        return answer;
      },
      (error) => {
        show({ isLoading: false, error: messageOf(error) });
        return null;
      },
    );
  };
  return { ...state, load };
}

export function useHijriToday() {
  const { answer: today, load, ...state } = useAsked<[], HijriToday | null>(null, true, fetchHijriToday);
  const start = useEffectEvent(() => void load());
  useEffect(() => start(), []);
  return { today, ...state, refresh: load };
}

export function useHijriMonths() {
  const { answer: months, load, ...state } = useAsked<[], unknown[]>([], true, fetchHijriMonths);
  const start = useEffectEvent(() => void load());
  useEffect(() => start(), []);
  return { months, ...state };
}

/** Converts the date (YYYY-MM-DD) that it is given, and those that `convert` is. */
export function useHijriConversion(date?: string) {
  const { answer: conversion, load, ...state } = useAsked<[date: string], { hijri: BackendHijriDate } | null>(null, false, convertToHijri);
  const start = useEffectEvent((given: string) => void load(given));
  useEffect(() => {
    if (date) start(date);
  }, [date]);
  return { conversion, ...state, convert: load };
}

export function useRamadanCheck() {
  const { today, isLoading, error } = useHijriToday();
  const isRamadan = today?.isRamadan ?? false;
  const hijriDate = today?.hijri ?? null;
  return { isRamadan, ramadanDay: isRamadan ? (hijriDate?.day ?? null) : null, hijriDate, isLoading, error };
}
