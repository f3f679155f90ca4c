// FormationLogic: the rules of every line-up: who may fight, which of the six slots are open, and what two
// clicks in a row do. It has no screen; whoever shows one hands each click on and draws the slots and heroes
// anew:
//
//   Text refusal = logic->AddOpr({EFormationOprType::Hero, cardId});     picks a hero ...
//   logic->AddOpr({EFormationOprType::Slot, slotId});                    ... and puts it there
//
// The mode (FieldEnterType) decides who is strong enough, who counts as dead, whether the player's own hero
// must fight and whether slots open with the campaign. Nothing reaches the native library before
// EquipCardToCardFormation(true).
#pragma once

#include <array>
#include <span>

#include "abi/BattleEnums.h"
#include "engine/base/Map.h"
#include "engine/base/Value.h"
#include "game/battle/flow/FieldEnterType.h"

struct CardSlot;
struct GameCard;

ENUM(EFormationOprType, std::uint8_t, None = 0, Hero = 1, Slot = 2, Out = 3, Lock = 4, Cancel = 5)
ENUM(EFormationSpecialLimitType, std::uint8_t, Sex = 0, AttackType = 1)

// One click: on a hero (its card id), on a slot (its id), or on something that needs no more.
struct FormationOpr {
  EFormationOprType type = EFormationOprType::None;
  Value para;

  bool Is(EFormationOprType other) const { return type == other; }
  int Hero() const { return para.As<int>(); }
  std::uint8_t Slot() const { return para.As<std::uint8_t>(); }
};

// What a mode asks of its heroes: an int for a sex, an ECardAttackType for those to place first, or nothing.
struct FormationSpecialLimit : Shared {
  EFormationSpecialLimitType type = EFormationSpecialLimitType::Sex;
  Value para;
};

struct FormationHero : Shared {
  int cardId = 0;
  bool isDead = false;
  bool isSelected = false;
  bool onBattle = false;  // in a slot, or taken by another team
  bool isPlot = false;    // belongs to the story
  std::uint8_t slotId = 255;
};

struct FormationSlot : Shared {
  void ClearSlot();

  std::uint8_t slotId = 0;
  int cardId = -1;
  bool isLocked = false;  // its hero stays
  bool isEmpty = true;
  bool isSelected = false;
  bool isOpen = true;
  bool isPlot = false;
};

class FormationLogic : public Shared {
 public:
  using Cards = Map<int, Ref<GameCard>>;
  using Posts = Map<std::uint8_t, Ref<CardSlot>>;
  using ECardAttackType = GameClient::ECardAttackType;

  static constexpr int MAXSLOTNUM = 6;
  static constexpr std::uint8_t noSlot = 255;
  static constexpr std::array<std::uint8_t, MAXSLOTNUM> slotIds = {1,  2,  3,
                                                                   11, 12, 13};  // the front row first

  // A stored line-up of the player's heroes.
  FormationLogic(GameClient::EArmyForm formationId, FieldEnterType enterType,
                 Ref<FormationSpecialLimit> limit = nullptr, List<int> m_plotCardIds = nullptr);
  // Some heroes, of whom some stand somewhere already.
  FormationLogic(Cards cards, Posts slots, FieldEnterType enterType,
                 Ref<FormationSpecialLimit> limit = nullptr, List<int> plotCardIds = nullptr);
  void Init(int formationId, FieldEnterType enterType, Ref<FormationSpecialLimit> limit,
            List<int> plotCardIds, Cards cards, Posts slots);  // begins anew; -1: as the slots say

  // --- Clicks. The answer is why it can't be, or "".
  Text AddOpr(FormationOpr opr);
  void ReStart() { m_startOpr.type = EFormationOprType::None; }
  const FormationOpr& GetStartOpr() const { return m_startOpr; }  // what waits for its second click

  // --- As it stands.
  Map<std::uint8_t, Ref<FormationSlot>> GetSlotDict() const { return m_slotDict; }
  Map<int, Ref<FormationHero>> GetHeroDict() const { return m_heroDict; }
  std::uint8_t GetHeroOnSlotId() const {
    return m_heroOnSlotId;
  }                                                       // where the last click placed a hero, or 255
  List<int> GetRecordPick() const { return m_pickHero; }  // who was placed, in that order
  int GetSelectLimit() const { return m_selectLimit; }    // how many may be placed
  void SetSelectLimit(int limit) { m_selectLimit = limit; }
  bool SelectedEnough() const;
  bool AllOnBattle() const;
  bool HasCanPickHero() const;
  static bool IsCanPick(const Ref<FormationHero>& hero) { return !hero->isDead && !hero->onBattle; }
  int SelectedHeroCount() const;

  // --- Line-ups as a whole.
  void SetFormationId(GameClient::EArmyForm id);
  void SetFormation(Posts slots);
  void ResetCardsOnBattle(List<int> cardIds);
  void AddExtraFormationId(GameClient::EArmyForm id);  // the heroes of another team can't be picked here
  void Want(int force, int count);  // so many of a kingdom must be among those whom EquipAllSlot places
  void EquipAllSlot();
  void unEquipAllSlot(bool checkLeader);
  List<int> GetSlotNeedCardIdList() const;  // whom EquipAllSlot places, but for the leader
  void CardIdListToSlot(List<int> cardIds);
  void AutoPick(int pickNum, List<int> pickList);
  void AutoPick(int pickNum) { AutoPick(pickNum, m_sortHeroIds); }

  // --- Single steps. Unknown heroes and slots are ignored.
  void HeroToSlot(int heroId, std::uint8_t slotId);
  void SlotOut(std::uint8_t slotId);
  void SlotToSlot(std::uint8_t from, std::uint8_t to);  // they change places, with their locks
  void LockSlot(std::uint8_t slotId);
  void SelectHero(int heroId, bool selected);
  void SelectSlot(std::uint8_t slotId, bool selected);
  std::uint8_t FirstEmptySlotId() const { return FirstSlot(0, false); }
  std::uint8_t FirstEmptySlotIdIn2() const { return FirstSlot(MAXSLOTNUM / 2, false); }  // the back row first
  std::uint8_t FreeSlotFor(int cardId) const;  // in the row that suits the hero, if there is room
  std::uint8_t FindSlot(int cardId) const;
  std::uint8_t FindSlot(const Ref<GameCard>& card) const;

  // --- The player's own hero.
  static bool IsLeader(int cardId);
  bool CheckHasLeader() const;
  void CheckLeader();  // places it where the mode needs it
  bool GetLeaderCanOutValue(std::uint8_t slotId) const;
  int LowestCardId(const List<int>& cardIds) const;  // the weakest of them, or -1

  // --- To the client's formation, and on request to the native library.
  bool EquipNewCard(int cardId, bool sendFormation);  // in its own row, if nobody better trained is free
  bool EquipCard(int cardId, std::uint8_t slotId, bool sendFormation);
  void EquipCardToCardFormation(bool sendFormation);
  void UnequipCard();

  // Who stands in the wrong row: mages and healers before somebody sturdier, and he behind them.
  static List<std::uint8_t> MisplacedIn(const Map<std::uint8_t, Ref<GameCard>>& lineUp);
  static double PropertyOf(int cardId, Text name);  // of a hero, as it is now: "speed_"
  static bool CheckSpecialLimit(const Ref<FormationSpecialLimit>& limit, const Ref<GameCard>& card);
  // How much of its health a hero has left; all of it where wounds don't last from battle to battle.
  static float HealthOf(FieldEnterType mode, int cardId);
  // Whether the hero can't fight any more, in the expedition, the barbarian breakout and the family war.
  static bool ExpeditionDC(int cardId);
  static bool BarbarianBreakoutDC(int cardId);
  static bool FamilyWarDC(int cardId);

 private:
  void AddHeroes(const Cards& cards);
  void MakeSlots();
  void Place(const Posts& slots);
  std::uint8_t FirstSlot(int from, bool unlocked) const;
  Ref<FormationSlot> SlotAt(std::uint8_t id) const { return m_slotDict.Find(id); }
  bool IsLeaderKept(std::uint8_t slotId) const;  // the leader stands there and must fight

  Text Begin(const FormationOpr& opr);
  Text AfterHero(const FormationOpr& opr);
  Text AfterSlot(const FormationOpr& opr);
  enum class Obstacle;
  struct Refusal {
    Obstacle obstacle;
    int text;
  };
  static const Refusal heroPicked[4], slotPicked[3];
  Text PutHero(int heroId, std::uint8_t slotId, std::span<const Refusal> refusals);
  void Deselect();

  // --- The orders in which heroes are placed (FormationOrders.cpp).
  void GetSortHeroIds_APlist();
  void GetSortHeroIds_ADlist();
  void GetsoetHeroIds_HPlist();
  List<int> Collect(std::initializer_list<std::initializer_list<ECardAttackType>> scans) const;
  List<int> Arranged(const List<int>& cardIds) const;
  void AddBestOf(ECardAttackType type, const List<int>& chosen) const;
  bool IsTrained(int cardId) const;
  bool IsFree(int cardId, const List<int>& chosen) const;
  bool LacksLeader(const List<int>& cardIds) const;  // one that is needed and can fight

  FieldEnterType m_fieldEnterType = FieldEnterType::Scene;
  Ref<FormationSpecialLimit> m_limitData;
  List<int> m_plotCardIds;
  bool m_needLeader = true;
  Map<int, Ref<FormationHero>> m_heroDict;
  Map<std::uint8_t, Ref<FormationSlot>> m_slotDict;
  FormationOpr m_startOpr;
  List<int> m_pickHero;
  int m_selectLimit = MAXSLOTNUM;
  std::uint8_t m_heroOnSlotId = noSlot;
  int m_cardNum = MAXSLOTNUM;  // of a full team
  GameClient::EArmyForm m_curFormationId = GameClient::EArmyForm_Normal;

  List<int> m_sortHeroIds;  // those who can fight, the strongest first, as far as wounds let them
  List<int> m_sortHeroIds_ap, m_sortHeroIds_ad, m_sortHeroIds_HP;
  int m_topLimit = 0;  // how deep in it heroes of a wanted attack type are looked for
  List<ECardAttackType> m_priorAttackTypeList;
  int m_wantedForce = 0, m_wantedCount = 0;
};
