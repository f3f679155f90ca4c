/*
 * Shows either the player's troops or the past battles in one panel. ShowTeamList and
 * ShowRecordList each hide the other's view, build their own on first use and keep it for later
 * calls, with a text in its place when there is nothing to list. Rows are reused from one list to
 * the next. A replay or tab button hands the manager nothing but an index, so the order of the
 * lists and tabs is part of the contract with it.
 */
#include "game/family/towerwar/fighting/FamilyWarMyTeamInfoPanelUI.h"

#include <algorithm>

#include "abi/FamilyWarRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/battle/formation/FormationHeroInListUI.h"
#include "game/family/towerwar/fighting/FamilyWarFightingMgr.h"
#include "game/native/Client.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// --- A battle of the past. The log names no opponent: every row shows the player.

FamilyWarRecordItemData::FamilyWarRecordItemData(const Ref<FamilyWarBattLogInfo>& log,
                                                 const Ref<SUserPlayer>& player, std::int64_t me) {
  // Without a log or a player the fields keep their defaults, and result stays None.
  if (!log || !player) return;
  playerName = TextLayout::Literal(player->playerName_);
  playerLevel = player->player_level_;
  playerHeadicon = player->headIcon_id_;
  time = getDateTime(static_cast<double>(log->batt_time_));
  // The second player of the log is the defender, the first the attacker; all that follows depends
  // on which of them is me.
  isDefend = log->player_id_2_ == me;
  bool isWon = isDefend ? log->result_ == 0 : log->player_id_1_ == me && log->result_ == 1;
  result = isWon ? EFamilyWarFightResult::Win : EFamilyWarFightResult::Lose;
  score = isDefend ? log->score_2_ : log->score_1_;
}

// Shows only the largest unit, rounded down: 26 hours read as 1 day and 90 minutes as 1 hour.
Text FamilyWarRecordItemData::timeStr() const {
  TimeSpan past = server_time() - time;
  if (past.Days() >= 1) return Str(past.Days(), Lang(976));  // "days ago (behind a number)"
  // "hours ago (behind a number)", "minutes ago (behind a number)"
  return past.Hours() > 0 ? Str(past.Hours(), Lang(975)) : Str(std::max(1, past.Minutes()), Lang(977));
}
// Joins two texts, first the side the player was on, then the outcome. Whatever isn't a Win, None
// included, gets the text of a loss.
Text FamilyWarRecordItemData::resultStr() const {
  return Str(Lang(isDefend ? 978 : 979), Lang(result == EFamilyWarFightResult::Win ? 980 : 981));
}

FamilyWarMyTeamInfoRecordItemUI::FamilyWarMyTeamInfoRecordItemUI(Ref<GameObject> row) : UIBase(row) {}
void FamilyWarMyTeamInfoRecordItemUI::Bind(int index, const Ref<FamilyWarFightingMgr>& callback) {
  // Bind runs again whenever a list is shown, so the button's handler is replaced; adding one each
  // time would let a click reach older indices too.
  VNCommonFunc::ChangeBtnMsg(m_root->Find("Btn_Replay"), {this, [=] { callback->OnReplay(index); }});
}
void FamilyWarMyTeamInfoRecordItemUI::SetData(const Ref<FamilyWarRecordItemData>& data) {
  // Null data leaves the row with what it showed before.
  if (!data) return;
  auto set = [&](const char* label, const Text& text) { Widgets::SetText(m_root, label, text); };
  set("Label_Level", Str(data->playerLevel));
  set("Label_PlayerName", data->playerName);
  set("Label_Time", data->timeStr());
  set("Label_Result", data->resultStr());
  set("Label_Score", Str(data->score));
  m_root->FindComponent<TextureWidget>("Sprite_Role")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialById(data->playerHeadicon));
  m_root->FindComponent<Sprite>("Sprite_Result")
      ->SetSpriteName(data->result == EFamilyWarFightResult::Win ? "judge1" : "judge2");
  PubMethod::ShowPlayerHeadBox(data->playerHeadicon, m_root->FindComponent<Sprite>("Sprite_RoleBG"),
                               m_root->FindComponent<Sprite>("Sprite_LevelBG"), nullptr);
}

// --- The two lists.

void FamilyWarMyTeamInfoInfoUI::Destroy() {
  // The rows are UIs of their own, so they are destroyed one by one before the view that holds
  // them.
  for (const auto& row : m_familyWarTeamItemUIList) row->Destroy();
  m_familyWarTeamItemUIList.Clear();
  UIBase::Destroy();
}

// Expects a list that isn't null, which ShowTeamList sees to. Rows are added when short and hidden
// when left over, never removed: after 5 troops, a list of 2 reuses rows 0 and 1 and hides 2 to 4.
void FamilyWarMyTeamInfoInfoUI::SetTeamList(const List<Ref<FamilyWarFightingTeamData>>& list) {
  auto& rows = m_familyWarTeamItemUIList;
  auto items = m_root->Find("Items");
  while (rows.Count() < list.Count()) {
    auto row = PubMethod::GetInstanceGObyPath("FamilyWar/FamilyWarTeamItem", items);
    // The count before adding is the new row's index, and it stays valid because rows are neither
    // moved nor removed while the view lives.
    rows.Add(New<FamilyWarTeamItemUI>(row, rows.Count(), m_itemCallback));
  }
  for (int i = 0; i < rows.Count(); ++i) {
    rows[i]->Enable(i < list.Count());
    if (i < list.Count()) rows[i]->SetData(list[i], EFamilyWarFightingTeamViewMode::TeamInfo4Me);
  }
  // Comes after the rows were switched on or off, so that the layout works with the final set;
  // then the list scrolls back to its start.
  items->Get<Layout>()->Reposition();
  if (auto view = m_root->First<ScrollView>()) view->ResetPosition();
}

FamilyWarMyTeamInfoRecordUI::FamilyWarMyTeamInfoRecordUI(Ref<GameObject> root,
                                                         Ref<FamilyWarFightingMgr> callback)
    : UIBase(root),
      m_itemCallback(callback),
      m_rows(CellsOf<FamilyWarMyTeamInfoRecordItemUI>(root->Find("Items"),
                                                      "FamilyWar/FamilyWarMyTeamInfo_RecordItem")) {}

// The counter lives in the mutable lambda and starts at 0 with each list, so OnReplay gets the
// record's place in the list shown last.
void FamilyWarMyTeamInfoRecordUI::SetRecordList(const List<Ref<FamilyWarRecordItemData>>& list) {
  m_rows.Show(list, [&, index = 0](FamilyWarMyTeamInfoRecordItemUI& row,
                                   const Ref<FamilyWarRecordItemData>& record) mutable {
    row.Bind(index++, m_itemCallback);
    row.SetData(record);
  });
}

// --- The panel.

FamilyWarMyTeamInfoPanelUI::FamilyWarMyTeamInfoPanelUI(Ref<GameObject> root,
                                                       Ref<FamilyWarFightingMgr> callback,
                                                       Ref<FamilyWarFightingMgr> itemCallback)
    : UIBase(root), m_callback(callback), m_teamitemCallback(itemCallback) {
  VNCommonFunc::AddBtnMsg(root, "Btn_Back", {this, [=] { callback->OnBackFromMyTeam(); }});
  // A tab's index is its place among the children of "ToggleList". Reordering them in the template
  // changes what OnToggle receives and what SetToggle selects.
  for (const auto& tab : root->Find("ToggleList")->Children()) {
    // Taken before the tab is added, so the first one gets 0, and copied into the handler.
    int index = m_toggleArray.Count();
    m_toggleArray.Add(tab->Get<Toggle>());
    VNCommonFunc::AddBtnMsg(tab, {this, [=] { callback->OnToggle(index); }}, VNCommonFunc::Trigger::OnClick,
                            AudioType::TabChange);
  }
}

// Either view may be null, since each is made only when first shown. The exchange clears the field
// before the view is destroyed.
void FamilyWarMyTeamInfoPanelUI::Destroy() {
  if (auto troops = std::exchange(m_familyWarMyTeamInfoInfoUI, nullptr)) troops->Destroy();
  if (auto records = std::exchange(m_familyWarMyTeamInfoRecordUI, nullptr)) records->Destroy();
  UIBase::Destroy();
}

void FamilyWarMyTeamInfoPanelUI::SetToggle(int index) {
  // An index outside the tabs is ignored.
  if (index >= 0 && index < m_toggleArray.Count()) m_toggleArray[index]->SetValue(true);
}

void FamilyWarMyTeamInfoPanelUI::ShowTeamList(const List<Ref<FamilyWarFightingTeamData>>& list) {
  // A null list is treated like an empty one.
  bool hasAny = list && list.Count();
  ShowNothing(!hasAny, Lang(1004));  // "No troops are stationed"
  if (m_familyWarMyTeamInfoRecordUI) m_familyWarMyTeamInfoRecordUI->Enable(false);
  // The view is made even for an empty list and then disabled right away, so later calls find it.
  if (!m_familyWarMyTeamInfoInfoUI) {
    m_familyWarMyTeamInfoInfoUI = New<FamilyWarMyTeamInfoInfoUI>(
        PubMethod::GetInstanceGObyPath("FamilyWar/FamilyWarMyTeamInfo_Info", m_root), m_teamitemCallback);
  }
  m_familyWarMyTeamInfoInfoUI->Enable(hasAny);
  if (hasAny) m_familyWarMyTeamInfoInfoUI->SetTeamList(list);
}

void FamilyWarMyTeamInfoPanelUI::ShowRecordList(const List<Ref<FamilyWarRecordItemData>>& list) {
  bool hasAny = list && list.Count();
  ShowNothing(!hasAny, Lang(1005));  // "No battles yet"
  // The troops' view is only hidden, so its rows are still there when the player goes back to that
  // tab.
  if (m_familyWarMyTeamInfoInfoUI) m_familyWarMyTeamInfoInfoUI->Enable(false);
  if (!m_familyWarMyTeamInfoRecordUI) {
    // The records report to m_callback, while the troops' rows report to m_teamitemCallback.
    m_familyWarMyTeamInfoRecordUI = New<FamilyWarMyTeamInfoRecordUI>(
        PubMethod::GetInstanceGObyPath("FamilyWar/FamilyWarMyTeamInfo_Record", m_root), m_callback);
  }
  m_familyWarMyTeamInfoRecordUI->Enable(hasAny);
  if (hasAny) m_familyWarMyTeamInfoRecordUI->SetRecordList(list);
}

void FamilyWarMyTeamInfoPanelUI::ShowNothing(bool show, const Text& text) {
  m_root->Find("Nothing")->SetActive(show);
  // The label keeps its old text while hidden, so a text must come with every call that shows it.
  if (show) Widgets::SetText(m_root, "Label_Nothing", text);
}
void FamilyWarMyTeamInfoPanelUI::SetMyScore(int score) {
  Widgets::SetText(m_root, "Label_Score", Str(score));
}
void FamilyWarMyTeamInfoPanelUI::SetFamilyScore(int score) {
  Widgets::SetText(m_root, "Label_FamilyScore", Str(score));
}
void FamilyWarMyTeamInfoPanelUI::SetFamilyTower(int count) {
  Widgets::SetText(m_root, "Label_FamilyTower", Str(count));
}
