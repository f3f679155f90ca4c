// The screen over the tower of the heroes' legends. A plate stands above each boss; the
// marks of the current, the chosen and the just beaten stage hang on these.
#pragma once

#include "game/pve/legends/IHeroLegendSysCallback.h"
#include "game/ui/UIBase.h"

class ItemNormalUI;

class HeroLegendBoxUI : public Shared {
 public:
  enum BoxState { Open = 0, Close = 1, Empty = 2 };
  explicit HeroLegendBoxUI(Ref<GameObject> chest);
  void SetData(BoxState state);
  void ShowRedTips(bool show);

 private:
  Ref<GameObject> m_chest;
};

struct HeroLegendMyselfInfoData {
  Text name, theBestScore;
  int fightNum = 0;
};

class HeroLegendEnemyInfoUI : public UIBase {
 public:
  HeroLegendEnemyInfoUI(Ref<GameObject> parent, Ref<IHeroLegendSysCallback> callback);
  void SetData(const Ref<GameClient::SGeneralStoryData>& data, int index, bool isNightmareMode);
  void SetBox(const Ref<GameClient::SGeneralStoryData>& data);
  void SetPos(Vec3 pos);
  float Side() const;          // of the tower: -1 is left, 1 right
  void PlayKilledAnimation();  // the mark of the screen takes the place of its own
  bool HasChest() const { return m_hasChest; }

 private:
  int m_index = 0;
  bool m_hasChest = false;
  Ref<HeroLegendBoxUI> m_boxUi;
};

class HeroLegendSysUI : public UIBase {
 public:
  using Rewards = List<Ref<GameClient::PlayerReward>>;
  using Story = Ref<GameClient::SGeneralStoryData>;

  explicit HeroLegendSysUI(Ref<IHeroLegendSysCallback> callback);
  void Destroy() override;

  // --- The stages' plates; nothing happens for one that isn't there.
  void GenerateOrSetEnemyInfo(const Story& story, int index);
  void SetEnemyInfoPos(Vec3 pos, int index, bool show);
  void SetEnemyBox(const Story& story, int index);
  void HideAllEnemy();
  void SetEnemyCurStep(int index);
  void SetEnemyCurKilledShow(int index);  // until the plate is filled again
  void SetSelectFx(int index);

  // --- The rest of the screen.
  void RefreshModeUi(bool isNightmareMode);
  void ShowToggle(bool show);
  void ShowCloud();
  void ShowMopUpRedTips(bool show);
  void SetBox(HeroLegendBoxUI::BoxState state, bool isFree);
  void ShowBackToCurStepBtn(int direction);  // 1: it lies above, -1 below
  void SetMyselfInfo(const HeroLegendMyselfInfoData& data);
  void SetMyselfInfoPos(Vec3 pos);
  void SetRewardList(const Rewards& rewards, bool isDouble, bool received);
  void SetDegree(int curStep, float sliderValue);

 private:
  Ref<HeroLegendEnemyInfoUI> At(int index) const;
  void Hang(const char* mark, int index);

  Ref<IHeroLegendSysCallback> m_callback;
  Map<int, Ref<HeroLegendEnemyInfoUI>> m_enemyInfoUiArray = m_enemyInfoUiArray.New();
  List<Ref<ItemNormalUI>> m_itemNormalUiList = List<Ref<ItemNormalUI>>::New();
  Ref<GameObject> m_myselfInfo;
  Ref<HeroLegendBoxUI> m_boxUi;
  bool m_isNightmareMode = false;
};
