// TurnOrder: who acts when: the column of heads at the left, and the heroes' speeds. In duels players choose
// for all their heroes first, and the column marks for whom.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Ref.h"

class BattleCharactorMgr;
class BattleUIMgr;
struct GameClientUnit;
struct LeftBoxUIData;

class TurnOrder : public Shared {
 public:
  TurnOrder(Ref<BattleCharactorMgr> heroes, bool isOpen);
  void SetHud(Ref<BattleUIMgr> hud);  // none while there are no screens

  bool IsShown() const { return m_isShown; }
  bool IsOpen() const { return m_isOpen; }  // else there is only who acts now
  void Toggle();

  void BeginRound(bool isShown, bool showsOthersSpeeds);
  void Refresh() { Show(false, true); }
  void Move(int unit, std::uint8_t how);

  // --- Rounds in which the player chooses for all heroes first.
  void ChooseNext(int unit, int next);
  void EndChoices();

 private:
  void ShowSpeeds(bool ofOthers);
  void Show(bool opens, bool setsWidth);
  Ref<LeftBoxUIData> BoxOf(const Ref<GameClientUnit>& unit) const;
  List<Ref<LeftBoxUIData>> Boxes() const;

  Ref<BattleCharactorMgr> m_heroes;
  Ref<BattleUIMgr> m_hud;
  bool m_isShown = false, m_isOpen, m_haveChosen = false;
};
