import { useAppSelector } from '@/app/store/hooks';
import { selectAppConfig } from '@/config/selectors';
import { HomeTitle } from '../HomeTitle';
import { contents } from '../stage-contents';
import { HomeSheetComponent } from './HomeSheetComponent';

const { Content: MultimodalHome } = contents(
  async () => (await import('../multimodal/MultimodalHome')).MultimodalHome,
);

/** What the home sheet shows between searches: for rides, or for all ways of travelling. */
export function HomeStage() {
  const isMultimodal = useAppSelector(state => selectAppConfig(state).appType === 'multimodal');
  return (
    <>
      <HomeTitle />
      {isMultimodal ? <MultimodalHome /> : <HomeSheetComponent />}
    </>
  );
}
