// A place in a debater's hand. When it is empty one still sees what was played from it.
#pragma once

#include "engine/scene/GameObject.h"

struct SwearingCardData;
struct SwearingTheme;

Text SwearingCardPicture(const SwearingCardData& card);  // by its kind

class UISwearingCardScript : public Shared {
 public:
  UISwearingCardScript(Ref<GameObject> place, bool isPlayerCard);
  void setData(Ref<SwearingCardData> card, const SwearingTheme& theme);
  Text showName() const;  // the player sees more of his own
  void showLight(bool show);
  void waitForDiscard(bool wait);  // the player's can be touched when they needn't wait

  const Ref<GameObject> gameObject;
  const bool isPlayerCard;
  Ref<SwearingCardData> data;
  int sortIndex = 0;  // 1 when it was dealt just now
};
