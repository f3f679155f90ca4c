/*
 * Shows up to five of the most precious rewards of a drop id in a row, with a tip while one is
 * pressed. Open builds the window once and Show refills it each time from the stored id and texts,
 * so those have to be set before. Fill sorts the drops by rank, makes a row for each chosen one
 * and fits the background to their number.
 */
#include "game/ui/dialogs/JewelBoxDialog.h"

#include <map>

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int shownCount = 5, cellWidth = 162;
// Two titles: the first stands alone, the second takes a name.
constexpr int plainTitle = 2434, titleOf = 2436;

// How precious currencies are, on the scale of the items' qualities.
int RankOf(const Ref<PlayerReward>& reward) {
  // Built on the first call and kept. Types that are missing here get their rank from the quality
  // of the reward, so both have to stay on one scale, where higher is more precious.
  static const std::map<int, int> ranks = [] {
    std::map<int, int> ranks = {{ERewardType_FarmNormalSeed, 4},
                                {ERewardType_InspectCoin, 4},
                                {ERewardType_InspectSeniorCoin, 4},
                                {ERewardType_Coin, 2}};
    for (int type :
         {ERewardType_Money, ERewardType_Lottery1Ticket, ERewardType_Lottery10Ticket, ERewardType_Max}) {
      ranks[type] = 12;
    }
    for (int type : {ERewardType_Soul, ERewardType_Credit, ERewardType_PlayerExp, ERewardType_PlayPoint,
                     ERewardType_RiskCoin, ERewardType_PvpCoin, ERewardType_AppearanceCoin,
                     ERewardType_MineFood, ERewardType_GoldKey, ERewardType_SilverKey, ERewardType_FamilyCoin,
                     ERewardType_FamilyContr, ERewardType_Stone, ERewardType_DungeonCoin,
                     ERewardType_FarmAdvanceSeed, ERewardType_FamilyPrayCoin, ERewardType_BackflowCredit}) {
      ranks[type] = 7;
    }
    return ranks;
  }();
  auto rank = ranks.find(reward->reward_type_);
  return rank == ranks.end() ? PubMethod::GetQualitylevelByPlayerReward(reward) : rank->second;
}

}  // namespace

void JewelBoxDialog::SetTiltStr(Text name, Text strTips) {
  m_titleStr = name.IsEmpty() ? Lang(plainTitle) : Lang(titleOf, {name});
  m_DicStrtips = strTips.IsEmpty() ? "" : strTips;
}

void JewelBoxDialog::Open() {
  // A window that could not be made is tried again at the next Open.
  if (!m_obj) Build();
  Show(true);
}

void JewelBoxDialog::Build() {
  m_obj = PubMethod::OnScreen("PublicDialog/JewelBoxDialog");
  if (!m_obj) return;
  m_obj->SetActive(false);
  if (auto get = m_obj->Find("Button_Get")) get->SetActive(false);
  for (const char* name : {"Button_Close", "Button_CloseBg"})
    AddBtnMsg(m_obj, name, {this, &JewelBoxDialog::OnClose});
}

void JewelBoxDialog::Show(bool isShow) {
  if (!m_obj) return;
  m_obj->SetActive(isShow);
  // Filling comes after switching on, because Fill may switch the window off again when there is
  // nothing to show.
  if (isShow) Fill();
}

void JewelBoxDialog::Fill() {
  auto grid = GetComponentByName<Grid>(m_obj, "Con_Item");
  // At once, not at the end of the frame: old rows still under the grid would take up cells and
  // shift IndexInParent, by which OnPressRow finds its item.
  for (auto row : grid->Owner()->Children()) row->DestroyNow();
  m_items.Clear();
  // A negative id stands for none and gives an empty list, which closes the window below.
  auto drops = m_DropId < 0 ? Rewards() : getAllDropItemCell(m_DropId);
  if (!drops || !drops.Count()) return m_obj->SetActive(false);

  Widgets::SetText(m_obj, "Label_Title", m_titleStr);
  Widgets::SetText(m_obj, "Label_tips", m_DicStrtips);
  auto prefab = PubMethod::Template("SharePrefab/RewardItemPrefab");
  auto rewards = GetFiveHighestQualityReward(drops);
  for (int i = 0; prefab && i < rewards.Count(); ++i)
    AddRow(prefab, PubMethod::GetItemNormalData(rewards[i]), i);
  grid->SetCellWidth(cellWidth);
  grid->Reposition();
  int rows = rewards.Count();
  // 518 is three cells and the margin (162 * 3 + 32), so fewer rows don't shrink the window. Four
  // rows make 680, five 842.
  GetComponentByName<Sprite>(m_obj, "Sprite_WinBg")->SetWidth(rows <= 3 ? 518 : cellWidth * rows + 32);
}

void JewelBoxDialog::AddRow(Ref<GameObject> prefab, Ref<ItemNormalData> item, int index) {
  auto row = PubMethod::GetInstanceGobyPrefab(prefab, m_obj->Find("Con_Item"));
  row->SetName(Str(index));
  New<ItemNormalUI>(row)->Show(item);
  // Added in the same order as the rows, so a row's place among its siblings is also its index
  // here.
  m_items.Add(item);
  AddBtnMsg(row, {this, &JewelBoxDialog::OnPressRow}, Trigger::OnPress);
  AddBtnMsg(row, {this, &JewelBoxDialog::OnReleaseRow}, Trigger::OnRelease);
}

void JewelBoxDialog::OnPressRow(Ref<GameObject> row) {
  int index = row->IndexInParent();
  // Guards against a row that no longer matches the list.
  if (index < 0 || index >= m_items.Count()) return;
  CommonTipsManager::GetInstance()->showTips(VornCore::GetInstance()->GetUICameraGO(), m_items[index], row,
                                             0);
}
void JewelBoxDialog::OnReleaseRow(Ref<GameObject>) {
  CommonTipsManager::GetInstance()->LetGo();
}

JewelBoxDialog::Rewards JewelBoxDialog::GetFiveHighestQualityReward(Rewards rewards) {
  // Sorted in a copy, so the caller's list keeps its order.
  auto sorted = rewards.Copy();
  // The higher rank comes first: for a of rank 12 and b of rank 2 the result is -10, which puts a
  // ahead.
  sorted.Sort([](auto& a, auto& b) { return RankOf(b) - RankOf(a); });
  auto best = Rewards::New();
  for (int i = 0; i < std::min(shownCount, sorted.Count()); ++i) best.Add(sorted[i]);
  return best;
}

JewelBoxDialog::Rewards JewelBoxDialog::GetRanderRewardList(Rewards rewards) {
  // Five or fewer are returned as they came, with no drawing by chance.
  if (rewards.Count() <= shownCount) return rewards;
  auto chosen = Rewards::New();
  // The bounds are the first and last index of the list.
  for (int index : PubMethod::GetCertainNumFromRange(shownCount, 0, rewards.Count() - 1))
    chosen.Add(rewards[index]);
  return chosen;
}
