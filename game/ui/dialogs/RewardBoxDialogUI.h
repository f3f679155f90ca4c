// The two windows of RewardBoxDialogUIMgr. Both show rewards ten at a time, merge equal ones, and call back
// when the player has seen them all; the one for what was won does so with a chest, stars and titles.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"

class BattleResultStarBox;
class ClipPlayer;
class FuWenSysItemUI;
class ItemNormalUI;

class RewardWindow : public Shared {
 public:
  using Items = List<Ref<ItemNormalData>>;
  using Runes = List<Ref<FuWenSysItemData>>;

  void SetTitle(ERewardBoxDialogTitleType type);
  void ShowStar(int starCount);
  void SetTips(Text tips);
  virtual void JustHide();  // nobody is called
  void Hide();
  void Destory();

 protected:
  explicit RewardWindow(Text prefab);

  void SetItems(Items list, bool needCombine, Callback<> callBack);
  void SetRunes(Runes list, Callback<> callBack);
  virtual void RefreshRewardData(bool doubleReward);
  virtual void ShowRewards() {}  // those that were refreshed
  void Reposition();
  void HideOptions();
  void ShowOtherRewards(Ref<GameObject>);  // or it closes
  virtual void OnTouchBeside(Ref<GameObject> shade) { ShowOtherRewards(shade); }
  Ref<GameObject> Part(const char* name) const { return m_root ? m_root->Find(name) : nullptr; }

  Ref<GameObject> m_root, m_scrollGO;
  List<Ref<ItemNormalUI>> m_boxUIList = List<Ref<ItemNormalUI>>::New();
  Items m_rewardDialogDatas = Items::New(),
        m_showRewardsList = Items::New();  // all, and those still to be shown
  ERewardBoxDialogTitleType title = ERewardBoxDialogTitleType::Default;

 private:
  void Clear(Callback<> callBack);
  void AddRow();
  void SetHeight(int entries);
  void OnHide(Ref<GameObject>);
  void ShowTips(Ref<GameObject> row);
  void HideTips(Ref<GameObject>);

  Ref<GameObject> m_itemPrefab;
  Ref<BattleResultStarBox> m_starBox;
  List<Ref<FuWenSysItemUI>> m_rewardFuWenList = List<Ref<FuWenSysItemUI>>::New();
  Callback<> m_callBack;
};

class RewardBoxDialogUI : public RewardWindow {
 public:
  RewardBoxDialogUI();
  void Show(Items list, bool showAnimation, Callback<> callBack, bool doubleReward = false,
            bool showFinalReward = false, Text remarkText = "", bool needCombine = true);
  void Show(Runes list, bool showAnimation, Callback<> callBack, Text remarkText = "");
  void JustHide() override;

 protected:
  void RefreshRewardData(bool doubleReward) override;
  void OnTouchBeside(Ref<GameObject> shade) override;

 private:
  // What happens one after the other; each step ends when its clip has played.
  void EndCall(bool showAnimation);
  void AfterAnimation();
  void AfterCheckHero();
  void ShowRewards() override;

  void PlayThen(const char* clip, void (RewardBoxDialogUI::*next)());
  void MarkFinalReward();
  void SetRemark(Text remarkText);
  void SetConfirm(bool enabled);

  Ref<GameObject> m_boxGo, m_rewardsPanelGo;
  Ref<ClipPlayer> m_animation;
  Timer m_timerId;
  int m_show = 0;  // numbers the requests: what an older one still waits for is dropped
  bool m_normal = true;
  bool m_hasBox = false;
};

class UnRewardBoxDialogUI : public RewardWindow {
 public:
  UnRewardBoxDialogUI();
  void Show(Items list, Text des, Callback<> callBack);
  void Show(Runes list, Text des, Callback<> callBack);

 private:
  void Open(Text des);
};
