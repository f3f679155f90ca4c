// The icon of something that a town gives, or of a hero whom one can meet there.
#pragma once

#include "abi/Types.h"
#include "game/ui/UIBase.h"

class FamilyBigWarSpecialityItem : public UIBase {
 public:
  explicit FamilyBigWarSpecialityItem(Ref<GameObject> go);
  // The position names its kind: 0 for every member, 1 for the leader, 2 and 3 the same across servers.
  void InitSpecialityItem(const Ref<GameClient::PlayerReward>& speciality, int position);
  void InitCard(int cardID);

 private:
  void ShowTips(Ref<GameObject> btn);
  void HideTips(Ref<GameObject> btn);

  Ref<GameClient::PlayerReward> m_reward;  // none for a hero
};
