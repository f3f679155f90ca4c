// The stages of each city, with what they give or how they were fought.
#pragma once

#include "game/pve/breakout/IBarbarianbreakout.h"

class RewardPreviewItemUI : public Shared {
 public:
  explicit RewardPreviewItemUI(Ref<GameObject> row);
  void Show(const Ref<RewardPreviewItemData>& data);

 private:
  Ref<GameObject> m_root;
  RewardIcons m_rewards;
};

class ReportItemUI : public Shared {
 public:
  explicit ReportItemUI(Ref<GameObject> row);
  void Show(const Ref<ReportItemData>& data);

 private:
  void ShowWinItemReward(bool show);
  void Replay();

  Ref<GameObject> m_root;
  RewardIcons m_rewards;
  Ref<ReportItemData> m_data;
};

class RewardPreviewPanelUI : public Shared {
 public:
  explicit RewardPreviewPanelUI(Ref<GameObject> panel);
  void ShowPreviewUI(List<Ref<RewardPreviewData>> data);
  void ShowReportItemUI(List<Ref<ReportCityData>> data);
  void ShowPreviewItemsByBtnID(int index);
  void ShowReportItemsByBtnID(int index);
  Ref<GameObject> GetRoot() const { return m_root; }  // none once it is closed
  void OnDestroy();

 private:
  void Select(int button);

  Ref<GameObject> m_root;
  CellPool<RewardPreviewItemUI> m_previewRows;
  CellPool<ReportItemUI> m_reportRows;
  List<Ref<RewardPreviewData>> m_preview;  // none: it shows reports
  List<Ref<ReportCityData>> m_reports;
  int m_reported = -1;  // the city that was chosen
};
