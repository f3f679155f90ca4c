// The choice between the normal and the elite map, with a cloud that covers the change.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/core/VNEnum.h"

struct FightFieldMapData;

class UIFightFieldMapPanelScript : public Shared {
 public:
  UIFightFieldMapPanelScript();
  void Destory();
  void Show(bool show) { m_gameObject->SetActive(show); }
  void setData(Ref<FightFieldMapData> map);

  void changeTypeStart();
  void changeTypeEnd();

 private:
  using MapType = VNEnum::FightFieldMapType;

  void OnBack(Ref<GameObject>);
  void OnNormal(Ref<GameObject>);
  void OnElite(Ref<GameObject>);
  void ShowChoice(const Ref<GameObject>& button, bool isChosen);

  Ref<GameObject> m_gameObject;
  Ref<GameObject> m_buttonNormal, m_buttonElite;
  Ref<GameObject> m_cloudOpen;
  MapType m_currentType = MapType::Normal;  // asked for last
  Ref<FightFieldMapData> m_data;
};
