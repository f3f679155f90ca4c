/*
 * Shows a piece of equipment as it is beside what its next star would make of it, and sends the
 * requests to add or take off a star. SetData keeps the chosen piece, its slot and its card, then
 * fills the panel, with ShowTop drawing the present state and ShowNext the coming one. Both
 * buttons work from what SetData stored. Each goes through the same steps: check that the look is
 * current, ask about the price, record the fight number, send.
 */
#include "game/heroes/awakening/CardAwakeIntensifyInfo.h"

#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Button.h"
#include "game/heroes/equipment/EquipTerms.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"
#include "game/items/synthesis/BreakItemInfo.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/native/model/Heroes.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

CardAwakeIntensifyInfo::CardAwakeIntensifyInfo(Ref<GameObject> panel, Back<ICardEquipInfoSystem> callBack)
    : m_panel(panel), m_callBack(callBack), m_material(New<BreakItemInfo>(panel->Find("Item_0"))) {
  AddBtnMsg(panel, "Button_Awake", {this, [this] { OnAwaken(); }});
  AddBtnMsg(panel, "Button_Awake_Reduce", {this, [this] { OnDropStar(); }});
}

// A null card counts as no piece: the look is then made from null, whatever equip holds.
void CardAwakeIntensifyInfo::SetData(Ref<Equip> equip, int index, int card_sid, Ref<GameCard> card) {
  constexpr Vec3 beside{0, 0, 0}, alone{117, 0, 0};
  m_index = index;
  m_cardSid = card_sid;
  m_card = card;
  m_look = EquipLook(card ? equip : nullptr);
  m_panel->SetActive(static_cast<bool>(m_look));
  if (!m_look) return;
  // Must stay below the return for an empty look, because m_card is dereferenced here and may be
  // null before it.
  auto terms = EquipTerms::OfStar(m_look, *m_card);
  // An empty text means that no refusal stands in the way; otherwise the text takes the label and
  // the coins are hidden.
  Text levelNeeded = terms.Refusal();
  SetText(m_panel, "card_level_limit", levelNeeded);
  ShowTop();

  bool isFull = equip->star_full_ == 1;
  auto coins = MoneyOf(m_look.star->getCosts());
  Show(m_panel, "Obj_Coins", coins && !isFull && levelNeeded.IsEmpty());
  if (coins) SetText(m_panel, "Label_Coins", RedUnless(CanPay(*coins), coins->value_));
  for (const char* part : {"Label_BG", "Item_0", "Button_Awake", "Label_BG_0", "Sprite_WBG_0", "Obj_1"}) {
    Show(m_panel, part, !isFull);
  }
  Show(m_panel, "Obj_Max", isFull);
  // A full piece has no next state beside it, so it moves 117 to the right.
  m_panel->Find("Obj_0")->SetLocalPosition(isFull ? alone : beside);
  auto material = m_look.star->getCosts().Find(
      [](const Ref<SCostEntity>& cost) { return cost->type_ == ECostType_Item; });
  // A full piece has nothing left to spend on, so null goes in even if its row still lists an
  // item.
  m_material->SetItemData(isFull ? nullptr : material);
  // This sets only how the button looks from the terms of this moment; OnAwaken works them out
  // again when it is pressed.
  LookUsable(m_panel->Find("Button_Awake"), terms.AreMet());
}

// Needs a look that isn't empty, which SetData makes sure of before it calls. It ends with
// ShowNext, so both halves are redrawn together.
void CardAwakeIntensifyInfo::ShowTop() {
  bool isAwakened = m_look.IsAwakened();
  ShowEquip(m_panel->Find("Equipment_0"), m_look, isAwakened, m_look.star->display_star_);
  SetText(m_panel, "Label_ItemName_0", m_look.Name(isAwakened));
  ShowAttributes(m_panel, "Obj_Attribute_", AttributesOf(*m_look.piece));
  // A panel without this button is allowed.
  if (auto drop = m_panel->FindComponent<Button>("Button_Awake_Reduce")) drop->SetEnabled(isAwakened);
  ShowNext();
}

void CardAwakeIntensifyInfo::ShowNext() {
  const Equip& piece = *m_look.piece;
  // The sum is an int, so it is cast back to the byte that the lookups take: a piece at star 2
  // looks up the row of star 3.
  auto star = static_cast<std::uint8_t>(piece.star_ + 1);
  // A full piece is not looked up at all; it is treated like one whose next row doesn't exist, and
  // the right half is hidden.
  auto next = piece.star_full_ == 1 ? nullptr : getEquipAwakenByID(piece.id_, star);
  Show(m_panel, "Equipment_1", static_cast<bool>(next));
  Show(m_panel, "Label_ItemName_1", static_cast<bool>(next));
  if (!next) return;
  bool isAwakened = next->display_star_ >= 1;
  ShowEquip(m_panel->Find("Equipment_1"), m_look, isAwakened, next->display_star_);
  SetText(m_panel, "Label_ItemName_1", m_look.Name(isAwakened));
  // Starts from the present attributes and replaces only their values, so both columns list the
  // same attributes in the same order. The level stays as it is; only the star differs.
  auto attributes = AttributesOf(piece);
  for (EquipAttribute& attribute : attributes) {
    attribute.value = attribute.Written(calcEquipAttr(piece.id_, piece.level_, star, attribute.index));
  }
  ShowAttributes(m_panel, "Obj_New_Attribute_", attributes);
}

// A star that was just won shows a moment later, and with it what the next one costs.
bool CardAwakeIntensifyInfo::ShowsPrice() const {
  // The row was taken when the look was made, while the piece may have moved on since. With the
  // row at star 2 and the piece at 3 this is false, and both buttons do nothing until the look is
  // made anew.
  return m_look && m_look.star->star_ == m_look.piece->star_;
}

void CardAwakeIntensifyInfo::OnAwaken() {
  if (!ShowsPrice() || m_look.piece->star_full_ == 1) return;
  // AskToSpend gets this same method to call, so a later run passes through all the checks again.
  if (!AskToSpend({"awakening", Lang(10817)}, EquipTerms::OfStar(m_look, *m_card),  // "The piece awakens"
                  {this, &CardAwakeIntensifyInfo::OnAwaken}))
    return;
  m_callBack->RecordFightNum();
  // Sends the star that the piece has now, not the one it should reach.
  sendEquipAwakenMessage(m_cardSid, static_cast<std::uint8_t>(m_index), m_look.piece->star_);
}

void CardAwakeIntensifyInfo::OnDropStar() {
  constexpr int question = 16;
  if (!ShowsPrice() || !m_look.IsAwakened()) return;
  int price = m_look.star->drop_money_cost_;
  // "Take off a star"
  auto ask = ResourcesLackSys::Asks(question, {ToText(price)},
                                    {PubMethod::GetIconNameAndAtlas(ECostType_Money, 0).icon}, Lang(253),
                                    "equipDropStar", Lang(254), Lang(255));  // "Cancel", "Take off"
  // Taking off a star has terms of its own: just the money from the present star's row, without
  // the conditions of EquipTerms.
  if (!AskToSpend({"star", ask}, Terms().Take(ECostType_Money, price),
                  {this, &CardAwakeIntensifyInfo::OnDropStar}))
    return;
  // Recorded before the request goes out, so that the number is from before the change.
  m_callBack->RecordFightNum();
  sendEquipDropStarMessage(m_cardSid, static_cast<std::uint8_t>(m_index), m_look.piece->star_);
}

void CardAwakeIntensifyInfo::Destroy() {
  // The material's widget sits on an object inside the panel, so it goes first.
  m_material->Destroy();
  ::Destroy(m_panel);
}
