// The rules of a fight, without any showing of it: who stands where, who may do what, and what comes of it.
//
// Each side has its rage, which common attacks fill and skills use up. In every round each unit acts once,
// the fastest first.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "clientdll/heroes/details/Figures.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/battle/Fight.inc"

constexpr int ownSide = 0, enemySide = 1;

// One who comes to fight: a hero of the player, or somebody who stands in its way.
struct Fighter {
  int hero = 0;
  int star = 1, level = 1, rank = 1;
  int slot = 0;  // 1 to 3 in front, 11 to 13 behind
  int look = 0;  // the row of heroes that it looks like, when it wears an outfit
  bool isBoss = false;
  Figures figures{};
  std::array<int, 4> skills{};  // their levels; 0 for closed ones
  std::array<int, 4> lent{};    // skills in place of its own; 0 for none
  double health = 1;            // the share that it has left as it comes
};

struct Skill {
  Ref<SkillRow> row;
  int level = 1;
};

struct State {
  int id = 0;
  Ref<StateRow> row;
  int source = 0, left = 0;  // unit, rounds
  double damage = 0;         // each round
};

struct Unit {
  int id = 0, side = 0;
  Fighter fighter;
  double hp = 0;
  std::vector<Skill> skills;  // to choose from; the common attack first
  std::map<int, int> cooldowns;
  std::vector<State> states;
  bool hasActed = false;
  const Skill* chosen = nullptr;  // beforehand, for this round
  int aim = 0;                    // whom it is to hit by it

  bool IsAlive() const { return hp > 0; }
  double Get(Property property) const;  // with what its states change
  bool IsStunned() const;
};

// What one attack did to one unit. Who only gets help by it has no damage and no result.
struct Blow {
  explicit Blow(Unit& target) : target(&target) {}

  Unit* target;
  int result = 0;       // ESkillResult
  double damage = 0;    // below 0 for healing
  bool isBack = false;  // it had fallen
  std::vector<State> brought, removed;
};

class Fight {
 public:
  enum Answer { CanCast = 0, CoolsDown = 1, NoRage = 2, NotNow = 3 };
  static constexpr int mostRage = 10;

  Fight(const std::vector<Fighter>& own, const std::vector<Fighter>& enemies);

  // With the same luck a fight goes the same way each time, as long as all choose by themselves.
  void SetLuck(std::uint32_t luck) { m_luck = luck; }
  // To its end, without anybody looking: true when the own side has won. Who joins then fights on.
  bool Play(int mostRounds);

  std::vector<Unit*> Join(const std::vector<Fighter>& fighters, int side);  // they act from the next round on

  std::vector<Unit*> Units();  // in the order in which they came
  Unit* Find(int id);
  int Round() const { return m_round; }
  int Rage(int side) const;  // without what chosen skills will take
  void GainRage(int side, int by);

  void BeginRound();
  std::vector<Unit*> Waiting();            // who is still to act in this round, the fastest first
  Unit* Next();                            // none when all have acted
  std::vector<State> Suffer(Unit& unit);   // what its states do as its turn begins; they count down
  std::vector<State> Recover(Unit& unit);  // those that have ended

  Answer Ask(const Unit& unit, const Skill& skill) const;
  std::vector<Unit*> Targets(const Unit& unit, const Skill& skill);  // to choose from
  const Skill& Choose(Unit& unit);                                   // as the computer does
  Unit* ChooseTarget(Unit& unit, const Skill& skill);
  std::vector<Blow> Cast(Unit& unit, const Skill& skill, Unit* target);
  Blow Change(Unit& unit, int state, int rounds);  // by itself: from the field, or out of anger

  bool IsOver() const { return !Alive(ownSide) || !Alive(enemySide); }
  int Alive(int side) const;
  bool CanReturn(const Unit& fallen);  // somebody of its side can bring it back

 private:
  std::vector<Unit*> Reach(const Skill& skill, Unit* target);
  Blow Strike(const Unit& unit, const Skill& skill, Unit& target);
  double Damage(const Unit& unit, const Skill& skill, const Unit& target, double strength);
  void Bring(const Unit& unit, Blow& blow, int state, int rounds);
  template <class Test>
  void Remove(Blow& blow, Test test);
  bool HasFallen(int side) const;
  void Revive(const Unit& unit, const Skill& skill, std::vector<Blow>& blows);

  std::vector<std::unique_ptr<Unit>> m_units;
  std::array<int, 2> m_lastUnit = {0, 100}, m_rage{};
  int m_round = 0, m_lastState = 0;
  std::uint32_t m_luck = 0;  // of the next choice; 0 leaves it to chance
};

int RelationOf(const Unit& unit, const Unit& target);  // EForceRelationType, by their elements
