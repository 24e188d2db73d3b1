import { type NavigationProp, useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { AuthModal } from '@/components/profile/AuthModal';
import { ProfileGuestView } from '@/components/profile/ProfileGuestView';
import { ProfileMemberView } from '@/components/profile/ProfileMemberView';
import { useToast } from '@/contexts/ToastContext';
import { useUser } from '@/contexts/UserContext';
import { useAccountList } from '@/hooks/useAccountList';
import { useTranslation } from '@/i18n';
import type { RootStackParamList } from '@/navigation/routes';
import { showAlert } from '@/platform/alerts';
import { oneWayBackup } from '@/services/account/oneWayBackup';
import { useStoredRecord } from '@/storage/useStoredRecord';
import { hapticLight, hapticMedium, hapticSuccess } from '@/utils/haptics';
import { AccountScreen } from './AccountScreen';

export function ProfileScreen() {
  const { t } = useTranslation();
  const { showToast } = useToast();
  const { navigate } = useNavigation<NavigationProp<RootStackParamList>>();
  const { user, isGuest, lastSyncTime, signOut } = useUser();
  const lastBackup = useStoredRecord(oneWayBackup) ? null : lastSyncTime;
  const { answer: devices } = useAccountList<{ id: string }>('/auth/devices', 'devices', 'id');
  const [authForm, setAuthForm] = useState<'login' | 'register'>();

  const open = (screen: 'EditProfile' | 'SyncSettings' | 'Security' | 'DeviceData') => navigate(screen);

  const leave = async () => {
    hapticMedium();
    await signOut();
    hapticSuccess();
    showToast(t('profileScreen.signedOut'));
  };
  const askToLeave = () =>
    showAlert(t('profileScreen.signOut'), t('profileScreen.signOutConfirm'), [
      { text: t('common.cancel'), style: 'cancel' },
      { text: t('profileScreen.signOut'), style: 'destructive', onPress: leave },
    ]);

  return (
    <AccountScreen title={t('profileScreen.title')}>
      {isGuest ? (
        <ProfileGuestView
          onAuthPress={(form) => {
            hapticLight();
            setAuthForm(form);
          }}
          onDeviceData={() => open('DeviceData')}
        />
      ) : (
        <ProfileMemberView
          user={user}
          lastSyncTime={lastBackup}
          deviceCount={devices?.length}
          onOpen={open}
          onSignOut={askToLeave}
        />
      )}
      <AuthModal visible={authForm !== undefined} firstForm={authForm} onClose={() => setAuthForm(undefined)} />
    </AccountScreen>
  );
}
