// A hero's head on a line-up screen, with its place in the order of acting, its health and its element. Rows
// of the hero list and slots of the line-up add their marks.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

class Slider;

struct FormationHeroInfoData : Shared {
  Ref<NormalCardHeadData> m_cardData = New<NormalCardHeadData>();
  Text index = "";          // when it acts, as shown; "" for none
  float healthPercent = 0;  // 0 to 1; 0 shows no bar
  double speed = -1;        // -1 for nobody
  int cardLevel = -1;       // -1 for nobody
  Text attriStr = "";       // the element's picture: "ECardArrtibuteType_Fire"
};

class FormationHeroInfoUI : public Shared {
 public:
  explicit FormationHeroInfoUI(Ref<GameObject> instance);
  void SetData(Ref<FormationHeroInfoData> data);  // none: only the empty place
  void Enable(bool enable) { m_root->SetActive(enable); }
  void Destory();
  Ref<GameObject> GetRoot() const { return m_root; }

 protected:
  // The marks stand in the order of each class's EStateType.
  template <class State>
  Ref<GameObject> Mark(State state) const {
    return m_stateTypeGos[ToInt(state)];
  }
  template <class State>
  void Show(State state, bool show) const {
    Mark(state)->SetActive(show);
  }
  void ClearState();
  static void ShowPlotCity(const Ref<GameObject>& mark,
                           int cardId);  // the part of the story that the hero belongs to

  Ref<GameObject> m_root;
  List<Ref<GameObject>> m_stateTypeGos;

 private:
  Ref<GameObject> m_infoGo;
  Ref<Slider> m_healthPercent;
  Ref<Label> m_index;
  Ref<Sprite> m_attriIcon;
  Ref<NormalCardHeadUI> m_cardHead;
};
