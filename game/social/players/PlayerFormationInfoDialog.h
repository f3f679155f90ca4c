// PlayerFormationInfoDialog: another player with everything that a mode tells of him, and up to three things
// to do. The caller fills it in and hears which button was pressed; by then the dialog is hidden.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"
#include "game/core/TheOne.h"
#include "game/ui/widgets/NormalCardHeadUI.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

ENUM(PlayerFormationEventType, std::int32_t, CenterBtn = 0, LeftBtn = 1, RightBtn = 2, ShareBtn = 3,
     CloseBtn = 4, AddFriend = 5)

// What is "" isn't shown.
struct PlayerFormationDialogData : Shared {
  std::int64_t p_Id = 0;  // 0 for the player's own line-up
  Ref<NormalPlayerHeadData> HeadData = New<NormalPlayerHeadData>();
  Text RankValue = "", TalkContent = "", WarShipCount = "";
  List<Ref<NormalCardHeadWithPropertyData>> CardList = CardList.New();
  Text LeftBtnName = "", RightBtnName = "", CenterBtnName = "";
  bool ShowAddFriend = true;
  bool ShowShare = false;  // the own team, as a picture
};

class PlayerFormationInfoDialog : public Shared, public Single<PlayerFormationInfoDialog> {
 public:
  void Show(Ref<PlayerFormationDialogData> data, Callback<PlayerFormationEventType> actionCall);
  void Destroy();

 private:
  void Build(const Text& tree);
  void ShowHeroes(const PlayerFormationDialogData& data);
  void ShowCardTips(const Ref<NormalCardHeadData>& hero);
  void OnBtnClick(PlayerFormationEventType button);

  Ref<GameObject> m_dialog;
  List<Ref<NormalCardHeadWithPropertyUI>> m_cardList;
  std::int64_t m_playerID = 0;
  Callback<PlayerFormationEventType> m_actionCall;
};
