// Lies in a film after a victory: the player's heroes cheer, and who was beaten has gone. The last blow's
// effects end with the battle's clock, which stands still meanwhile.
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
    PubMethod::PlaySound("BattleSound/Battle_Cheer");
  }
};

}  // namespace

COMPONENT(HeroesCelebrate);
