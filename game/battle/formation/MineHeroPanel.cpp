/*
 * Builds one slot widget under each child of the root and forwards its two actions, by slot id, to
 * the screen's interface. SetMineHeroInfo then hands each hero to the widget whose index equals
 * the position of its slot id in FormationLogic::slotIds.
 */
#include "game/battle/formation/MineHeroPanel.h"

#include "game/battle/formation/FormationSysPredefine.h"
#include "game/ui/pubmethod/Templates.h"

MineHeroPanel::MineHeroPanel(Ref<GameObject> root, Ref<IFormationBaseInterface> callBack) {
  auto click = [callBack](std::uint8_t slot) { callBack->ClickSlot(slot); };
  auto takeOut = [callBack](std::uint8_t slot) { callBack->ClickOut(slot); };
  for (Ref<GameObject> place : root->Children()) {
    auto slot = PubMethod::GetInstanceGObyPath(FormationSysPredefine::m_heroInSlot, place);
    // The count is read before the Add below, so the names end in 0, 1, 2 and so on, the same as
    // the indexes in the list.
    slot->SetName(Str(slot->Name(), m_selectHeroInfoList.Count()));
    m_selectHeroInfoList.Add(New<FormationHeroInSlotUI>(slot, Callback<std::uint8_t>(this, click),
                                                        Callback<std::uint8_t>(this, takeOut)));
  }
}

void MineHeroPanel::SetMineHeroInfo(List<Ref<FormationHeroInfoData>> dataList) {
  const auto& ids = FormationLogic::slotIds;
  for (Ref<FormationHeroInfoData> data : dataList) {
    auto slot = data.As<FormationHeroInSlotData>();
    auto place = std::find(ids.begin(), ids.end(), slot->slot->slotId);
    // An id that isn't in slotIds is skipped. There must be a widget for each position in slotIds,
    // since the index isn't checked against the list.
    if (place != ids.end()) m_selectHeroInfoList[static_cast<int>(place - ids.begin())]->SetData(slot);
  }
}

void MineHeroPanel::Destory() {
  for (Ref<FormationHeroInSlotUI> slot : m_selectHeroInfoList) slot->Destory();
  m_selectHeroInfoList.Clear();
}
