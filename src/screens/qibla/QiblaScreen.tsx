import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { BellIcon, CompassIcon, LocationArrowIcon } from '@/components/icons/Icons';
import { AccuracyRing } from '@/components/qibla/AccuracyRing';
import { CalibrationBanner } from '@/components/qibla/CalibrationBanner';
import { CompactStatusBar } from '@/components/qibla/CompactStatusBar';
import { COMPASS_SIZE } from '@/components/qibla/CompassDial';
import { CompassDisc } from '@/components/qibla/CompassDisc';
import { DirectionGuide } from '@/components/qibla/DirectionGuide';
import { FixedNeedle } from '@/components/qibla/FixedNeedle';
import { guide } from '@/components/qibla/guidance';
import { HeadingDisplay } from '@/components/qibla/HeadingDisplay';
import { QiblaInfoBar } from '@/components/qibla/QiblaInfoBar';
import { QiblaMapView } from '@/components/qibla/QiblaMapView';
import { TiltOverlay } from '@/components/qibla/TiltOverlay';
import { useAlignment } from '@/components/qibla/useAlignment';
import { useCalibrationBanner } from '@/components/qibla/useCalibrationBanner';
import { useQiblaFeedback } from '@/components/qibla/useQiblaFeedback';
import { useThemeMode } from '@/contexts/ThemeContext';
import { useCompassHeading } from '@/hooks/useCompassHeading';
import { useInView } from '@/hooks/useInView';
import { useTranslation } from '@/i18n';
import { keepAwake } from '@/platform/keepAwake';
import { hasMap } from '@/platform/map';
import { resolveAll } from '@/theme/tokens';
import { hapticLight } from '@/utils/haptics';
import { ALIGN_EXACT, angleDifference, getDirectionLabel, normalizeAngle } from '@/utils/qiblaCalculations';
import { LoadingSkeleton } from './LoadingSkeleton';
import { PermissionError } from './PermissionError';
import { HeaderButton, QiblaHeader } from './QiblaHeader';
import { NoticeButton, QiblaNotice } from './QiblaNotice';

const accuracyTexts = {
  high: 'qiblaScreen.accuracyHigh',
  medium: 'qiblaScreen.accuracyMedium',
  low: 'qiblaScreen.accuracyLow',
  unknown: 'qiblaScreen.accuracyLow',
} as const;

const ALIGNMENT = { from: ALIGN_EXACT, until: 3.7 };

/** With the ring around it. On a small phone the calibration banner leaves less room. */
const COMPASS_HEIGHT = COMPASS_SIZE + 20;

/** The phone as a compass towards the Kaaba. */
export function QiblaScreen() {
  const { t } = useTranslation();
  const insets = useSafeAreaInsets();
  const { colorScheme } = useThemeMode();
  const colors = resolveAll(colorScheme);
  const isInView = useInView();
  const reading = useCompassHeading();
  const [isMuted, setMuted] = useState(false);
  const [showsMap, setShowsMap] = useState(false);
  const [room, setRoom] = useState(COMPASS_HEIGHT);

  const { heading, qiblaDirection, distanceToKaaba, accuracy, trust, status, tiltAngle, magneticInterference, location, locationName, isNamed, isDenied } = reading;
  const isReady = status === 'ready';
  const isSilent = isMuted || !isInView || !isReady;
  const isThere = useAlignment(angleDifference(heading, qiblaDirection), ALIGNMENT);
  const guidance = guide(heading, qiblaDirection, isThere, trust, t);
  const banner = useCalibrationBanner(accuracy.level, isReady);
  const hasCompass = trust !== 'missing';
  const hasHeading = hasCompass && trust !== 'none';
  useQiblaFeedback({ guidance, hasHeading, isSilent });
  useEffect(() => {
    if (isInView) return keepAwake('qibla');
  }, [isInView]);

  const shownHeading = normalizeAngle(Math.round(heading));
  const page = [styles.page, { backgroundColor: colors.backgroundGrouped, paddingTop: insets.top, paddingBottom: insets.bottom + 108 }];

  if (!isReady) {
    return (
      <View style={page}>
        <QiblaHeader />
        {status === 'error' ? (
          <PermissionError />
        ) : (
          <LoadingSkeleton text={t(status === 'permission' ? 'qiblaScreen.permissionWaiting' : 'qiblaScreen.locating')} />
        )}
      </View>
    );
  }

  if (showsMap) {
    return (
      <QiblaMapView
        userLatitude={location?.latitude ?? 0}
        userLongitude={location?.longitude ?? 0}
        heading={hasHeading ? shownHeading : null}
        isSure={trust === 'sure'}
        isSilent={isSilent}
        distanceKm={distanceToKaaba}
        locationName={locationName}
        qiblaDirection={qiblaDirection}
        scheme={colorScheme}
        onClose={() => setShowsMap(false)}
      />
    );
  }

  const openMap = () => setShowsMap(true);
  const directionLabel = getDirectionLabel(qiblaDirection, t);
  const placeText = isDenied && isNamed ? t('qiblaScreen.cityDirection', { place: locationName }) : locationName;
  const statusBar = <CompactStatusBar place={placeText} isDenied={isDenied} accuracy={accuracy} onCalibrate={banner.show} />;

  const infoBar = (
    // The bearing counts from true north, whatever the compass tells.
    <QiblaInfoBar qiblaDirection={qiblaDirection} directionLabel={directionLabel} distanceKm={distanceToKaaba} headingType="true" />
  );

  if (!hasCompass) {
    return (
      <View style={page}>
        <QiblaHeader />
        {statusBar}
        <QiblaNotice
          icon={<CompassIcon size={40} color={colors.tintPrimary} />}
          badgeColor={colors.tintPrimarySubtle}
          title={t('qiblaScreen.noCompass')}
          text={t('qiblaScreen.bearingFromNorth', { degrees: Math.round(qiblaDirection) })}
        >
          {hasMap && <NoticeButton label={t('qiblaScreen.viewOnMapA11y')} onPress={openMap} />}
        </QiblaNotice>
        {infoBar}
      </View>
    );
  }

  const flipSound = () => {
    hapticLight();
    setMuted(!isMuted);
  };
  const compassLabel = t('qiblaScreen.compassA11y', {
    message: guidance.message || directionLabel,
    accuracy: t(accuracyTexts[accuracy.level]),
  });
  return (
    <View style={page}>
      <QiblaHeader>
        {hasMap && (
          <HeaderButton
            icon={<LocationArrowIcon size={20} color={colors.tintPrimary} />}
            label={t('qiblaScreen.viewOnMapA11y')}
            onPress={openMap}
          />
        )}
        <HeaderButton
          icon={<BellIcon size={20} color={isMuted ? colors.labelTertiary : colors.tintPrimary} />}
          label={t(isMuted ? 'qiblaScreen.soundOn' : 'qiblaScreen.soundOff')}
          onPress={flipSound}
        />
      </QiblaHeader>
      {statusBar}
      <CalibrationBanner visible={banner.isVisible} accuracy={accuracy} onDismiss={banner.dismiss} />
      <HeadingDisplay heading={hasHeading ? shownHeading : null} />
      <View style={styles.compassArea} onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.height)}>
        <View style={{ transform: [{ scale: Math.min(1, room / COMPASS_HEIGHT) }] }}>
          {/* Over a dial that doesn't turn yet the needle would seem to point the way. */}
          {hasHeading && <FixedNeedle />}
          <View accessible role="img" aria-label={compassLabel}>
            {accuracy.level !== 'unknown' && <AccuracyRing accuracy={accuracy} size={COMPASS_SIZE} />}
            <CompassDisc heading={heading} qiblaDirection={reading.headingType === 'true' ? qiblaDirection : null} alignment={guidance.alignment} />
          </View>
        </View>
      </View>
      <View style={styles.bottom}>
        <DirectionGuide
          isAligned={guidance.isAligned}
          direction={guidance.turn.direction}
          angle={Math.round(guidance.turn.angle)}
          message={guidance.message}
        />
        {tiltAngle > 30 || magneticInterference === 'severe' ? (
          <TiltOverlay tiltAngle={tiltAngle} magneticInterference={magneticInterference} />
        ) : (
          infoBar
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  compassArea: { flex: 1, minHeight: 0, alignItems: 'center', justifyContent: 'center' },
  bottom: { height: 120, justifyContent: 'space-between' },
});
