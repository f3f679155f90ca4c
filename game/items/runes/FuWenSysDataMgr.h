// FuWenSysDataMgr: the player's runes as the screens show them: one object for each, lists in their order,
// their names and properties, and what a hero's runes amount to. It lives as long as the rune system is
// entered; what it shows is renewed by GetEquipedItems, for a hero, and FreshFuWenBag.
#pragma once

#include "abi/ItemResults.h"
#include "game/items/runes/FuWenPropData.h"
#include "game/items/runes/FuWenSysItemUI.h"

struct FuWenCardData;

ENUM(EFuWenSortType, std::uint8_t, Normal = 0, GetTime = 1, QualityHightToLow = 2, QualityLowToHight = 3,
     MaxType = 255)

class FuWenSysDataMgr : public Shared {
 public:
  using Runes = List<Ref<FuWenSysItemData>>;
  using Props = List<Ref<FuWenPropData>>;
  static constexpr int PROTECTITEMID = 30244, FORTUNEITEMID = 30241;  // to show where they come from
  static constexpr int m_multiSynthCount = runesForOne;

  FuWenSysDataMgr();

  // --- What there is.
  Runes GetEquipedItems(int cardID);  // by slot; none where it is empty
  void FreshFuWenBag();
  void FreshFor(int cardID);  // both, for the hero whose slots are shown from now on
  Ref<FuWenCardData> GetFuWenCardData(int cardID);
  void UnEquipRune(int cardID, int slot);
  Ref<FuWenSysItemData> GetRuneItemData(int runeID) const { return m_items.Find(runeID); }
  Ref<FuWenSysItemData> GetRuneItemData(int cardID, int slot);
  Runes GetRunesById(const List<int>& runeIds) const;

  // --- Lists: worn ones first, then by suit, quality and level.
  Runes GetAll() const;
  Runes GetUnworn() const;
  // Of that quality, marked in fours; without one all, and none marked.
  static Runes GetQualityDataList(const Runes& runes, int quality);
  // Runes are joined in fours. Asks before dear ones are used, and sends as many as go at once; four by
  // themselves are told of as one new rune, many as a whole.
  void AskToJoin(const List<int>& chosen, bool areMany, const Callback<>& join) const;
  static void SendToJoin(const List<int>& chosen, bool areMany, int most);
  Runes GetItemsList(bool protects) const;  // that help with strengthening, the plainest first
  // With all these properties, of that suit (0: any).
  Runes FiltrateFuwen(const List<Text>& includeProp, EFuWenSortType sortType, int suitID,
                      bool includeEquipRune) const;

  // --- Properties. Those of suits are added to the list that is given.
  Props GetEquipedPropList(int cardID, Props& suitPropList) const;  // all that the hero wears
  static Props GetFuWenProps(const Ref<FuWenSysItemData>& data, bool normalMode, Props& suitPropList);
  Props GetCompareFuWenProps(const Ref<FuWenSysItemData>& select, const Ref<FuWenSysItemData>& compare,
                             Props& suitPropList) const;

  // Without a rune the name is empty, and the others stay as they are.
  static Text GetRuneName(const Ref<FuWenSysItemData>& data, Text& qualityStr, Text& equipState);

 private:
  Map<int, Ref<FuWenSysItemData>> m_items = Map<int, Ref<FuWenSysItemData>>::New();  // by the rune's id
  Map<int, Runes> m_equipItemsToCardIDDic = Map<int, Runes>::New();
  int m_cardID = 0;  // the hero whose slots are shown
};

// All that is told of a rune beside it: texts, properties and suit.
struct RuneDetails {
  explicit RuneDetails(const Ref<FuWenSysItemData>& rune);
  Text name = "", quality = "", equipState = "";
  FuWenSysDataMgr::Props props, suitProps = FuWenSysDataMgr::Props::New();
};
