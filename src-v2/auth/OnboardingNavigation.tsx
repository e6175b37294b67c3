import { createNativeStackNavigator } from '@react-navigation/native-stack';
import { selectToken } from '@/app/rider/auth-slice';
import { useAppSelector } from '@/app/store/hooks';
import { OTPVerificationScreen } from './code/OTPVerificationScreen';
import { UpdateProfileScreen } from './profile-form/UpdateProfileScreen';
import { LoginScreen } from './sign-in/LoginScreen';

const Stack = createNativeStackNavigator();

/** The way in. Once a rider is signed in, only the profile form is left of it. */
export function OnboardingNavigation() {
  const isSignedIn = useAppSelector(state => selectToken(state) !== null);
  return (
    <Stack.Navigator screenOptions={{ headerShown: false, freezeOnBlur: true }}>
      {isSignedIn ? (
        <Stack.Screen name="UpdateProfile" component={UpdateProfileScreen} />
      ) : (
        <>
          <Stack.Screen name="LoginScreen" component={LoginScreen} />
          <Stack.Screen name="OTPVerification" component={OTPVerificationScreen} />
        </>
      )}
    </Stack.Navigator>
  );
}
