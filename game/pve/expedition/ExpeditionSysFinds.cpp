// What lies between the battles of the expedition, chests and skills, and sweeps, which gather all of it.
#include "abi/ExpeditionResults.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Numbers.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/PveData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/GameCard.h"
#include "game/pve/expedition/ExpeditionAddHpUI.h"
#include "game/pve/expedition/ExpeditionBlackStyleUI.h"
#include "game/pve/expedition/ExpeditionPayBoxes.h"
#include "game/pve/expedition/ExpeditionPicks.h"
#include "game/pve/expedition/ExpeditionScene.h"
#include "game/pve/expedition/ExpeditionSys.h"
#include "game/pve/expedition/ExpeditionSysUISys.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Items.h"

using namespace GameClient;
using Dialog = EExpeditionDialogType;

namespace {

// Slack for comparing health with 1: above 0.9999 a hero counts as whole.
constexpr float EPSINON = 0.0001f;
constexpr int offeredSkills = ExpeditionResult::offeredSkills;

// --- What a node has. A missing row reads as zero.

SExpeditionBox BoxOf(int node) {
  // The row depends on the player's level as well as on the node.
  SExpeditionBox box;
  getExpeditionBoxTable(node, game_client_->player_->player_level_, box);
  return box;
}
bool HasFreeBox(int node) {
  auto box = BoxOf(node);
  // One drop above zero among the five is enough for a chest.
  return std::max(
             {box.m_nFreeDrop1, box.m_nFreeDrop2, box.m_nFreeDrop3, box.m_nFreeDrop4, box.m_nFreeDrop5}) > 0;
}
bool HasPayBox(int node) {
  auto box = BoxOf(node);
  return std::max(
             {box.m_nCostDrop1, box.m_nCostDrop2, box.m_nCostDrop3, box.m_nCostDrop4, box.m_nCostDrop5}) > 0;
}
SExpeditionDrop DropOf(int node) {
  SExpeditionDrop drop;
  getExpeditionDropTable(node, drop);
  return drop;
}
bool HasSkillPick(int node) {
  // Rows carry their own node number, so zero means that the node has no row.
  return DropOf(node).m_nPassID > 0;
}
// The player's node is the one still to be fought; the one before it is won, and what is found
// belongs to that one.
int NodeWon() {
  return game_client_->player_->expedition_node_id_ - 1;
}
int NodesOfSweep() {
  // The end node isn't part of the sweep: from 3 to 8 there are 5 nodes, 3 to 7. The loops over a
  // sweep below use the same bounds.
  return getMopupEndNode() - getMopupNode();
}

// Joins two sources by slot: the node's row gives the prices, while the skills are those the
// library offers at present, whatever node is passed. Slot i of one goes with slot i of the other.
Ref<ExpeditionSkillPickData> SkillsOf(int node) {
  auto drop = DropOf(node);
  const int costs[offeredSkills] = {drop.m_nCost1, drop.m_nCost2, drop.m_nCost3, drop.m_nCost4};
  auto data = New<ExpeditionSkillPickData>();
  data->starNum = getExpTotalStar();
  for (int i = 0; i < offeredSkills; ++i) {
    SExpeditionSkill skill;
    getExpeditionSkillTable(getExpSkillSelID(i), skill);
    // The percent sign is added only to a value, so a skill without one shows nothing.
    Text value = skill.m_pskillValue.IsEmpty() ? Text("") : Str(skill.m_pskillValue, "%");
    data->skillDataList.push_back({drop.m_nPassID, skill.m_nID, skill.m_pbgName, skill.m_pskillNameIcon,
                                   skill.m_pskillIcon, value, skill.m_pskillDesc, costs[i]});
  }
  return data;
}

// --- Wounds.

float HealthOf(int hero) {
  // Read as a share of full health, from 0 for fallen to 1 for whole. The clamp keeps later texts
  // and comparisons within that range.
  return std::clamp(getPlayerCardDeadFlag(hero, 1), 0.f, 1.f);
}
Text HealthText(int hero, float health) {
  std::array<double, 100> basis{}, now{};
  getUnitProps(hero, basis, now);
  // The most health is taken from the second array that getUnitProps fills. Both numbers are cut
  // to whole ones: a share of 0.25 of 1001 reads "250/1001".
  int most = TruncateToInt(now[getPropIndex("hp_max_")]);
  return Str(TruncateToInt(health * static_cast<float>(most)), "/", most);
}

void ShowRewards(const ExpeditionSys::Rewards& rewards, bool showAnimation, Callback<> then) {
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, showAnimation, then);
}

}  // namespace

// Picks the place where a find is shown. A free chest uses the common reward box and asks for the
// next state when that closes; a paid one has a window of its own, made when first needed and kept
// until ClosePayBox or ExitSys; the rest goes into the shared frame, or nowhere if the frame is
// gone.
void ExpeditionSys::DialogShow(Dialog type, Value data) {
  if (type == Dialog::FreeBox) {
    ShowRewards(data.As<Rewards>(), true, {this, [] { VornCore::HandleGMCmd("updateExpInfo"); }});
  } else if (type == Dialog::PayBox) {
    if (!m_expeditionPayBoxUI)
      m_expeditionPayBoxUI = New<ExpeditionPayBoxUI>(Ref<IExpeditionUICallBack>(this));
    m_expeditionPayBoxUI->SetData(data.As<Ref<ExpeditionPayBoxItemData>>());
  } else if (m_expeditionBlackStyleUI) {
    m_expeditionBlackStyleUI->SetContent(type, data);
  }
}

template <class T>
Ref<T> ExpeditionSys::Shown(Dialog type) const {
  // Null also when there is no frame, so callers need a single test to learn whether the panel can
  // be refreshed.
  return m_expeditionBlackStyleUI ? Cast<T>(m_expeditionBlackStyleUI->GetDialogUi(type)) : nullptr;
}

void ExpeditionSys::HandleExpRefresh(int type) {
  using enum ExpeditionResult::News;
  int node = NodeWon();
  switch (type) {
    case PaidBoxFound:
      // Must come before PayBoxOf, which reads the count. It also enters the node in the map,
      // without which AddBoxUsedTimes would ignore it.
      m_boxUsedTimes.Set(node, 0);
      if (HasPayBox(node)) DialogShow(Dialog::PayBox, PayBoxOf(node));
      return;
    case SkillsFound:
      if (HasSkillPick(node)) DialogShow(Dialog::SkillPick, SkillsOf(node));
      return;
    case PaidBoxesSwept:
      return ShowSweptPayBoxes();
    case SkillsSwept:
      return ShowSweptSkills();
    case SkillBought:
      // Compares with the ids of the pending purchase, so they are cleared only afterwards.
      ShowSkillsBought(true);
      m_pickSkillId = m_pickSkillNodeId = -1;
      return;
    case SkillRefused:
      Toast(589);  // "The skill could not be had"
      m_pickSkillId = m_pickSkillNodeId = -1;
      return;
    case StarsChanged:
      // False: the number of stars is refreshed, but no skill is marked as bought.
      ShowSkillsBought(false);
      if (m_expeditionUi) m_expeditionUi->RefreshStarNum(getExpTotalStar());
      return;
    default:
      return;
  }
}

// --- Skills.

// The stars that are left, and whether the skill that was being bought is the player's now.
void ExpeditionSys::ShowSkillsBought(bool isBought) {
  // The offer may be open in either form, after a battle or in a sweep. The first panel found is
  // refreshed and the search ends.
  for (Dialog type : {Dialog::SkillPick, Dialog::SkillPickInMopUp}) {
    auto panel = Shown<ExpeditionSkillPickUI>(type);
    if (!panel) continue;
    // The panel's own data is changed and shown again, so skills marked as bought earlier keep
    // their mark.
    auto data = panel->Data();
    data->starNum = getExpTotalStar();
    data->playAnimation = false;
    for (auto& skill : data->skillDataList) {
      // Both ids must match, since the purchase is known by skill and node together.
      if (isBought && skill.skillId == m_pickSkillId && skill.nodeId == m_pickSkillNodeId)
        skill.hasBuy = true;
    }
    DialogShow(type, data);
    return;
  }
}

void ExpeditionSys::OnSkillPick(int skillId, int nodeId, int cost) {
  // Remembered for the answers: ShowAddHpDialog copies all three into its rows, and
  // HandleExpRefresh marks the skill by its ids when it is bought.
  m_pickSkillId = skillId;
  m_pickSkillNodeId = nodeId;
  m_pickSkillCost = cost;
  if (getExpTotalStar() < cost) return Toast(606);  // "Not enough stars"
  // These two work on a single hero, so the player picks one first. Other skills are bought at
  // once.
  if (skillId == healingSkill || skillId == revivingSkill) return ShowAddHpDialog();
  VornCore::HandleGMCmd(Str("buyExpSkill ", nodeId, " ", skillId));
}

// Heals whoever is wounded, or brings back whoever has fallen.
void ExpeditionSys::ShowAddHpDialog() {
  if (!m_expeditionAddHpUI) m_expeditionAddHpUI = New<ExpeditionAddHpUI>();
  bool heals = m_pickSkillId == healingSkill;
  auto data = New<ExpeditionAddHpData>();
  data->title = Lang(heals ? 597 : 598);
  for (const auto& card : LazyUpChecker::GetSortedActivedCards(false)) {
    int hero = card->card_data_->card_sid_;
    float health = HealthOf(hero);
    // Healing leaves out the fallen and the whole, reviving leaves out all who still have health.
    // At 0.5 a hero is listed for healing, at 0 for reviving, at 1 for neither.
    if (heals ? health <= 0 || health > 1 - EPSINON : health > 0) continue;
    auto row = New<ExpeditionAddHpItemData>();
    row->headData = PubMethod::GetNormalCardHeadData(card);
    row->healthPercent = health;
    row->fightNum = LazyUpChecker::GetCardZhanLi(hero);
    row->health = HealthText(hero, health);
    // Each row carries the whole pending purchase, so it doesn't depend on the members later.
    row->cost = m_pickSkillCost;
    row->skillId = m_pickSkillId;
    row->nodeId = m_pickSkillNodeId;
    row->buttonName = Lang(heals ? 599 : 600);
    data->itemDataList.Add(row);
  }
  m_expeditionAddHpUI->SetData(data, true);
}

// The skill helps once.
void ExpeditionSys::HandleAddHpEnd(int card_sid) {
  // Both sides are reduced to the origin sid before they are compared, so a hero is found even if
  // the event and the row hold different sids for him.
  int hero = ClientImport::getOriginCardSid(card_sid);
  if (!m_expeditionAddHpUI || !m_expeditionAddHpUI->IsEnabled()) return;
  auto data = m_expeditionAddHpUI->Data();
  for (const auto& row : data->itemDataList) {
    // Stands before the comparison because it applies to all rows: after one hero was helped, none
    // can be chosen.
    row->hasTimes = false;
    if (ClientImport::getOriginCardSid(row->headData->Id) != hero) continue;
    // Read anew from the library, which by now knows the health after the help.
    row->healthPercent = HealthOf(hero);
    row->health = HealthText(hero, row->healthPercent);
    row->showAddHpFx = true;
  }
  m_expeditionAddHpUI->SetData(data, false);
}

// --- Chests that cost diamonds.

void ExpeditionSys::AddBoxUsedTimes(int node, int times) {
  // Counts only for nodes that were entered with 0 when their chest was found; others are ignored.
  if (m_boxUsedTimes.Contains(node)) m_boxUsedTimes.Set(node, m_boxUsedTimes[node] + times);
}

Ref<ExpeditionPayBoxItemData> ExpeditionSys::PayBoxOf(int node) const {
  auto box = BoxOf(node);
  auto data = New<ExpeditionPayBoxItemData>();
  // Taken from the row, not from the argument, so a node without a row gives 0 here, and 0 for
  // price and times too.
  data->nodeId = box.m_nPassID;
  data->costMoney = box.m_nCoin;
  data->maxTimes = box.m_nNum;
  data->usedTimes = GetBoxUsedTimes(data->nodeId);
  return data;
}

void ExpeditionSys::OnClickPayBox(Ref<ExpeditionPayBoxItemData> data) {
  if (data->usedTimes >= data->maxTimes) return Toast(10601);  // "This chest is empty"
  DialogShow(Dialog::PayBox, data);
}
// It comes back once the player has seen what was in it, and stays for one who can't pay.
void ExpeditionSys::OnOpenPayBox(int nodeId, int, int costMoney) {
  // Ends here if the diamonds don't suffice, before a command is sent.
  if (Terms().Take(ECostType_Money, costMoney).TellLack()) return;
  VornCore::HandleGMCmd(Str("openExpBox ", nodeId));
  // Hidden, not destroyed: HandleExpReward still needs its data to count the opening.
  m_expeditionPayBoxUI->Enable(false);
}
void ExpeditionSys::OnOpenPayBoxs(int times) {
  // Kept until the reward arrives, because the count for each chest is raised only then.
  m_openPayBoxsTimes = times;
  VornCore::HandleGMCmd(Str("openExpBoxs ", times));
}
void ExpeditionSys::OnClosePayBox(int nodeId, int) {
  VornCore::HandleGMCmd(Str("cancleExpBox ", nodeId));
  ClosePayBox();
}
void ExpeditionSys::ClosePayBox() {
  // The member is emptied first, so the window is closed once and a later find makes a new one.
  if (auto box = std::exchange(m_expeditionPayBoxUI, nullptr)) box->Destroy();
  // In a sweep the list of chests is still open behind the window, and the player goes on there.
  // Otherwise this chest was the last thing shown, and the library is asked what follows.
  if (!Shown<ExpeditionPayBoxInMopupUI>(Dialog::PayBoxInMopUp)) VornCore::HandleGMCmd("updateExpInfo");
}

void ExpeditionSys::RefreshPayBoxesInMopUp() {
  auto panel = Shown<ExpeditionPayBoxInMopupUI>(Dialog::PayBoxInMopUp);
  if (!panel) return;
  // The counts live in m_boxUsedTimes; the rows hold copies that must be brought up to date before
  // they are shown again.
  for (const auto& box : panel->Data()->boxItemDatas) box->usedTimes = GetBoxUsedTimes(box->nodeId);
  DialogShow(Dialog::PayBoxInMopUp, panel->Data());
}

// --- What was given.

void ExpeditionSys::HandleExpReward(int type, Rewards rewards) {
  using enum ExpeditionResult::Given;
  // Splits by source: a free chest has its own dialog, the two stages of a sweep fill the frame,
  // and the rest opens the reward box, with a follow-up for paid chests.
  if (type == OfFreeBox) return DialogShow(Dialog::FreeBox, rewards);
  if (type == OfSweep || type == OfSweptBoxes) {
    auto data = New<ExpeditionLevelRewardData>();
    data->levelCount = NodesOfSweep();
    data->itemNormalDataList = PubMethod::GetItemNormalDataList(rewards);
    DialogShow(type == OfSweep ? Dialog::LevelRewardInMopUp : Dialog::BoxRewardInMopUp, data);
    // The battle rewards open a new sweep, so the finds of the last one are dropped and looked up
    // again just below. With the chest rewards the sweep is the same, and finds already made are
    // kept.
    if (type == OfSweep) m_finds.reset();
    CheckPayBoxTabShowInMopUp();
    m_nextBtnCooling = false;
    return;
  }
  // Runs after the reward box, so the window is tested again; it may be gone by then.
  auto openedOne = [this] {
    if (m_expeditionPayBoxUI && m_expeditionPayBoxUI->Data()) {
      auto box = m_expeditionPayBoxUI->Data();
      AddBoxUsedTimes(box->nodeId, 1);
      box->usedTimes = GetBoxUsedTimes(box->nodeId);
      // Brings the window back with the new count. With 3 openings allowed, the third leaves 3 - 3
      // = 0, and the window closes.
      m_expeditionPayBoxUI->SetData(box);
      if (box->maxTimes - box->usedTimes < 1) ClosePayBox();
    }
    RefreshPayBoxesInMopUp();
  };
  auto openedAll = [this] {
    if (auto panel = Shown<ExpeditionPayBoxInMopupUI>(Dialog::PayBoxInMopUp)) {
      for (const auto& box : panel->Data()->boxItemDatas) AddBoxUsedTimes(box->nodeId, m_openPayBoxsTimes);
    }
    RefreshPayBoxesInMopUp();
  };
  ShowRewards(rewards, false,
              type == OfPaidBox     ? Callback<>{this, openedOne}
              : type == OfPaidBoxes ? Callback<>{this, openedAll}
                                    : nullptr);
}

// --- Sweeps.

void ExpeditionSys::ShowMopUpTextDialog() {
  // Declining leads back to the choice of rivals, if one is pending. HandleFinishCreateExpedition
  // clears the list, so from then on declining just closes the question.
  auto chooseRival = [this] {
    if (m_levelPickData) DialogShow(Dialog::LevelPick, m_levelPickData);
  };
  // "Sweep up to battle {0}?"
  Ask(Lang(595, {m_canMopupNode - 1}), {this, &ExpeditionSys::MopUp}, {this, chooseRival});
}

void ExpeditionSys::MopUp() {
  // The level of the node that the sweep leads to is loaded before the sweep is ordered.
  m_scene->LoadExpeditionScene(m_canMopupNode, {this, [] { VornCore::HandleGMCmd("mopUPExpedition"); }});
}

void ExpeditionSys::ShowSweptSkills() {
  int first = 0, times = 0;
  for (int node = getMopupNode(); node < getMopupEndNode(); ++node) {
    if (!HasSkillPick(node)) continue;
    // Remembers the first node with skills and counts them all: with skills at 4 and 6, first is 4
    // and times is 2.
    if (!times++) first = node;
  }
  if (times) {
    auto data = SkillsOf(first);
    data->times = times;
    DialogShow(Dialog::SkillPickInMopUp, data);
  }
  // Must be read before the next call, which fills m_finds. It's empty here if the player entered
  // the expedition anew in the middle of a sweep, as EnterSys clears it.
  bool hasComeBack = !m_finds;
  CheckPayBoxTabShowInMopUp();
  if (hasComeBack) m_finds->payBox = m_payBoxEnable;  // it may lie before the skills that are offered now
  m_nextBtnCooling = false;
}

void ExpeditionSys::ShowSweptPayBoxes() {
  auto data = New<ExpeditionPayBoxInMopupData>();
  data->levelCount = NodesOfSweep();
  for (int node = getMopupNode(); node < getMopupEndNode(); ++node) {
    // Comes before PayBoxOf, which copies the count into the row.
    m_boxUsedTimes.Set(node, 0);
    if (HasPayBox(node)) data->boxItemDatas.Add(PayBoxOf(node));
  }
  if (data->boxItemDatas.Count()) {
    DialogShow(Dialog::PayBoxInMopUp, data);
  } else {
    // No chest to show, so the sweep is over and the usual state is asked for.
    VornCore::HandleGMCmd("updateExpInfo");
  }
  m_nextBtnCooling = false;
}

void ExpeditionSys::CheckPayBoxTabShowInMopUp() {
  // The way is looked through once a sweep, and the answer serves all its stages. Whoever wants a
  // new look resets m_finds first.
  if (m_finds) return;
  m_finds.emplace();
  for (int node = getMopupNode(); node < getMopupEndNode(); ++node) {
    m_finds->freeBox |= HasFreeBox(node);
    // Paid chests count only while they are switched on, so OnNextBtn won't go on for their sake
    // otherwise.
    m_finds->payBox |= m_payBoxEnable && HasPayBox(node);
    m_finds->skillPick |= HasSkillPick(node);
  }
  if (m_expeditionBlackStyleUI) m_expeditionBlackStyleUI->ShowPayBoxTab(m_payBoxEnable);
}

// Goes on to what was found besides, or ends the sweep and says why.
void ExpeditionSys::OnNextBtn() {
  // A second touch before the answer would send the command twice and could skip a stage.
  if (m_nextBtnCooling) return;
  Finds finds = m_finds.value_or(Finds{});
  int text = 0;
  bool goesOn = false;
  switch (m_expeditionBlackStyleUI->GetCurType()) {
    case Dialog::LevelRewardInMopUp:
      // Something found later on the way is enough to continue. A stage that is left out is
      // explained: with no free chest but skills ahead, the sweep goes on and text 590 is shown.
      goesOn = finds.freeBox || finds.skillPick || finds.payBox;
      if (!finds.freeBox) text = finds.skillPick ? 590 : 591;
      break;
    case Dialog::BoxRewardInMopUp:
      goesOn = finds.skillPick || finds.payBox;
      if (!finds.skillPick) text = m_payBoxEnable && !finds.payBox ? 592 : 593;
      break;
    case Dialog::SkillPickInMopUp: {
      auto panel = Shown<ExpeditionSkillPickUI>(Dialog::SkillPickInMopUp);
      // The offer on screen counts as one of times, so more than one means that another follows.
      // If the panel or its data is missing the sweep goes on too, rather than ending on a guess.
      goesOn = finds.payBox || !panel || !panel->Data() || panel->Data()->times > 1;
      if (!goesOn && m_payBoxEnable) text = 594;
      break;
    }
    default:
      break;
  }
  if (text) Toast(text);
  VornCore::HandleGMCmd(goesOn ? "mopUPExpedition" : "updateExpInfo 1");
  // Cleared by the handlers that show the next stage of a sweep, and by EnterSys.
  m_nextBtnCooling = true;
}
