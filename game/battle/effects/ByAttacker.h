// ByAttacker: what an effect shows of who strikes. Its "Course" runs from his side; of its "Ways" that of his
// weapon stays, of its "Spells" his; its "Reach" is that of his weapon, and what is "Coloured" has the colour of
// his kingdom. "Himself" wears what he does.
#pragma once

class BattleHeroEntity;
class GameObject;

void ShowByAttacker(const GameObject& effect, const BattleHeroEntity& attacker);
