// The map of the barbarian breakout: a plate over each city of the scene, the team
// that fights, the buttons, and the panels that they open.
#pragma once

#include "game/core/TimerHelper.h"
#include "game/pve/breakout/IBarbarianbreakout.h"
#include "game/ui/UIBase.h"

class CityInfoPanelUI;
class RewardPreviewPanelUI;
class WantedRewardPanelUI;

// The plate of a city; it stays over its place in the scene.
class BarbarianCityUI : public Shared {
 public:
  BarbarianCityUI(Ref<GameObject> plate, Ref<IBarbarianbreakout> callBack, Ref<GameObject> place,
                  Ref<GameObject> glow);
  void ShowUI(Ref<BarbarianCityData> city);
  void ClickCity() { m_callBack->CityClick(CityClickType::city, m_city->cityId); }

 private:
  void Follow();

  Ref<GameObject> m_root, m_place, m_glow;
  Ref<IBarbarianbreakout> m_callBack;
  Ref<BarbarianCityData> m_city;
  Timer m_timerID;
};

class BarbarianbreakoutSysUI : public UIBase {
 public:
  explicit BarbarianbreakoutSysUI(Ref<IBarbarianbreakout> callBack);
  void ShowUI(Ref<BarbarianData> data);
  void ShowCardsUI(const List<Ref<EnemySquadMemberData>>& cards, int atkType);
  void RefreshRewardPoint(bool isShow) { m_root->Find("RewardPoint")->SetActive(isShow); }
  void Destroy() override;

  Ref<GameObject> PanelOpenedLast() const { return m_opened; }
  // The panels that follow, to be filled by the functions below.
  Ref<GameObject> OpenCityInfoPanel();
  Ref<GameObject> OpenBoxRewardPanel();
  Ref<GameObject> OpenWantedRewardPanel();
  Ref<GameObject> OpenReportPanel();
  void ShowCityInfoPanel(Ref<BarbarianCityData> city);
  void ShowPlotInfoPanel(Ref<BarbarianCityData> city);
  void ShowBoxRewardPanel(const RewardRows& rows, int cityID);
  void ShowWantedRewardPanel(const RewardRows& rows);
  void ShowMemberPlanPanel(const List<Ref<MemberPlanItemData>>& members);
  void ShowRewardPreviewPanel(List<Ref<RewardPreviewData>> data);
  void ShowReportPanel(List<Ref<ReportCityData>> data);

  // Those of the cities, of which another run knows nothing; false when none was open.
  bool CloseCityPanels();

 private:
  template <class Panel, class... Args>
  Panel& Open(Ref<Panel>& panel, const char* path, Args... args);

  Ref<IBarbarianbreakout> m_CallBack;
  Ref<GameObject> m_opened;
  List<Ref<BarbarianCityUI>> m_cityUIList = m_cityUIList.New();
  List<Ref<EnemySquadMemberUI>> m_memberUIList = m_memberUIList.New();
  Ref<CityInfoPanelUI> m_cityInfo;
  Ref<PlotInfoPanelUI> m_plotInfo;
  Ref<RewardPreviewPanelUI> m_preview, m_report;
  Ref<WantedRewardPanelUI> m_wanted, m_cityBox, m_memberPlan;
};
