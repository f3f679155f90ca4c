#include "game/battle/results/StatisticsDialogMgr.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/VornCore.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

Ref<StatisticsDialogMgr> StatisticsDialogMgr::GetInstance() {
  static auto* instance = new Ref<StatisticsDialogMgr>(New<StatisticsDialogMgr>());
  return *instance;
}

void StatisticsDialogMgr::Show(Map<int, Ref<GameClientDamageInfo>> damages) {
  Hide(true);
  m_dialog =
      PubMethod::GetInstanceGObyPath("FieldSys/StatisticsDialog", VornCore::GetIntance()->GetUICameraGO());
  VNCommonFunc::AddBtnMsg(m_dialog, "Btn_Close", {this, [this] { Hide(true); }});
  auto units = damages.Values();
  units.Sort([](const auto& a, const auto& b) { return b->damage_ - a->damage_; });
  for (int i = 0; i < units.Count(); ++i) {
    auto row = m_dialog->Find(Str("Row", i));
    if (!row) return;
    row->SetActive(true);
    auto unit = units[i];
    row->FindComponent<Label>("Label_Name")
        ->SetText(unit->card_data_ ? unit->card_data_->cardName_ : Text(""));
    row->FindComponent<Label>("Label_Damage")->SetText(ToText(unit->damage_));
    row->FindComponent<Slider>("Slider_Damage")
        ->SetValue(static_cast<float>(unit->damage_) / static_cast<float>(std::max(units[0]->damage_, 1)));
  }
}

void StatisticsDialogMgr::Hide(bool destroy) {
  if (!m_dialog) return;
  m_dialog->SetActive(false);
  if (destroy) m_dialog->Destroy();
}
