#include "game/items/draws/DrawResults.h"

#include <algorithm>
#include <numeric>

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/TweenPosition.h"
#include "game/heroes/list/FragmentsBar.h"
#include "game/heroes/list/HeroRedTips.h"
#include "game/native/Client.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/VNCommonFunc.h"

using namespace GameClient;

namespace {

bool HasEnoughFragments(const GameCard& hero) {
  int needed = HeroRedTips::FragmentsNeeded(hero);
  return needed > 0 && HeroRedTips::Fragments(hero) >= needed;
}

}  // namespace

DrawResults::DrawResults(Ref<GameObject> table, Results results) : m_table(table), m_results(results) {
  for (int i = 0; i < m_results.Count(); ++i) {
    auto hero = HeroAt(i);
    if (!hero || !HasEnoughFragments(*hero)) continue;
    auto box = m_table->Find(Str("RewardBox", i))->Find("LotteryRewardBox");
    VNCommonFunc::AddBtnMsg(box, {this, [hero](Ref<GameObject>) { FragmentsBar::LeadOn(*hero); }});
  }
  if (m_results.Count() > 1) Arrange();
}

Ref<GameCard> DrawResults::HeroAt(int index) const {
  const SLotteryResultItem& result = *m_results[index];
  if (result.type_ == ERewardType_Card) return game_client_->card_bag_->getGameCard(result.card_id_);
  return game_client_->card_bag_->sid_cards_.Values().Find(
      [&](const Ref<GameCard>& hero) { return hero->card_data_->fragment_id_ == result.item_id_; });
}

int DrawResults::WorthOf(int index) const {
  constexpr int isNew = 30, isComplete = 20, wasDrawn = 10;
  auto hero = HeroAt(index);
  if (!hero) return 0;
  bool isDrawn = m_results[index]->type_ == ERewardType_Card;
  int kind = isDrawn && m_results[index]->item_id_ < 1 ? isNew
             : HasEnoughFragments(*hero)               ? isComplete
             : isDrawn                                 ? wasDrawn
                                                       : 0;
  return kind + hero->card_data_->init_star_;
}

void DrawResults::Arrange() {
  constexpr float seconds = 0.35f;
  std::vector<int> order(m_results.Count());
  std::iota(order.begin(), order.end(), 0);
  std::stable_sort(order.begin(), order.end(), [this](int a, int b) { return WorthOf(a) > WorthOf(b); });
  std::vector<Ref<GameObject>> boxes;
  std::vector<Vec3> places;
  for (int i : order) boxes.push_back(m_table->Find(Str("RewardBox", i)));
  for (int i = 0; i < std::ssize(order); ++i)
    places.push_back(m_table->Find(Str("RewardBox", i))->LocalPosition());
  for (std::size_t i = 0; i < boxes.size(); ++i) TweenPosition::Begin(boxes[i], seconds, places[i]);
}
