// A city of the barbarians, who keeps it, what taking it gives, and the way to attack it.
#pragma once

#include "game/pve/breakout/IBarbarianbreakout.h"

class CharacterAnimPlayer;

class CityInfoPanelUI : public Shared {
 public:
  CityInfoPanelUI(Ref<GameObject> panel, Ref<IBarbarianbreakout> callBack);
  void Show(Ref<BarbarianCityData> city);
  Ref<GameObject> GetRoot() const { return m_root; }  // none once it is closed
  void OnDestroy();

 private:
  void ShowModel(const Text& model);
  void RemoveModel();

  Ref<GameObject> m_root, m_camera;
  RewardIcons m_rewards;
  Ref<CharacterAnimPlayer> m_player;
  Text m_model;
  Ref<BarbarianCityData> m_city;
};
