// PlotDataManager: the cities of the barbarian breakout, and the stories that some of them have: they ask for
// heroes and thank for them. The formation shows the stories too, and marks those heroes.
#pragma once

#include "abi/BreakoutResults.h"
#include "engine/scene/GameObject.h"
#include "game/activities/common/RewardIcons.h"

class IBarbarianbreakout;
struct GameCard;

struct BarbarianCityData : Shared {
  enum State { Conquered = 0, Attacked = 1, Open = 2, Locked = 3 };

  int cityId = 0;
  int cityInfo = Locked;
  Text firstKillName = "";
  int nowValue = 0, maxValue = 0;  // stages won, and all
  List<int> childBattleIds = childBattleIds.New(), childBattleTypes = childBattleTypes.New();
  List<Text> Replayes = Replayes.New();
  Text CityMoudleName = "", CityTitle = "", CityDesc1 = "", CityDesc2 = "";
  List<Ref<GameClient::PlayerReward>> CityInfoRewards;

  bool isPlot = false;
  Text PlotTitle = "", PlotDesc1 = "", PlotDesc2 = "";
  int plotRewardType = BreakoutResult::NotYet;
  List<Ref<GameCard>> PlotCardList = List<Ref<GameCard>>::New();  // those of its heroes that the player has
  List<Ref<GameClient::PlayerReward>> PlotRewards = List<Ref<GameClient::PlayerReward>>::New();
};

class PlotInfoPanelUI : public Shared {
 public:
  explicit PlotInfoPanelUI(Ref<GameObject> panel, Ref<IBarbarianbreakout> callBack = nullptr);
  void Show(Ref<BarbarianCityData> city);
  void ShowNextPlot() { Turn(1); }
  void ShowPrePlot() { Turn(-1); }
  Ref<GameObject> GetRoot() const { return m_root; }  // none once it is closed
  void OnDestroy();

 private:
  void BtnClick();
  void Turn(int by);
  void Fill();

  Ref<GameObject> m_root;
  RewardIcons m_rewards;
  Ref<IBarbarianbreakout> m_callBack;
  Ref<BarbarianCityData> m_city;
};

namespace PlotDataManager {

List<Ref<BarbarianCityData>> Cities();  // with a story, as last told; always the same list
void SetPlotInfoDialogUI(Ref<PlotInfoPanelUI> panel);
void SetCurrentCity(int cityId);  // whose reward was claimed from a panel of the formation
// That city, or none; its reward counts as claimed from then on.
Ref<BarbarianCityData> GetDataByCityId();

}  // namespace PlotDataManager
