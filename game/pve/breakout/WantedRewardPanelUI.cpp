/*
 * Fills one panel in three ways: rewards for deeds, the box rewards of one city, or rows about
 * members. Both kinds of reward go through ShowRows, which remembers the rows and has the cell
 * pool hand each one to a WantedRewardItemUI. Member rows skip the pool and are made from a
 * template. Taking a reward, singly or all at once, ends in a call to the IBarbarianbreakout given
 * to the constructor. The city's number has to be set before the rows are shown, because each
 * row's claim copies it.
 */
#include "game/pve/breakout/WantedRewardPanelUI.h"

#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;
using Row = RewardPreviewItemData;

namespace {

const Theme::Names wantedNames{{"kelingqu_neihuan", "Btn_Get"}};

// The whole row is the button. Its click keeps a copy of the player's number only, so it doesn't
// hold on to the member's record.
void ShowMember(const Ref<GameObject>& row, const Ref<MemberPlanItemData>& member) {
  Widgets::SetName(row, "NameLabel", member->userName);
  Widgets::SetText(row, "Label_LeadLevel", Str(member->Level));
  Widgets::SetText(row, "FightLabel", Str(member->fight));
  Widgets::SetText(row, "CountLabel", Str(member->cityCount, "/10"));
  row->FindComponent<TextureWidget>("Texture_LeadIcon")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialById(member->iconId));
  PubMethod::ShowPlayerHeadBox(member->iconId, row->FindComponent<Sprite>("Sprite_BackGroundQuality"),
                               row->FindComponent<Sprite>("Sprite_level"),
                               row->FindComponent<Sprite>("Sprite_VipBg"));
  int vip = member->vipLv;
  // One sprite for each digit: level 7 gives "vip_7" and an empty second name, level 12 gives
  // "vip_1" and "vip_2".
  row->FindComponent<Sprite>("Sprite_Vip1")->SetSpriteName(Str("vip_", vip < 10 ? vip : vip / 10 % 10));
  row->FindComponent<Sprite>("Sprite_Vip2")->SetSpriteName(vip < 10 ? Text("") : Str("vip_", vip % 10));
  AddBtnMsg(
      row, {row.Get(), [id = member->player_dbid] { PublicDialogSys::GetInstance()->ShowLineupDialog(id); }});
}

}  // namespace

// --- A reward.

WantedRewardItemUI::WantedRewardItemUI(Ref<GameObject> row) : m_root(row), m_rewards(row->Find("Grid")) {
  // Bound once for the life of the row. The handler looks up m_claim at the click, so Show can
  // give the row other data without binding the button again.
  AddBtnMsg(row, "Btn", {this, [this] { m_claim(); }});
}

void WantedRewardItemUI::Show(const Ref<Row>& data, bool isBox, int cityID,
                              const Ref<IBarbarianbreakout>& callBack) {
  // "Battle", ": its chest"
  Widgets::SetText(m_root, "TitleLabel1", isBox ? Str(Lang(176), data->index, Lang(177)) : Text(""));
  Widgets::SetText(m_root, "TitleLabel2", isBox ? Text("") : data->desc);
  // Progress beyond the goal is cut off: 7 of 5 reads "5/5".
  Widgets::SetText(m_root, "TitleLabel3", Str(std::min(data->now, data->max), "/", data->max));
  // A record may come without a list of rewards; the icons then get an empty list instead of none.
  m_rewards.Show(data->rewards ? data->rewards : List<Ref<GameClient::PlayerReward>>::New());
  m_root->Find("go")->SetActive(data->type == BreakoutResult::Ready);
  // A state other than Taken or Ready counts as not reached yet.
  m_root->FindComponent<Sprite>("Btn")->SetSpriteName(data->type == BreakoutResult::Taken ? "yilingqu"
                                                      : data->type == BreakoutResult::Ready
                                                          ? "kelingqu_neihuan"
                                                          : "weidacheng");
  // The lambda copies its references, so the record and the receiver stay alive as long as the
  // claim does. The state is read at the click, not when the row is shown: a record that is no
  // longer Ready by then claims nothing.
  m_claim = {this, [=] {
               if (data->type != BreakoutResult::Ready) return;
               int kind = isBox ? IBarbarianbreakout::OfStage : IBarbarianbreakout::OfDeed;
               callBack->GetBoxReward(data->id, data->rewards, kind, cityID);
             }};
}

// --- The panel.

WantedRewardPanelUI::WantedRewardPanelUI(Ref<GameObject> panel, bool isBox, Ref<IBarbarianbreakout> callBack)
    : m_root(panel),
      m_isBox(isBox),
      m_callBack(callBack),
      m_rowUis(CellsOf<WantedRewardItemUI>(panel->Find("ListGrid"), "BarbarianbreakoutSys/BoxRewardItem")) {
  AddBtnMsg(panel, "Btn_Close", {this, [this] { OnDestroy(); }});
  // Only the panel for boxes binds Btn_OneKey; a panel for deeds or members leaves before it.
  if (!isBox) return;
  AddBtnMsg(panel, "Btn_OneKey", {this, [this] { OneKey(); }});
}

void WantedRewardPanelUI::ShowRows(const RewardRows& rows) {
  // Kept for OneKey, which goes through the same rows later.
  m_rows = rows;
  m_rowUis.Update(rows, [this](WantedRewardItemUI& row, const Ref<Row>& data) {
    row.Show(data, m_isBox, m_cityID, m_callBack);
  });
}

void WantedRewardPanelUI::ShowWanteUI(const RewardRows& rows) {
  Widgets::SetText(m_root, "TitleLabel", Lang(173));  // "Rewards for deeds"
  ShowRows(rows);
}

void WantedRewardPanelUI::ShowBoxRewardUI(const RewardRows& rows, int cityId) {
  // Must come before ShowRows, which passes m_cityID on to every row.
  m_cityID = cityId;
  ShowRows(rows);
  bool isReady =
      static_cast<bool>(rows.Find([](const Ref<Row>& row) { return row->type == BreakoutResult::Ready; }));
  // This sets the look for the rows as they are now; OneKey checks the states again when it runs.
  LookUsable(m_root->Find("Btn_OneKey"), isReady);
}

// Joins the rewards of all Ready rows into one list, so two rows with 2 and 3 rewards send 5
// entries in a single call. Rows in other states are passed over, and if none is Ready, nothing is
// sent.
void WantedRewardPanelUI::OneKey() {
  auto rewards = IBarbarianbreakout::Rewards::New();
  bool isReady = false;
  for (const auto& row : m_rows) {
    if (row->type != BreakoutResult::Ready) continue;
    isReady = true;
    rewards.AddRange(row->rewards);
  }
  if (!isReady) return Toast(175);  // "There is no reward to take"
  m_callBack->GetBoxRewardOneKey(m_cityID, rewards);
}

// Each call adds its rows.
void WantedRewardPanelUI::ShowMemberPlanUI(const List<Ref<MemberPlanItemData>>& members) {
  Widgets::SetText(m_root, "TitleLabel", Lang(174));  // "How the members fare"
  auto list = m_root->Find("ListGrid");
  for (const auto& member : members)
    ShowMember(PubMethod::GetInstanceGObyPath("BarbarianbreakoutSys/MemberPlanItem", list), member);
  // Once, after the last row is in, so that the layout counts them all.
  list->Get<Layout>()->Reposition();
}

// The root is cleared before it is destroyed. A second call finds none and does nothing, and
// GetRoot gives none from then on.
void WantedRewardPanelUI::OnDestroy() {
  if (auto root = std::exchange(m_root, nullptr)) ::Destroy(root);
}
