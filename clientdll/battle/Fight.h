// Fight: the rules of a fight, without any showing of it: who stands where, who may do what, what comes of
// it, and who comes after the fallen. A fight that nobody watches goes by them alone:
//
//   bool isWon = Fight({.own = team, .enemies = robbers, .luck = luck}).Play();
//
// Each side has its rage, which common attacks fill and skills use up. In every round each unit acts once,
// the fastest first; a boss who begins to rage takes his next turn at once.
#pragma once

#include <map>
#include <memory>
#include <vector>

#include "abi/BattleResults.h"
#include "clientdll/heroes/details/Figures.h"

// What a state does besides changing a property or hurting.
ENUM(StateEffect, int, None, Stun, Confusion, Seal, ForbidCure, Bleeding, Counter, Reflection, Immunity)

#include "engine/base/RecordStructs.h"

#include "clientdll/battle/Fight.inc"

constexpr int ownSide = 0, enemySide = 1, noSide = -1;

Ref<StateRow> StateOf(int id);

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
  double ragesBelow = 0.5;      // a boss, once less than this share is left
};

bool IsSoldier(const Fighter& fighter);

// What the field brings to all who stand on it.
struct Ordeal {
  int state = 0;  // 0: nothing
  int round = 0;  // in which it comes
  int rounds = 0;
};

// How a fight is set up. With the same luck it goes the same way each time, as long as all choose by
// themselves.
struct FightPlan {
  using Waves = std::vector<std::vector<Fighter>>;

  std::vector<Fighter> own, enemies;
  Waves reinforcements = {};  // each comes when all enemies before it have fallen
  Waves followers = {};       // so do the player's, where heroes fight in turn
  int mostRounds = 30;        // when they are over it is lost
  int luck = 0;               // 0 leaves it to chance, and to the player
  Ordeal ordeal = {};
  std::array<int, 2> rageAtStart = {2, 2};  // of each side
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
  bool isNew = true;         // came in this turn, which doesn't count
};

struct Unit {
  int id = 0, side = 0;
  Fighter fighter;
  double hp = 0;
  std::vector<Skill> skills;  // to choose from; the common attack first
  Skill guard;                // by which it parries blows; without a row for none
  std::map<int, int> cooldowns;
  std::vector<State> states;
  bool hasActed = false, isEnraged = false;
  bool strikesNow = false, owesTurn = false;  // before anybody else, in place of the next round's turn
  bool isReplaced = false;                    // it has fallen, and others have come in its place
  const Skill* chosen = nullptr;              // beforehand, for this round
  int aim = 0;                                // whom it is to hit by it

  bool IsAlive() const { return hp > 0; }
  double Get(Property property) const;  // with what its states change
  const State* Find(StateEffect effect) const;
  bool Has(StateEffect effect) const { return Find(effect); }
  bool IsStunned() const { return Has(StateEffect::Stun); }
  bool MayChoose() const { return !IsStunned() && !Has(StateEffect::Confusion); }
};

// What one attack did to one unit. Who only gets help by it has no damage and no result.
struct Blow {
  explicit Blow(Unit& target) : target(&target) {}

  Unit* target;
  int result = 0;                     // ESkillResult
  double damage = 0;                  // below 0 for healing
  double reflected = 0, drained = 0;  // what the attacker loses and gains by it
  int guard = 0;                      // the skill that has parried it
  bool isBack = false;                // it had fallen
  std::vector<State> brought, removed;
};

class Fight {
 public:
  enum Answer {
    CanCast = SkillAnswer::CanCast,
    CoolsDown = SkillAnswer::CoolsDown,
    NoRage = SkillAnswer::TooLittleRage,
    NotNow = SkillAnswer::NotNow
  };
  static constexpr int mostRage = 10;

  explicit Fight(const FightPlan& plan);

  bool Play();  // to its end, without anybody looking: true when the own side has won

  std::vector<Unit*> Units();  // in the order in which they came
  Unit* Find(int id);
  int Round() const { return m_round; }
  int Rage(int side) const;  // without what chosen skills will take
  void GainRage(int side, int by);

  // --- Its steps, in this order: those that show them take the same ones as Play.
  bool IsOver() const { return IsTimeUp() || IsDecided(); }
  bool IsWon() const { return Alive(ownSide) && Beaten() == enemySide; }
  int Beaten() const;  // the side that has nobody left standing
  bool HasWave(int side) const { return m_wave[side] < Waves(side).size(); }
  const std::vector<Fighter>& NextWave(int side) const { return Waves(side)[m_wave[side]]; }
  std::vector<Unit*> CallWave(int side);  // they act in this round too

  std::vector<Blow> BeginRound();         // what the field brings
  std::vector<Unit*> Waiting();           // who is still to act in this round, the fastest first
  Unit* Next();                           // none when all have acted
  std::vector<State> Suffer(Unit& unit);  // what its states do to it as its turn begins

  Answer Ask(const Unit& unit, const Skill& skill) const;
  bool IsOfUse(const Unit& unit, const Skill& skill) const;  // now; healing isn't while nobody is hurt
  std::vector<Unit*> Targets(const Unit& unit, const Skill& skill);  // to choose from
  const Skill& Choose(Unit& unit);                                   // as the computer does
  Unit* ChooseTarget(Unit& unit, const Skill& skill);
  std::vector<Blow> Cast(Unit& unit, const Skill& skill, Unit* target);
  // Whoever was struck and answers, one after the other, as long as the attacker stands.
  std::vector<Unit*> StrikingBack(const Unit& unit, const Skill& skill, const std::vector<Blow>& blows);
  static const Skill& Counter();  // by which they do

  std::vector<State> Bleed(Unit& unit);            // after it has acted, unless that has decided the fight
  std::vector<State> Recover(Unit& unit);          // its turn ends: the states that are over
  Blow Change(Unit& unit, int state, int rounds);  // by itself
  std::vector<Blow> Enrage();                      // bosses who have grown weak, once each

  int Alive(int side) const;
  bool CanReturn(const Unit& fallen);  // somebody of its side can bring it back

 private:
  const FightPlan::Waves& Waves(int side) const {
    return side == ownSide ? m_plan.followers : m_plan.reinforcements;
  }
  bool IsTimeUp() const;
  bool IsDecided() const { return Beaten() != noSide && !HasWave(Beaten()); }  // by a blow
  std::vector<Unit*> Join(const std::vector<Fighter>& fighters, int side);
  void DrawLuck();
  std::vector<State> Hurt(Unit& unit, bool isBleeding);
  bool IsCovered(const Unit& unit) const;
  bool IsMisplaced(const Unit& unit) const;
  std::vector<Unit*> Reach(const Skill& skill, Unit* target);
  Blow Strike(Unit& unit, const Skill& skill, Unit& target);
  void Heal(const Unit& unit, double strength, Blow& blow);
  void Harm(Unit& unit, const Skill& skill, double strength, Blow& blow);
  double Damage(const Unit& unit, const Skill& skill, const Unit& target, double strength);
  void Bring(const Unit& unit, Blow& blow, int state, int rounds);
  template <class Test>
  void Remove(Blow& blow, Test test);
  std::vector<Unit*> Leaderless();
  Unit* Fallen(int side);  // who can be brought back; the first of them
  void Revive(const Unit& unit, const Skill& skill, std::vector<Blow>& blows);

  FightPlan m_plan;
  std::vector<std::unique_ptr<Unit>> m_units;
  std::array<int, 2> m_lastUnit = {0, 100}, m_rage{};
  std::array<std::size_t, 2> m_wave{};  // the next one of each side
  int m_round = 0, m_lastState = 0;
  const Unit* m_acting = nullptr;
  std::uint32_t m_luck;  // of the next choice; 0 leaves it to chance
};

int SomeLuck();                                        // for a plan; never 0
int RelationOf(const Unit& unit, const Unit& target);  // EForceRelationType, by their elements
