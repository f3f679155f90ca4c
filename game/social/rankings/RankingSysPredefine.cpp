/*
 * Turns a rank into its look on a row: ranks 1 to 3 get a medal sprite and a colour of their own,
 * while other ranks show a number, or the caller's text when there is no rank.
 */
#include "game/social/rankings/RankingSysPredefine.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"

using VNCommonFunc::GetComponentByName;

namespace {

const Theme::Names rankingNames{
    {"ranking_no1", "Winner_1"}, {"ranking_no2", "Winner_2"}, {"ranking_no3", "Winner_3"}};

constexpr int medals = 3;

}  // namespace

Text RankingSysPredefine::RankSprite(int rank) {
  return rank >= 1 && rank <= medals ? Str("ranking_no", rank) : Text("");
}

Color RankingSysPredefine::RankColor(int rank) {
  static const Color colors[] = {Color::FromBytes(255, 233, 87), Color::FromBytes(224, 82, 254),
                                 Color::FromBytes(23, 198, 255)};
  // The range test comes before the lookup: rank 2 takes colors[1], while 0 and 4 would fall
  // outside the array.
  return rank >= 1 && rank <= medals ? colors[rank - 1] : Color();
}

void RankingSysPredefine::ShowRank(const Ref<GameObject>& row, int rank, const Text& none) {
  Text medal = RankSprite(rank);
  auto icon = GetComponentByName<Sprite>(row, "Rank_Icon");
  auto label = GetComponentByName<Label>(row, "Label_Rank");
  // Icon and label exclude each other. Both switches are set on each call, so a reused row loses
  // its old medal.
  icon->Owner()->SetActive(!medal.IsEmpty());
  if (!medal.IsEmpty()) icon->SetSpriteName(medal);
  label->Owner()->SetActive(medal.IsEmpty());
  label->SetText(rank < 1 ? none : Str(rank));
  label->SetColor(RankColor(rank));
}
