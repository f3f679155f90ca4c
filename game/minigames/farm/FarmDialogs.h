// The windows over the farm. They show what they are given and tell the farm what the player chooses; what
// only closes them they do themselves.
#pragma once

#include "game/minigames/farm/IFarmSysCallback.h"
#include "game/ui/CellPool.h"
#include "game/ui/UIBase.h"

class ItemNormalUI;

// What the windows share: a root to show or hide, and the way back to the farm. The constructor is
// protected, so it serves only as a base.
class FarmDialog : public UIBase {
 public:
  void Show(bool show) { Enable(show); }

 protected:
  FarmDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback)
      : UIBase(dialog), m_callback(callback) {}
  void CloseBy(std::initializer_list<const char*> buttons);
  // Takes methods without arguments; a choice that carries a number is bound by the window itself.
  void Tell(const char* button, void (IFarmSysCallback::*what)());

  // Null in the windows of records and tips, which report nothing.
  Back<IFarmSysCallback> m_callback;
};

class FarmSeedItem : public UIBase {
 public:
  explicit FarmSeedItem(Ref<GameObject> item);
  void Refresh(const FarmSeedData& seed);

  // What a click on the row does. The list sets it on each Refresh, with the row's position at
  // that time.
  Callback<> chosen;
};

// Chooses type, time and seed. The three are reported separately, and the farm answers by calling
// Refresh with the seeds that fit.
class FarmSelectSeedDialog : public FarmDialog {
 public:
  FarmSelectSeedDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback);
  void SetSeedToggle(int index);
  void SetTimeToggle(int index);
  // Fill the times before SetTimeToggle picks one of them.
  void SetTimeToggleText(List<int> minutes);
  void Refresh(List<Ref<FarmSeedData>> seeds);

 private:
  struct TimeToggle : UIBase {
    using UIBase::UIBase;
    // Kept with the cell, so it survives a change of the times and the click is bound once.
    bool isBound = false;
  };

  CellPool<TimeToggle> m_times;
  CellPool<FarmSeedItem> m_seeds;
};

// Asks before an action on a plot; the type decides the title and how the yield is worded.
class FarmSeedInfoDialog : public FarmDialog {
 public:
  FarmSeedInfoDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback);
  void Refresh(const FarmSeedData& seed, int product, int add, FarmLandData::LandActionType type);
};

class FarmPlantDialog : public FarmDialog {
 public:
  FarmPlantDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback);
  void Refresh(const FarmLandData& land);
  void SetTime(Text time);

 private:
  Ref<ItemNormalUI> m_item;
};

class FarmSpeedupDialog : public FarmDialog {
 public:
  FarmSpeedupDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback);
  void Refresh(int cost);
};

// Shows count and cost but works out neither: the farm holds them and calls Refresh after a
// change.
class FarmBuySeedDialog : public FarmDialog {
 public:
  FarmBuySeedDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback);
  void Refresh(int count, int cost);
};

class FarmRecornItem : public UIBase {
 public:
  using UIBase::UIBase;
  // showBg alternates from line to line, to tell neighbours apart.
  void SetContent(Text text, bool showBg);
};

class FarmRecordDialog : public FarmDialog {
 public:
  explicit FarmRecordDialog(Ref<GameObject> dialog);
  void Refresh(List<Text> records, Text title);

 private:
  CellPool<FarmRecornItem> m_lines;
};

class FarmTipsDialog : public FarmDialog {
 public:
  explicit FarmTipsDialog(Ref<GameObject> dialog);
  void Refresh(Text content);
};

// What prayers bring, cost, and how many are left.
class FarmPersonalBuffPanel : public UIBase {
 public:
  FarmPersonalBuffPanel(Ref<GameObject> panel, Back<IFarmSysCallback> callback);
  void Refresh(int times, int cost, List<Ref<ItemNormalData>> items, Text description);
  void RefreshRemainTimes(int times);
  void SetRemainTime(Text time);

 private:
  // Lets the pool make an item's icon from nothing but the cell.
  struct Gift : Shared {
    explicit Gift(Ref<GameObject> cell);
    Ref<ItemNormalUI> icon;
  };

  CellPool<Gift> m_gifts;
};

// Owns the panel of prayers and passes the numbers on, so the farm deals with this window alone.
class FarmBuffInfoDialog : public FarmDialog {
 public:
  FarmBuffInfoDialog(Ref<GameObject> dialog, Back<IFarmSysCallback> callback);
  void RefreshPersonalBuff(int times, int cost, List<Ref<ItemNormalData>> items, Text description) {
    m_panel->Refresh(times, cost, items, description);
  }
  void RefreshRemainTimes(int times) { m_panel->RefreshRemainTimes(times); }
  void SetBuffTime(Text time) { m_panel->SetRemainTime(time); }

 private:
  Ref<FarmPersonalBuffPanel> m_panel;
};
