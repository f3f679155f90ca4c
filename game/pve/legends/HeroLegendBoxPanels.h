// The windows of the heroes' legends: all chests of a ladder, or those below the stage that was swept up to;
// one chest with what may be in it; and what a sweep has brought.
#pragma once

#include "game/pve/legends/HeroLegendSysUI.h"
#include "game/ui/CellPool.h"

// How many diamonds there are, and buttons that open once, 5 and 10 times, each with its price.
class HeroLegendBoxWindow : public UIBase {
 public:
  static constexpr int counts[] = {1, 5, 10};
  void SetOpening(const List<Text>& costs, int index, bool canOpen);

 protected:
  HeroLegendBoxWindow(Text path, Ref<IHeroLegendSysCallback> callback);

 private:
  int m_index = -1;  // the stage; -1 for all chests
};

class HeroLegendBoxRewardItemUI : public Shared {
 public:
  explicit HeroLegendBoxRewardItemUI(Ref<GameObject> cell);
  void Show(const HeroLegendSysUI::Story& story, int index, const Ref<IHeroLegendSysCallback>& callback);

 private:
  Ref<GameObject> m_root;
  Ref<HeroLegendBoxUI> m_boxUi;
};

class HeroLegendAllBoxUI : public HeroLegendBoxWindow {
 public:
  explicit HeroLegendAllBoxUI(Ref<IHeroLegendSysCallback> callback);
  // The chests of the first stages, all by default.
  void SetStoryData(const List<HeroLegendSysUI::Story>& stories, Text tips = "", int count = -1);

 private:
  Ref<IHeroLegendSysCallback> m_callback;
  CellPool<HeroLegendBoxRewardItemUI> m_boxList;
};

class HeroLegendSingleBoxUI : public HeroLegendBoxWindow {
 public:
  explicit HeroLegendSingleBoxUI(Ref<IHeroLegendSysCallback> callback);
  void SetStoryData(const HeroLegendSysUI::Story& story);
  void SetRewardList(const HeroLegendSysUI::Rewards& rewards);
};

class HeroLegendLevelRewardUI : public UIBase {
 public:
  explicit HeroLegendLevelRewardUI(Ref<IHeroLegendSysCallback> callback);
  void SetData(const HeroLegendSysUI::Rewards& rewards, Text tips, bool isDouble, bool hasBox);
};
