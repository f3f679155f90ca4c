// Strengthens a piece of equipment: for coins or by experience, and through its breaks.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/equipment/EquipLook.h"
#include "game/ui/Terms.h"

class AttributeItemInfo;
class BreakItemInfo;
class ICardEquipInfoSystem;

class CardEquipIntensifyInfo : public Shared {
 public:
  CardEquipIntensifyInfo(Ref<GameObject> panel, Back<ICardEquipInfoSystem> callBack);
  // update: it has just grown, and its figures count up.
  void SetData(Ref<GameClient::Equip> equip, int index, int card_sid, List<Ref<GameClient::Equip>> equips,
               Ref<GameCard> card, bool update);
  void Show_Obj_I_1(Map<int, int> items);  // how many of each item are chosen to be fed
  void RefreshChooseItems_I_1(int itemSid, int count);
  void ShowEffect(const char* effect, bool show);  // anew, when it shows already
  const Map<int, int>& Chosen() const { return m_items; }
  void Destroy();

 private:
  // A figure that counts up.
  struct Roll {
    Ref<GameObject> label;
    double from;
    EquipAttribute attribute;  // as it is now
  };

  void BindButtons();
  void ShowTop(bool update);
  void CountUp();
  void EndCounting();
  Ref<GameObject> ShowView(const char* view);  // in place of the others
  void ShowPaid();
  void ShowBreak();
  void ShowPaidBreak(const GameClient::SEquipStrengthenBreak& row);
  void ShowFreeBreak(const GameClient::SEquipStrengthenBreak& row);
  void ShowLimits(const Ref<GameObject>& view, const Terms& limits);

  void OnStrengthen(int times);
  void OnAll(bool isBreak);
  void OnBreak();
  void OnFeed();
  void OnChooseFood();

  Ref<GameObject> m_panel;
  Back<ICardEquipInfoSystem> m_callBack;
  EquipLook m_look{nullptr};
  int m_index = 0, m_cardSid = 0;
  List<Ref<GameClient::Equip>> m_equips;
  Ref<GameCard> m_card;
  Map<int, int> m_items = m_items.New();
  int m_foodCost = 0;
  List<Ref<AttributeItemInfo>> m_food = m_food.New();
  List<Ref<BreakItemInfo>> m_materials = m_materials.New();

  std::vector<EquipAttribute> m_shown;  // what was shown last
  int m_shownId = 0;                    // of which piece
  std::vector<Roll> m_rolls;
  int m_step = 0, m_steps = 0;
  Timer m_timerID;
};
