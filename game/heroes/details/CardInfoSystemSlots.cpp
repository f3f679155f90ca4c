// The things that a hero's next rank takes, his equipment and his pet.
#include "abi/ActivityEnums.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroEnums.h"
#include "abi/HeroRecords.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/guide/GuideSys.h"
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/heroes/details/CardInfoSysMainUI.h"
#include "game/heroes/details/CardInfoSystem.h"
#include "game/heroes/details/CardLeftPanelUI.h"
#include "game/heroes/details/CardPetInfoOnLeftUI.h"
#include "game/heroes/equipment/CardEquipPanelUI.h"
#include "game/heroes/equipment/CardEquipmentData.h"
#include "game/heroes/growth/OneKeyEquipSys.h"
#include "game/heroes/speech/HeroSoundMgr.h"
#include "game/items/synthesis/EquipSynthesisDialog.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/GrowthData.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/ItemData.h"
#include "game/native/import/Hero.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/PetBag.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/pets/keeping/PetPredefine.h"
#include "game/pets/protection/PetProtectionDialogMgr.h"
#include "game/pets/protection/PetSelectDialogMgr.h"
#include "game/ui/Say.h"
#include "game/ui/TellAnswer.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/FightingValueChangeUI.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

namespace {

// How long the marks on newly filled slots stay before the timer of ShowDressed hides them.
constexpr float effectSeconds = 0.75f;
// The numbers 0 to 5 are cast straight to EEquipIndex. EquipAll's message that all six are worn
// names this count in words and would have to change with it.
constexpr int slotCount = 6;

}  // namespace

// --- Official ranks.

void CardInfoSystem::RefreshEquipmentItemDic() {
  // Every slot gets an entry, even one for which checkEquipItem gives no item. Readers must
  // therefore test the item before they use it.
  m_slots.Clear();
  for (int i = 0; i < slotCount; ++i) {
    SlotItem slot;
    slot.state = checkEquipItem(m_cardId, i, slot.item);
    slot.needed = getEquipItemMaxNum(m_cardId, static_cast<std::uint8_t>(i));
    m_slots.Add(static_cast<EEquipIndex>(i), slot);
  }
}

// Returns what the left panel draws and counts in complete the slots that don't hold up the next
// rank. A slot counts if its item is worn or if enough are owned: with 3 needed, 3 in the bag
// count, and so does a worn item with none left in the bag. SetLeftPanelData compares complete
// with the size of the result, so both must leave out the same slots.
Map<EEquipIndex, Ref<CardEquipmentData>> CardInfoSystem::GetEquipmentDataDic(int& complete) const {
  auto slots = Map<EEquipIndex, Ref<CardEquipmentData>>::New();
  complete = 0;
  for (auto [index, slot] : m_slots) {
    if (!slot.item) continue;  // an empty one
    const SItemData& row = *slot.item->sitem_data_;
    int owned = game_client_->item_bag_->getItemCount(row.item_sid_);
    bool isWorn = slot.state == EquipmentState::Equiped, isEnough = isWorn || owned >= slot.needed;
    complete += isEnough;
    auto data = New<CardEquipmentData>();
    data->m_plus = "buttonadd1";
    data->m_showBox = data->m_greyAtlas = isEnough;
    data->m_equiped = isWorn;
    // A worn item shows no numbers, since what is left in the bag no longer matters. Otherwise the
    // colour tells whether the owned number is enough, as in 1/3 against 3/3.
    if (!isWorn) data->m_equipInfo = Str(isEnough ? "[e0edf3]" : "[E5AA8C]", owned, "/", slot.needed);
    data->m_qualityBox = PubMethod::GetQualityBGName(row.quality_level_, 0, false);
    data->m_itemIcon = slot.item->itemIcon_;
    data->m_itemLeftIcon = slot.item->itemIcon_left_;
    data->m_itemIconAtlas = PubMethod::GetAtlasByAtlasName(slot.item->itemAtlas_, false, !isEnough);
    slots.Add(index, data);
  }
  return slots;
}

void CardInfoSystem::OnClickEquipment(EEquipIndex index) {
  // The dialogs answer with a button only, so the slot is remembered here for OnSlotAnswer.
  m_slot = index;
  const SlotItem slot = m_slots.Find(index);
  if (!slot.item || slot.item->itemIcon_ == "question") return;
  int sid = slot.item->sitem_data_->item_sid_;
  auto dialogs = PublicDialogSys::GetInstance();
  // The way to get the item is shown only if it is neither worn nor owned in full and the
  // synthesis dialog doesn't take it. Owning 1 of 3 thus still leads to the synthesis dialog if
  // that one accepts the item. Both dialogs answer to OnSlotAnswer.
  bool isThere = slot.state == EquipmentState::Equiped || PubMethod::Owned(sid) >= slot.needed;
  if (!isThere && !EquipSynthesisDialog::IsShowEquipSynthesis(sid)) {
    dialogs->ShowGetPathDialog(sid, slot.needed, {this, &CardInfoSystem::OnSlotAnswer});
  } else {
    // "Put on"
    dialogs->ShowEquipSynthesisDialog(static_cast<std::uint16_t>(sid), slot.needed, m_cardId, Lang(350),
                                      {this, &CardInfoSystem::OnSlotAnswer});
  }
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::OnSlotAnswer(DialogEventType button, Value) {
  // Looked up again rather than kept from the click, because the slots may have been refilled
  // while the dialog was open.
  const SlotItem slot = m_slots.Find(m_slot);
  auto card = Card();
  if (!slot.item || !card) return;
  if (button == DialogEventType::CenterBtn) {
    const SItemData& row = *slot.item->sitem_data_;
    // The item's own level counts, and reaching it is enough: with 30 needed, 29 is refused and 30
    // passes. A refusal returns at once, so the guide doesn't also move on.
    if (card->game_card_->card_level_ < row.need_level_) {
      Toast(Lang(10440, {row.need_level_}));  // "Needs the hero's level {0}"
      return GuideSys::Refuse();
    }
    // Set before the command goes out, so that the answer finds it. OnDressed passes over an
    // answer that comes while no single slot is awaited.
    m_dressing = Dressing::Slot;
    Send(Str("equipItem ", row.item_sid_, " ", m_cardId, " ", static_cast<int>(m_slot)));
  }
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::OnDressed(Ref<FromServerData> data) {
  // Single and joint dressing are answered by separate handlers, and each reacts only to its own
  // kind of request.
  if (m_dressing != Dressing::Slot) return;
  ShowDressed({data->Get<EEquipIndex>(1)});
}

void CardInfoSystem::OnDressedAll() {
  if (m_dressing != Dressing::All) return;
  // The slots noted at the request are shown, since by now m_slots can't tell which of the worn
  // ones are new.
  ShowDressed(m_dressed);
  PubMethod::PlaySound(AudioType::DressUpDefault);
  HeroSoundMgr::Yo(m_cardId, false);
  GetOneKeyEquipUI()->SetActive(false);
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::ShowDressed(const List<EEquipIndex>& slots) {
  // The request is settled first; a second answer to it would then be ignored by both handlers.
  m_dressing = Dressing::None;
  PlayShow();
  m_ui->Left()->OnEquiped(slots);
  m_equipTimer = TimerHelper::SetTimer({this, [this] { m_ui->Left()->HideEquiped(); }}, effectSeconds);
  // Reads the slots and the page anew now that the item is worn. After it the risen properties are
  // told, which SetUpPropInfo finds by comparing with the values from before the request.
  RefreshAll();
  SetUpPropInfo(nullptr);
  SetNumLerper();
  RollPower();
}

// Made at the first need and kept. EquipAll is what its window calls when the player agrees, so
// nothing is sent merely by opening it.
Ref<OneKeyEquipSys> CardInfoSystem::GetOneKeyEquipUI() {
  if (!m_oneKeyEquip) m_oneKeyEquip = New<OneKeyEquipSys>(Callback<>(this, &CardInfoSystem::EquipAll));
  return m_oneKeyEquip;
}

void CardInfoSystem::OnOneKeyEquip() {
  GetOneKeyEquipUI()->SetData(m_cardId);
}

void CardInfoSystem::EquipAll() {
  // m_dressed has no list until this point, so a new one is made instead of clearing the old.
  m_dressed = List<EEquipIndex>::New();
  for (auto [index, slot] : m_slots) {
    // An item that must first be put together counts as well as one that lies ready. Worn slots
    // and those that lack something are left out.
    if (slot.state == EquipmentState::CanEquip || slot.state == EquipmentState::CanFuse) m_dressed.Add(index);
  }
  if (!m_dressed.Count()) {
    // With nothing to put on, the words depend on why: FindIndex stays below 0 only if no slot is
    // without its item worn.
    auto isWorn = [](auto& slot) { return slot.state == EquipmentState::Equiped; };
    bool areAllWorn = m_slots.Values().FindIndex([&](auto& slot) { return !isWorn(slot); }) < 0;
    return areAllWorn ? Toast("六つとも着用しています") : Toast("今、着用できる軍装がありません");
  }
  // Checked before m_dressing is set. If the cost can't be met, no answer is awaited, and the list
  // just noted has no effect.
  if (Terms().Take(ECostType_Coin, GetOneKeyEquipUI()->GetCostValue()).TellLack()) return;
  m_dressing = Dressing::All;
  Send(Str("equipAllItems ", m_cardId));
}

// --- Equipment: each result tells the panel what to celebrate.

void CardInfoSystem::SetEquipPanelData(int) {
  // Only shows the state: the false and the 0 tell the panel that there is nothing to celebrate.
  // RefreshEquipment is the counterpart that passes true with the kind of growth and its slots.
  auto card = Card();
  if (m_ui->Equipment()) m_ui->Equipment()->SetCardEquipData(card, false, 0, nullptr);
  if (!card || !m_ui->Pet()) return;
  auto pets = Map<EPetSlot, Ref<CardEquipmentData>>::New();
  for (auto [slot, pet] : m_pets) pets.Add(slot, pet->petData);
  // The check returns the reason that bars the pets, so an empty text means open.
  bool open = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_Pet, true, true).IsEmpty();
  m_ui->Pet()->Enable(open);
  m_ui->Pet()->SetData(pets, m_cardId);
}

void CardInfoSystem::RefreshEquipment(int type, List<std::uint8_t> slots) {
  if (m_ui && m_ui->Equipment()) m_ui->Equipment()->SetCardEquipData(Card(), true, type, slots);
}

namespace {

// Why a piece didn't grow.
void Explain(int result) {
  using namespace EquipmentResult;
  // Built at the first refusal and kept for later ones.
  static const Map<int, int> reasons = {{AtTheTop, 280},           // "It cannot grow any further"
                                        {HeroTooLow, 281},         // "The hero's level is too low"
                                        {LordTooLow, 282},         // "Your level is too low"
                                        {NeedsBreak, 283},         // "Break its limit first"
                                        {Missing, 284},            // "Something that it takes is missing"
                                        {NoSuchPiece, 285},        // "There is no such piece"
                                        {NoSuchHero, 286},         // "This hero hasn't joined you yet"
                                        {NoBreakDue, 287},         // "No break is due now"
                                        {FullyAwakened, 288},      // "It can't be awakened any further"
                                        {NoStarLeft, 289},         // "No star is left to take off"
                                        {WrongItem, 290},          // "This piece doesn't take that item"
                                        {TooFewDiamonds, 291},     // "Not enough diamonds"
                                        {NoneToStrengthen, 292},   // "No piece can be strengthened now"
                                        {NoneToBreak, 293},        // "No piece can break through now"
                                        {AwakeningIsClosed, 294},  // "Awakening isn't open yet"
                                        {PieceIsClosed, 295},      // "This piece isn't open yet"
                                        {NothingChosen, 296},      // "Choose what to feed"
                                        {WrongCount, 297},         // "The number of items is wrong"
                                        {GrowsByExperience, 298},  // "This piece grows by experience only"
                                        {GrowsForCoins, 299},      // "This piece grows for coins only"
                                        {NotNow, 300},             // "Equipment can't be strengthened now"
                                        {IsClosed, 3078}};         // "This feature is closed for maintenance"
  // These three stand apart from the reasons because words alone don't help here: the player is
  // also shown where to get the currency.
  static constexpr std::pair<int, ECostType> lacking[] = {{TooFewCoins, ECostType_Coin},
                                                          {TooLittleCredit, ECostType_Credit},
                                                          {TooFewRiskCoins, ECostType_RiskCoin}};
  TellAnswer(result, reasons);
  for (auto [code, type] : lacking) {
    if (result == code) PublicDialogSys::GetInstance()->ShowGetPathDialog(type);
  }
}

}  // namespace

void CardInfoSystem::OnEquipmentResult(int result, int type, List<std::uint8_t> slots) {
  // Zero is success and goes to the panel with the kind of growth. Any other result unlocks the
  // panel first, so that the player can act again, and is then explained, even if the panel has
  // gone in the meantime.
  if (!result) return RefreshEquipment(type, slots);
  if (m_ui && m_ui->Equipment()) m_ui->Equipment()->Unlock();
  Explain(result);
}

void CardInfoSystem::OnStrengthened(int result, int, std::uint8_t slot, int levels) {
  // A count of 0 or 1 is celebrated as a single level, 2 and more as several.
  OnEquipmentResult(result, levels < 2 ? CardEquipPanelUI::OneLevel : CardEquipPanelUI::Levels, {slot});
  // Of the results here, only strengthening moves the guide: on after success, and a refusal if it
  // failed.
  result ? GuideSys::Refuse() : GuideSys::ExcuteNextGuide();
}
void CardInfoSystem::OnBroken(int result, int, std::uint8_t slot) {
  OnEquipmentResult(result, CardEquipPanelUI::Broken, {slot});
}
// The answer gives no number of levels, so feeding is celebrated as several.
void CardInfoSystem::OnFed(int result, int, std::uint8_t slot) {
  OnEquipmentResult(result, CardEquipPanelUI::Levels, {slot});
}
void CardInfoSystem::OnPieceAwakened(int result, int, std::uint8_t slot) {
  OnEquipmentResult(result, CardEquipPanelUI::Awakened, {slot});
}
void CardInfoSystem::OnStarDropped(int result, int, std::uint8_t slot) {
  // Only this success has words of its own; the others are told by the panel alone.
  if (!result) Toast(278);  // "A star was taken off"
  OnEquipmentResult(result, CardEquipPanelUI::StarDropped, {slot});
}
void CardInfoSystem::OnAllStrengthened(int result, int, List<std::uint8_t> slots) {
  OnEquipmentResult(result, CardEquipPanelUI::AllLevels, slots);
}
void CardInfoSystem::OnAllBroken(int result, int, List<std::uint8_t> slots) {
  OnEquipmentResult(result, CardEquipPanelUI::AllBroken, slots);
}

// --- Pets.

void CardInfoSystem::RefreshEquipmentPetDic() {
  // The place in the list is the slot: for the ids 7 and 0, the first slot holds pet 7 and the
  // second is empty. Without a list no slots remain, and a click on one then finds nothing.
  m_pets.Clear();
  auto pets = getCardCombinePets(m_cardId);
  for (int i = 0; pets && i < pets.Count(); ++i) m_pets.Add(static_cast<EPetSlot>(i), PetSlot(i, pets[i]));
}

Ref<EquipmentPetData> CardInfoSystem::PetSlot(int slot, int pid) const {
  auto data = New<EquipmentPetData>();
  data->pid = pid;
  CardEquipmentData& look = *data->petData;
  // An empty slot keeps this look, and so does one whose pet isn't found in the bag, so that there
  // is still a row to draw from.
  int petSid = PetPredefine::defaultPetSid, awakenRank = 0;
  if (pid > 0) {
    data->state = EquipmentState::Equiped;
    if (auto pet = game_client_->pet_bag_->getGamePet(pid)) {
      petSid = pet->game_pet_->pet_sid_;
      look.m_level = pet->game_pet_->pet_level_;
      awakenRank = pet->game_pet_->pet_awaken_rank_;
    }
  } else {
    Text closed = PubMethod::CheckSysOpenWithWarningString(ELimitSystemType_Pet, true, true);
    // The names count from 1 and the slots from 0: slot 0 reads GV_CardOpenPetSlotLevel_1.
    int needed = static_cast<int>(getGlobalVar(Str("GV_CardOpenPetSlotLevel_", slot + 1)));
    auto card = Card();
    // The feature must be open, the hero must be there, and his level must reach the limit: at a
    // limit of 30, level 29 is still too low.
    bool canHave = closed.IsEmpty() && card && card->game_card_->card_level_ >= needed;
    data->state = canHave ? EquipmentState::CanEquip : EquipmentState::UnEquiped;
    // Why the feature is closed goes before the hero's level, since a higher level wouldn't help
    // then. OnClickEquipmentPet tells this text, but only for a slot that is UnEquiped.
    data->unEquipedReason = closed.IsEmpty() ? PetPredefine::GetPetEquipLimit(needed) : closed;
    // A closed feature gets a short text in the slot and its full reason at the click. A level
    // that is too low is told in full in both places.
    look.m_equipInfo = canHave            ? PetPredefine::GetPetEquipInfo()
                       : closed.IsEmpty() ? Str("[ff9a80]", data->unEquipedReason)
                                          : Lang(272);  // "Not open yet"
  }
  auto row = getPetData(petSid);
  // State and reason are already set, so a click is answered rightly even if there is nothing to
  // draw.
  if (!row) return data;
  // An empty slot has awakening rank 0, so the same test serves for a worn pet and for the default
  // look.
  bool isHuman = PetDataHelper::PetBeHuman(awakenRank, row->be_human_awaken_rank_);
  look.m_equiped = look.m_showBox = pid > 0;
  look.m_greyAtlas = !look.m_equiped;
  bool isLocked = data->state == EquipmentState::UnEquiped;  // what opens it stands there alone
  look.m_itemIcon = isLocked ? Text("") : isHuman ? row->humanIcon_ : row->normalIcon_;
  look.m_itemIconAtlas =
      PubMethod::GetAtlasByAtlasName(isHuman ? row->humanAtlas_ : row->normalAtlas_, false, look.m_greyAtlas);
  look.m_plus = data->state == EquipmentState::CanEquip ? PetPredefine::petEquipPlusSpriteName : "";
  look.m_qualityBox = PubMethod::GetQualityBGName(row->quality_, 0, false);
  return data;
}

void CardInfoSystem::OnClickEquipmentPet(EPetSlot index) {
  auto slot = m_pets.Find(index);
  if (!slot) return;
  if (slot->state == EquipmentState::UnEquiped) {
    Toast(slot->unEquipedReason);
  } else {
    // Notes the state before either dialog can change it. OnPetJoined and OnPetLeft measure the
    // power against what was noted.
    Record();
    if (slot->state == EquipmentState::Equiped) {
      PetProtectionDialogMgr::GetInstance()->Show(slot->pid, index);
    } else {
      PetSelectDialogMgr::GetInstance()->Show(m_cardId, index);
    }
  }
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::OnPetJoined(int cardId, int pid) {
  PetSelectDialogMgr::GetInstance()->Destroy();
  // The pets are read before Refresh, because SetEquipPanelData draws from m_pets and would show
  // the slot as it was.
  RefreshEquipmentPetDic();
  Refresh();
  PubMethod::ResetLocalLobbyPlayerPet();
  auto pet = game_client_->pet_bag_->getGamePet(pid);
  // Handed to the destiny show to be run from there, so the power is compared only at that time. A
  // noted 5000 and a present 5200 roll; the same or less stays quiet.
  auto showGain = [this] {
    if (Power() > GetFightingValueChangeUI()->Noted()) RollPower();
  };
  if (pet) {
    DestinyActiveShowMgr::GetInstance()->Show({this, showGain}, cardId, pet->game_pet_->pet_sid_);
  }
  GuideSys::ExcuteNextGuide();
}

void CardInfoSystem::OnPetLeft() {
  PetProtectionDialogMgr::GetInstance()->Destroy();
  RefreshEquipmentPetDic();
  Refresh();
  PubMethod::ResetLocalLobbyPlayerPet();
  // No destiny is shown when a pet leaves, so the comparison is made at once, again only for a
  // rise.
  if (Power() > GetFightingValueChangeUI()->Noted()) RollPower();
}
