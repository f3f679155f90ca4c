// Attacks. What they change is told before they are shown: the client waits with it until the blows land.
#include "abi/BattleResults.h"
#include "clientdll/battle/BattleSteps.h"
#include "clientdll/battle/ShownFight.h"
#include "clientdll/raise/Battle.h"
#include "clientdll/raise/Common.h"

using namespace GameClient;

// Without a target there is no attack: the bleeding is still taken, and the turn ends after the
// short pause of beforeTurn. With one, the rules settle the whole attack in Cast, and ShowAttack
// then tells the client from the blows.
void Battle::Act(Game& game, const Skill& skill, Unit* target) {
  m_isChoosing = false;
  if (!target) {
    Bleed(game);
    return Then(beforeTurn, &Battle::EndActing);
  }
  bool coolsDown = skill.row->cooldown_round_;
  std::vector<Blow> blows = m_fight->Cast(*m_acting, skill, target);
  // Asked after Cast, since only who still lives and still bears the counter state after the blows
  // may strike back.
  m_strikingBack = m_fight->StrikingBack(*m_acting, skill, blows);
  Raise::handleCastOK(game.Client(), m_acting->id, RowOf(skill));
  ShowAttack(game, *m_acting, skill, blows);
  // m_skill holds the row of this skill only once ShowAttack has set it, so the cooldown is told
  // after that.
  if (coolsDown) Raise::handleCoolDown(game.Client(), m_acting->id, m_skill, skill.row->cooldown_round_);
  TellRage(game, m_acting->id);
}

// EndAttack comes here only while somebody waits in m_strikingBack. He is taken off the list
// before ShowAttack, which takes an empty list to mean that this is the last attack of the turn.
void Battle::StrikeBack(Game& game) {
  Unit& other = *m_strikingBack.front();
  m_strikingBack.erase(m_strikingBack.begin());
  ShowAttack(game, other, Fight::Counter(), m_fight->Cast(other, Fight::Counter(), m_acting));
}

// The blows may not be empty, as the first one names m_target. Cast keeps to that: its list begins
// with the target itself.
void Battle::ShowAttack(Game& game, Unit& attacker, const Skill& skill, const std::vector<Blow>& blows) {
  constexpr double attackSeconds = 1.5;  // unless the skill says more
  m_attacker = &attacker;
  m_skill = RowOf(skill);
  m_target = blows[0].target->id;
  TellAttack(game, blows);
  // A counter-blow can kill the one who acts. Whoever still waited to strike back has nobody left
  // to strike.
  if (!m_acting->IsAlive()) m_strikingBack.clear();
  // Put off until the last attack of the turn, so that it bleeds once and not after every
  // counter-blow.
  if (m_strikingBack.empty()) Bleed(game);
  Then(skill.row->seconds ? skill.row->seconds : attackSeconds, &Battle::EndAttack);
}

void Battle::TellAttack(Game& game, const std::vector<Blow>& blows) {
  int client = game.Client(), attacker = m_attacker->id;
  bool isMagic = CopyNative<SkillRow>(m_skill)->isMagic;
  std::vector<Ref<SDamageInfo>> damages;
  std::vector<Ref<SStateOperation>> operations;
  std::vector<Ref<SSkillEffectShow>> words;
  std::vector<Ref<SRaiseSkillShow>> guards;
  // The count runs on over the attacks of the player's side: two of them that hurt three enemies
  // each count 1 to 3 and then 4 to 6.
  if (m_attacker->side == enemySide) m_combo = 0;
  Raise::showAttackBegin(client, ++m_attack, attacker, m_skill);
  for (const Blow& blow : blows) {
    Unit& target = *blow.target;
    if (blow.isBack) {
      std::erase(m_fallen, target.id);
      Raise::handleUnitRevive(client, target.id);
      TellHealth(game, target);
      Raise::handleRefreshHp(client, target.id, static_cast<int>(target.hp),
                             static_cast<int>(target.Get(HpMax)));  // it stands there at once
    }
    // A miss has no damage but a result, and is shown. A blow that only brings a state, or by
    // which a soldier gives up, has neither and gets no entry here.
    if (blow.damage || blow.result) {
      damages.push_back(ShownDamage(target, blow.damage, blow.result, isMagic));
      damages.back()->damage_back_ = static_cast<int>(blow.reflected);
      damages.back()->absorb_hp_ = static_cast<int>(blow.drained);
      // Healing is negative damage and doesn't count, nor does a confused hero's blow on a friend.
      bool isCombo = m_attacker->side == ownSide && target.side == enemySide && blow.damage > 0;
      if (isCombo) damages.back()->combo_count_ = ++m_combo;
      if (blow.damage) TellHealth(game, target);
      if (blow.reflected || blow.drained) TellHealth(game, *m_attacker);
    }
    TellChanges(game, blow, attacker);
    for (const State& state : blow.removed)
      operations.push_back(ShownOperation(target, state, StateChange::Removed));
    for (const State& state : blow.brought) {
      operations.push_back(ShownOperation(target, state, StateChange::Added));
      if (!state.row->change.IsEmpty()) words.push_back(ShownWords(target, state.row->change));
    }
    if (blow.guard) guards.push_back(ShownGuard(target, blow.guard, attacker));
    // Cast is long over, so this is how the target stands after the whole attack. Soldiers who
    // gave up are told as dead here, too.
    if (target.IsAlive()) continue;
    TellDeath(game, target);
    if (target.side != m_attacker->side) ++m_kills[m_attacker->side];
  }
  Raise::showAttack(client, attacker, m_skill, static_cast<int>(damages.size()), damages,
                    static_cast<int>(operations.size()), operations, static_cast<int>(words.size()), words,
                    static_cast<int>(guards.size()), guards);
}

// A state that is renewed is in both lists, the old one under its old number, so what is removed
// is told first.
void Battle::TellChanges(Game& game, const Blow& blow, int source) {
  for (const State& state : blow.removed) Raise::handleRemoveState(game.Client(), blow.target->id, state.id);
  for (const State& state : blow.brought)
    Raise::handleAddState(game.Client(), source, blow.target->id, ShownState(state), state.row);
}

void Battle::EndAttack(Game& game) {
  constexpr double beforeAnswer = 0.2;
  int client = game.Client(), attacker = m_attacker->id;
  Raise::showAttackerEnd(client, m_attack, attacker, m_skill);
  Raise::showAttackBack(client, attacker, m_skill);
  Raise::showAttackEnd(client, m_attack, attacker, m_target, m_kills[0], m_kills[1], m_skill);
  // StrikeBack leads back here by way of ShowAttack, until the list is empty.
  if (!m_strikingBack.empty()) return Then(beforeAnswer, &Battle::StrikeBack);
  EndActing(game);
  // Then sets m_left anew, so what is taken off before EndActing would be lost.
  m_left -= CopyNative<SkillRow>(m_skill)->lasts_on;  // below 0: the next step is shorter, too
}

// Nothing more happens in this turn: the rest of it is only shown.
void Battle::Bleed(Game& game) {
  // The health is gone already. The list is kept because EndActing hands it on only when the
  // attack has been shown.
  m_bleeding = m_fight->Bleed(*m_acting);
  DecideIfOver(game);
}

void Battle::EndActing(Game& game) {
  EndTurn(game, m_bleeding);
}
