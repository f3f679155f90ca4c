// Lies in a film after a victory: the player's heroes cheer, side by side before who looks along its object,
// and who was beaten has gone. The last blow's effects end with the battle's clock, which stands still
// meanwhile.
#include "engine/scene/Clock.h"
#include "engine/scene/Component.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/heroes/BattleCharactorMgr.h"
#include "game/core/VornCore.h"
#include "game/ui/pubmethod/Prompts.h"

namespace {

class HeroesCelebrate : public Component {
 public:
  void OnStart() override {
    VornCore::GetInstance()->GetEffectMgr()->ClearEffects();
    auto heroes = BattleCharactorMgr::GetInstance();
    auto winners = heroes->GetMyTeamHeroIdList();
    for (int id : heroes->GetHeroIDList()) {
      if (!winners.Contains(id)) heroes->ForceRemove(id);
    }
    heroes->Celebrate(true);
    LineUp(winners);
    PubMethod::PlaySound("BattleSound/Battle_Cheer");
  }

 private:
  // Each has room for his weapon. Every second one stands there proudly, while the others leap.
  void LineUp(const List<int>& winners) const {
    constexpr float apart = 1.95f, nearer = 0.04f;  // at the ends, so that all are as far from the camera
    float middle = static_cast<float>(winners.Count() - 1) / 2;
    for (int i = 0; i < winners.Count(); ++i) {
      auto hero = BattleCharactorMgr::GetInstance()->GetHero(winners[i])->GetHeroEntity();
      float aside = (static_cast<float>(i) - middle) * apart;
      hero->PlaceAnew(Owner()->Position() + Owner()->Rotation() * Vec3{aside, 0, -nearer * aside * aside},
                      Owner()->Rotation() * Quat::FromEuler({0, 180 + 3 * aside, 0}));
      hero->LookTo(hero->GetPosition() + hero->m_spawnRotation * Vec3{0, 1, 9});
      if (i % 2 && !hero->IsWounded()) hero->SetHeroSkillNow("Generic_Proud", 0);
    }
  }
};

}  // namespace

COMPONENT(HeroesCelebrate);
