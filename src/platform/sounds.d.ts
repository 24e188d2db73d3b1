declare module '*.mp3' {
  const source: number;
  export default source;
}

declare module '*.wav' {
  const source: number;
  export default source;
}
