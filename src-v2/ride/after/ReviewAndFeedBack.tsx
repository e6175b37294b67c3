import { View } from 'react-native';
export const ReviewAndFeedBack = () => <View />;
