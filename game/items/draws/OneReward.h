// OneReward: what a draw of one has brought has a page of its own. Its card makes room for what is told of
// it: what it is good for, and how many there are by now; of fragments, whose they are and how near he is.
#pragma once

#include "engine/scene/GameObject.h"

namespace GameClient {
struct SItemData;
}
struct GameCard;
struct RewardBoxData;

class OneReward : public Shared {
 public:
  explicit OneReward(Ref<GameObject> root) : m_root(root) {}  // with the card's "Place"
  void Show(const RewardBoxData& data);
  void Hide();

 private:
  void ShowHero(const Ref<GameCard>& hero, int gained);
  void ShowUse(const GameClient::SItemData& thing);  // in a picture and in words, with the way there

  Ref<GameObject> m_root;
};
