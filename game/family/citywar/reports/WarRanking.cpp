/*
 * Dresses one row of a ranking, with a medal sprite for ranks 1 to 3 and a plain number from 4 on.
 * The rank must start at 1, because it indexes the medal colours.
 */
#include "game/family/citywar/reports/WarRanking.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "game/ui/Widgets.h"

static const Theme::Names rankingNames{
    {"mingrentang_1", "Winner_1"}, {"mingrentang_2", "Winner_2"}, {"mingrentang_3", "Winner_3"}};

void ShowWarRank(const Ref<GameObject>& row, int rank, std::initializer_list<const char*> labels) {
  static constexpr std::array medals = {0xfde768, 0xf162b8, 0x4cf8fe};
  bool hasMedal = rank <= static_cast<int>(medals.size());
  Widgets::Show(row, "Label_Rank", !hasMedal);
  Widgets::Show(row, "Sprite_Rank", hasMedal);
  if (hasMedal) {
    Widgets::SetSprite(row, "Sprite_Rank", Str("mingrentang_", rank));
  } else {
    Widgets::SetText(row, "Label_Rank", Str(rank));
  }
  // Rank 2 takes 0xf162b8, which is split below into the bytes 0xf1, 0x62 and 0xb8; rank 4 gets
  // white.
  int rgb = hasMedal ? medals[rank - 1] : 0xffffff;
  for (const char* name : labels) {
    if (auto label = row->FindComponent<Label>(name))
      label->SetColor(Color::FromBytes(rgb >> 16, rgb >> 8 & 0xff, rgb & 0xff));
  }
}
