// The story of the barbarian breakout, city by city.
#pragma once

#include "engine/scene/GameObject.h"

struct GameCard;
namespace GameClient {
struct PlayerReward;
}

struct BarbarianCityData : Shared {
  int cityId = 0;
  List<Ref<GameCard>> PlotCardList = List<Ref<GameCard>>::New();  // the heroes of its story
  List<Ref<GameClient::PlayerReward>> PlotRewards = List<Ref<GameClient::PlayerReward>>::New();
};

class PlotInfoPanelUI : public Shared {
 public:
  explicit PlotInfoPanelUI(Ref<GameObject> /*panel*/) { NotBuilt("PlotInfoPanelUI"); }
  void Show(Ref<BarbarianCityData>) { NotBuilt("PlotInfoPanelUI::Show"); }
};

namespace PlotDataManager {

inline List<Ref<BarbarianCityData>> Cities() {
  static auto* cities = new List<Ref<BarbarianCityData>>(List<Ref<BarbarianCityData>>::New());
  return *cities;
}
inline void SetPlotInfoDialogUI(Ref<PlotInfoPanelUI>) {
  NotBuilt("PlotDataManager::PlotInfoDialogUI");
}
// The city being fought for, or none; its reward counts as shown from then on.
inline Ref<BarbarianCityData> GetDataByCityId() {
  return NotBuilt("PlotDataManager::GetDataByCityId");
}

}  // namespace PlotDataManager
