// What lies over the plots of a farm: the seeds, the buttons, and a mark and the time left on each plot.
#pragma once

#include "game/minigames/farm/IFarmSysCallback.h"
#include "game/ui/UIBase.h"

class Label;
class Sprite;

// The mark of a plot; the scene places it.
class FarmLandItem : public UIBase {
 public:
  explicit FarmLandItem(Ref<GameObject> item);
  void ShowSpeedup(bool show) { m_speedup->SetActive(show); }
  void ShowRemianTime(bool show) { m_time->SetActive(show); }
  void ShowState(bool show);
  void SetState(const FarmLandData& land);
  void SetRemainTime(Text time);

 private:
  Ref<GameObject> m_speedup, m_time;
  Ref<Sprite> m_state;
  Ref<Label> m_timeLabel;
};

class FarmPanel : public UIBase {
 public:
  FarmPanel(Ref<GameObject> panel, Back<IFarmSysCallback> callback);

  // One for each plot of the farm on show, as FarmSys counts them; it grows as more are shown.
  List<Ref<GameObject>> GetLandItems() const { return m_landObjects; }

  void Show(bool show) { Enable(show); }
  void SetLowLevelSeed(int count) { SetText("Label_LowLevelSeed", Str(count)); }
  void SetHighLevelSeed(int count) { SetText("Label_HighLevelSeed", Str(count)); }
  void ShowSeedCount(bool show) { ShowPart("SeedCount", show); }
  void ShowResumeTime(bool show) { ShowPart("ResumeTime", show), ShowPart("Label_SeedsFull", !show); }
  void RefreshResumeTime(Text time) { SetText("Label_ResumeTime", time); }
  void ShowMyBtn(bool show) { ShowPart("MyBtnList", show); }
  void ShowFriendBtn(bool show) { ShowPart("FriendBtnList", show); }
  void SetStealEnable(bool enable) { SetButton("Btn_Steal", enable); }
  void SetFertilizeEnable(bool enable) { SetButton("Btn_Fertilize", enable); }

  void ShowLandItems(bool show) { ShowPart("LandList", show); }
  void SetCropState(List<Ref<FarmLandData>> lands);
  void SetCropState(int index, const Ref<FarmLandData>& land);
  void ShowRemainTime(bool show);
  void ShowRemainTime(int index, bool show);
  void RefreshRemainTime(int index, Text time);
  void ShowSpeedup(bool show);
  void ShowSpeedup(int index, bool show);

  void SetBuffRemainTime(Text time) { SetText("Label_BuffTime", time); }
  void ShowBuffRemainTime(bool show) { ShowPart("BuffTime", show); }
  void ShowBuffBtn(bool show);
  bool ShowVIPBuffBtn();  // false when the player's VIP level brings no bigger harvests

 private:
  void ShowPart(const char* name, bool show);
  void SetText(const char* name, const Text& text);
  void SetButton(const char* name, bool enable);
  void VIPIntroduce();
  Ref<FarmLandItem> ItemAt(int index) const;

  List<Ref<FarmLandItem>> m_landItems = List<Ref<FarmLandItem>>::New();
  List<Ref<GameObject>> m_landObjects = List<Ref<GameObject>>::New();
};
