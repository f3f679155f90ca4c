/*
 * Goes through all five stars whatever the count, so a row can be used again with fewer; counts
 * above five show five.
 */
#include "game/ui/widgets/Stars.h"

#include "engine/ui/Grid.h"
#include "game/ui/Widgets.h"

void ShowStars(const Ref<GameObject>& row, int count, const Text& icon) {
  constexpr int most = 5;
  for (int i = 0; i < most; ++i) {
    Text star = Str("Sprite_Star", i);
    if (!icon.IsEmpty()) Widgets::SetSprite(row, star.View(), icon);
    Widgets::Show(row, star.View(), i < count);
  }
  if (auto grid = row->FindComponent<Grid>("StarInfo")) grid->Reposition();
}
