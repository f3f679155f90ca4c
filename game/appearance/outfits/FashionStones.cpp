/*
 * Works out whether stones can be made from lower ones or from fragments, asks the player, and
 * sends the commands. GetStone links the stones into chains, and PlanFor walks down such a chain
 * to list the fusings needed. These are sent one at a time: the answer to one sends the next, and
 * the last one shows the reward and refreshes the dialog. Making from fragments goes through
 * CompositeDialog instead and takes a single command.
 */
#include "game/appearance/outfits/FashionStones.h"

#include "abi/AppearanceRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "game/appearance/outfits/FashionFuseStoneDialog.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/CompositeDialog.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

int OwnedOf(int id) {
  return game_client_->item_bag_->getItemCount(id);
}

FashionStoneData::FashionStoneData(int id) : Id(id) {
  auto item = getItemData(id);
  // An unknown id leaves the texts empty and the quality 0, but the stone still exists and can be
  // linked.
  if (!item) return;
  Atlas = PubMethod::GetAtlasByAtlasName(item->itemAtlas_);
  Icon = item->itemIcon_;
  Name = item->itemName_;
  Quality = item->sitem_data_->quality_level_;
}

FashionStones::FashionStones(Ref<GameObject> parent) : m_parent(parent) {}

void FashionStones::Destroy() {
  // Commands still waiting are dropped, so that a late answer doesn't send any more of them.
  m_fuseStoneCmd.clear();
  if (auto dialog = std::exchange(m_dialog, nullptr)) dialog->Destroy();
}

// --- What can be made.

List<Ref<FashionStoneData>> FashionStones::GetStone() {
  // One object per id: a stone that is made in one row and used up in another is the same object
  // in both. That is what joins single rows into a chain through PreItem, in whatever order the
  // rows come.
  auto known = Map<int, Ref<FashionStoneData>>::New();
  auto stoneOf = [&](int id) {
    if (!known.Contains(id)) known.Add(id, New<FashionStoneData>(id));
    return known[id];
  };
  auto stones = List<Ref<FashionStoneData>>::New();
  for (auto row : getAppearaceFuseStoneAll()) {
    auto made = stoneOf(row->fused_id_);
    made->PreItem = stoneOf(row->id_);
    made->ComposeCost = row->num_;
    stones.Add(made);
  }
  return stones;
}

// Only of lower ones: what there is of the stone itself doesn't count.
FashionStones::Plan FashionStones::PlanFor(Ref<FashionStoneData> stone, int count) {
  Plan plan;
  std::int64_t missing = count;
  // Say C takes 3 B, B takes 3 A, and the player has 1 B and 6 A. For one C, 3 B are taken and 2
  // are missing; for these, 6 A are taken and none is missing. The commands are then C 1, B 2,
  // with from A and taken 6.
  for (; stone->PreItem; stone = stone->PreItem) {
    plan.commands.push_back(Str("fuseStoneOfAppearace ", stone->Id, " ", missing));
    plan.from = stone->PreItem;
    plan.taken = missing * stone->ComposeCost;
    missing = plan.taken - OwnedOf(stone->PreItem->Id);
    if (missing <= 0) return plan;
  }
  // The lowest stone was reached and there are still too few. The empty plan is how callers learn
  // that it can't be done, so a half-filled one must not be returned.
  return {};
}

bool FashionStones::IsRefineStoneEnough(int id, int need) {
  auto item = getItemData(id);
  auto fragment = item ? getItemData(item->sitem_data_->fragment_id_) : nullptr;
  if (!fragment) return false;
  // Fragments count in whole stones: with 2 stones, 7 fragments and 3 for each, 2 + 2 = 4 are
  // within reach. A 0 here would divide by zero, so fragments then count for nothing.
  int ofOne = fragment->sitem_data_->item_effect_param2_;
  return OwnedOf(id) + (ofOne ? OwnedOf(fragment->sitem_data_->item_sid_) / ofOne : 0) >= need;
}

bool FashionStones::CanMake(int id, int missing) const {
  auto stone = m_stones.Find([=](auto& stone) { return stone->Id == id; });
  // What is owned is added to the need because IsRefineStoneEnough counts it as well. The two
  // cancel out, and the fragments alone must yield all that are missing.
  return (stone && !PlanFor(stone, missing).commands.empty()) ||
         IsRefineStoneEnough(id, OwnedOf(id) + missing);
}

bool FashionStones::Offer(int id, int missing, bool evenOne) {
  constexpr int ofLower = 2176, ofFragments = 2178;
  int index = m_stones.FindIndex([=](auto& stone) { return stone->Id == id; });
  // With evenOne a plan for a single stone is enough. This eases fusing alone; fragments must
  // still cover all that are missing. True means that the question was put, not that anything was
  // made.
  if (index >= 0 && !PlanFor(m_stones[index], evenOne ? 1 : missing).commands.empty()) {
    Ask(Lang(ofLower), {this, [=, this] { OnSelectStone(index); }});
    return true;
  }
  if (!IsRefineStoneEnough(id, OwnedOf(id) + missing)) return false;
  int fragment = getItemData(id)->sitem_data_->fragment_id_;
  Ask(Lang(ofFragments), {this, [=, this] { ShowCompositeDialogData(fragment); }});
  return true;
}

// --- Of lower ones: those that are missing are made first.

void FashionStones::OnSelectStone(int index) {
  m_stoneIndex = index;
  // Made at the first choice and then kept: its close button merely disables it, hence the Enable
  // on each call.
  if (!m_dialog) m_dialog = New<FashionFuseStoneDialog>(m_parent, this);
  m_dialog->Enable(true);
  m_dialog->Refresh(m_stones, index);
}

void FashionStones::OnFuseStone() {
  constexpr int tooFew = 2182, ofMuchLower = 10819;
  if (m_stoneIndex < 0 || m_stoneIndex >= m_stones.Count()) return;
  auto plan = PlanFor(m_stones[m_stoneIndex], 1);
  if (plan.commands.empty()) return Toast(tooFew);
  // One command uses just the stones directly below, which the dialog shows. With more, still
  // lower stones are used up too, so the player is first told which and how many.
  if (plan.commands.size() == 1) return Make(plan);
  Ask(Lang(ofMuchLower, {plan.from->Name, plan.taken}), {this, [=, this] { Make(plan); }});
}

void FashionStones::Make(const Plan& plan) {
  m_fuseStoneCmd = plan.commands;
  SendNext();
}

void FashionStones::SendNext() {
  // Taken from the back, where the lowest stone is: the next fusing needs what this one makes. The
  // list must not be empty; OnFuseStone turns empty plans away and the answer handler tests before
  // it calls.
  Text command = m_fuseStoneCmd.back();
  m_fuseStoneCmd.pop_back();
  VornCore::HandleGMCmd(command);
}

void FashionStones::HandleFuseAppearaceStoneCmd(int id, int count) {
  // While commands remain, the answer was for a stone in between, which is used up by the next
  // fusing and so isn't shown as a reward.
  if (!m_fuseStoneCmd.empty()) return SendNext();
  RewardItemTapDialog::GetInstance()->SetRewardItems(
      {RewardItemTapDialog::GetNormalItemData(id, count, true, false)});
  PubMethod::PlaySound(AudioType::GetReward);
  Refresh();
}

void FashionStones::Refresh() {
  if (m_dialog) m_dialog->Refresh(m_stones, m_stoneIndex);
}

// --- Of fragments.

void FashionStones::OnFuseStoneFragment() {
  if (m_stoneIndex < 0 || m_stoneIndex >= m_stones.Count()) return;
  auto item = getItemData(m_stones[m_stoneIndex]->Id);
  if (item) ShowCompositeDialogData(item->sitem_data_->fragment_id_);
}

void FashionStones::HandleSynthEquip(int item, int effect) {
  CompositeDialog::GetInstance()->Destroy();
  if (effect != EItemEffect_CompoundGeneralFashion) {  // outfits have a show of their own
    // The answer doesn't tell how many were made, so the number comes from m_count, set when the
    // player confirmed.
    RewardItemTapDialog::GetInstance()->SetRewardItems(
        {RewardItemTapDialog::GetNormalItemData(item, m_count, true, false)});
    PubMethod::PlaySound(AudioType::EquipComposite);
  }
  Refresh();
}

void FashionStones::ShowCompositeDialogData(int fragment) {
  constexpr int tooFew = 2183;
  auto data = PubMethod::GetCompositeDataBySId(fragment, OwnedOf(fragment));
  if (!data || data->NoCount) return Toast(tooFew);
  auto answer = [=, this](bool isConfirmed, int count) {
    auto item = isConfirmed ? getItemData(fragment) : nullptr;
    if (!item) return;
    const SItemData& row = *item->sitem_data_;
    // The product is computed as a double, so a large count can't overflow an int. Too few coins
    // end it before m_count is changed or anything is sent.
    if (Terms().Take(ECostType_Coin, 1.0 * count * row.cost_coin_).TellLack()) return;
    m_count = count;
    VornCore::HandleGMCmd(CompositeDialog::CommandToMake(row, count));
  };
  CompositeDialog::GetInstance()->Show(data, {this, answer});
}
