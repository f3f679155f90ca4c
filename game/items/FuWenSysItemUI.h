// The cell that shows a rune, and what it shows.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/native/model/RuneBag.h"

// The texts come ready made from the caller; nothing here reads them from the rune.
struct FuWenSysItemData : Shared {
  FuWenSysItemData(Ref<RuneInst> inst, bool equiped, Text cardName, Text atlasName, Text itemName,
                   Text itemCount)
      : m_inst(inst),
        m_equiped(equiped),
        m_cardName(cardName),
        m_atlasName(atlasName),
        m_itemName(itemName),
        m_itemCount(itemCount) {}

  Ref<RuneInst> m_inst;
  bool m_equiped;
  Text m_cardName, m_atlasName, m_itemName, m_itemCount;
  // Not among the constructor's parameters: it starts false, and code that wants it true sets it
  // afterwards.
  bool m_showName = false;
};

class FuWenSysItemUI : public Shared {
 public:
  explicit FuWenSysItemUI(Ref<GameObject> item) : m_item(item) {}
  void SetActive(bool /*active*/, bool /*showBg*/, bool /*enableCollider*/) {
    NotBuilt("FuWenSysItemUI::SetActive");
  }
  void SetData(Ref<FuWenSysItemData>, bool /*showBg*/, bool /*enableCollider*/, bool /*playAnim*/) {
    NotBuilt("FuWenSysItemUI::SetData");
  }

 private:
  Ref<GameObject> m_item;
};
