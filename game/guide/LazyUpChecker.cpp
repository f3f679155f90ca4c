#include "game/guide/LazyUpChecker.h"

#include "engine/base/Map.h"
#include "engine/scene/Clock.h"
#include "game/native/config/HeroData.h"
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

}  // namespace

void LazyUpChecker::SortCard(const List<int>& cards, bool noCheat) {
  static auto* strengths = new Strengths();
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
