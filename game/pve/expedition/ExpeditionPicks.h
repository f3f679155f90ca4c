// What the player chooses between the battles of the expedition: the next rival, and skills for stars.
#pragma once

#include "game/pve/expedition/IExpeditionUICallBack.h"
#include "game/ui/UIBase.h"

class ExpeditionLevelPickUI : public UIBase {
 public:
  explicit ExpeditionLevelPickUI(Ref<GameObject> parent);
  void SetData(const List<ExpeditionLevelPickItemData>& datas);  // one for each place, or nothing changes

 private:
  void Choose(int place);

  List<ExpeditionLevelPickItemData> m_datas;
};

class ExpeditionSkillPickItemUI : public UIBase {
 public:
  ExpeditionSkillPickItemUI(Ref<GameObject> parent, Ref<IExpeditionUICallBack> callBack);
  void SetData(const ExpeditionSkillPickItemData& data);

 private:
  ExpeditionSkillPickItemData m_data;
};

class ExpeditionSkillPickUI : public UIBase {
 public:
  ExpeditionSkillPickUI(Ref<GameObject> parent, Ref<IExpeditionUICallBack> callBack);
  void SetData(Ref<ExpeditionSkillPickData> data);
  Ref<ExpeditionSkillPickData> Data() const { return m_data; }

 private:
  Ref<IExpeditionUICallBack> m_callBack;
  List<Ref<ExpeditionSkillPickItemUI>> m_itemUiList = m_itemUiList.New();
  Ref<ExpeditionSkillPickData> m_data;
};
