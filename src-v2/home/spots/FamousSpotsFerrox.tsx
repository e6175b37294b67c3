/*
 * Lays out all spots of the shared hook in a single row, in the hook's order and without regard to
 * their category.
 */
import { SidewaysSection } from '../content/section/SidewaysSection';
import { Card } from './Card';
import { spotTexts as texts } from './spot-texts';
import { useFamousSpots } from './use-famous-spots';

/** All of the city's places in one row. */
export function FamousSpotsFerrox() {
  const { spots } = useFamousSpots();
  // Returns before the section is drawn, so that no heading stands over an empty row.
  if (spots.length === 0) return null;
  return (
    <SidewaysSection titleKey={texts.FamousSpots} testID="home_famous_spots">
      {spots.map(({ title, description, image, onPress }) => (
        <Card key={title} title={title} description={description} imgSrc={image} onClick={onPress} />
      ))}
    </SidewaysSection>
  );
}
