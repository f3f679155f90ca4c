// CardStarLevelUpDialogUI: what a hero's new star has brought: head, properties and fighting power, before
// and after. PublicDialogSys owns the one, and fills it.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

// One property, before and after.
struct CardPropInfo : Shared {
  using Writer = Text (*)(double value);
  CardPropInfo(double preValue, double afterValue, Text nameKey, Writer write);  // of the table "Language"

  Text m_name, m_before, m_after, m_upInfo;
};

class CardStarLevelUpDialogUI : public Shared {
 public:
  explicit CardStarLevelUpDialogUI(Ref<GameObject> parent);
  void ShowDialogUI(Ref<NormalCardHeadData> preInfo, Ref<NormalCardHeadData> afterInfo,
                    List<Ref<CardPropInfo>> propInfos, int preAbility, int afterAbility, Callback<> call);
  void HideUI();

 private:
  void ShowRow(int index, Ref<CardPropInfo> info);
  void OnBtnClick(Ref<GameObject>);

  Ref<GameObject> m_dialogGo;
  Ref<NormalCardHeadUI> m_preCardHead, m_afterCardHead;
  Callback<> m_callBack;
};
