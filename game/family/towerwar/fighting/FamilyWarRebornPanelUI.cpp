/*
 * Fills the dialog that offers a revive, with its text and price, and passes the player's answer
 * to the manager.
 */
#include "game/family/towerwar/fighting/FamilyWarRebornPanelUI.h"

#include "abi/ItemEnums.h"
#include "engine/ui/Label.h"
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

FamilyWarRebornPanelUI::FamilyWarRebornPanelUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback)
    : UIBase(root) {
  // All three ways out lead to the same method, so closing and cancelling can't differ.
  for (const char* name : {"Btn_CloseBg", "Btn_Close", "Btn_Cancel"})
    VNCommonFunc::AddBtnMsg(root, name, {this, [=] { callback->OnCloseReborn(); }});
  VNCommonFunc::AddBtnMsg(root, "Btn_Reborn", {this, [=] { callback->OnConfirmReborn(); }});
}

void FamilyWarRebornPanelUI::SetContent(const Text& text) {
  Widgets::SetText(m_root, "Label_Content", text);
}
void FamilyWarRebornPanelUI::SetMoneyCost(int price) {
  constexpr float most = 255;
  // The channels run from 0 to 1, so 90 of 255 becomes about 0.35.
  constexpr Color free{90 / most, 1, 125 / most, 1}, paid{1, 220 / most, 90 / most, 1};
  auto label = m_root->FindComponent<Label>("Label_MoneyCost");
  // "Free"
  label->SetText(price < 1 ? Lang(1012) : RedUnless(CanPay(GameClient::ECostType_Money, price), price));
  // Any price below 1 counts as free, here and in the text above, so the two have to change
  // together.
  label->SetColor(price < 1 ? free : paid);
}
