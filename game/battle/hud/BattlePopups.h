// BattlePopups: what is told over a unit of a battle: the numbers of its wounds and healings, and short
// texts. They come from pools, and go back there at the end of an attack, once they have faded.
#pragma once

#include <vector>

#include "engine/base/Enum.h"
#include "engine/scene/GameObject.h"

class BattleHeroEntity;
class Camera;
class ResourcePool;

// What a short text tells of; each kind has its colour.
ENUM(StateTypeEnum, std::int32_t, AttackChange = 0, AttackState = 1, AttackedState = 2, StateDamage = 3,
     RealStateType = 4)

class BattlePopups : public Shared {
 public:
  enum class Number { Critical, Damage, Recovery };

  BattlePopups(Ref<GameObject> numbersParent, Ref<GameObject> textsParent);
  void Follow(Ref<BattleHeroEntity> unit, Ref<Camera> gameCamera);

  // One reads first what a blow has cost, then what it has brought. Nothing is told of who isn't seen.
  // relation: an EForceRelationType, of the attacker.
  void ShowNumber(Number kind, int amount, int relation = 0, float size = 1);
  void ShowText(const Text& text, StateTypeEnum kind);  // an empty one isn't shown
  void ShowWhatWaits();  // what a great skill has brought, once the field is seen again

  void Recycle();
  void RecycleFaded();
  void Destroy();

 private:
  float SizeThere() const;
  float BesideFaces(float up) const;
  void CountUp(const Ref<GameObject>& number, int amount) const;
  Ref<GameObject> Take(const Ref<ResourcePool>& pool, const Ref<GameObject>& parent, float up);

  struct Waiting {
    Text text;
    StateTypeEnum kind;
  };
  std::vector<Waiting> m_waiting;
  Ref<GameObject> m_numbersParent, m_textsParent;
  Ref<BattleHeroEntity> m_unit;
  Ref<Camera> m_gameCamera;
  std::array<Ref<ResourcePool>, 4> m_pools;  // by Number; the last one has the texts
};
