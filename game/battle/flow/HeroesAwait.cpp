// Lies in a film before a battle: the player's heroes stand side by side before who looks along its object,
// with their weapons upright, so that one sees all faces. When the film is over, they are back in their
// places.
#include "engine/scene/Component.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/battle/heroes/BattleHeroEntity.h"

namespace {

class HeroesAwait : public Component {
 public:
  void OnStart() override {
    constexpr float apart = 2.05f;
    auto heroes = Heroes();
    float middle = static_cast<float>(heroes.Count() - 1) / 2;
    for (int i = 0; i < heroes.Count(); ++i) {
      float aside = (static_cast<float>(i) - middle) * apart;
      Vec3 place = Owner()->Position() + Owner()->Rotation() * Vec3{aside, 0, 0};
      heroes[i]->Stage(BattleHeroEntity::Stand{
          place, place, Owner()->Rotation() * Quat::FromEuler({0, 180, 0}), {1, 1, 1}});
      heroes[i]->SetHeroSkillNow("Generic_Resolve", 0);
    }
  }
  void OnDestroyed() override {
    for (const auto& hero : Heroes()) {
      hero->Stage({});
      hero->SetHeroSkillNow("Idle", 0);
    }
  }

 private:
  static List<Ref<BattleHeroEntity>> Heroes() {
    auto mine = List<Ref<BattleHeroEntity>>::New();
    auto all = BattleCharactorMgr::GetInstance();
    for (int id : all->GetMyTeamHeroIdList()) mine.Add(all->GetHero(id)->GetHeroEntity());
    return mine;
  }
};

}  // namespace

COMPONENT(HeroesAwait);
