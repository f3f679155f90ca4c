/*
 * Draws the fishing contest's screen, its rod panel, its ranking and its rod shop, while the
 * TimeLimitedFishingSys that owns it decides what happens. Button presses go out as events, and
 * the owner answers by calling Reset, RefreshBuyRodDialog, ShowRankPanel and the like with the
 * values to show. Init has to come first, since the rod panel and the contest data that the other
 * methods use are set there. The shop dialog and the ranking are built when first asked for and
 * then kept for later openings.
 */
#include "game/minigames/fishing/TimeLimitedFishingSysUI.h"

#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/native/Client.h"
#include "game/native/config/MiniGameData.h"
#include "game/native/model/GameItemBag.h"
#include "game/social/rankings/RankingSysPredefine.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/BuyMultiDialog.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;
using Widgets::SetText;

static const Theme::Names names{{"congratulations", "=釣れた！"},
                                {"miss", "=逃げられた"},
                                {"40900", "shrimp"},
                                {"40901", "puffer"},
                                {"40902", "octopus"}};

// --- Rods.

TimeLimitedFishingRodPanel::TimeLimitedFishingRodPanel(Ref<GameObject> panel,
                                                       const TimeLimitedFishingData& data)
    : UIBase(panel), m_rods{data.rods[0].rodId, data.rods[1].rodId} {
  // Index 0 is the left rod and 1 the right one. An id of 0 stands for no rod: nothing is looked
  // up for it and its icon isn't filled.
  for (int i = 0; i < 2; ++i) {
    auto icon = New<ItemNormalUI>(panel->Find(i ? "Item_Right" : "Item_Left"));
    if (auto item = m_rods[i] ? PubMethod::GetItemNormalData(m_rods[i]) : nullptr) icon->Show(item);
    icon->nameAndCountShow(false);
    icon->HideParticleGo();
  }
  RefreshUI();
}

void TimeLimitedFishingRodPanel::RefreshUI() {
  auto bag = game_client_->item_bag_;
  for (int i = 0; i < 2; ++i) {
    // A missing rod counts as 0, without asking the bag for id 0.
    int count = m_rods[i] ? bag->getItemCount(m_rods[i]) : 0;
    SetText(m_root, i ? "Label_OwnRod_Right" : "Label_OwnRod_Left", Str(count));
  }
}

// One rod of either kind is enough. The id is tested before the count, so an empty entry can't
// match whatever the bag says of item 0.
bool TimeLimitedFishingRodPanel::HasRod() const {
  auto bag = game_client_->item_bag_;
  return std::ranges::any_of(m_rods, [&](int rod) { return rod && bag->getItemCount(rod) > 0; });
}

// --- The ranking.

TimeLimitedFishingRankItem::TimeLimitedFishingRankItem(Ref<GameObject> row)
    : UIBase(row), m_reward(New<ItemNormalUI>(row->Find("RewardItemPrefab"))) {
  ShowTipsWhileHeld(m_reward, row);
}

// Shows a place that nobody holds: its number and reward, without a player. Show and SetItemData
// set the same three switches, so a row that changes from one kind to the other keeps nothing of
// the last.
void TimeLimitedFishingRankItem::Show(int rank) {
  Widgets::Show(m_root, "HaveRankInfo", false);
  Widgets::Show(m_root, "Sprite_Self", false);
  Widgets::Show(m_root, "EmptySlot", true);
  RankingSysPredefine::ShowRank(m_root, rank, "");
  ShowRewardInfo(rank);
}

void TimeLimitedFishingRankItem::SetItemData(const TimeLimitedFishingRankItemData& data) {
  constexpr int unranked = 2846, level = 2848;
  Widgets::Show(m_root, "HaveRankInfo", true);
  Widgets::Show(m_root, "EmptySlot", false);
  // Marks the player's own row, found by id because names needn't differ.
  Widgets::Show(m_root, "Sprite_Self", data.m_ID == game_client_->player_->playerID_);
  RankingSysPredefine::ShowRank(m_root, data.m_ranking, Lang(unranked));
  Widgets::SetName(m_root, "Lable_PlayerName", data.m_name);
  SetText(m_root, "Label_PlayerLevel", Lang(level, {data.m_level}));
  // The labels count from 1 and the array from 0, so fish[0] goes to Label_Fish1Count.
  for (int i = 0; i < 3; ++i) SetText(m_root, Str("Label_Fish", i + 1, "Count").View(), Str(data.fish[i]));
  for (const char* name : {"Label_Rank", "Lable_PlayerName", "Label_PlayerLevel", "Label_Fish1Count",
                           "Label_Fish2Count", "Label_Fish3Count"})
    m_root->FindComponent<Label>(name)->SetColor(RankingSysPredefine::RankColor(data.m_ranking));
  ShowRewardInfo(data.m_ranking);
}

// Finds the reward by rank in the config table. A rank without a row there hides the item, so the
// box is switched on again for a rank that has one.
void TimeLimitedFishingRankItem::ShowRewardInfo(int rank) {
  auto row = getFishTopListData(rank);
  if (!row) return m_reward->Hide();
  auto reward = PlayerReward::Of(row->item_type_, row->item_id_, row->num_);
  m_reward->BoxGO()->SetActive(true);
  m_reward->Show(PubMethod::GetItemNormalData(reward));
  m_reward->HideItemName();
}

TimeLimitedFishingRankUI::TimeLimitedFishingRankUI(Ref<GameObject> panel)
    : UIBase(panel),
      m_rows(
          CellsOf<TimeLimitedFishingRankItem>(panel->Find("Grid"), "FishingSys/TimeLimitedFishingRankItem")),
      m_own(New<TimeLimitedFishingRankItem>(panel->Find("MyRankingInfo"))) {
  // Leaving just disables the panel, so ShowRankPanel can enable and fill the same one next time.
  AddBtnMsg(panel, "Button_Exit", {this, [this] { Enable(false); }});
}

// Fills 50 places however few players are ranked. With three entries, places 1 to 3 take ranks[0]
// to ranks[2] and places 4 to 50 are shown as free. Entries beyond the fiftieth aren't shown. The
// player's own row lies outside the grid and is filled separately.
void TimeLimitedFishingRankUI::ShowRankingList(const TimeLimitedFishingSys::Ranks& ranks,
                                               const TimeLimitedFishingRankItemData& own) {
  // The count gives the next number: an empty list gets 1, then 2, and so on up to 50.
  auto places = List<int>::New();
  while (places.Count() < MAX_RANK_COUNT) places.Add(places.Count() + 1);
  m_rows.Show(places, [&](TimeLimitedFishingRankItem& row, int place) {
    place <= ranks.Count() ? row.SetItemData(*ranks[place - 1]) : row.Show(place);
  });
  m_own->SetItemData(own);
}

// --- The screen.

TimeLimitedFishingSysUI::TimeLimitedFishingSysUI(Back<TimeLimitedFishingSys> owner, ButtonCall call,
                                                 Callback<bool> pulled)
    : FishingScreen("FishingSys/TimeLimitedFishingSys", "Scene_HomeFarm_DiaoYu_Hard", call, pulled),
      m_owner(owner) {
  using enum FishingBtnEvent;
  Bind({{"Button_Back", closeSys},
        {"Btn_FishingRank", showRank},
        {"Btn_Tips", showTips},
        {"Btn_RodLeft", startNormalFishing},
        {"Btn_RodRight", startSeniorFishing},
        {"Btn_BuyRodLeft", buyNormalRod},
        {"Btn_BuyRodRight", buySeniorRod}});
}

// Sets m_data and m_rodPanel before it hands Fill to Follow, because Fill reads both. Reset comes
// last, as it needs the panel too.
void TimeLimitedFishingSysUI::Init(Ref<TimeLimitedFishingData> data) {
  constexpr int wood = 39000, shoe = 39001, bottle = 39002;
  m_data = data;
  m_rodPanel = New<TimeLimitedFishingRodPanel>(m_root->Find("RodSelectPanel"), *data);
  // Pairs item ids with the names of their models. Three ids come from the contest's data, in the
  // order of its fish array; the other three are fixed.
  ShowPlayerModel({{data->fish[0], "Scene_HomeFarm_Fish10"},
                   {data->fish[1], "Scene_HomeFarm_Fish11"},
                   {data->fish[2], "Scene_HomeFarm_Fish12"},
                   {wood, "Scene_HomeFarm_Fish_Wood"},
                   {shoe, "Scene_HomeFarm_Fish_Shoe"},
                   {bottle, "Scene_HomeFarm_Fish_Bottle"}});
  Follow(m_root, {this, &TimeLimitedFishingSysUI::Fill});
  Reset();
}

void TimeLimitedFishingSysUI::Reset() {
  HideResult();
  ShowSelectRodPanel(true);
  // Without a rod of either kind the figure holds none.
  HoldRod(m_rodPanel->HasRod());
}

void TimeLimitedFishingSysUI::Fill() {
  ShowFish(m_data->fish, TimeLimitedFishingSys::Caught(), true);
  resetCoin();
  m_rodPanel->RefreshUI();
  if (m_rodPanel->GetRoot()->IsActive()) HoldRod(m_rodPanel->HasRod());  // else the last one may be in use
}

// Both sprite names are keys of the names table at the top, so a key renamed there has to be
// renamed here.
void TimeLimitedFishingSysUI::ShowOutcome(bool isWin) {
  m_root->FindComponent<Sprite>("fashingover")->SetSpriteName(isWin ? "congratulations" : "miss");
}

// Shows the dialog with the count and cost that the owner passes in; the screen stores neither.
// The dialog's buttons call the owner directly, which can then call this again with new numbers.
void TimeLimitedFishingSysUI::RefreshBuyRodDialog(int item, int count, int cost, ECostType costType) {
  constexpr int chooseCount = 10086, total = 10087;
  if (!m_buyDialog) {
    auto dialog = New<UIBase>(Text("BuyMultiDialog/BuyMultiDialog"), m_root)->GetRoot();
    m_buyDialog =
        New<BuyMultiDialog>(dialog, Callback<int>{m_owner.Get(), &TimeLimitedFishingSys::OnPressAddBuyCount},
                            Callback<>{m_owner.Get(), &TimeLimitedFishingSys::OnReleaseAddBuyCount},
                            Callback<>{m_owner.Get(), &TimeLimitedFishingSys::OnBuyRod});
    Visit::OpensAgain(dialog, {m_owner.Get(), &TimeLimitedFishingSys::RefreshBuyDialog});
  }
  auto data = PubMethod::GetItemNormalData(item);
  m_buyDialog->Show(true);
  m_buyDialog->Refresh(data ? data->ItemName : "", Lang(chooseCount), Lang(total), count, cost, costType);
}
// Does nothing until RefreshBuyRodDialog has built the dialog, so showing it for the first time
// has to go through there.
void TimeLimitedFishingSysUI::ShowBuyRodDialog(bool show) {
  if (m_buyDialog) m_buyDialog->Show(show);
}

// The player's own record is dereferenced, so it must exist even for someone without a place.
void TimeLimitedFishingSysUI::ShowRankPanel(const TimeLimitedFishingSys::Ranks& ranks,
                                            Ref<TimeLimitedFishingRankItemData> own) {
  if (!m_rankPanel)
    m_rankPanel = New<TimeLimitedFishingRankUI>(
        New<UIBase>(Text("FishingSys/TimeLimitedFishingRank"), m_root)->GetRoot());
  m_rankPanel->Enable(true);
  m_rankPanel->ShowRankingList(ranks, *own);
}
