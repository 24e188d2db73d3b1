/** Will notice that the phone holds back notifications; never warns yet. */
export function useBatteryOptimizationCheck() {
  return { showBatteryWarning: false, dismissWarning: () => {}, openBatterySettings: () => {} };
}
