/*
 * Draws one applicant as a row and, for the leader, opens a small menu beside it to accept or
 * reject. A touch on the row makes an ApplicatePanel, hands it the row and marks the row as
 * chosen. Each of the panel's buttons ends in its OnDestroy, which takes the mark off again. The
 * answer goes out as a text command with the applicant's id.
 */
#include "game/pve/team/ApplicateItemUI.h"

#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/pve/team/MyTeamSysUI.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace VNCommonFunc;

namespace {

const Theme::Names applicantNames{{"duiwu_setting_1", "Row"}, {"duiwu_setting_2", "Row_Chosen"}};

}  // namespace

ApplicateItemUI::ApplicateItemUI(Ref<GameObject> go, Ref<GameClient::KTeamPartner_Pack> data)
    : m_gameObject(go), m_data(data) {
  AddBtnMsg(go, {this, &ApplicateItemUI::buttonClick});
  go->SetActive(false);
}

void ApplicateItemUI::Show() {
  m_gameObject->SetActive(true);
  ShowPlayer(m_gameObject, {m_data->head_icon_, m_data->playerName_, m_data->lev_, m_data->vip_});
  SetDigits(m_gameObject, "FightLabel", m_data->fight_ability_);
  Widgets::SetName(m_gameObject, "LegionnameLabel", m_data->familyName_);
  m_gameObject->Find("friend")->SetActive(PubMethod::IsFriend(m_data->playerName_));
}

void ApplicateItemUI::ChangeItemType(bool isSelected) {
  // The panel keeps its row while the list may be drawn anew, so the row's object can be gone by
  // the time the mark is taken off.
  auto background = m_gameObject ? m_gameObject->FindComponent<Sprite>("bg") : nullptr;
  if (background) background->SetSpriteName(isSelected ? "duiwu_setting_2" : "duiwu_setting_1");
}

void ApplicateItemUI::buttonClick(Ref<GameObject>) {
  auto team = TeamSysMgr::GetInstance();
  if (!team->IsLeader()) return;
  New<ApplicatePanel>(team->MyTeamUI->OpenWindow("ApplicatePanel"), m_data->p_id_)
      ->Show(m_gameObject->Position(), Ref<ApplicateItemUI>(this));
  ChangeItemType(true);
}

// --- The answer.

ApplicatePanel::ApplicatePanel(Ref<GameObject> go, std::int64_t p_id) : m_gameObject(go), m_playerId(p_id) {
  AddBtnMsg(go, "Collider", {this, [this](Ref<GameObject>) { OnDestroy(); }});
  AddBtnMsg(go, "Btn_Ok", {this, &ApplicatePanel::OnOk});
  AddBtnMsg(go, "Btn_No", {this, [this](Ref<GameObject>) { Answer("team_reject_applier "); }});
}

void ApplicatePanel::Show(Vec3 position, Ref<ApplicateItemUI> row) {
  m_itemUI = row;
  constexpr float oneRow = 104, lowest = -152;  // below it lies what refuses them all
  auto menu = m_gameObject->Find("Pos");
  menu->SetPosition(position);
  Vec3 at = menu->LocalPosition();
  // The limit is local to the panel, so this waits until the menu stands on the row. From 0 it
  // goes down to -104; from -100 it would land at -204, below -152, so it goes up to 4 instead.
  at.y += at.y - oneRow < lowest ? oneRow : -oneRow;
  menu->SetLocalPosition(at);
}

void ApplicatePanel::OnOk(Ref<GameObject>) {
  auto members = VornCore::GetInstance()->team_members_;
  // No list counts as room left. The verb ends in a space because Answer puts the id directly
  // behind it.
  if (!members || members.Count() < membersOfTeam) return Answer("team_join_accept ");
  Toast(3190);  // "The team is full"
  OnDestroy();
}

void ApplicatePanel::Answer(const char* verb) {
  VornCore::HandleGMCmd(Str(verb, m_playerId));
  OnDestroy();
}

void ApplicatePanel::OnDestroy() {
  m_itemUI->ChangeItemType(false);
  Destroy(m_gameObject);
}
