// What the player does on the cards bag's screen. A hero is named by its place in the list of its section,
// which is also the name of its cell.
#pragma once

#include "engine/base/Text.h"

struct UnActivedCardData;

class ICardsBagInterface {
 public:
  virtual ~ICardsBagInterface() = default;
  virtual void SelectCardAttackType(Text name) = 0;  // of the toggle
  virtual void SelectCard(Text name) = 0;
  virtual void ActivedCard(Ref<UnActivedCardData> data) = 0;  // where its fragments come from
  virtual void BackToLastSys() = 0;
  virtual void ChangeToPreview(Ref<UnActivedCardData> data, Text name) = 0;  // or lets it join
  virtual void OpenEquipSys(int cardID) = 0;
  virtual void OpenUpgradeSys(int cardID) = 0;
  virtual void ChangeToPreviewForActivedCard(int cardId) = 0;  // by the hero's sid
};
