// What came of meeting the heroes of a town. It can't be closed before the rewards have been shown.
#pragma once

#include "abi/Types.h"
#include "engine/scene/Task.h"
#include "game/family/citywar/IFamilyBigWarSys.h"
#include "game/ui/UIBase.h"

class ClipPlayer;

class FamilyBigWarMeetResultUI : public UIWarBase {
 public:
  FamilyBigWarMeetResultUI(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback);
  void SetData(const Ref<PFamwarMeetDataList>& meetData, const List<int>& heroIDs);
  void Destroy() override;

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  void ShowEvent(int eventType);
  void OnBackground();
  Task AnimNext();
  void TellRewards();

  Ref<IFamilyBigWarSys> m_callback;
  Ref<ClipPlayer> m_animShowReward;
  Rewards m_untold;
  bool m_lockClose = false;
};
