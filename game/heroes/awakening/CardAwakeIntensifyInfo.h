// CardAwakeIntensifyInfo: awakens a piece of equipment: as it is, and as it will be with its next star.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/heroes/equipment/EquipLook.h"

class BreakItemInfo;
class ICardEquipInfoSystem;

class CardAwakeIntensifyInfo : public Shared {
 public:
  CardAwakeIntensifyInfo(Ref<GameObject> panel, Back<ICardEquipInfoSystem> callBack);
  void SetData(Ref<GameClient::Equip> equip, int index, int card_sid, Ref<GameCard> card);
  void ShowTop();
  void Destroy();

 private:
  bool ShowsPrice() const;
  void ShowNext();
  void OnAwaken();
  void OnDropStar();

  Ref<GameObject> m_panel;
  Back<ICardEquipInfoSystem> m_callBack;
  Ref<BreakItemInfo> m_material;
  EquipLook m_look{nullptr};
  Ref<GameCard> m_card;
  int m_index = 0, m_cardSid = 0;
};
