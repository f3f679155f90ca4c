/*
 * Runs the dialog that shows an item and, beside it, how to make it or where to get it. Touches
 * arrive in OnUIEvent, which mostly changes m_chain or m_recipes and then calls Fill; Fill redraws
 * the panels from these lists and the current counts. Making is requested with a command to
 * VornCore. For a making of all levels, the steps are planned and stored before the request, and
 * OneKeySynthHandle later replays them one after another. While m_isSynth is set, closing is the
 * one input that is still accepted.
 */
#include "game/items/synthesis/EquipSynthesisDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "game/config/LanguageMap.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/items/synthesis/EquipSynthesisDialogUI.h"
#include "game/items/synthesis/SynthesisPlan.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/CardBag.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ItemGetPathDialog.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

// How long one effect holds before its callback runs. A replay of three steps waits three times
// this long.
constexpr float particleTime = 0.8f;

Ref<ItemData> RowOf(int item) {
  return getItemData(item);
}
// What it is made of when it needs no other materials.
Ref<ItemData> FragmentOf(int item) {
  auto data = RowOf(item);
  // Materials take precedence over a fragment. The result is also null when the fragment id has no
  // row, so callers test it; the item itself must have a row.
  return data->materials_.Count() ? nullptr : RowOf(data->sitem_data_->fragment_id_);
}
// What it is made of, and how many of each.
std::vector<std::pair<int, int>> MaterialsOf(int item) {
  std::vector<std::pair<int, int>> needs;
  auto data = RowOf(item);
  for (auto material : data->materials_) needs.emplace_back(material->item_sid_, material->count_);
  // The needed number stands in the fragment's row, not in the item's: a fragment whose
  // item_effect_param2_ is 30 gives the single need of 30 pieces.
  if (auto fragment = FragmentOf(item))
    needs.emplace_back(fragment->sitem_data_->item_sid_, fragment->sitem_data_->item_effect_param2_);
  return needs;
}

}  // namespace

bool EquipSynthesisDialog::IsShowEquipSynthesis(int item) {
  auto data = RowOf(item);
  // Also the guard for items without a row, which can't be made.
  return data && (data->sitem_data_->fragment_id_ || data->materials_.Count());
}

EquipSynthesisDialog::EquipSynthesisDialog(Ref<GameObject> parent, DialogReport dialogEventCall,
                                           bool isShowLable)
    : m_dialogGO(PubMethod::GetInstanceGObyPath("CardInfoSys/EquipSynthesisDialog", parent)),
      m_dialogEventCall(dialogEventCall) {
  // Without the prefab there is no m_dialogUI either, so the methods that show or hide test
  // m_dialogGO first.
  if (!m_dialogGO) return;
  m_dialogUI = New<EquipSynthesisDialogUI>(
      m_dialogGO, EquipSynthesisDialogUI::Call{this, &EquipSynthesisDialog::OnUIEvent}, isShowLable);
}

// --- Showing.

void EquipSynthesisDialog::ShowDialog(std::uint16_t itemSId, int needItemCount, int cardSId,
                                      Text centerBtnName) {
  m_mainItemSId = itemSId;
  m_needItemCount = needItemCount;
  m_cardSId = cardSId;
  m_centerBtnName = centerBtnName;
  // A new item starts with the side closed. The overload without parameters leaves both lists
  // alone, and so comes back with the same items open.
  m_chain.Clear();
  m_recipes.Clear();
  ShowDialog();
}

void EquipSynthesisDialog::ShowDialog() {
  if (!m_dialogGO) return;
  m_dialogGO->SetActive(true);
  m_dialogUI->PutBack();
  // Cleared before Fill is handed over, since Fill picks its panel and buttons by this flag.
  m_isSynth = false;
  Follow(m_dialogGO, {this, &EquipSynthesisDialog::Fill});
}

void EquipSynthesisDialog::HideUI() {
  if (m_dialogGO) m_dialogGO->SetActive(false);
  // Drops the rest of a replay. Should the timer of the effect still fire, PlayFuseAnim finds no
  // steps and just ends the replay.
  m_steps.Clear();
  m_isSynth = false;
  m_suspense.End();
}

void EquipSynthesisDialog::Fill() {
  auto data = GetMainData();
  if (!data) return;
  // IsWorn has to be asked as well: it means a need of 0, which any owned count would meet.
  bool canWear = !data->IsWorn && PubMethod::Owned(m_mainItemSId) >= m_needItemCount;
  m_dialogUI->ShowMainPanel(data, !m_isSynth && canWear);
  // An empty chain means that the side is closed.
  if (!m_chain.Count()) return m_dialogUI->OnlyShowMain();
  auto chain = List<Ref<ItemNormalData>>::New();
  for (int item : m_chain) chain.Add(PubMethod::GetItemNormalData(item));
  m_dialogUI->ShowTopDrag(chain);
  int open = m_chain.Last();
  bool canBeMade = IsShowEquipSynthesis(open);
  // A replay shows the recipe even of items that the player never opened, and which are therefore
  // not in m_recipes.
  if (canBeMade && (m_isSynth || m_recipes.Contains(open))) {
    m_dialogUI->ShowtSynthesisPanel(GetNeedData(open));
  } else if (auto ways = PubMethod::GetPathDialogDataBySId(open)) {
    m_dialogUI->ShowGetPathPanel(ways, canBeMade);
  }
}

// What can't be made right now is rather fetched from where it lies, if one can go there.
bool EquipSynthesisDialog::IsRecipeFirst(int item) const {
  if (!IsShowEquipSynthesis(item)) return false;
  auto needs = GetNeedData(item);
  if (needs->CanSynthesis || needs->CanOneKeySynth) return true;
  auto ways = PubMethod::GetPathDialogDataBySId(item)->boxData;
  // True when no way is open, which includes an empty list: then the recipe is the more useful
  // panel.
  return ways.FindIndex([](const Ref<PathBoxData>& way) { return way->m_openSprite != "lock"; }) < 0;
}

Ref<EquipSynthesisDialogData> EquipSynthesisDialog::GetMainData() const {
  auto item = RowOf(m_mainItemSId);
  if (!item) return nullptr;
  auto hero = game_client_->card_bag_->getGameCard(m_cardSId);
  // Without a hero the level counts as 0, so an item that needs level 10 shows the second colour
  // and can't be equipped.
  int level = hero ? hero->game_card_->card_level_ : 0, needed = item->sitem_data_->need_level_;
  auto data = New<EquipSynthesisDialogData>();
  data->Item = PubMethod::GetItemNormalData(m_mainItemSId);
  data->CenterBtnName = m_centerBtnName;
  data->OpenSubBtnName =
      LanguageMap::Named(IsRecipeFirst(m_mainItemSId) ? "CardInfoSys_SynthItem" : "Dialog_GetPath");
  data->Descrip = PubMethod::GetEquipEffectStringUseForDialog(item->itemDesc_);
  data->Content2 = LanguageMap::Named(item->itemOtherDesc_);
  data->NeedLevel =
      Str(level >= needed ? "[9cf08c]" : "[ff9a80]", LanguageMap::Named("Dialog_NeedCardLv"), needed, "[-]");
  data->IsWorn = !m_needItemCount;  // the slot needs none any more
  data->CanEquip = level >= needed && PubMethod::Owned(m_mainItemSId) >= m_needItemCount;
  return data;
}

Ref<EquipSynthesisNeedData> EquipSynthesisDialog::GetNeedData(int sid) const {
  auto item = RowOf(sid);
  auto data = New<EquipSynthesisNeedData>();
  data->Item = PubMethod::GetItemNormalData(sid);
  data->SynthesisCost = item->sitem_data_->cost_coin_;
  SynthesisPlan plan(sid);
  // The plan is also possible when nothing is missing. It then holds one step, and its coins are
  // the price of this item alone.
  data->CanOneKeySynth = plan.IsPossible();
  auto add = [&](int material, int needed) {
    int owned = PubMethod::Owned(material);
    if (owned < needed) data->CanSynthesis = false;
    // During a replay the counts already lack what was used. With 0 owned now and 2 needed, the
    // player sees 2/2, as if this step were just about to happen.
    int shown = m_isSynth ? owned + needed : owned;  // as they were before it was made
    auto part = New<EquipMaterialData>();
    part->Item = PubMethod::GetItemNormalData(material);
    part->SynthesisNeedCount = Str(shown ? "[e0edf3]" : "[ff9a80]", shown, "[-][e0edf3]/", needed, "[-]");
    data->MaterialList.Add(part);
  };
  for (auto [material, needed] : MaterialsOf(sid)) add(material, needed);
  // An item made of fragments is priced by the fragment's row, the same choice that
  // SynthesisPlan::Make takes.
  if (auto fragment = FragmentOf(sid)) data->SynthesisCost = fragment->sitem_data_->cost_coin_;
  // The button then makes what is missing as well, and takes the coins for all of it.
  if (data->CanOneKeySynth && !m_isSynth) data->SynthesisCost = static_cast<int>(plan.Coins());
  return data;
}

// --- What the player does.

void EquipSynthesisDialog::Report(DialogEventType event) {
  m_dialogEventCall(::EDialogType::EquipSynthesisDialog, event, Value());
}

void EquipSynthesisDialog::OnUIEvent(EquipSyhthesisDialogEvent event, Value para) {
  // Handled ahead of the m_isSynth test, so that the player can leave in the middle of a replay.
  if (event == EquipSyhthesisDialogEvent::Close) return Report(DialogEventType::CloseBtn);
  if (m_isSynth) return;
  switch (event) {
    case EquipSyhthesisDialogEvent::CenterClick:
      return Report(DialogEventType::CenterBtn);
    case EquipSyhthesisDialogEvent::OpenSubDialog:  // and closes it again
      // Exactly one opened item means that the button closes the side. With an empty chain Open
      // adds the main item; with a longer one it cuts back to it.
      if (m_chain.Count() != 1) return Open(m_mainItemSId);
      m_chain.Clear();
      return Fill();
    case EquipSyhthesisDialogEvent::MaterialClick:
      return Open(para.As<int>());
    case EquipSyhthesisDialogEvent::TopDragBoxClick:
      CutTo(para.As<int>());
      return Fill();
    case EquipSyhthesisDialogEvent::PathBack:
      if (m_chain.Count()) m_chain.RemoveAt(m_chain.Count() - 1);
      return Fill();
    case EquipSyhthesisDialogEvent::CloseSub:
      m_chain.Clear();
      return Fill();
    case EquipSyhthesisDialogEvent::Recipe:
      // The item stays in the chain; Fill now finds it in m_recipes and swaps the panel of ways
      // for the recipe.
      m_recipes.Add(m_chain.Last());
      return Fill();
    case EquipSyhthesisDialogEvent::SynthesisEquip:
      return SynthesisEquip();
    case EquipSyhthesisDialogEvent::OneKeySynth:
      return OneKeySynth();
    case EquipSyhthesisDialogEvent::PathClick:
      return PathClick(para.As<Ref<PathBoxData>>());
    case EquipSyhthesisDialogEvent::Close:
      return;
  }
}

void EquipSynthesisDialog::Open(int item) {
  // An item already in the chain is returned to, not added again. This keeps the chain free of
  // duplicates, on which CutTo relies to find the right place.
  if (m_chain.Contains(item)) {
    CutTo(item);
  } else {
    m_chain.Add(item);
    // Forgets what was chosen at an earlier visit, since the counts may have changed;
    // IsRecipeFirst decides anew.
    m_recipes.Remove(item);
    if (IsRecipeFirst(item)) m_recipes.Add(item);
  }
  Fill();
}

// From A, B, C a cut to B leaves A, B. If the item isn't in the chain, the chain ends up empty.
void EquipSynthesisDialog::CutTo(int item) {
  while (m_chain.Count() && m_chain.Last() != item) m_chain.RemoveAt(m_chain.Count() - 1);
}

void EquipSynthesisDialog::PathClick(Ref<PathBoxData> path) {
  if (ItemGetPathDialog::Follow(*path, m_chain.Last(), CountWanted())) HideUI();
}

// Of the opened item: for the hero, or for the one above it.
int EquipSynthesisDialog::CountWanted() const {
  // A chain of one holds the item the hero needs. In a longer one the item before the last sets
  // the number: if it takes 3 of the last, the answer is 3.
  if (m_chain.Count() < 2) return m_needItemCount;
  for (auto [material, needed] : MaterialsOf(m_chain[m_chain.Count() - 2])) {
    if (material == m_chain.Last()) return needed;
  }
  return 1;
}

// --- Making.

void EquipSynthesisDialog::SynthesisEquip() {
  int item = m_chain.Last();
  // IsOneKeySynth tells the two kinds of request apart, so each of them sets this flag before its
  // command goes out.
  m_isOneKey = false;
  if (!GetNeedData(item)->CanSynthesis) return Toast(2410);  // "Something that it takes is missing"
  VornCore::HandleGMCmd(
      Str("synthItem ", static_cast<int>(RowOf(item)->sitem_data_->item_effect_), " ", item, " 1"));
}

void EquipSynthesisDialog::OneKeySynth() {
  // Steps left over mean that an earlier making has not been replayed yet, and a second request
  // would overwrite them.
  if (m_steps.Count()) return;
  int item = m_chain.Last();
  SynthesisPlan plan(item);
  constexpr int allParts = 10739;
  // AskToSpend gets this same method as its callback, so a later call starts from the top and
  // plans again with the counts of that moment.
  if (!AskToSpend({"synthesis", Lang(allParts)}, Terms().Take(ECostType_Coin, plan.Coins()),
                  {this, &EquipSynthesisDialog::OneKeySynth}))
    return;
  m_isOneKey = true;
  // Stored now because the plan rests on the counts before the making; afterwards the same plan
  // could no longer be worked out.
  m_steps = plan.Steps().Copy();
  VornCore::HandleGMCmd(Str("multilevelSynthEquip ", item));
}

void EquipSynthesisDialog::OneKeySynthHandle(int) {
  // Set first, as the Fill within PlayFuseAnim reads it.
  m_isSynth = true;
  PlayFuseAnim();
}

// What was made first shows first.
void EquipSynthesisDialog::PlayFuseAnim() {
  // Each call shows one step and leaves the next call to the timer of ShowParticle. The call that
  // finds the list empty unlocks the input and draws the true state.
  if (!m_steps.Count()) {
    m_isSynth = m_isOneKey = false;
    return Fill();
  }
  List<int> way = m_steps[0];
  m_steps.RemoveAt(0);
  // A step is the path from the item that was asked for down to the part made. For A, B, C the
  // chain is cut to A and grows by B and C, so that Fill shows C. Items opened above A stay.
  CutTo(way[0]);
  for (int i = 1; i < way.Count(); ++i) m_chain.Add(way[i]);
  Fill();
  // Has to follow Fill, which switches the effect off when it draws the recipe.
  ShowParticle({this, &EquipSynthesisDialog::PlayFuseAnim});
  // The chain goes back at once, while the widgets keep showing this step until the next Fill.
  CutTo(way[0]);
}

void EquipSynthesisDialog::ShowParticle(Callback<> seen) {
  // A hidden dialog gets no effect, and seen isn't called.
  if (!m_dialogGO || !m_dialogGO->IsActive()) return;
  auto end = [=, this] {
    m_suspense.End();
    seen();
  };
  // Ended by the timer, or by HideUI if the dialog closes sooner.
  m_suspense.Begin();
  m_paticleID = TimerHelper::SetTimer({this, end}, particleTime);
  m_dialogUI->ShowParticle();
}
