// What the screens of the mines ask of their system, and the minerals that they tell of.
#pragma once

#include "abi/CompetitionEnums.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"

struct MineralInfo : Shared {
  int m_itemID = 0;
  GameClient::EMineralType type = GameClient::EMineralType_None;
  Text m_itemName, m_luaStr, m_content;

  static Ref<MineralInfo> Of(GameClient::EMineralType type);  // none for what isn't dug out here
};

class IMineSystem {
 public:
  virtual ~IMineSystem() = default;
  virtual void OnInfoBtn() = 0;
  virtual void OnMineRecordBtn() = 0;
  virtual void OnCloseRobList() = 0;
  virtual void OnRequestEnterMineBtn(GameClient::EMineAreaType type) = 0;
  virtual void OnRequestFreshPlayers() = 0;
  virtual void ChangeFormationBtn() = 0;
  virtual void OnMineItemBtn() = 0;
  virtual void OnBuyPointBtn() = 0;
  virtual void OnRobPlayer() = 0;  // whom the player has looked at, or fought last
  virtual void OnRevangePlayer(std::int64_t playerID, std::int64_t revangeID) = 0;
  virtual void OnGetReward() = 0;
  virtual void OnBackBtn() = 0;
  virtual void AfterGetReward(int boxes) = 0;  // that can be opened now
  virtual void OnWantNoBoxes() = 0;
  virtual void OnCloseMinerInfoUi() = 0;
  virtual void OnClearRefreshCoolDown() = 0;
};
