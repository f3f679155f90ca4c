/*
 * Turns runes and item stacks into texts and sprite names, and puts these onto the named parts of
 * a cell. FuWenSysItemData is filled first, from a rune or an item; FuWenSysItemUI::SetData then
 * reads it, switches the parts and leaves the level to ShowLevel, which remembers rune and level
 * to colour the next one shown. Wearer, selection and tick are laid on top by calls of their own.
 * The helpers at the end answer for slots and qualities without a cell.
 */
#include "game/items/runes/FuWenSysItemUI.h"

#include "abi/HeroEnums.h"
#include "abi/ItemRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/items/runes/FuWenSysConfigDataMap.h"
#include "game/items/runes/FuWenSysDataMgr.h"
#include "game/native/Client.h"
#include "game/native/import/Growth.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

using namespace GameClient;

// --- What a cell shows.

FuWenSysItemData::FuWenSysItemData(const Ref<GameItem>& item)
    : m_fuWenID(item->item_data_->sitem_data_->item_sid_),
      m_spriteItem(item->item_data_->itemIcon_),
      m_itemCount(Str(item->count_)),
      m_atlas(PubMethod::GetAtlasByAtlasName(item->item_data_->itemAtlas_)) {}

// Fills the object in place, so every list that shares it sees the change. A null rune leaves it
// as it was. The slot goes back to none and m_cardID is not touched, so whoever knows the wearer's
// slot must set it after this call.
void FuWenSysItemData::SetData(Ref<RuneInst> inst, bool equiped, Text cardName) {
  if (!inst) return;
  m_fuWenID = inst->inst_id_;
  m_suitID = inst->suit_;
  m_prefixID = inst->prefix_id_;
  m_color = inst->color_;
  m_level = inst->level_;
  m_getTimeSpan = inst->gen_timer_;
  // Sprite names count from 1: colour 0 gives "gem_1".
  m_fuWenBg = Str("gem_", m_color + 1);
  m_fuWenLevel1 = m_level ? Str("+", m_level) : Text("");
  auto suit = FuWenSysConfigDataMap::Find(FuWenPropType::Suit, m_suitID);
  if (suit) m_suitIcon = suit->m_icon1;
  auto prefix = FuWenSysConfigDataMap::Find(FuWenPropType::Prefix, m_prefixID);
  if (prefix) m_fuWenFg = Str("txt_gem_", prefix->m_serverID);
  m_showName = m_isNew = false;
  m_equipCardName = cardName;
  m_fuWenEquip = equiped;
  m_slot = noRuneSlot;
  main_prop_ = inst->main_prop_;
  prefix_prop_ = inst->prefix_prop_;
  append_prop_ = inst->append_prop_;
}

// Absent properties are left out, so the list holds no nulls and may be shorter than expected.
List<Ref<RuneProp>> FuWenSysItemData::AllProps() const {
  auto props = List<Ref<RuneProp>>::New();
  if (main_prop_) props.Add(main_prop_);
  if (prefix_prop_) props.Add(prefix_prop_);
  props.AddRange(append_prop_.FindAll([](auto& prop) { return static_cast<bool>(prop); }));
  return props;
}

// --- The cell.

namespace {

// A rune is a disc with what its prefix gives.
const Theme::Names runeLooks{{"gem_1", "disc"},
                             {"gem_2", "disc"},
                             {"gem_3", "disc"},
                             {"gem_4", "disc"},
                             {"gem_5", "disc"},
                             {"txt_gem_1", "Prop_Heart"},
                             {"txt_gem_2", "Prop_Sword"},
                             {"txt_gem_3", "Prop_Wit"},
                             {"txt_gem_4", "Prop_Shield"},
                             {"txt_gem_5", "Prop_MagicShield"},
                             {"txt_gem_6", "Prop_Star"},
                             {"txt_gem_7", "Prop_Helmet"},
                             {"txt_gem_8", "Prop_Target"},
                             {"txt_gem_9", "Prop_Wind"}};

// What SetActive switches together. "Sprite_Check" and "Lock" are not among them, so tick and lock
// outlast the emptying of a cell.
constexpr const char* contents[] = {"Sprite_FuwenFg",   "Sprite_FuwenBg",   "Sprite_SuitIcon",
                                    "Label_FuwenLevel", "Sprite_Selection", "Label_Equiped",
                                    "Sprite_Quality",   "Sprite_New",       "Sprite_Item",
                                    "Label_ItemCount",  "Label_Name1"};
const Color risen = Color::FromHex("9cf08c"), fallen = Color::FromHex("ff9a80");

// Long names are cut to their first letters.
Text Shortened(const Text& name) {
  // Counted without markup: "Arthur" becomes "Art...", while a name of three letters or fewer
  // comes back as it was given.
  constexpr std::size_t most = 3;
  std::u16string letters = ToUtf16(TextLayout::Plain(name).View());
  return letters.size() > most ? Str(TextLayout::Literal(FromUtf16(letters.substr(0, most))), "...") : name;
}

}  // namespace

// The handler is read at the press, not here, so SetClick may come later or replace an earlier
// one. The cell starts hidden until SetData.
FuWenSysItemUI::FuWenSysItemUI(Ref<GameObject> item) : m_item(item) {
  VNCommonFunc::AddBtnMsg(item, {this, [this] { m_onClickHandler(); }});
  SetCheckMark(false);
  SetActive(false, false, false);
}

// Parts that an object lacks are passed over, which lets objects with fewer parts serve as cells.
void FuWenSysItemUI::Show(const char* part, bool show) const {
  if (auto found = m_item->Find(part)) found->SetActive(show);
}
void FuWenSysItemUI::SetSprite(const char* sprite, const Text& name) const {
  if (auto found = m_item->FindComponent<Sprite>(sprite)) found->SetSpriteName(name);
}

// Without showBg the object is switched as a whole and its parts keep their state. A cell that was
// emptied with showBg therefore needs showBg again when it is filled, or the parts that were
// turned off stay off.
void FuWenSysItemUI::SetActive(bool active, bool showBg, bool enableCollider) {
  if (auto collider = m_item->Get<BoxCollider2D>()) collider->SetEnabled(active || enableCollider);
  m_item->SetActive(active || showBg);
  if (!showBg) return;
  for (const char* part : contents) Show(part, active);
}

// Null only empties the cell: RuneID() and the remembered level remain those of the last rune.
void FuWenSysItemUI::SetData(Ref<FuWenSysItemData> data, bool showBg, bool enableCollider, bool playAnim) {
  SetActive(static_cast<bool>(data), showBg, enableCollider);
  if (!data) return;
  m_runeID = data->m_fuWenID;
  SetSprite("Sprite_FuwenFg", data->m_fuWenFg);
  SetSprite("Sprite_FuwenBg", data->m_fuWenBg);
  SetSprite("Sprite_SuitIcon", data->m_suitIcon);
  SetSprite("Sprite_Quality", FuWenSysPredefine::QualityIcon(data->m_color));
  // Needs m_runeID from above to tell the same rune from another.
  ShowLevel(*data, playAnim);
  Show("Sprite_Selection", false);
  Show("Sprite_New", data->m_isNew);
  Show("Label_Name1", data->m_showName);
  Text quality, state;
  if (data->m_showName)
    Widgets::SetText(m_item, "Label_Name1", FuWenSysDataMgr::GetRuneName(data, quality, state));
  Show("Label_Equiped", false);

  // The atlas tells an item from a rune: only the constructor for items fills it in, and SetData
  // leaves it alone.
  bool isItem = static_cast<bool>(data->m_atlas);
  Show("Sprite_Item", isItem);
  Show("Label_ItemCount", isItem);
  if (!isItem) return;
  if (auto icon = m_item->FindComponent<Sprite>("Sprite_Item")) icon->SetAtlas(data->m_atlas);
  SetSprite("Sprite_Item", data->m_spriteItem);
  Widgets::SetText(m_item, "Label_ItemCount", data->m_itemCount);
}

// Has to follow SetData, which hides this label each time.
void FuWenSysItemUI::ShowWearer(const FuWenSysItemData& data) {
  Show("Label_Equiped", data.m_fuWenEquip);
  Widgets::SetText(m_item, "Label_Equiped", Shortened(data.m_equipCardName));
}

// Red after an attempt that didn't raise the same rune's level.
void FuWenSysItemUI::ShowLevel(const FuWenSysItemData& data, bool playAnim) {
  auto label = m_item->FindComponent<Label>("Label_FuwenLevel");
  // The expectation is used up by whatever is shown next, even if that is another rune, so it
  // can't colour a later one.
  bool wasTried = std::exchange(m_expectsRise, false) && m_runeID == m_preFuWenID;
  // After an attempt at level 5, a 5 or 4 is red and a 6 is not. Level 0 has no text and doesn't
  // count.
  bool hasFallen = wasTried && data.m_level && data.m_level <= m_preLevel;
  m_preLevel = data.m_level;
  m_preFuWenID = m_runeID;
  if (!label) return;
  auto clips = label->Owner()->Get<ClipPlayer>();
  label->SetText(data.m_fuWenLevel1);
  label->SetColor(clips && hasFallen ? fallen : risen);
  if (clips && playAnim) clips->Play("FXU_Label_FuWenLevel");
}

// The new mark goes whether the cell is selected or not. The data's m_isNew stays, so another
// SetData with it brings the mark back.
void FuWenSysItemUI::SetSelection(bool select) {
  Show("Sprite_Selection", select);
  Show("Sprite_New", false);
}
void FuWenSysItemUI::SetCheckMark(bool show) {
  Show("Sprite_Check", show);
}

// --- Slots.

int RuneSlotLevel(int cardSid, int slot) {
  return ClientImport::getFuwenCurSlotsLimit(Me(), cardSid, slot);
}
// Reaching the level is enough: a slot with limit 20 is open at 20.
bool IsRuneSlotOpen(int cardSid, int slot) {
  return player_point_last_level_ >= RuneSlotLevel(cardSid, slot);
}

void FuWenSysItemUI::SetLock(int slot, int cardSid) {
  auto lock = m_item->Find("Lock");
  if (!lock) return;
  lock->SetActive(!IsRuneSlotOpen(cardSid, slot));
  // "Opens at Lv.{0}"
  if (auto label = lock->First<Label>()) label->SetText(Lang(1457, {RuneSlotLevel(cardSid, slot)}));
}
// Reads the lock object rather than the player's level, so the answer is as old as the last
// SetLock. A cell without a lock counts as open.
bool FuWenSysItemUI::CheckSlotLock() const {
  auto lock = m_item->Find("Lock");
  return lock && lock->IsActive();
}

// --- Qualities.

namespace {

// A colour outside the range takes the nearest end, so the lookup is made only with known colours.
int ItemQualityOf(int color) {
  return PubMethod::m_runeColorToSpriteNameDic[Clamp<int>(color, ERuneQuality_White, ERuneQuality_Gold)];
}

}  // namespace

Text FuWenSysPredefine::QualityName(int color) {
  return Lang(1458 + Clamp<int>(color, ERuneQuality_White, ERuneQuality_Gold));  // "White"
}
// Not clamped, unlike the name: colour 0 gives "settinggoods1", and the caller must pass a valid
// colour.
Text FuWenSysPredefine::QualityIcon(int color) {
  return Str("settinggoods", color + 1);
}
// Searches backwards, from an item's quality to the first rune colour that maps to it; no match
// gives the empty text.
Text FuWenSysPredefine::ItemQualityName(int qualityLevel) {
  for (int i = ERuneQuality_White; i <= ERuneQuality_Gold; ++i) {
    if (ItemQualityOf(i) == qualityLevel) return Lang(1463 + i);  // "White"
  }
  return "";
}
// Goes from the rune's colour to the item quality and from there to the text colour, so runes
// share the colours of items.
Text FuWenSysPredefine::ColorTag(int color) {
  return Str("[", PubMethod::GetQualityStringColor(ItemQualityOf(color)), "]");
}
