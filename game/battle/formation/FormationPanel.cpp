#include "game/battle/formation/FormationPanel.h"

#include "game/battle/formation/FormationSysPredefine.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

FormationPanel::FormationPanel(Ref<GameObject> screen, Ref<IFormationBaseInterface> callBack) {
  auto panel = screen->Find(FormationSysPredefine::m_formationPanel);
  m_fightNum = panel->FindComponent<UISpriteLabel>(FormationSysPredefine::m_fightNum);
  auto click = [callBack](std::uint8_t slot) { callBack->ClickSlot(slot); };
  auto takeOut = [callBack](std::uint8_t slot) { callBack->ClickOut(slot); };
  for (Ref<GameObject> place : panel->Find(FormationSysPredefine::m_heroHead)->Children()) {
    auto slot = PubMethod::GetInstanceGObyPath(FormationSysPredefine::m_heroInSlot, place);
    slot->SetName(Str(slot->Name(), m_battleCardList.Count()));
    m_battleCardList.Add(New<FormationHeroInSlotUI>(slot, Callback<std::uint8_t>(this, click),
                                                    Callback<std::uint8_t>(this, takeOut)));
  }
}

void FormationPanel::SetFormationPanelInfo(List<Ref<FormationHeroInfoData>> dataList, int fightNum) {
  const auto& ids = FormationLogic::slotIds;
  for (Ref<FormationHeroInfoData> data : dataList) {
    auto slot = data.As<FormationHeroInSlotData>();
    auto place = std::find(ids.begin(), ids.end(), slot->slot->slotId) - ids.begin();
    m_battleCardList[static_cast<int>(place)]->SetData(slot);
  }
  m_fightNum->SetText(Str(fightNum));
}

void FormationPanel::Destory() {
  for (Ref<FormationHeroInSlotUI> slot : m_battleCardList) slot->Destory();
  m_battleCardList.Clear();
}
