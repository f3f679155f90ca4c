#include "game/guide/LazyUpChecker.h"

#include "abi/HeroRecords.h"
#include "engine/base/Map.h"
#include "engine/scene/Clock.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"

namespace {

constexpr double rememberedFor = 2;

struct Strengths {
  Map<int, int> ofHero = Map<int, int>::New();
  double readAt = -1;

  int Of(int card) {
    if (!ofHero.Contains(card)) ofHero.Set(card, GameClient::getUnitZhanLi(card));
    return ofHero[card];
  }
};

Strengths* const strengths = new Strengths();

}  // namespace

void LazyUpChecker::SortCard(const List<int>& cards, bool noCheat) {
  if (strengths->readAt < 0 || Clock::GameTime() - strengths->readAt > rememberedFor) {
    strengths->ofHero.Clear();
    strengths->readAt = Clock::GameTime();
  }
  auto isFirst = [=](int card) { return !noCheat && GameClient::isLeaderCard(card); };
  cards.Sort([&](int a, int b) {
    if (isFirst(a) != isFirst(b)) return isFirst(a) ? -1 : 1;
    return strengths->Of(b) - strengths->Of(a);
  });
}

List<Ref<GameCard>> LazyUpChecker::GetSortedActivedCards(bool noCheat) {
  auto bag = VornCore::GetIntance()->card_bag_;
  List<int> ids = List<int>::New();
  for (auto [id, card] : bag->GetActivedCards()) ids.Add(id);
  SortCard(ids, noCheat);
  auto cards = List<Ref<GameCard>>::New();
  for (int id : ids) cards.Add(bag->getGameCard(id));
  return cards;
}

List<Ref<GameCard>> LazyUpChecker::GetTopCard(int topNum, bool noCheat) {
  auto top = List<Ref<GameCard>>::New();
  for (auto card : GetSortedActivedCards(noCheat)) {
    if (top.Count() >= topNum) break;
    top.Add(card);
  }
  return top;
}

int LazyUpChecker::GetCardZhanLi(int cardId) {
  return strengths->Of(cardId);
}
