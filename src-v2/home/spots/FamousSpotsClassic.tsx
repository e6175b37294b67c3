/*
 * Shows a row of category chips and, below it, the cards of one category. The spots arrive from
 * the shared hook with their press actions ready. The only state kept here is the category last
 * pressed; the list of categories, the one in force and its cards are worked out anew at each
 * render.
 */
import { useState } from 'react';
import { View } from 'react-native';
import { LineIcon } from '@/design/icons/LineIcon';
import { hapticEffect } from '@/design/press/haptics';
import { Tag } from '@/design/selection/Tag';
import { tailwind } from '@/design/styling/utility-classes';
import { useTranslate } from '@/i18n/translate';
import { SidewaysSection } from '../content/section/SidewaysSection';
import { Card } from './Card';
import { categoryLook, getCategoryName, type SpotCategory } from './categories';
import { spotTexts as texts } from './spot-texts';
import { useFamousSpots } from './use-famous-spots';

/** The same for every category, so that they are counted together. */
const CHIP_EVENT = '6f0d7c52-3b1e-4a86-9d27-c58e41f0a9b3';

interface ChipProps {
  category: SpotCategory;
  city: string;
  isChosen: boolean;
  onPress(): void;
}

function CategoryChip({ category, city, isChosen, onPress }: ChipProps) {
  const name = useTranslate()(getCategoryName(category, city));
  const { icon, color, size } = categoryLook(category);
  return (
    <Tag
      type="primary"
      testID={`home_spots_${category}`}
      eventName={CHIP_EVENT}
      text={name}
      accessibilityLabel={name}
      selected={isChosen}
      icon={<LineIcon name={icon} size={size} color={isChosen ? '#FFFFFF' : color} />}
      onPress={onPress}
    />
  );
}

/** The city's places by category, each one press away from a ride. */
export function FamousSpotsClassic() {
  const { spots, city } = useFamousSpots();
  // What the rider asked for, not what is in force: undefined until the first press, and kept even
  // if the spots change.
  const [wanted, setWanted] = useState<SpotCategory>();
  // A Set keeps the order of insertion, so spots of park, museum and park give the chips park and
  // museum.
  const categories = [...new Set(spots.map(({ category }) => category))];
  // The wanted category can vanish when the spots change; the first one then takes over. Without
  // spots this is undefined, and nothing is drawn.
  const chosen = wanted && categories.includes(wanted) ? wanted : categories[0];
  if (!chosen) return null;
  return (
    <View testID="home_famous_spots">
      <SidewaysSection titleKey={texts.FamousSpots}>
        {categories.map(category => (
          <CategoryChip
            key={category}
            category={category}
            city={city}
            isChosen={category === chosen}
            onPress={() => {
              hapticEffect('selection');
              // The row of cards has the chosen category as its key, so another choice mounts a
              // new row instead of reusing the old one with its state.
              setWanted(category);
            }}
          />
        ))}
      </SidewaysSection>
      <View style={tailwind.style('-mt-3')}>
        <SidewaysSection key={chosen}>
          {spots
            .filter(({ category }) => category === chosen)
            .map(({ title, description, image, onPress }) => (
              <Card key={title} title={title} description={description} imgSrc={image} onClick={onPress} />
            ))}
        </SidewaysSection>
      </View>
    </View>
  );
}
