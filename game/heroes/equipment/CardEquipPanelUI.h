// CardEquipPanelUI: the page of a hero's equipment: six pieces, and what can be done with the chosen one. It
// also knows which pieces can grow now.
#pragma once

#include <vector>

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/equipment/CardEquipPoint.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"

class CardAwakeIntensifyInfo;
class CardEquipInfoHero;
class CardEquipIntensifyInfo;
class CardInfoWeaponRankUpPanelInfo;
class ICardInfoSystem;
class IntensifyAddItemPanelInfo;
struct GameCard;

class CardEquipPanelUI : public Shared, public ICardEquipInfoSystem {
 public:
  CardEquipPanelUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack);
  // update: after a request, whose result (Result) is celebrated for those slots.
  void SetCardEquipData(Ref<GameCard> card, bool update, int type, List<std::uint8_t> slots);
  void Unlock() { m_isLocked = false; }  // the answer was a refusal
  void EndCelebration();                 // of the last result
  void Destroy();
  static Ref<CardEquipPoint> GetCardEquipPoint(Ref<GameClient::Equip> equip, Ref<GameCard> card);

  enum Result {
    Levels = 0,
    Broken = 1,
    Awakened = 2,
    StarDropped = 3,
    OneLevel = 4,
    AllLevels = 5,
    AllBroken = 6
  };

  // --- What its views ask for.
  void SelectedEquip(int equipId) override;
  void RecordFightNum() override;
  void SetAllIntensifyLock() override { m_isLocked = true; }
  bool GetAllIntensifyLock() override { return m_isLocked; }
  void ChooseItem(int itemSid, int count) override;
  void UpdataObj_Intensify(Map<int, int> items) override;
  void ChangeTab(CardEquipType type, bool bSelect) override;
  void OpenIntensifyAddItemPanel() override;

 private:
  Ref<GameClient::Equip> Chosen(int* slot = nullptr) const;
  bool Choose(int equipId, int refusal);
  void ShowTab(CardEquipType type, bool update);
  void Celebrate(int type, const List<std::uint8_t>& slots);
  void CelebrateAll(const char* effect, const List<std::uint8_t>& slots);
  void ShowLevels(int count);
  void HideEffects();

  Ref<GameObject> m_root;
  Back<ICardInfoSystem> m_callBack;
  Ref<GameCard> m_card;
  int m_chosenId = 0;
  CardEquipType m_type = CardEquipType::Intensify;
  List<Ref<CardEquipInfoHero>> m_pieces = m_pieces.New();
  Ref<CardEquipIntensifyInfo> m_strengthening;
  Ref<CardAwakeIntensifyInfo> m_awakening;
  Ref<IntensifyAddItemPanelInfo> m_picker;
  Ref<CardInfoWeaponRankUpPanelInfo> m_result;
  Ref<GameClient::Equip> m_before;  // the chosen piece, as it was shown last
  bool m_isLocked = false;
  Timer m_effectTimer, m_timerID;
  std::vector<Timer> m_results;  // that are still being celebrated
  int m_effects = 0;             // still to come
};
