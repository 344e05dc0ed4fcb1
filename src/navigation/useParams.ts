import { useRoute } from '@react-navigation/native';
import type { RouteName, RouteParams } from './routes';

/** The parameters with which this screen was opened: `useParams<'NoticeDetails'>()`. */
export const useParams = <Name extends RouteName>() => useRoute().params as RouteParams[Name];
