/*
 * Shows a native alert with a single OK button.
 */
import { Alert } from 'react-native';

export const showAlert = (title: string, text: string) => Alert.alert(title, text, [{ text: 'OK' }]);
