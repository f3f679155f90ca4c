// BattleMainPanel: what lies over a battlefield: the round, the order of turns, the buttons, and the skills
// of the hero who is to act, with the rage that they cost.
#pragma once

#include <array>

#include "abi/Types.h"
#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"
#include "game/battle/hud/IBattleUICallBack.h"

class Label;
struct LeftBoxUIData;

class BattleMainPanel : public Shared {
 public:
  using Skill = Ref<GameClient::SSkillData>;

  explicit BattleMainPanel(Ref<IBattleUICallBack> callBack);
  void Destroy();

  Ref<GameObject> GetRoot() const { return m_root; }
  void Show(std::string_view name, bool show);
  void SetText(std::string_view name, const Text& text);
  void CountUp(std::string_view name, const Text& text);  // shown for a while

  // --- The player's turn.
  void ShowSkillIcons(bool show);
  void SetAutoFight(bool isAuto);
  void SetSkils(List<Skill> skills, Skill defaultSkill);
  void SkillAvailable(const Skill& skill, int refusal);  // 0: it can be cast
  void SkillSelected(const Skill& skill);
  void SetCurSkillHeroID(int heroID) { m_hero = heroID; }
  void HandleCoolDownCmd(const Map<int, Map<int, int>>& roundsLeft);
  void SetRage(int rage);

  // --- The order of turns: who acts now, then the others.
  void SetOrder(const List<Ref<LeftBoxUIData>>& waiting, const Ref<LeftBoxUIData>& current);
  int GetCurUnitId() const { return m_order.Count() ? m_order[0] : 0; }
  int GetNowUnitIndex(int unitId) const { return m_order.IndexOf(unitId) - 1; }

 private:
  struct Slot {
    Ref<GameObject> box;
    Skill skill;
  };
  Slot* SlotOf(int skillID);
  void ShowPanel();

  Ref<IBattleUICallBack> m_callBack;
  Ref<GameObject> m_root;
  std::array<Slot, 3> m_slots;
  int m_hero = 0;
  bool m_isAuto = false, m_isChoosing = false;
  List<int> m_order = List<int>::New();
};
