/*
 * Draws the window of the power race from what its manager hands in, and passes clicks on tabs and
 * buttons back to it. The constructor builds the panels and wires them. ChangeTab then picks the
 * page and fills those that need nothing but config, while goals and ranking come in through
 * RefreshFightRewardState and ShowRanking. Both sides share m_tab: goal states are drawn just
 * while the goals' tab is chosen, so ChangeTab has to run before the states are handed in.
 * Collecting a goal bypasses the manager and goes out as a command.
 */
#include "game/activities/race/FightRankDialogUI.h"

#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Numbers.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/HeroFigure.h"
#include "game/native/config/ActivityData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;
using Type = EFightRankDialogType;

namespace {

// None is left out on purpose: for each entry here the constructor looks up a toggle in the
// window, and None stands for no page at all.
constexpr Type tabs[] = {Type::FightReward, Type::ActivityReward, Type::FightRank, Type::Introduce,
                         Type::Rule};

// Places 1 to 3 get a medal and the others a number: place 2 shows the sprite ranking_no2, place 4
// hides the medal and shows the label "4". Both widgets are switched on each call, because a row
// may have shown another place before.
void ShowPlace(const Ref<GameObject>& row, int place) {
  bool isMedal = place >= 1 && place <= 3;
  auto medal = GetComponentByName<Sprite>(row, "Sprite_Rank");
  medal->Owner()->SetActive(isMedal);
  if (isMedal) medal->SetSpriteName(Str("ranking_no", place));
  row->Find("Label_Rank")->SetActive(!isMedal);
  Widgets::SetText(row, "Label_Rank", Str(place));
}

}  // namespace

// --- A place.

FightRankRewardActivity::FightRankRewardActivity(Ref<GameObject> row)
    : m_row(row), m_rewards(row->Find("ItemGrid")) {}

// The reward comes from config by place alone, so this page needs no word from the server.
void FightRankRewardActivity::Show(int place) {
  ShowPlace(m_row, place);
  m_rewards.Show(getFightRankReward(OfPlace, place));
}

void FightRankRankInfoBox::Show(const Ref<SBillBoardData>& player) {
  ShowPlace(m_row, player->sort_index);
  Widgets::SetName(m_row, "Label_Name", player->playerName_);
  Widgets::SetText(m_row, "Label_Level", Str(player->player_level));
  Widgets::SetText(m_row, "Label_FightNum", Str(player->billboard_prop1_));
}

// --- The window.

FightRankDialogUI::FightRankDialogUI(Back<FightRankDialogMgr> manager)
    : m_manager(manager),
      m_root(PubMethod::OnScreen("FightRankDialog/FightRankDialog")),
      m_goals(m_root->Find("Panel_Goals"), PubMethod::Template("FightRankDialog/RewardItem_Fight")),
      m_places(m_root->Find("Panel_Places"), PubMethod::Template("FightRankDialog/RewardItem_Activity")),
      m_ranking(m_root->Find("Panel_RankInfo"), PubMethod::Template("FightRankDialog/RankInfoBox")) {
  // The handlers go through m_manager when clicked, so the manager decides what a click leads to
  // and this class keeps no rules of its own.
  AddBtnMsg(m_root, "Btn_Close", {this, [this](Ref<GameObject>) { m_manager->OnClose(); }});
  AddBtnMsg(m_root, "Btn_Detail", {this, [this](Ref<GameObject>) { m_manager->OnDetail(); }});
  for (Type type : tabs) {
    auto row = getFightRankConfig(Str(type));
    Widgets::SetText(Tab(type), "Label", row ? row->name_ : "");
    // The type is captured by value, since the loop variable is gone by the time of the click.
    AddBtnMsg(Tab(type), {this, [this, type](Ref<GameObject>) { m_manager->ChangeTab(type); }},
              Trigger::OnClick, AudioType::TabChange);
    ShowRedTips(type, false);
  }
  // Blanks both labels, so that the texts of the template don't show before the manager has real
  // values.
  RefreshBottom("", "");
}

// The fields are emptied before the objects are destroyed, so a second call finds nothing to do.
// The hero is a separate object beside the window and has to be destroyed as well.
void FightRankDialogUI::Destroy() {
  if (m_hero) std::exchange(m_hero, nullptr)->Destroy();
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

// The widget's name is made from the enum's name, so FightReward leads to Toggle_FightReward.
// Renaming an enum value therefore breaks the lookup in the window.
Ref<GameObject> FightRankDialogUI::Tab(Type type) const {
  return m_root->Find(Str("Toggle_", type).View());
}

void FightRankDialogUI::ShowRedTips(Type type, bool show) {
  Tab(type)->Find("Sprite_RedTips")->SetActive(show);
}
void FightRankDialogUI::RefreshBottom(const ::Text& power, const ::Text& place) {
  Widgets::SetText(m_root, "Label_MyFightNum", power);
  Widgets::SetText(m_root, "Label_MyFightRank", place);
}
void FightRankDialogUI::RefreshLeftTime(int secondsLeft) {
  Widgets::SetText(m_root, "Label_LeftTime", PubMethod::TimeLeft(secondsLeft));
}

// Sets every panel on or off from the type alone, so it doesn't matter which page was open before.
// Goals and places share Tab_Rewards and differ in the inner panel.
void FightRankDialogUI::ChangeTab(Type type) {
  m_tab = type;
  Tab(type)->Get<Toggle>()->SetValue(true);
  bool isReward = type == Type::FightReward || type == Type::ActivityReward;
  m_root->Find("Tab_Rewards")->SetActive(isReward);
  m_root->Find("Panel_Goals")->SetActive(type == Type::FightReward);
  m_root->Find("Panel_Places")->SetActive(type == Type::ActivityReward);
  m_root->Find("Tab_Rank")->SetActive(type == Type::FightRank);
  m_root->Find("Tab_Introduce")->SetActive(type == Type::Introduce);
  m_root->Find("Tab_Rule")->SetActive(type == Type::Rule);
  m_root->Find("Bottom")->SetActive(type != Type::Introduce && type != Type::Rule);

  auto row = getFightRankConfig(Str(type));
  ::Text about = row ? row->info_ : "";
  if (isReward) Widgets::SetText(m_root->Find("Tab_Rewards"), "Label_Desc", about);
  // Config keeps the rules in one line with # for a line break, so "a#b" becomes two lines.
  if (type == Type::Rule) Widgets::SetText(m_root->Find("Tab_Rule"), "Label_Desc", about.Replace("#", "\n"));
  // For this tab the config text isn't prose but the number of a card. Text that doesn't parse
  // gives 0.
  if (type == Type::Introduce) ShowHero(ParseInt32(about).value_or(0));
  if (type != Type::ActivityReward) return;
  constexpr int places = 10;
  auto numbers = List<int>::New();
  for (int place = 1; place <= places; ++place) numbers.Add(place);
  m_places.Show(numbers);
}

void FightRankDialogUI::ShowRanking(const List<Ref<SBillBoardData>>& players) {
  m_ranking.Show(players);
}

// Does nothing on another tab or while the states are none. The keys of the map are the goals, and
// each one serves as row, as key to its reward and as argument of the command that collects it.
void FightRankDialogUI::RefreshFightRewardState(const Map<std::int32_t, std::uint8_t>& states) {
  if (m_tab != Type::FightReward || !states) return;
  m_goals.Update(states.Keys(), [&](GoalRow& row, int goal) {
    row.Show(Str(Lang(1247), " ", goal), getFightRankReward(OfGoal, goal));  // "Power to reach (before a..."
    // The server's numbers are cast as they are, so RewardState::Code must keep 0 for open, 1 for
    // reached and 2 for taken.
    row.SetState(static_cast<RewardState::Code>(states[goal]));
    row.WhenCollected({this, [goal] { VornCore::HandleGMCmd(Str("fightRankReward ", goal)); }});
  });
}

// A hero worth having, with the first two of the skills that it fights with.
void FightRankDialogUI::ShowHero(int cardId) {
  auto hero = game_client_->card_bag_->getGameCard(cardId);
  if (!hero) return;
  auto page = m_root->Find("Tab_Introduce");
  Widgets::SetText(page, "Label_HeroName", hero->card_data_->cardName_);
  // The figure is made on the first visit to the page and used again later; Destroy takes it down.
  if (!m_hero) m_hero = New<HeroFigure>("Texture_Hero");
  m_hero->Show(hero);
  GetComponentByName<TextureWidget>(page, "Texture_Hero")->SetMainTexture(m_hero->GetPicture());
  Widgets::SetText(page, "Label_SimpleInfo", hero->card_data_->cardDesc_);
  int slot = 0;
  for (auto [id, skill] : hero->official_rank_skill_) {
    const SSkillData& data = *skill->skill_data_;
    // Passive skills are passed over without using up a slot. With passive, active, active, active
    // the second and third skills fill slots 0 and 1, and the fourth is skipped.
    if (data.isActive_ != 1 || slot == 2) continue;
    Widgets::SetText(page, Str("Label_Skill", slot, "Name").CStr(), data.skillName_);
    Widgets::SetText(page, Str("Label_Skill", slot, "Desc").CStr(), data.skill_short_desc_);
    Widgets::SetText(page, Str("Label_Skill", slot, "About").CStr(), data.getSkillDesc(Me(), cardId));
    auto icon = GetComponentByName<TextureWidget>(page, Str("Sprite_Skill", slot));
    if (icon) icon->SetMaterial(PubMethod::GetSkillIcon(data.skillIcon_));
    ++slot;
  }
}
