// LobbyBeautyMgr: now and then a heart shows in the lobby. Behind it beauties wait to be chosen, and the one
// who is chosen gives something to a player who shakes the device for her.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class LobbyBeautyListUI;
class LobbyBeautySingleUI;

class LobbyBeautyMgr : public ServerListener, public Single<LobbyBeautyMgr> {
 public:
  LobbyBeautyMgr();
  void Destroy() override;

  void ShowLobbyBeautyDialog();
  void DestroyRes();
  bool m_isActive = false;  // the heart is there

  void OnSelectBeauty(int index);  // for its screens
  void CloseLobbyBeautyDialog();

 private:
  void RefreshActive(bool isActive);
  void OnHeart();
  void OnReward(Ref<GameClient::PlayerReward> reward, std::int32_t times, std::int32_t status,
                std::int32_t range);

  List<int> m_beautyIdArray;  // of the beauties, shuffled each time
  Ref<LobbyBeautyListUI> m_list;
  Ref<LobbyBeautySingleUI> m_single;
};
