/*
 * Lays out the profile components one below another in fixed example states, so that guest and
 * signed-in, idle and busy, enabled and disabled forms can be compared in one column. Most titles
 * and labels come from the translation function, while the user's name, ids, times and sizes are
 * constants. The single piece of state is the switch of the auto-sync row; the component itself
 * loads and saves nothing.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { BookmarkIcon, CloudIcon, MailIcon, MoonIcon, ShieldIcon } from '@/components/icons/Icons';
import { GuestLockedView, MenuItem, PrimaryButton, ProfileCard, StorageBar, SyncStatusCard } from '@/components/profile';
import { GreenBadge } from '@/components/profile/GreenBadge';
import { InlineMessage } from '@/components/profile/InlineMessage';
import { RowsCard, SectionLabel } from '@/components/profile/sections';
import { useTranslation } from '@/i18n';

export function Account() {
  const { t } = useTranslation();
  // The auto-sync row is controlled: it shows isOn and reports the new value to setOn, so without
  // this state the switch would stay where it is. It starts as true and returns to true on each
  // mount.
  const [isOn, setOn] = useState(true);
  // Does nothing on purpose. Some rows receive it and others, such as the e-mail and bookmarks
  // rows, get no onPress, so that MenuItem is drawn both with and without a handler.
  const press = () => {};
  // Optional props are covered by contrast: SyncStatusCard gets a null time once and a fixed ISO
  // time with isSyncing once, and StorageBar gets 0.5 MB as a guest and 4.2 MB as a signed-in
  // user.
  return (
    <View style={{ gap: 14, padding: 16 }}>
      <ProfileCard
        isGuest={false}
        displayName="Abdurrahman Gümüşsuyu"
        email="abdurrahman.gumussuyu@example.org"
        onPress={press}
      />
      <ProfileCard isGuest guestId="2f1c7a" />
      <SectionLabel text={t('profileScreen.accountSection')} />
      <RowsCard>
        <MenuItem
          icon={<CloudIcon size={18} />}
          iconColor="#007AFF"
          title={t('profileScreen.syncBackup')}
          subtitle={t('profileScreen.syncBackupDesc')}
          onPress={press}
        />
        <MenuItem
          icon={<MoonIcon size={18} />}
          iconColor="#AF52DE"
          title={t('syncScreen.autoSync')}
          toggle={{ value: isOn, onToggle: setOn }}
        />
        <MenuItem
          icon={<MailIcon size={18} />}
          iconColor="#007AFF"
          title={t('security.email')}
          subtitle="a@example.org"
          badge={<GreenBadge text={t('securityScreen.connected')} hasCheck />}
        />
        <MenuItem
          icon={<ShieldIcon size={18} />}
          iconColor="#FF3B30"
          title={t('securityScreen.otherDevice')}
          endText={t('security.logout')}
          endColor="#FF3B30"
          onPress={press}
        />
        <MenuItem icon={<BookmarkIcon size={18} />} iconColor="#FF9500" title={t('deviceData.bookmarks')} />
      </RowsCard>
      <SyncStatusCard lastSyncTime={null} />
      <SyncStatusCard lastSyncTime="2026-01-01T00:00:00Z" variant="full" isSyncing />
      <StorageBar totalMB={0.5} isGuest />
      <StorageBar totalMB={4.2} isGuest={false} showBackedUp />
      <InlineMessage message={{ text: t('auth.mustAcceptTerms'), type: 'error' }} />
      <PrimaryButton title={t('profileScreen.registerTitle')} />
      <PrimaryButton title={t('profileScreen.registerTitle')} loading />
      <PrimaryButton title={t('common.cancel')} variant="secondary" icon={<MailIcon size={18} color="#8E8E93" />} />
      <PrimaryButton title={t('common.delete')} variant="destructive" disabled />
      <GuestLockedView title={t('security.accountRequired')} description={t('security.accountRequiredDesc')} />
    </View>
  );
}
