/*
 * Wires the close and submit buttons of the code box, and keeps its input field at hand in
 * input_code; submitting goes out as an event through the callback.
 */
#include "game/activities/gifts/ExchangeInfoUI.h"

#include "engine/ui/TextInput.h"
#include "game/tools/SettingPanel.h"
#include "game/ui/VNCommonFunc.h"

ExchangeInfoUI::ExchangeInfoUI(Ref<GameObject> box, SettingCallback uiCallBack)
    : input_code(box->FindComponent<TextInput>("Input_Code")) {
  for (const char* close : {"Btn_CloseBg", "Btn_Close"}) {
    VNCommonFunc::AddBtnMsg(box, close, {this, [box] { box->SetActive(false); }});
  }
  BindButtons(box, {{"btn_submit", SettingDialogEventType::SubmitGiftExchange}}, uiCallBack);
}
