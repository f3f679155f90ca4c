// LobbyBeautyMgr: now and then a heart shows in the lobby. Behind it beauties wait to be chosen, and the one
// who is chosen gives something to a player who shakes the device for her.
#pragma once

#include "game/core/ServerListener.h"

class LobbyBeautyListUI;
class LobbyBeautySingleUI;
namespace GameClient {
struct PlayerReward;
}

class LobbyBeautyMgr : public ServerListener {
 public:
  static Ref<LobbyBeautyMgr> GetInstance();
  LobbyBeautyMgr();
  ~LobbyBeautyMgr() override;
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
