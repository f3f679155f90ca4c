// The small screens of the mines. Each stands below the root of them all, and is shown and hidden as one
// needs it.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/pvp/mines/IMineSystem.h"

class Grid;
class Label;

class MineScreen : public Shared {
 public:
  MineScreen(Ref<GameObject> root, Text name, Ref<IMineSystem> callBack = nullptr)
      : gameObject(root->Find(name)), m_callBack(callBack) {
    Show(false);
  }
  void Show(bool show) {
    if (gameObject) gameObject->SetActive(show);
  }
  bool IsShown() const { return gameObject && gameObject->IsActive(); }
  Ref<GameObject> Window() const { return gameObject; }

 protected:
  void Hide(Ref<GameObject>) { Show(false); }

  Ref<GameObject> gameObject;
  Ref<IMineSystem> m_callBack;
};

// The ways to mining and to plunder.
class MineMainUI : public MineScreen {
 public:
  MineMainUI(Ref<GameObject> root, Ref<IMineSystem> callBack);
  void setUIInfo(GameClient::EMinePlayerStatus playerState);  // shows it
  void setUIEnabled(bool enable);                             // can it be touched?

 private:
  void OnArea(Ref<GameObject> button);

  Ref<Label> m_labelMineState;
};

class MineDescriptionUI : public MineScreen {
 public:
  explicit MineDescriptionUI(Ref<GameObject> root);
};

// Offers a place to dig, or food.
class MinePointCheckUI : public MineScreen {
 public:
  MinePointCheckUI(Ref<GameObject> root, Ref<IMineSystem> callBack);
  void showPointInfoUI(Ref<MineralInfo> mineralInfo);
  void showBuyBaoUI(int price, int bunCount, int buyTime, bool self);

 private:
  void OnBuy(Ref<GameObject>);

  Ref<GameObject> m_conMineItem, m_conBuyPoint, m_minePointCheckUI, m_minePointCheckUI01;
};

class MinePlunderFailUI : public MineScreen {
 public:
  MinePlunderFailUI(Ref<GameObject> root, Ref<IMineSystem> callBack);
};

// A mine that was dug out, and who took a part of it.
class MineFinishUIScript : public MineScreen {
 public:
  MineFinishUIScript(Ref<GameObject> root, Ref<IMineSystem> callBack);
  void setEnemyList(List<Ref<GameClient::SMineRobbedLog_Pack>> robLogs);

 private:
  void AddRobber(const GameClient::SMineRobbedLog_Pack& log);

  Ref<Grid> m_grid;
};

struct MineGetRewardDialogData : Shared {
  Text m_title, m_content;
  List<Ref<GameClient::PlayerReward>> m_infoList;
  int m_boxes = 0;  // that can be opened after it
};

class MineGetRewardUI : public MineScreen {
 public:
  MineGetRewardUI(Ref<GameObject> root, Ref<IMineSystem> callBack);
  void SetGetRewardDialog(Ref<MineGetRewardDialogData> data);  // none hides it

 private:
  void OnClose(Ref<GameObject>);

  int m_boxes = 0;
};

struct MineExtraBoxRewardData : Shared {
  double costMoney = 0;
};

// Offers what else may be found, for diamonds.
class MineExtraBoxRewardUI : public MineScreen {
 public:
  MineExtraBoxRewardUI(Ref<GameObject> root, Ref<IMineSystem> callBack);
  void SetExtraBoxDialog(Ref<MineExtraBoxRewardData> data);

 private:
  void OnClose(Ref<GameObject>);
  void OnOpen(Ref<GameObject>);

  Ref<MineExtraBoxRewardData> m_data;
};
