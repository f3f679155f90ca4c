// The screen of the treasure chests.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/items/chests/LotteryBoxData.h"

class LotteryBoxSys;

// One entry of the screen: it works on a GameObject handed in from outside, keeps the data of its
// chest beside it, and reaches the LotteryBoxSys through m_callback.
class LotteryBoxItemUI : public Shared {
 public:
  LotteryBoxItemUI(Ref<GameObject> gameObject, Ref<LotteryBoxItemData> data, Back<LotteryBoxSys> callback);
  void Refresh(const LotteryBoxItemRefreshData& change);
  void RefreshTime(Text time);
  void RefreshForFree();

 private:
  void SetIcon(const char* sprite, const Text& icon, const Ref<Atlas>& atlas);
  void ShowPrice(const Text& price, float discount);

  Ref<GameObject> m_gameObject;
  Ref<LotteryBoxItemData> m_data;
  Back<LotteryBoxSys> m_callback;
};

class LotteryBoxSysUI : public Shared {
 public:
  explicit LotteryBoxSysUI(Back<LotteryBoxSys> callback);  // which owns it
  void InitData(Ref<LotteryBoxConfigData> data);           // what is on show
  void InitBoxData(List<Ref<LotteryBoxItemData>> chests);
  void RefreshTCoin(Text coins);
  void ShowBackflowTips(bool show);
  // Whoever calls this gets the entry that m_boxes holds, so a refresh made through it reaches the
  // chest on show.
  Ref<LotteryBoxItemUI> BoxOf(int id) const { return m_boxes.Find(id); }
  void Destroy();

  Ref<GameObject> gameObject;

 private:
  // A Back and not a Ref, as the LotteryBoxSys at its other end owns this screen.
  Back<LotteryBoxSys> m_callback;
  // Filled with an empty map from the start, so that BoxOf has something to search before there
  // are chests.
  Map<int, Ref<LotteryBoxItemUI>> m_boxes = Map<int, Ref<LotteryBoxItemUI>>::New();
};
