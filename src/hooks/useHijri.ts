// No screen leads here: see "On no screen" in docs/lookup.md.
import { useState } from 'react';
import { convertToHijri, fetchHijriMonths, fetchHijriToday } from '@/services/hijriClient';
import { useAnswer } from './useAnswer';

export function useHijriToday() {
  const { lastAnswer: today, isLoading, error, refresh } = useAnswer('today', fetchHijriToday);
  return { today, isLoading, error, refresh };
}

export function useHijriMonths() {
  const { lastAnswer, isLoading, error } = useAnswer('months', fetchHijriMonths);
  return { months: lastAnswer ?? [], isLoading, error };
}

/** Converts `date` (YYYY-MM-DD), or the one that `convert` was called with since. */
export function useHijriConversion(date?: string) {
  const [chosen, setChosen] = useState<{ insteadOf?: string; date: string }>();
  const wanted = chosen && chosen.insteadOf === date ? chosen.date : date;
  const { lastAnswer: conversion, isLoading, error } = useAnswer(wanted ?? null, () => convertToHijri(wanted!));
  return {
    conversion,
    isLoading: wanted !== undefined && isLoading,
    error,
    convert: (other: string) => {
      setChosen({ insteadOf: date, date: other });
      return convertToHijri(other).catch(() => null);
    },
  };
}

export function useRamadanCheck() {
  const { today, isLoading, error } = useHijriToday();
  const isRamadan = today?.isRamadan ?? false;
  const hijriDate = today?.hijri ?? null;
  return { isRamadan, ramadanDay: isRamadan ? (hijriDate?.day ?? null) : null, hijriDate, isLoading, error };
}
