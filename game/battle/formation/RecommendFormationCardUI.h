// One of the heroes that suit a scene.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/ui/UIBase.h"

class RecommendFormationCardUI : public UIBase {
 public:
  explicit RecommendFormationCardUI(Ref<GameObject> parent);
  void SetData(int cardId, GameClient::EQualityLevel quality);  // an unknown hero hides it

 private:
  void ShowWays();

  Ref<GameClient::SCardData> m_data;
};
