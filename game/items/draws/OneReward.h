// OneReward: what a draw of one has brought has a page of its own. It leaps out of its card, large, and makes
// room for what is told of it: how many there are by now, and whom it raises next, or else what it is good
// for; of fragments, whose they are and how near he is.
#pragma once

#include <functional>

#include "engine/scene/GameObject.h"

namespace GameClient {
struct SItemData;
}
struct Gain;
struct GameCard;
struct RewardBoxData;

class OneReward : public Shared {
 public:
  explicit OneReward(Ref<GameObject> root) : m_root(root) {}  // with the card's "Place"
  void Show(const RewardBoxData& data);
  void Hide();

 private:
  void ShowHero(const Ref<GameCard>& hero);
  void ShowGain(const GameClient::SItemData& thing, const Gain& gain);
  void ShowUse(const GameClient::SItemData& thing, int count);  // in a picture and in words
  void OfferWay(const std::function<void()>& go);               // to where it is used

  Ref<GameObject> m_root;
};
