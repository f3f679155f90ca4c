/*
 * Shows the member's pay in a small window and lets him take it. openUI builds the window anew and
 * fills it from a SalaryData, which reads the client's family record as it is constructed. A touch
 * on the coin button sends the request and redraws at once with nothing left to take; the server's
 * answer is not awaited here.
 */
#include "game/family/functions/FamilySalaryUI.h"

#include "abi/FamilyRecords.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

using VNCommonFunc::AddBtnMsg;

SalaryData::SalaryData() {
  auto active = GameClient::game_client_->family_player_active_;
  if (!active) return;
  m_salary = active->salary_;
  // A salary of 500 with the flag at 0 can be taken; with the flag at 1, or with a salary of 0, it
  // can't.
  m_get = active->get_salary_ != 1 && m_salary != 0;
}

void FamilySalaryUI::openUI() {
  Destroy();
  m_root = PubMethod::OnScreen("FamilySys/FamilySalary");
  AddBtnMsg(m_root, "GetCoin", {this, [this] { OnClick(); }});
  for (const char* name : {"Button_Close", "Button_Background"})
    AddBtnMsg(m_root, name, {this, [this] { HideUI(); }});
  SetData(SalaryData());
}

void FamilySalaryUI::HideUI() {
  Destroy();
}

void FamilySalaryUI::SetData(const SalaryData& data) {
  m_root->Find("GetCoin")->SetActive(data.m_get);
  m_root->Find("NoGetCoin")->SetActive(!data.m_get);
  if (data.m_salary) Widgets::SetText(m_root, "Label_Salary", Str(data.m_salary));
}

// The lobby shows what came of it.
void FamilySalaryUI::OnClick() {
  PubMethod::PlaySound(AudioType::Strengthen_Succ);
  VornCore::HandleGMCmd("familyObtainSalary");
  // The sum is read again so that the label stays, but m_get is cleared by hand, as the record
  // need not have changed yet.
  SalaryData taken;
  taken.m_get = false;
  SetData(taken);
}
