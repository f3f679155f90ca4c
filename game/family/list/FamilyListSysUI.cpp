/*
 * Builds the screen of the family list and the window for founding a family, and passes each touch
 * on to FamilyListSys, which decides and then calls back with what to show. Rows are filled by
 * SetFamilyList and marked by SetSelectFamily, in that order, because marking uses the id and
 * position stored while filling. The founding window is made only when first needed and lies under
 * the screen's root. What the player types there is noted outside the text fields, so a new screen
 * can take it up again.
 */
#include "game/family/list/FamilyListSysUI.h"

#include "abi/PlayerRecords.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextInput.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/Changes.h"
#include "game/family/list/UIScrollViewHelper.h"
#include "game/guide/GuideSys.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using FamilyList::FamilyData;
using FamilyList::SortType;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;

// --- A family.

void FamilyListInfoUI::SetData(const Ref<FamilyData>& family, int index) {
  const Color green = Color::FromBytes(90, 255, 125), red = Color::FromBytes(255, 58, 104);
  m_id = family->m_guide;
  // Kept for SetSelectFamily, whose background depends on the row's position as well as on the
  // choice.
  m_index = index;
  SetText(m_root, "Label_ID", Str(m_id));
  Widgets::SetName(m_root, "Label_Name", family->m_name);
  SetText(m_root, "Label_Level", Lang(746, {family->m_level}));  // "Lv.{0}"
  SetText(m_root, "Label_Member", Str(family->m_num, "/", family->m_totalNum));
  Widgets::SetName(m_root, "Label_LeaderName", family->m_leaderName);
  Show(m_root, "Sprite_Applied", family->m_applie);
  auto limit = m_root->FindComponent<Label>("Label_LevLimit");
  auto player = GameClient::game_client_->player_;
  // Both -1 and 0 read as open to everybody. A limit of 30 is red for a player of level 29 and
  // green from 30 on; without a player record the level counts as 0.
  limit->SetText(family->m_limit < 1 ? Lang(747) : Str(family->m_limit));  // "Everybody (no level needed)"
  limit->SetColor(family->m_limit > (player ? player->player_level_ : 0) ? red : green);
}

void FamilyListInfoUI::SetSelectFamily(std::int64_t family) {
  FamilyWidgets::ShowBackground(m_root, m_index, family == m_id);
}

// --- The list.

FamilyListSysUI::FamilyListSysUI(FamilyListSys* sys)
    : UIBase(Text("FamilySys/FamilyListSys/FamilyListSys")),
      m_sys(sys),
      m_rows(CellsOf<FamilyListInfoUI>(m_root->Find("FamilyList"), "FamilySys/FamilyListSys/FamilyInfo")),
      m_inputInfo(m_root->FindComponent<TextInput>("Input_Info")) {
  const std::pair<const char*, SortType> columns[] = {{"Button_SortByID", SortType::ID},
                                                      {"Button_SortByName", SortType::FamilyName},
                                                      {"Button_SortByLevel", SortType::Level},
                                                      {"Button_SortByMember", SortType::MemberNum},
                                                      {"Button_SortByLeader", SortType::LeaderName},
                                                      {"Button_SortByLimit", SortType::Limit}};
  for (auto [name, column] : columns)
    m_sorting.Add(m_root->Find(name), column, {sys, &FamilyListSys::OnSortList});

  AddBtnMsg(m_root, "Button_Close", {sys, [=] { sys->DestroySys(); }});
  AddBtnMsg(m_root, "Button_RandomApply", {sys, [=] { sys->OnRandomApply(); }});
  AddBtnMsg(m_root, "Button_EnterFamily", {sys, [=] { sys->EnterFamily(); }});
  AddBtnMsg(m_root, "Button_CreateFamily", {sys, [=] { sys->OnShowCreateFamilyUI(); }});
  // The choice is made at the tap, from the m_mayApply that SetSelectFamily stored last, so the
  // button needs no new handler when the selection changes.
  AddBtnMsg(m_root, "Button_JoinApply",
            {this, [this] { m_mayApply ? m_sys->OnApplyJoin() : m_sys->OnWaitForJoinRes(); }});
  AddBtnMsg(m_root, "Button_Cancel", {sys, [=] { sys->OnCancelFindFamily(); }});
  // The button back to the list appears only if a search really went out; refused input leaves the
  // list as it is.
  AddBtnMsg(m_root, "Button_Search", {this, [this] {
                                        if (m_sys->OnFindFamily(m_inputInfo->GetValue()))
                                          Show(m_root, "Button_Cancel", true);  // the way back
                                      }});
  AddBtnMsg(m_root, "Btn_AddGod",
            {this, [] {
               PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin);
               GuideSys::ExcuteNextGuide();
             }});
  AddBtnMsg(m_root, "Btn_AddDiamond", {this, [] { GoTo(New<ChangeSysPara>(ESubSys::ChargeSys)); }});
  // The helper passes true for what comes before, which is just what OnSwitchPage takes as back.
  m_root->Find("FamilyList")->GetOrAdd<UIScrollViewHelper>()->m_forwardFreshCall = {
      sys, &FamilyListSys::OnSwitchPage};
  HideCancelInputBtn();
  // The key is the one that CreateFamilyUI gives its m_name. Closing that window forgets the name,
  // so a name still noted means that the screen went away while the window was in use, and it is
  // opened again.
  if (!Visit::Find("new family's name").IsNone()) SetCreateFamilyUIActive(true);
}

void FamilyListSysUI::SetFuncBtnsActive(bool mayJoin) {
  for (const char* button : {"Button_RandomApply", "Button_JoinApply", "Button_CreateFamily"})
    Show(m_root, button, mayJoin);
  Show(m_root, "Button_EnterFamily", !mayJoin);
}

void FamilyListSysUI::SetFamilyList(const List<Ref<FamilyData>>& families, int textWhenEmpty) {
  bool isEmpty = !families.Count();
  Show(m_root, "EmptyTips", isEmpty);
  Show(m_root, "BadgePanel", !isEmpty);
  SetText(m_root, "Label_EmptyTips", Lang(textWhenEmpty));
  int index = 0;
  m_rows.Show(families, [&](FamilyListInfoUI& row, const Ref<FamilyData>& family) {
    // An id of 0 marks a row that was never filled, so each row gets its handler once; the test
    // must come before SetData. The handler reads Id() at the tap, so a reused row stands for the
    // family it shows then.
    if (!row.Id()) AddBtnMsg(row.GetRoot(), {&row, [this, &row] { m_sys->OnSelectFamily(row.Id()); }});
    row.SetData(family, index++);
  });
}

void FamilyListSysUI::SetSelectFamily(std::int64_t family, bool mayApplyToAny, bool mayApply) {
  for (int i = 0; i < m_rows.Count(); ++i) m_rows[i]->SetSelectFamily(family);
  // With no rows on show there is nothing to apply to, whatever the caller says, and a tap then
  // goes to OnWaitForJoinRes. The label below follows mayApply alone.
  m_mayApply = mayApply && m_rows.Count();
  LookUsable(m_root->Find("Button_RandomApply")->Find("Sprite_Background"), mayApplyToAny, "button2");
  LookUsable(m_root->Find("Button_JoinApply")->Find("Sprite_Background"), m_mayApply, "button9");
  SetText(m_root->Find("Button_JoinApply"), "Label_Text", Lang(mayApply ? 748 : 749));
}

void FamilyListSysUI::SetFamilyNotice(const Text& notice) {
  // The word "null_" stands for no notice and is shown as a blank.
  SetText(m_root, "Label_Notice", notice == "null_" ? Text(" ") : notice);
}
void FamilyListSysUI::HideCancelInputBtn() {
  Show(m_root, "Button_Cancel", false);
}
void FamilyListSysUI::ResetSearchInput() {
  m_inputInfo->SetValue("");
}

void FamilyListSysUI::SetCreateFamilyUIActive(bool active) {
  if (active && !m_createFamilyUI) m_createFamilyUI = New<CreateFamilyUI>(m_root, m_sys);
  if (active) return m_createFamilyUI->Show();
  // Closing does nothing if the window was never opened.
  if (m_createFamilyUI) m_createFamilyUI->Enable(false);
}
// Needs the founding window to exist, which holds for calls that begin with its own create button.
void FamilyListSysUI::ShowCheckDialog(int cost, const Text& content, const Callback<>& call) {
  m_createFamilyUI->ShowCheckDialog(cost, content, call);
}
void FamilyListSysUI::ShowCreateFamilySuccess() {
  if (m_createFamilyUI) m_createFamilyUI->ShowSuccess();
}

// --- Founding one.

CreateFamilyUI::CreateFamilyUI(Ref<GameObject> screen, Back<FamilyListSys> sys)
    : UIBase("FamilySys/FamilyListSys/CreateFamilySys", screen),
      m_successUI(PubMethod::GetInstanceGObyPath("FamilySys/FamilyListSys/CreateFamilySuccessUI", m_root)),
      m_checkDialog(PubMethod::GetInstanceGObyPath("FamilySys/FamilyListSys/TextDialogOfFamily", m_root)) {
  auto name = m_root->Find("FamilyName")->FindComponent<TextInput>("Input_Info");
  auto notice = m_root->Find("FamilyNotice")->FindComponent<TextInput>("Input_Info");
  // The fields are filled before the listeners are added below, so filling them isn't noted as
  // something the player typed. The standard notice appears only when no earlier one was left.
  name->SetValue(m_name);
  // "We look for people of the same mind. Let the realm be..."
  notice->SetValue(m_notice.IsAsLeft() ? m_notice.Get() : Lang(10026).Replace("\r", ""));

  // The listener holds a plain pointer: a Ref to the field inside the field's own listener would
  // keep it alive forever.
  name->changes.Add({this, [this, field = name.Get()] { m_name = field->GetValue(); }});
  notice->changes.Add({this, [this, field = notice.Get()] { m_notice = field->GetValue(); }});
  for (const char* button : {"Sprite_Shade", "Button_Close", "Button_Cancel"})
    AddBtnMsg(m_root, button, {this, [this] { Enable(false); }});
  AddBtnMsg(m_root, "Button_Create", {this, [=, this] {
                                        // "Please enter a name"
                                        if (name->GetValue().IsEmpty()) return Toast(718);
                                        sys->OnCreateFamily(name->GetValue(), notice->GetValue());
                                      }});
  for (const char* button : {"Btn_CloseBg", "Btn_Close", "Btn_Left"})
    AddBtnMsg(m_checkDialog, button, {this, [this] { m_checkDialog->SetActive(false); }});
  AddBtnMsg(m_checkDialog, "Btn_Right", {this, [this] {
                                           m_checkDialog->SetActive(false);
                                           // m_call is emptied before it runs, so one yes counts
                                           // once, and a dialog opened during the call can store
                                           // its own callback without losing it.
                                           std::exchange(m_call, nullptr)();
                                         }});
}

void CreateFamilyUI::Enable(bool enable) {
  UIBase::Enable(enable);
  // Forgetting the name marks the window as closed on purpose, so the constructor of the next
  // screen won't reopen it. The notice is kept.
  if (!enable) m_name.Forget();
}

void CreateFamilyUI::Show() {
  Enable(true);
  m_successUI->SetActive(false);
  m_checkDialog->SetActive(false);
  // The price and the player's money are left to ShowPrice.
  Follow(m_root, {this, &CreateFamilyUI::ShowPrice});
}

void CreateFamilyUI::ShowPrice() {
  int cost = static_cast<int>(GameClient::getGlobalVar("GV_Family_CreateNeedMoney"));
  int money = static_cast<int>(GameClient::game_client_->player_->money_);
  SetText(m_root, "Label_CreateCost", Str(cost));
  // With 400 in hand and a cost of 500 the amount is red; from 500 on it isn't.
  SetText(m_root, "Label_CurHave", RedUnless(money >= cost, money));
}

void CreateFamilyUI::ShowCheckDialog(int cost, const Text& content, const Callback<>& call) {
  // Stays stored if the dialog is closed without a yes, and the next dialog replaces it.
  m_call = call;
  m_checkDialog->SetActive(true);
  SetText(m_checkDialog, "Label_Content", content);
  SetText(m_checkDialog, "Label_Cost", Str(cost));
}

void CreateFamilyUI::ShowSuccess() {
  constexpr float seconds = 2;
  Widgets::Show(m_root, "CreateFamilyGo", false);
  m_successUI->SetActive(true);
  // Goes through Enable, so the name of the family just founded is forgotten too.
  m_timer = TimerHelper::SetTimer({this, [this] { Enable(false); }}, seconds);
}
