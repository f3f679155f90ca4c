/*
 * Lets the player choose how many items to make from fragments, in two layers. The view draws and
 * turns clicks and steps into events; CompositeDialog holds the count, its limit and the caller's
 * callback, and answers those events. Each change of the count goes back to the view through Draw.
 * The view is of no use after its Destroy, so the dialog drops its reference at that point.
 */
#include "game/ui/dialogs/CompositeDialog.h"

#include "abi/AppearanceRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;
using enum ECompositeEventType;

// --- The view.

CompositeItemDialogUI::CompositeItemDialogUI(Ref<GameObject> dialogGO,
                                             Callback<ECompositeEventType> dialogEventCall)
    : m_dialogGO(dialogGO),
      m_debrisUI(New<ItemNormalUI>(dialogGO->Find("DebrisInfo"))),
      m_itemUI(New<ItemNormalUI>(dialogGO->Find("CompositeInfo"))),
      m_stepper(New<CountStepper>(dialogGO, 1.f, Callback<int>{this, &CompositeItemDialogUI::OnStep})),
      m_dialogEventCall(dialogEventCall) {
  for (const char* name : {"Btn_CloseBg", "Btn_Close", "Btn_Composite", "Btn_Max"}) {
    AddBtnMsg(dialogGO, name, {this, &CompositeItemDialogUI::OnBtnClick});
  }
  // The effects start switched off, and ShowQualityFX only ever switches one on. The prefabs need
  // not contain them.
  for (const char* effect : {"FXU_Rare_Quality", "FXU_Precious_Quality"}) {
    if (auto found = dialogGO->Find(effect)) found->SetActive(false);
  }
  // Stays hidden until SetBaseData has filled it.
  dialogGO->SetActive(false);
}

void CompositeItemDialogUI::OnBtnClick(Ref<GameObject> button) {
  // Both Btn_Close and Btn_CloseBg fall through to CloseBtn.
  m_dialogEventCall(button->Name() == "Btn_Composite" ? CenterBtn
                    : button->Name() == "Btn_Max"     ? MaxBtn
                                                      : CloseBtn);
}

void CompositeItemDialogUI::SetBaseData(const CompositeDialogData& data) {
  // Reads as owned/needed: with 7 fragments, 3 to an item, it shows "7/3".
  m_debrisUI->Show(data.DebrisData, Str(data.DebrisData->ItemCount, "/", data.UseDebrisCount));
  m_itemUI->Show(data.ItemData);
  m_itemUI->HideCount();
  if (auto name = GetComponentByName<Label>(m_dialogGO->Find("CompositeInfo"), "Label_ItemName")) {
    name->SetColor(data.ItemData->QualityColor);
  }
  m_dialogGO->SetActive(true);
}

void CompositeItemDialogUI::SetCompositeCount(int count, int maxCount, int cost) {
  Widgets::SetPrice(m_dialogGO, "Label_SaleRecieveCount", GameClient::ECostType_Coin,
                    std::int64_t{cost} * count);
  Widgets::SetText(m_dialogGO, "Label_SaleCount", Str(count, "/", maxCount));
  // Looks usable only with a count above 0 and enough coins. The factor 1.0 makes the product a
  // double, so large costs do not overflow int.
  LookUsable(m_dialogGO->Find("Btn_Composite")->Find("Background"),
             count && CanPay(GameClient::ECostType_Coin, 1.0 * cost * count));
}

void CompositeItemDialogUI::ShowQualityFX(int fashionQuality) {
  const char* effect = fashionQuality == 3   ? "FXU_Rare_Quality"
                       : fashionQuality == 4 ? "FXU_Precious_Quality"
                                             : nullptr;
  if (auto found = effect ? m_dialogGO->Find(effect) : nullptr) found->SetActive(true);
}

void CompositeItemDialogUI::HideUI() {
  m_stepper->Stop();
  if (m_dialogGO) m_dialogGO->SetActive(false);
}

void CompositeItemDialogUI::Destroy() {
  // Stops the stepper while it still exists; HideUI must not be called again after this, because
  // m_stepper is null from then on.
  HideUI();
  ::Destroy(m_dialogGO);
  m_stepper = nullptr;  // it calls back, so each would keep the other
}

// --- The dialog.

Text CompositeDialog::CommandToMake(const GameClient::SItemData& fragment, int count) {
  // The casts write both values as plain numbers. The second is sent as unsigned 16 bits, so -1
  // would go out as 65535.
  return Str("synthItem ", static_cast<int>(fragment.item_effect_), " ",
             static_cast<std::uint16_t>(fragment.item_effect_param1_), " ", count);
}

void CompositeDialog::Build(Text prefab) {
  // If the prefab cannot be made there is no view either, and Open then returns without keeping
  // the callback.
  m_sysGO = PubMethod::OnScreen(prefab);
  m_sysUI = m_sysGO ? New<CompositeItemDialogUI>(
                          m_sysGO, Callback<ECompositeEventType>{this, &CompositeDialog::OnBtnClick})
                    : nullptr;
}

void CompositeDialog::Show(Ref<CompositeDialogData> compositeData, Answer dialogEventCall) {
  if (!m_sysGO) Build("PublicDialog/CompositeItemDialog");
  Open(compositeData, dialogEventCall);
}

void CompositeDialog::ShowFashion(Ref<CompositeDialogData> compositeData, Answer dialogEventCall) {
  // The outfit dialog has a prefab of its own, so what was there is torn down first. That also
  // clears the previous callback, whose caller gets no answer.
  Destroy();
  Build("FashionSys/CompositeFashionDialog");
  Open(compositeData, dialogEventCall);
  if (!m_sysUI || !compositeData) return;
  m_maxCount = std::min(m_maxCount, 1);  // nobody has an outfit twice
  // The limit has changed since Open worked it out: 200 fragments at 50 each allow 4, cut to 1
  // here.
  Draw();
}

void CompositeDialog::ShowGeneralFashion(Ref<CompositeDialogData> compositeData, Answer dialogEventCall) {
  ShowFashion(compositeData, dialogEventCall);
  // The quality comes from the outfit currently chosen in FashionSys, not from compositeData. It
  // is applied after ShowFashion, which builds a new view with its effects off.
  auto fashion = FashionSys::GetInstance()->GetCurrFashionData();
  if (m_sysUI && fashion) m_sysUI->ShowQualityFX(fashion->fashion_quality_);
}

void CompositeDialog::Open(Ref<CompositeDialogData> compositeData, Answer dialogEventCall) {
  if (!m_sysUI || !compositeData) return;
  m_dialogEvent = dialogEventCall;
  m_compositeData = compositeData;
  m_sysUI->SetBaseData(*compositeData);
  int needed = compositeData->UseDebrisCount;
  // Whole items only: 7 fragments at 3 each make 2. A need of 0 or less gives a limit of 0 instead
  // of a division by zero.
  m_maxCount = needed > 0 ? compositeData->DebrisData->ItemCount / needed : 0;
  m_compositeCount = std::min(1, m_maxCount);
  Follow(m_sysGO, {this, &CompositeDialog::Draw});  // coins may be bought above it
}

void CompositeDialog::Draw() {
  m_sysUI->SetCompositeCount(m_compositeCount, m_maxCount, m_compositeData->OneCost);
}

void CompositeDialog::OnBtnClick(ECompositeEventType eventType) {
  // Copied because Destroy clears m_dialogEvent, and the player's refusal is reported only after
  // it. By then the dialog is gone, so the callback may open it again.
  auto answer = m_dialogEvent;
  if (eventType == CenterBtn) return answer(true, m_compositeCount);
  if (eventType != CloseBtn) return ChangeCount(eventType);
  Destroy();
  answer(false, 0);
}

void CompositeDialog::ChangeCount(ECompositeEventType eventType) {
  int count = eventType == MaxBtn ? m_maxCount : m_compositeCount + (eventType == AddBtn ? 1 : -1);
  // The upper limit is applied last, so that it wins when it is 0: the count is then 0, not 1.
  // With a limit of 2, a step up from 2 stays at 2.
  m_compositeCount = std::min(std::max(count, 1), m_maxCount);
  Draw();
}

// Keeps the view, the data and the callback, unlike Destroy.
void CompositeDialog::Hide() {
  if (m_sysUI) m_sysUI->HideUI();
}

void CompositeDialog::Destroy() {
  if (m_sysUI) m_sysUI->Destroy();
  m_sysUI = nullptr;
  m_dialogEvent.Clear();
}
