/*
 * Lists the rewards a draw can bring, spread over pages that follow from the rewards themselves,
 * and rebuilds one shared table whenever another page is chosen. showUI keeps the reward map and
 * the window; MakePages finds the pages through KindOf and NameOf, and ShowPages then opens each
 * once to measure it. ShowPage sets m_curType before it adds sections, since AddSection filters by
 * it. ExitSys drops the window and what belongs to it, after which showUI can open it again.
 */
#include "game/items/draws/ShowRewardCardPanel.h"

#include "abi/BattleEnums.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Table.h"
#include "engine/ui/Toggle.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/items/draws/LotteryCardRewardMap.h"
#include "game/items/soulbox/SoulBoxShowItem.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/FitsRows.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

// The count plays no part: 5 and 10 of the same thing are equal.
bool AreSame(const Ref<PlayerReward>& one, const Ref<PlayerReward>& other) {
  return one->reward_id_ == other->reward_id_ && one->reward_type_ == other->reward_type_;
}

// The last of equal ones stays.
List<Ref<PlayerReward>> WithoutRepeated(const List<Ref<PlayerReward>>& rewards) {
  // Going backwards and inserting in front keeps the order of those that stay: A B A C becomes B A
  // C. The list is a new one, so the rewards passed in aren't changed.
  auto rest = List<Ref<PlayerReward>>::New();
  for (int i = rewards.Count() - 1; i >= 0; --i) {
    if (rest.FindIndex([&](auto& later) { return AreSame(later, rewards[i]); }) < 0)
      rest.Insert(0, rewards[i]);
  }
  return rest;
}

}  // namespace

// When classified, a hero's page number is his attack type itself, so attack types share one range
// of numbers with `things` and `heroes` and must differ from both. A card without a config row
// gives 0.
int ShowRewardCardPanel::KindOf(const PlayerReward& reward, bool cardClassify) {
  if (reward.reward_type_ != ERewardType_Card) return things;
  if (!cardClassify) return heroes;
  auto hero = getCardData(reward.reward_id_);
  return hero ? hero->attack_type_ : 0;
}

Text ShowRewardCardPanel::NameOf(int page, bool cardClassify) {
  switch (page) {
    case ECardAttackType_Tank:
      return Lang(1764);  // "Shields"
    case ECardAttackType_BanRou:
      return Lang(1765);  // "Fighters"
    case ECardAttackType_AD:
      return Lang(1766);  // "Lancers and archers"
    case ECardAttackType_AP:
      return Lang(1767);  // "Mages"
    case ECardAttackType_FuZhu:
      return Lang(1768);  // "Healers"
    case heroes:
      return Lang(1770);  // "Heroes"
    case things:
      return Lang(cardClassify ? 1773 : 1771);
    default:
      // The empty name is a signal: MakePages leaves out a kind that has none.
      return "";  // has no page
  }
}

void ShowRewardCardPanel::showUI(ShowRewardPanelType type, bool cardClassify) {
  if (m_go) return;
  m_showType = type;
  m_cardClassify = cardClassify;
  m_rewardMap = VNLocalDataManager::GetLocalDataMap<LotteryCardRewardMap>();
  // m_go is still null here, so a later call can try again.
  if (!m_rewardMap) return;
  m_go = PubMethod::OnScreen("LotteryCardSys/LotteryCardRewardPanel");
  m_scrollTable = m_go->Find("ScrollTable");
  AddBtnMsg(m_go, "Btn_Close", {this, [this](Ref<GameObject>) { ExitSys(); }});
  m_go->SetActive(true);
  MakePages();
}

void ShowRewardCardPanel::ExitSys() {
  m_allItemUIList.Clear();
  m_scrollTable = nullptr;
  m_rewardMap = nullptr;
  // m_go is null before the window is destroyed, so a second call does nothing.
  if (m_go) std::exchange(m_go, nullptr)->Destroy();
}

// In the order in which the rewards ask for them; the first reward's page opens.
void ShowRewardCardPanel::MakePages() {
  auto pages = List<int>::New();
  for (auto reward : m_rewardMap->GetItems(m_showType)) {
    int page = KindOf(*reward, m_cardClassify);
    // Rewards of kinds 6, 1, 6, 2 give the pages 6, 1, 2, as long as each has a name.
    if (!pages.Contains(page) && !NameOf(page, m_cardClassify).IsEmpty()) pages.Add(page);
  }
  auto grid = GetComponentByName<Grid>(m_go, "Btn_Toggers");
  grid->Owner()->SetActive(pages.Count() > 1);
  if (pages.Count() < 2) FillPlaceOfPages();
  for (int i = 0; i < grid->Owner()->ChildCount(); ++i) {
    auto button = grid->Owner()->Child(i);
    // The window brings its own buttons; those past the last page are hidden and get no text or
    // handler.
    button->SetActive(i < pages.Count());
    if (i >= pages.Count()) continue;
    button->Get<Toggle>()->SetValue(i == 0);
    Text name = NameOf(pages[i], m_cardClassify);
    for (const char* label : {"Label_name1", "Label_name2"}) {
      Widgets::SetText(button, label, name);
    }
    // The page is captured by value, because the list of pages is gone by the time somebody
    // presses. A press on the page already open doesn't rebuild it.
    AddBtnMsg(button, {this, [this, page = pages[i]](Ref<GameObject>) {
                         if (page != m_curType) ShowPage(page);
                       }});
  }
  grid->Reposition();
  ShowPages(pages);
}

// The window is as high as the fullest of them needs; the first one stays.
void ShowRewardCardPanel::ShowPages(const List<int>& pages) {
  auto view = m_scrollTable->InParents<ScrollView>();
  float highest = 0;
  // Backwards, so that page 0 is filled last and stays open, which matches the toggle set in
  // MakePages. Heights of 300, 420 and 180 keep room for 420. Without pages nothing is shown and
  // the height is 0.
  for (int i = pages.Count() - 1; i >= 0; --i) {
    ShowPage(pages[i]);
    highest = std::max(highest, view->GetContentBounds().Size().y);
  }
  m_go->Get<FitsRows>()->KeepRoomFor(highest);
}

// Where there is nothing to choose, the list reaches up to the title.
void ShowRewardCardPanel::FillPlaceOfPages() {
  constexpr float more = 60;
  auto list = m_scrollTable->InParents<Panel>();
  // This adds to the present size, so it may run only once for a window. A height of h + 60 around
  // a centre at 30 reaches from -h/2 to h/2 + 60: the lower edge is where a centre at 0 had it.
  list->SetClipSize(list->GetClipSize() + Vec2{0, more});
  list->SetClipCentre({0, more / 2});
}

void ShowRewardCardPanel::ShowPage(int page) {
  m_curType = page;
  // The old sections must be gone before the new ones are laid out, since the child count below
  // decides how a single section is placed.
  for (auto section : m_scrollTable->Children()) section->DestroyNow();
  m_allItemUIList.Clear();
  auto rewards = m_rewardMap->GetAllUnlockLevelItemByType(m_showType);
  auto levels = rewards.Keys();
  levels.Sort();
  auto open = Rewards::New();
  for (int level : levels) {
    // At player level 30, rewards of levels 10 and 30 go together into the open section, in order
    // of level, while those of level 40 get their own below.
    if (level <= game_client_->player_->player_level_) open.AddRange(rewards[level]);
  }
  AddSection(0, open);
  for (int level : levels) {
    if (level > game_client_->player_->player_level_) AddSection(level, rewards[level]);
  }
  if (m_scrollTable->ChildCount() == 1) {  // a few things alone stand below the middle of the title
    auto grid = m_scrollTable->First<Grid>();
    grid->SetFromEdge(false);
    grid->Reposition();
  }
  m_scrollTable->Get<Table>()->Reposition();
  if (auto view = m_scrollTable->InParents<ScrollView>()) view->ResetPosition();
}

// Of a level that is still to come, or, as level 0, all that is open.
void ShowRewardCardPanel::AddSection(int level, Rewards rewards) {
  // Repeats are dropped within one section only, so a thing that is open and also belongs to a
  // later level is shown in both.
  rewards = WithoutRepeated(rewards).FindAll(
      [&](const Ref<PlayerReward>& reward) { return KindOf(*reward, m_cardClassify) == m_curType; });
  // An empty section is never made, so the table's child count is the number of filled ones.
  if (!rewards.Count()) return;
  auto section = PubMethod::GetInstanceGObyPath("LotteryCardSys/Sprite_UnlockLevel", m_scrollTable);
  section->SetName(Str(level));
  Widgets::Show(section, "Sprite_LineBg", level > 0);
  // "Opens at your Lv.{0}"
  Widgets::SetText(section, "Label_UnlockLevel", level > 0 ? Lang(1774, {level}) : Text(""));
  auto grid = GetComponentByName<Grid>(section, "LotteryRewardEquipList");
  constexpr float title = 36;
  // The open section has no line or title, so its grid moves up into their room.
  if (!level) grid->Owner()->SetLocalPosition(grid->Owner()->LocalPosition() + Vec3{0, title, 0});
  for (auto reward : rewards) {
    auto item = New<SoulBoxShowItem>(grid->Owner());
    item->setData(SoulBoxShowItem::DataOf(reward, ""));
    m_allItemUIList.Add(item);
  }
  grid->Reposition();
}
