/*
 * Leads from a choice in the list to a request and from its answer back to the list. Show sets
 * hero, function and rune; touches change m_runeID and m_synthList; the request methods check
 * these and send a command. The Handle methods take the answers, and for joining one group, taking
 * apart and recasting they leave the result with After while an animation plays. ShowResult then
 * runs it, from the timer or earlier, when the player leaves, opens another function or touches
 * the list. Runes are looked up by number again after a wait, since they may be gone by then.
 */
#include "game/items/runes/workshop/FuwenFunctionSys.h"

#include "abi/CommonRecords.h"
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/items/runes/RuneCells.h"
#include "game/items/runes/filters/FuwenFiltrateToggleUI.h"
#include "game/items/runes/workshop/FuwenFunctionQualityUI.h"
#include "game/items/runes/workshop/FuwenRecastResultUI.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

constexpr int together = FuWenSysDataMgr::m_multiSynthCount;

// A snapshot of the bag at the moment it is built, so each display makes a new one. The lookup
// fills item and count by reference; owning 3 of 5 gives 3/5 in red.
struct RecastCost {
  explicit RecastCost(int color) {
    getRuneRecastCostItem(color, item, count);
    owned = game_client_->item_bag_->getItemCount(item);
  }
  Text ToText() const { return RedUnless(owned >= count, owned, "/", count); }
  int item = 0, count = 0, owned = 0;
};

// Compares with exactly 1, and a rune without properties counts as at its best too.
bool IsAtItsBest(const Ref<FuWenSysItemData>& rune) {
  return RuneDetails(rune).props.FindIndex([](auto& prop) { return prop->m_value != 1; }) < 0;
}

// The count and the numbers, as commands have them.
Text Numbers(const List<int>& ids, int count) {
  // Ids 7, 9 and 12 with a count of 2 give "2 7 9". The count must not exceed the list.
  auto first = List<int>::New();
  for (int i = 0; i < count; ++i) first.Add(ids[i]);
  return Str(count, " ", Join(first, " "));
}

// A property keeps its old value unless newValues has one under its prop_index_. One that is
// missing stays missing.
Ref<RuneProp> CopyOf(const Ref<RuneProp>& prop, const Map<int, float>& newValues) {
  if (!prop) return nullptr;
  auto copy = New<RuneProp>();
  copy->type_ = prop->type_;
  copy->op_type_ = prop->op_type_;
  copy->prop_index_ = prop->prop_index_;
  copy->value_ = newValues.Find(prop->prop_index_, prop->value_);
  return copy;
}

// The rune as it would be with other values; the player's own stays as it is.
Ref<FuWenSysItemData> Recasted(const Ref<FuWenSysItemData>& rune, const Map<int, float>& newValues) {
  // The caller must have made sure that the rune bag still has this rune.
  auto recast = New<FuWenSysItemData>(game_client_->rune_bag_->GetRuneInst(rune->m_fuWenID),
                                      rune->m_fuWenEquip, rune->m_equipCardName);
  recast->main_prop_ = CopyOf(rune->main_prop_, newValues);
  recast->prefix_prop_ = CopyOf(rune->prefix_prop_, newValues);
  // A list of its own, so that the copies neither join the old properties nor reach the player's
  // rune.
  recast->append_prop_ = List<Ref<RuneProp>>::New();
  for (auto prop : rune->append_prop_) recast->append_prop_.Add(CopyOf(prop, newValues));
  return recast;
}

}  // namespace

FuwenFunctionSys::FuwenFunctionSys(Ref<FuWenSysDataMgr> dataMgr, Ref<IFuWenHandler> handler)
    : m_dataMgr(dataMgr), m_callBack(handler) {
  m_funcUI = New<FuwenFunctionSysUI>(handler,
                                     FuwenFunctionSysUI::Reports{{this, &FuwenFunctionSys::OnSelectRune},
                                                                 {this, &FuwenFunctionSys::OnQualityChange},
                                                                 {this, &FuwenFunctionSys::OnSynthsisFuwen},
                                                                 {this, &FuwenFunctionSys::OnDecomposeFuwen},
                                                                 {this, &FuwenFunctionSys::OnRecastFuwen},
                                                                 {this, &FuwenFunctionSys::Leave}});
}

void FuwenFunctionSys::Destroy() {
  m_funcUI->Destroy();
}

// A result that is still on its way renews the list. Whoever goes on choosing until then sees it at once, and
// keeps what he has chosen.
void FuwenFunctionSys::After(float seconds, Callback<> show) {
  m_result = show;
  m_timeID = TimerHelper::SetTimer({this, [this] { ShowResult(); }}, seconds);
}

bool FuwenFunctionSys::ShowResult() {
  // Whether the timer or a touch comes first, the result runs once. m_result is emptied before the
  // call, so a result that is set during it is not wiped out afterwards.
  m_timeID.Stop();
  auto show = std::exchange(m_result, nullptr);
  if (show) show();
  return static_cast<bool>(show);
}

// Whoever would leave before a result is there sees that first; of a series, what came of it so far.
void FuwenFunctionSys::Leave() {
  // EndSeries answers true once in a series, so a second touch leaves even while the last attempt
  // is on its way.
  if (ShowResult() || m_funcUI->StrengthUI->EndSeries()) return;
  m_callBack->OnShowFuwenDetail(false);
  Close();
}

void FuwenFunctionSys::Close() {
  m_filter.Forget();
  m_funcUI->Hide();
}

void FuwenFunctionSys::Show(int cardID, EFuwenFuncType type, int runeID) {
  if (ShowResult() || m_funcUI->StrengthUI->EndSeries()) return;
  m_cardId = cardID;
  m_funcType = type;
  m_runeID = runeID;
  m_synthList.Clear();
  m_dataMgr->FreshFor(cardID);
  m_funcUI->Show(type);
  auto rune = m_dataMgr->GetRuneItemData(runeID);
  if (type == Strengthen) {
    SetStrengthData(rune);
  } else if (type == Recast) {
    SetRecastData(rune);
    if (rune) VornCore::HandleGMCmd(Str("askRecast ", runeID));  // whoever was called away may still choose
  } else {
    const bool isAsLeft = m_filter.IsAsLeft();
    // Copied before Renew, whose ForgetFilter clears m_filter.
    const Filter left = m_filter;
    Renew();
    if (isAsLeft) Filtrate(left);
  }
}

// --- The list, and what is chosen in it.

void FuwenFunctionSys::SetList(Runes runes) {
  // Nothing better than gold can be made.
  if (m_funcType == Synthesis)
    runes = runes.FindAll([](auto& rune) { return rune->m_color != ERuneQuality_Gold; });
  // Emptied before Choose, which draws the ticks and the function's panel from it. Without any
  // runes 0 is chosen, which stands for none.
  m_synthList.Clear();
  m_funcUI->ShowRunes(runes);
  Choose(runes.Count() ? runes[0]->m_fuWenID : 0);
}

// The chosen rune, whose details show, is apart from the ticked ones in m_synthList. Whoever
// changes that list calls this afterwards, or the ticks and the panel keep the old choice.
void FuwenFunctionSys::Choose(int runeID) {
  m_runeID = runeID;
  m_funcUI->Bag->Select(runeID);
  m_funcUI->Bag->Tick(m_synthList);
  m_funcUI->SetInfo(m_dataMgr->GetRuneItemData(runeID));
  FreshFunctionUI();
}

void FuwenFunctionSys::FreshFunctionUI() {
  auto chosen = m_dataMgr->GetRunesById(m_synthList);
  if (m_funcType == Synthesis) m_funcUI->SynthsisUI->SetSelectFuwenData(chosen);
  if (m_funcType == Decompose)
    m_funcUI->DecomposeUI->SetData(chosen.Count() ? chosen[0] : nullptr, chosen.Count() > 1);
}

void FuwenFunctionSys::OnSelectRune(Ref<FuWenSysItemData> rune) {
  if (ShowResult() && !m_dataMgr->GetRuneItemData(rune->m_fuWenID)) return;  // it was used up
  Toggle(rune);
  Choose(rune->m_fuWenID);
  GuideSys::ExcuteNextGuide();
}

// By hand four can be joined, all of one quality.
void FuwenFunctionSys::Toggle(const Ref<FuWenSysItemData>& rune) {
  // A second touch takes the rune out again. For joining, the first one chosen sets the quality
  // and a fifth is ignored without a word; for taking apart neither limit holds.
  if (m_synthList.Remove(rune->m_fuWenID)) return;
  if (m_funcType == Synthesis && m_synthList.Count()) {
    auto first = m_dataMgr->GetRuneItemData(m_synthList[0]);
    if (first && first->m_color != rune->m_color) return Toast(1402);  // "Choose runes of the same quality"
    if (m_synthList.Count() >= together) return;
  }
  m_synthList.Add(rune->m_fuWenID);
}

// A quality that is on chooses all its runes, in whole groups of four where they are joined. Properties hide
// none any more.
void FuwenFunctionSys::Renew() {
  ForgetFilter();
  int quality = m_funcUI->Qualities->Quality();
  m_dataMgr->FreshFor(m_cardId);
  auto runes = FuWenSysDataMgr::GetQualityDataList(m_dataMgr->GetUnworn(), quality);
  // Empties m_synthList and draws, so the runes of a quality are added after it, and Choose runs a
  // second time to show them. With ERuneQuality_Max nothing is ticked beforehand.
  SetList(runes);
  if (quality == ERuneQuality_Max) return;
  for (auto rune : runes) {
    if (rune->m_checkMark || m_funcType == Decompose) m_synthList.Add(rune->m_fuWenID);
  }
  Choose(m_runeID);
}

void FuwenFunctionSys::OnQualityChange() {
  // The results of joining and taking apart call Renew themselves and read the new quality there,
  // so it is not done twice.
  if (!ShowResult()) Renew();
}

void FuwenFunctionSys::Filtrate(const Filter& filter) {
  m_filter = filter;
  bool isOfStrip = filter.order == EFuWenSortType::Normal && !filter.suit && !filter.includesWorn;
  if (isOfStrip) m_funcUI->Filtrate->Choose(filter.props);
  m_funcUI->Qualities->ResetToggle();
  auto runes = m_dataMgr->FiltrateFuwen(filter.props, filter.order, filter.suit, filter.includesWorn);
  // Worn runes are dropped even when the filter includes them; Renew likewise lists the unworn.
  SetList(runes.FindAll([](auto& rune) { return !rune->m_fuWenEquip; }));
}

void FuwenFunctionSys::ForgetFilter() {
  m_filter.Forget();
  m_funcUI->Filtrate->ResetAllToggle();
}

void FuwenFunctionSys::SetSelectFuWen(int num) {
  if (num < m_synthList.Count()) Choose(m_synthList[num]);
}

void FuwenFunctionSys::FreshBagAndInfoUI() {
  if (!IsShown()) return;
  // Leaves the list and the ticks alone, so a choice in progress survives.
  m_dataMgr->FreshFor(m_cardId);
  m_funcUI->SetInfo(m_dataMgr->GetRuneItemData(m_runeID));
}

// --- Joining.

void FuwenFunctionSys::OnSynthsisFuwen() {
  // More than four chosen, as a quality can do, ask for several joins at once. MergeRune reads
  // m_synthList anew when it is called.
  m_dataMgr->AskToJoin(m_synthList, m_synthList.Count() > together, {this, &FuwenFunctionSys::MergeRune});
}

void FuwenFunctionSys::MergeRune() {
  FuWenSysDataMgr::SendToJoin(m_synthList, m_synthList.Count() > together,
                              TruncateToInt(getGlobalVar("GV_RuneExplodeNumMax")));
}

void FuwenFunctionSys::HandleRuneNewMerge(int result) {
  m_funcUI->SynthsisUI->PlayAnim();
  PubMethod::PlaySound("Sound_GetReward");
  // Renew comes first, because it hands the joining panel a new choice that would otherwise follow
  // the result, and because it reads in the new rune that is then looked up.
  auto show = [this, result] {
    Renew();  // the runes that were used up go only now
    m_funcUI->SynthsisUI->ShowResult(m_dataMgr->GetRuneItemData(result));
  };
  After(1.4f, {this, show});
}

void FuwenFunctionSys::HandleRuneNewMerges(int mergeNum, const List<int>& newRunes) {
  int made = newRunes.Count();
  // Five joins that made three runes give 20 used, 3 won and 2 without a rune.
  Text tips = Lang(1409, {mergeNum * together, made, mergeNum - made});  // "{0} runes used (won {1} -..."
  auto runes = m_dataMgr->GetRunesById(newRunes);
  for (auto rune : runes) rune->m_isNew = true;
  runes.Count() ? ShowRewardDialog(runes, tips, true) : Toast(tips);
  PubMethod::PlaySound("Sound_GetReward");
  GuideSys::ExcuteNextGuide();
  if (IsShown()) Renew();
}

// Ten at a time.
void FuwenFunctionSys::ShowRewardDialog(Runes runes, Text tips, bool playAnim) {
  // 23 runes come as pages of 10, 10 and 3, with each dialog's callback opening the next under the
  // same tips. That callback also clears the marks of its page, and later pages come without the
  // animation.
  constexpr int atATime = 10;
  auto page = Runes::New(), rest = Runes::New();
  for (int i = 0; i < runes.Count(); ++i) (i < atATime ? page : rest).Add(runes[i]);
  auto next = [=, this] {
    for (auto rune : page) rune->m_isNew = rune->m_showName = false;
    if (rest.Count()) ShowRewardDialog(rest, tips, false);
  };
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(page, playAnim, {this, next});
  RewardBoxDialogUIMgr::GetInstance()->SetTips(tips);
}

// --- Taking apart.

void FuwenFunctionSys::OnDecomposeFuwen() {
  if (!m_synthList.Count()) return Toast(1405);             // "Choose runes to break down"
  if (!m_dataMgr->GetRuneItemData(m_synthList[0])) return;  // by a touch before
  auto send = [this] {
    constexpr int most = 100;
    VornCore::HandleGMCmd(Str("explodeRune ", Numbers(m_synthList, std::min(m_synthList.Count(), most))));
  };
  // Asks about runes that are purple or better, and about any with a level above 0. Without such a
  // rune the command goes out at once.
  auto dear = m_dataMgr->GetRunesById(m_synthList).FindAll([](auto& rune) {
    return rune->m_color >= ERuneQuality_Purple || rune->m_level > 0;
  });
  if (!dear.Count()) return send();
  Ask(Str("紫以上か、強化した符文が", dear.Count(), "個あります。\n分解すると戻せません。よろしいですか？"),
      {this, send});
}

void FuwenFunctionSys::HandleRuneExplode(const List<int>& ids, const List<int>& nums) {
  auto rewards = List<Ref<PlayerReward>>::New();
  // The first id of 0 ends the list: 5, 8, 0, 0 makes two rewards. nums must reach as far.
  for (int i = 0; i < ids.Count() && ids[i]; ++i) {
    rewards.Add(PlayerReward::Of(ERewardType_Item, ids[i], nums[i]));
  }
  m_funcUI->DecomposeUI->PlayAnim();
  PubMethod::PlaySound("Sound_Player_StarUp");
  auto show = [this, rewards] {
    m_funcUI->DecomposeUI->EndAnim();
    RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
    Renew();
  };
  After(1.2f, {this, show});
}

// --- Strengthening.

void FuwenFunctionSys::SetStrengthData(const Ref<FuWenSysItemData>& rune) {
  // The panel empties or restores the places for this rune, so those with a toggle on are filled
  // after that.
  m_funcUI->StrengthUI->SetStrengthData(rune);
  FillHelpers();
}

void FuwenFunctionSys::FillHelpers() {
  auto panel = m_funcUI->StrengthUI;
  if (panel->ProtectToggle()) m_callBack->OnAutoAddProtectItem(true);
  if (panel->SuccessToggle()) m_callBack->OnAutoAddSuccessItem(true);
}

// The level rises by 1, stays or falls. One that falls below 0 has broken.
void FuwenFunctionSys::HandleRuneInstStrengthenCmd(int runeID, int levelChange) {
  // Read before FreshFor, since a rune that is not found afterwards is shown from this older
  // record.
  auto before = m_dataMgr->GetRuneItemData(runeID);
  if (!before) return;
  // At level 2 a change of -3 breaks the rune; at level 3 it leaves level 0.
  bool succeeded = levelChange == 1, isBroken = !succeeded && -levelChange > before->m_level;
  int wearer = before->m_fuWenEquip ? before->m_cardID : 0;
  // A worn rune belongs to the hero who wears it, who need not be the one the workshop was opened
  // for.
  m_dataMgr->FreshFor(wearer ? wearer : m_cardId);
  auto rune = m_dataMgr->GetRuneItemData(runeID);
  if (!rune) rune = before;
  auto panel = m_funcUI->StrengthUI;
  if (succeeded && panel->IsSeries()) ++m_successTiems;
  if (succeeded && !panel->IsSeries() && wearer) m_callBack->ShowFightValue(wearer);
  // Runs once the panel shows the outcome. After a break the toggles go off too, so nothing is
  // placed for the next rune unasked. In a series the places are left to StrengthCall, which fills
  // them before an attempt.
  auto ended = [this, isBroken, panel] {
    if (isBroken) {
      panel->ResetItem();
      panel->SetToggles(false, false);
    } else if (!panel->IsSeries()) {
      FillHelpers();
    }
  };
  int failType = isBroken ? FuwenFunctionStrengthUI::Destroyed : std::abs(levelChange);
  panel->ShowSynthResult(succeeded, failType, rune, {this, ended});
}

// --- Recasting.

void FuwenFunctionSys::SetRecastData(const Ref<FuWenSysItemData>& rune) {
  m_funcUI->RecastUI->SetData(rune, rune ? RecastCost(rune->m_color).ToText() : Text("0"));
  GuideSys::ExcuteNextGuide();
}

Text FuwenFunctionSys::RefusalOfRecast(const Ref<FuWenSysItemData>& rune) const {
  if (!rune) return Lang(1408);                                                 // "Choose a rune first"
  // m_betterRune lets a rune at its best be recast again when its last result fell short of that.
  // An empty text at the end means that nothing stands in the way.
  if (IsAtItsBest(rune) && m_betterRune != rune->m_fuWenID) return Lang(1406);  // "All properties are at..."
  RecastCost cost(rune->m_color);
  return cost.owned < cost.count ? Lang(1407) : Text("");  // "Not enough material to recast"
}

void FuwenFunctionSys::OnRecastFuwen() {
  auto panel = m_funcUI->RecastUI;
  Text refusal = RefusalOfRecast(m_dataMgr->GetRuneItemData(panel->RuneID()));
  if (refusal.IsEmpty()) return VornCore::HandleGMCmd(Str("recastRune ", panel->RuneID()));
  // A refusal sends nothing, so no answer will come and the button is enabled here.
  if (panel->IsResultShown()) panel->ResultUI()->ReCastBtnEnable();
  Toast(refusal);
}

void FuwenFunctionSys::HandleRuneRecast(int runeID, const List<int>& props, const List<float>& values) {
  auto panel = m_funcUI->RecastUI;
  auto rune = m_dataMgr->GetRuneItemData(runeID);
  bool isAwaited = IsShown() && m_funcType == Recast && panel->RuneID() == runeID;
  if (!rune || !isAwaited) return;  // it will be asked for again
  bool isAgain = panel->IsResultShown();
  isAgain ? panel->ResultUI()->ShowAgainEffect() : panel->PlayerAnim();
  panel->SetCostValue(RecastCost(rune->m_color).ToText());
  PubMethod::PlaySound("Sound_Player_StarUp");
  // Captured by value, because props and values are references that may end with this call, before
  // the timer runs.
  After(isAgain ? 2.f : 1.5f, {this, [=, this] { ShowRecast(runeID, props, values); }});
}

void FuwenFunctionSys::ShowRecast(int runeID, List<int> props, List<float> values) {
  auto panel = m_funcUI->RecastUI;
  panel->EndAnim();
  auto rune = m_dataMgr->GetRuneItemData(runeID);
  // The rune may have gone during the wait, and Recasted needs its record in the rune bag.
  if (!rune || !game_client_->rune_bag_->GetRuneInst(runeID)) return;
  auto newValues = Map<int, float>::New();
  // Indexes 1 and 3 with values 0.4 and 1 set property 1 to 0.4 and property 3 to 1, so values
  // must be at least as long as props.
  for (int i = 0; i < props.Count(); ++i) newValues.Set(props[i], values[i]);
  auto recast = Recasted(rune, newValues);
  panel->ResultUI()->Show(rune, recast, RecastCost(rune->m_color).ToText());
  m_betterRune = IsAtItsBest(recast) ? 0 : runeID;
}

void FuwenFunctionSys::HandleRuneRecastSelect(int runeID) {
  // Fresh data first, so that the panel shows the values as they are after the decision.
  m_dataMgr->FreshFor(m_cardId);
  SetRecastData(m_dataMgr->GetRuneItemData(runeID));
}
