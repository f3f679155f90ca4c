// Strengthening runes with what helps, ten times in a row too, and joining many from the bag.
#include "abi/HeroEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/PlayerRecords.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/items/runes/FuWenSys.h"
#include "game/items/runes/FuWenSysBagUI.h"
#include "game/items/runes/FuWenSysUI.h"
#include "game/items/runes/workshop/FuWenItemUI.h"
#include "game/items/runes/workshop/FuwenFunctionSys.h"
#include "game/native/Client.h"
#include "game/native/config/GrowthData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

// Null when the bag holds no stack of the item.
Ref<ItemData> ItemOf(int sid) {
  auto stack = game_client_->item_bag_->firstGameItem(static_cast<std::uint16_t>(sid));
  return stack ? stack->item_data_ : nullptr;
}

// An item helps runes from one level to another.
bool Fits(const Ref<ItemData>& item, int runeID) {
  // Both ends count: an item with need_level_ 3 and rune_star_exp_ 6 fits runes of levels 3, 4, 5
  // and 6. An item or rune that is gone fits nothing.
  auto rune = game_client_->rune_bag_->GetRuneInst(runeID);
  return item && rune && item->sitem_data_->need_level_ <= rune->level_ &&
         rune->level_ <= item->sitem_data_->rune_star_exp_;
}

bool CanTryFrom(int level) {
  return level <= FuwenFunctionStrengthUI::lastOfSeries &&
         FuwenFunctionStrengthUI::TermsOf(level).Refusal().IsEmpty();
}

// What ten attempts can take at most, as far as the coins last: while they succeed, each costs more than the
// one before.
int MostForSeries(int level) {
  // If three attempts cost 100, 200 and 300 and the player has 350 coins, the sum grows to 100 and
  // 300, then stops, as 600 can't be paid.
  int sum = 0;
  for (int i = 0; i < FuwenFunctionStrengthUI::series && CanTryFrom(level); ++i) {
    int price = FuwenFunctionStrengthUI::PriceAt(level);
    if (!CanPay(ECostType_Coin, sum + price)) break;
    sum += price;
    // At the last level that can be tried the level stands still, and the attempts left are
    // counted at the same price.
    if (CanTryFrom(level + 1)) ++level;
  }
  return sum;
}

}  // namespace

// --- Once.

void FuWenSys::OnStrengthFuWen(int runeID, int guardItem, int successItem) {
  auto rune = m_dataMgr->GetRuneItemData(runeID);
  if (!rune) return;
  PubMethod::PlaySound("Sound_Strengthen");
  // For a series, StartTenTimesStrength has noted the card once before the first attempt.
  if (!Workshop()->GetStrengthUI()->IsSeries()) PowerChange()->Note(rune->m_cardID);
  // Added up at the level the rune has before the attempt; OnAutoStrengthErrorStop shows the total
  // of a series.
  m_moneyCost += FuwenFunctionStrengthUI::PriceAt(rune->m_level);
  VornCore::HandleGMCmd(Str("strengthenRune ", runeID, " ", guardItem, " ", successItem));
  GuideSys::ExcuteNextGuide();
  Workshop()->GetStrengthUI()->ResetItem();
  Workshop()->GetStrengthUI()->HideMulityResult();
}

// --- Ten times in a row, without anything that helps.

void FuWenSys::OnTenTimesStrength(int runeID) {
  constexpr int fallsFrom = runesFallFrom, most = 10787, tenTimes = 10788;
  auto rune = m_dataMgr->GetRuneItemData(runeID);
  if (!rune) return;
  int level = rune->m_level;
  // The terms are checked against the sum for the whole series, not the price of one attempt.
  int sum = MostForSeries(level);
  auto terms = FuwenFunctionStrengthUI::TermsOf(level, sum)
                   .Need(level <= FuwenFunctionStrengthUI::lastOfSeries, Lang(1428));  // "The highest level"
  auto warn = InWords(Str(Lang(1427), "\n", Lang(most, {sum})));  // "A failure costs a level. Strengthen..."
  // Where a failure costs a level, the question warns of it and names the sum. The callback enters
  // this method again, so level, sum and terms are worked out anew before the series starts.
  if (AskToSpend(level >= fallsFrom ? Question("risk", warn) : Question("runes", Lang(tenTimes)), terms,
                 {this, [=, this] { OnTenTimesStrength(runeID); }}))
    StartTenTimesStrength();
}

void FuWenSys::StartTenTimesStrength() {
  auto panel = Workshop()->GetStrengthUI();
  // A series runs without helpers, so both slots and toggles are cleared first.
  panel->ResetItem();
  panel->SetToggles(false, false);
  m_moneyCost = 0;
  if (auto rune = m_dataMgr->GetRuneItemData(panel->RuneID())) PowerChange()->Note(rune->m_cardID);
  Workshop()->m_successTiems = 0;
  // Must be set before StrengthCall: without it OnStrengthAnimEndCall returns at once and no
  // second attempt follows.
  panel->SetTentimesStrength(true);
  panel->SetTimes(FuwenFunctionStrengthUI::series);
  panel->HideMulityResult();
  panel->StrengthCall();
}

// Keeps a series going: the end of each animation takes one off the count, then starts the next
// attempt or closes the series with its summary.
void FuWenSys::OnStrengthAnimEndCall() {
  auto panel = Workshop()->GetStrengthUI();
  if (!panel->IsSeries()) return;
  panel->SetTimes(panel->Times() - 1);
  panel->GoesOn() ? panel->StrengthCall() : OnAutoStrengthErrorStop();
}

void FuWenSys::OnAutoStrengthErrorStop() {
  SetTenStrengthFalse();
  auto panel = Workshop()->GetStrengthUI();
  int successes = Workshop()->m_successTiems;
  // Of a series of 10 with 3 left, 7 were made; with 4 successes the text reports 3 failures.
  int attempts = FuwenFunctionStrengthUI::series - panel->Times();
  panel->ShowLab(Lang(1426, {m_moneyCost, successes, attempts - successes}));  // "{0} coins used (won {1}..."
  auto rune = m_dataMgr->GetRuneItemData(panel->RuneID());
  // Only a worn rune bears on the power of its card.
  if (rune && rune->m_fuWenEquip) ShowFightValue(rune->m_cardID);
}

void FuWenSys::SetTenStrengthFalse() {
  Workshop()->GetStrengthUI()->SetTentimesStrength(false);
}

// --- What protects, and what brings luck.

void FuWenSys::ShowHelpers(bool protects) {
  // Remembered so that OnClickSelectItemBtn knows which of the two slots the picked item goes to.
  m_picksProtection = protects;
  auto items = m_dataMgr->GetItemsList(protects);
  if (!items.Count()) {
    // With nothing to pick from, the dialog for one set item of that kind opens in place of the
    // panel.
    int missing = protects ? FuWenSysDataMgr::PROTECTITEMID : FuWenSysDataMgr::FORTUNEITEMID;
    return PublicDialogSys::GetInstance()->ShowGetPathDialog(static_cast<std::uint16_t>(missing));
  }
  if (!m_itemUI) m_itemUI = New<FuWenItemUI>(Ref<IFuWenHandler>(this));
  m_itemUI->SetBagData(items);
}

// Answers FuWenItemUI::Select. If the item has left the bag, the panel keeps what it showed.
void FuWenSys::OnSelectItem(int itemID) {
  auto item = ItemOf(itemID);
  if (!item) return;
  Text quality = FuWenSysPredefine::ItemQualityName(item->sitem_data_->quality_level_);
  // A quality without a name leaves the text empty instead of showing a caption with nothing after
  // it.
  if (!quality.IsEmpty()) {
    Text color = Str("[", PubMethod::GetQualityStringColor(item->sitem_data_->quality_level_), "]");
    quality = Lang(1421, {color, quality});  // "{0}Quality: {1}"
  }
  m_itemUI->SetSelect(itemID, item->itemName_, quality, item->itemDesc_);
}

void FuWenSys::OnClickSelectItemBtn() {
  auto item = ItemOf(m_itemUI->ItemID());
  int runeID = Workshop()->GetStrengthUI()->RuneID();
  // Either may be gone since the panel was opened, or nothing was selected.
  if (!item || !game_client_->rune_bag_->GetRuneInst(runeID)) return;
  // An item that doesn't fit leaves the panel open for another pick. A need_level_ of 0 means no
  // lower end, so the message names only the upper one.
  if (!Fits(item, runeID)) {
    Text least = Str(item->sitem_data_->need_level_), most = Str(item->sitem_data_->rune_star_exp_);
    // "For runes of Lv.{0} to {1}", "For runes up to Lv.{0}"
    return Toast(item->sitem_data_->need_level_ ? Lang(1419, {least, most}) : Lang(1420, {most}));
  }
  auto stack = game_client_->item_bag_->firstGameItem(item->sitem_data_->item_sid_);
  SetHelper(m_picksProtection, New<FuWenSysItemData>(stack));
  m_itemUI->SetActive(false);
}

// A null item empties the slot, as AutoAdd does when a helper is switched off.
void FuWenSys::SetHelper(bool protects, const Ref<FuWenSysItemData>& item) {
  auto panel = Workshop()->GetStrengthUI();
  protects ? panel->SetProtectItem(item) : panel->SetSuccessItem(item);
}

// The plainest that fits.
void FuWenSys::AutoAdd(bool protects, bool select) {
  auto panel = Workshop()->GetStrengthUI();
  auto switchOff = [&] {
    // Only the toggle in question goes off; the other is passed its present value.
    panel->SetToggles(!protects && panel->ProtectToggle(), protects && panel->SuccessToggle());
  };
  // During a series the wish for a helper is turned down as well.
  if (!select || panel->IsSeries()) {
    switchOff();
    return SetHelper(protects, nullptr);
  }
  // The first fitting item in the order of GetItemsList is taken, measured against the rune now in
  // the panel.
  auto fitting = m_dataMgr->GetItemsList(protects).Find(
      [&](auto& item) { return Fits(ItemOf(item->m_fuWenID), panel->RuneID()); });
  if (fitting) return SetHelper(protects, fitting);
  Toast(Lang(protects ? 1425 : 1424));
  switchOff();
}

// --- Joining many from the bag: all of a quality, in fours.

void FuWenSys::OnClickFuwenQuality(int quality) {
  // Kept in a member because ShowToJoin sorts out by it whatever list it is given.
  m_multiQuality = quality;
  Bag()->ForgetFilter();
  ShowToJoin(m_dataMgr->GetUnworn());
}

void FuWenSys::ShowToJoin(Runes runes) {
  // Worn runes are dropped here whichever list comes in, so they can't be marked for joining.
  runes = runes.FindAll([](auto& rune) { return !rune->m_fuWenEquip; });
  m_multiFuWenDataList = FuWenSysDataMgr::GetQualityDataList(runes, m_multiQuality);
  Bag()->Open(FuWenSysBagUI::Mode::MultiSynth, m_multiFuWenDataList, 0);
  if (m_multiFuWenDataList.Count()) Bag()->SetSelect(m_multiFuWenDataList[0], GetMultiSynthList());
}

void FuWenSys::OnSelectMultiSynthRune(int runeID) {
  auto rune = m_dataMgr->GetRuneItemData(runeID);
  if (!rune) return;
  // The mark sits on the rune's data, and a second press takes it off.
  rune->m_checkMark = !rune->m_checkMark;
  Bag()->SetSelect(rune, GetMultiSynthList());
}

// Only marks within the list on show count, in that list's order.
List<int> FuWenSys::GetMultiSynthList() const {
  auto marked = List<int>::New();
  for (auto rune : m_multiFuWenDataList) {
    if (rune->m_checkMark) marked.Add(rune->m_fuWenID);
  }
  return marked;
}

void FuWenSys::OnMultiSynthFuwen() {
  // SendMultiSynthCmd collects the marks again, so what is sent follows the marks at that moment
  // and not the list passed here.
  m_dataMgr->AskToJoin(GetMultiSynthList(), true, {this, &FuWenSys::SendMultiSynthCmd});
}

void FuWenSys::SendMultiSynthCmd() {
  constexpr int most = 100;
  FuWenSysDataMgr::SendToJoin(GetMultiSynthList(), true, most);
}
