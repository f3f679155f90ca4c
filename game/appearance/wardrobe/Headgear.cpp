/*
 * Chooses a hat from the figure's name and shows it: a girl's 02 gives 2 + 1 = 3, the fourth hat.
 */
#include "game/appearance/wardrobe/Headgear.h"

#include "engine/stage/Variety.h"

COMPONENT(Headgear).Field("hats", &Headgear::hats);

void Headgear::PutOn(const Ref<GameObject>& figure) const {
  auto worn = figure->FindComponent<Variety>("Hat");
  if (!worn) return;
  int whose = (worn->of.Contains("Girl") ? 2 : 0) + (worn->of.EndsWith("02") ? 1 : 0);
  if (whose >= hats.Count()) return;
  worn->shown = hats[whose];
  worn->OnFieldsSet();
}
