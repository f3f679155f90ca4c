// The screen of live duels, and its panels: the camps' scores, the ticker of what the others do, the player's
// records, and what a gift holds.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/pvp/liveduels/PVPSysData.h"
#include "game/ui/CellPool.h"
#include "game/ui/Widgets.h"

class ItemNormalUI;

namespace PVPNew {

class PVPSys;

enum class EPVPStage : std::int32_t;

class PVPScorePanel : public Shared {
 public:
  PVPScorePanel(Ref<GameObject> parent, int ownCamp);
  void SetData(const Map<int, int>& scores);

 private:
  Ref<GameObject> m_root;
  int m_camps[2];  // the left one is the player's
};

// At most one new line in half a second; the last six stay, and the newest are in view.
class PVPRollRecordPanel : public Shared {
 public:
  explicit PVPRollRecordPanel(Ref<GameObject> parent);
  void AddData(Text info, bool immediately);
  void AddData(const List<Text>& infos, bool immediately);
  List<Text> GetCurInfos() const { return m_curInfos.Copy(); }  // the oldest first
  void Destroy();

 private:
  void Refresh();

  Ref<GameObject> m_root;
  List<Ref<GameObject>> m_boxes = m_boxes.New();
  Queue<Text> m_waitInfos;
  List<Text> m_curInfos = m_curInfos.New();
  Timer m_timerId;
};

class RecordInfoBox : public Shared {
 public:
  explicit RecordInfoBox(Ref<GameObject> box) : m_root(box) {}
  void Show(const Text& info);

 private:
  Ref<GameObject> m_root;
};

class PVPSysUI : public Shared {
 public:
  PVPSysUI(Ref<PVPSys> callBack, EPVPSysType mode, int ownCamp);
  void SetData(const PVPSysUIData& data);
  void Destroy() { ::Destroy(std::exchange(m_root, nullptr)); }

  void EnableSkipOpPanel(bool show);
  void EnableMainPanel(bool show) { m_mainPanelGo->SetActive(show); }
  void PlayCameraFade(float from, float to, float seconds, Callback<> callBack);
  Ref<GameObject> MainPanel() const { return m_mainPanelGo; }

  void SetMatchBtnStage(EPVPStage stage);
  void EnableMatchBtn(bool enable);  // else it leads to the end of the ban
  void EnableMatchTime(bool show);
  void RefreshTime(Text text) { Widgets::SetText(m_root, "Label_TimeLeft", text); }
  void RefreshMatchText(Text text);
  void RefreshMatchTime(Text text) { Widgets::SetText(m_root, "Label_MatchTime", text); }
  void RefreshPCoin(Text text) { Widgets::SetText(m_root, "Label_pCoinCount", text); }
  void SetBuffNum(float rate);
  void RefreshFWS(Text first, Text second, Text third);  // what is "" stays
  void SetGiftState(EGiftIndex index, EGiftState state);

  void ShowRewardPanel(const RewardPanelData& data);
  void ShowRecordPanel(const List<Text>& records);
  void SetCampScore(const Map<int, int>& scores);

 private:
  Ref<GameObject> m_root, m_mainPanelGo;
  Ref<PVPScorePanel> m_PVPScorePanel;
  Ref<GameObject> m_rewardPanel, m_recordPanel;  // none before they were shown
  CellPool<ItemNormalUI> m_rewardBoxs;
  CellPool<RecordInfoBox> m_recordInfoBoxs;
};

}  // namespace PVPNew
