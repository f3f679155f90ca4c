// FuWenSysItemUI: the cell that shows a rune, wherever one is shown, or an item that helps with runes; and
// what it shows.
//
//   auto cell = New<FuWenSysItemUI>(object);
//   cell->SetData(New<FuWenSysItemData>(rune, false), true, false, false);
#pragma once

#include "abi/GrowthRecords.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/native/model/RuneBag.h"

class Atlas;
struct GameItem;

constexpr int runeSlots = 6, noRuneSlot = 6;  // the last one stands for none, or for all

// One object for each rune, which all lists share.
struct FuWenSysItemData : Shared {
  FuWenSysItemData(Ref<RuneInst> inst, bool equiped, Text cardName = "") { SetData(inst, equiped, cardName); }
  explicit FuWenSysItemData(const Ref<GameItem>& item);  // a stack of what helps with runes
  void SetData(Ref<RuneInst> inst, bool equiped, Text cardName);

  Text m_fuWenFg = "", m_fuWenBg = "", m_suitIcon = "";
  Text m_fuWenLevel1 = "";                // "+3"; "" at level 0
  Text m_equipCardName = "";              // who wears it
  bool m_fuWenEquip = false;              // somebody wears it
  int m_fuWenID = 0;                      // of an item: its number
  int m_cardID = 0, m_slot = noRuneSlot;  // of who wears it
  int m_suitID = 0, m_prefixID = 0;
  int m_color = 0, m_level = 0;
  Ref<RuneProp> main_prop_, prefix_prop_;  // the rune's own
  List<Ref<RuneProp>> append_prop_ = List<Ref<RuneProp>>::New();
  bool m_checkMark = false, m_showName = false, m_isNew = false;
  Text m_spriteItem = "", m_itemCount = "";  // of an item
  Ref<Atlas> m_atlas;
  int m_getTimeSpan = 0;  // when it was made

  List<Ref<RuneProp>> AllProps() const;  // the main one, the prefix's, and the others
};

class FuWenSysItemUI : public Shared {
 public:
  explicit FuWenSysItemUI(Ref<GameObject> item);

  // Empty, with showBg the cell itself stays; enableCollider: it can be touched all the same.
  void SetActive(bool active, bool showBg, bool enableCollider);
  void SetData(Ref<FuWenSysItemData> data, bool showBg, bool enableCollider, bool playAnim);
  void SetClick(Callback<> click) { m_onClickHandler = click; }
  void SetSelection(bool select);  // and no longer new
  void SetCheckMark(bool show);
  void ShowWearer(const FuWenSysItemData& data);  // where runes of several heroes lie together
  void SetLock(int slot, int cardSid);            // until the player's level opens that hero's slot
  bool CheckSlotLock() const;
  void ExpectRise() { m_expectsRise = true; }  // the next level is red unless it is higher
  int RuneID() const { return m_runeID; }
  Ref<GameObject> GetRoot() const { return m_item; }
  void Destroy() { m_item->Destroy(); }

 private:
  void ShowLevel(const FuWenSysItemData& data, bool playAnim);
  void Show(const char* part, bool show) const;
  void SetSprite(const char* sprite, const Text& name) const;

  Ref<GameObject> m_item;
  Callback<> m_onClickHandler;
  int m_runeID = 0;
  int m_preLevel = 0, m_preFuWenID = 0;  // what it showed before
  bool m_expectsRise = false;
};

// The level from which that slot of a hero is open.
int RuneSlotLevel(int cardSid, int slot);
bool IsRuneSlotOpen(int cardSid, int slot);

namespace FuWenSysPredefine {

Text QualityName(int color);
Text QualityIcon(int color);
Text ItemQualityName(int qualityLevel);  // "" for most
Text ColorTag(int color);                // "[4ca0ff]"

}  // namespace FuWenSysPredefine
