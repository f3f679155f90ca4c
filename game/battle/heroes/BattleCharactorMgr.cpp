/*
 * Holds the heroes of a battle by unit id and passes the battle's commands on to them. CreateHero
 * decides how a hero is dressed and gets its model, from the cache or later through a callback;
 * AddHero then places the model, wraps it in a BattleHero and registers it. Commands look the hero
 * up and go to its entity, its state manager or its states, while some are told to everybody.
 * Removal either happens at once or is marked for the end of an update. UninitiateEntities lets go
 * of the heroes and of the UI and camera managers, which must be set again for another battle.
 */
#include "game/battle/heroes/BattleCharactorMgr.h"

#include "abi/BattleEnums.h"
#include "abi/BattleResults.h"
#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/audio/AudioSource.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/appearance/lord/PlayerWink.h"
#include "game/battle/effects/AnimationEventOpr.h"
#include "game/battle/effects/AttackTargetEffectMgr.h"
#include "game/battle/effects/EffectMgr.h"
#include "game/battle/effects/FieldResCacheMgr.h"
#include "game/battle/flow/BattleKind.h"
#include "game/battle/flow/VNCameraMgr.h"
#include "game/battle/flow/VNCameraParaMap.h"
#include "game/battle/flow/VNFormationMap.h"
#include "game/battle/heroes/HeroTables.h"
#include "game/battle/hud/GreatSkill.h"
#include "game/battle/tables/FingureMap.h"
#include "game/battle/tables/VNTeamSkillMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/FashionBag.h"
#include "game/native/model/GameClientUnit.h"
#include "game/native/model/Heroes.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/ui/dialogs/PlayerVSDialogData.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"

// Carries what CreateHero was given to AddHero, which may run long after CreateHero has returned.
struct BattleCharactorMgr::NewHero : Shared {
  int heroID;
  Ref<GameClient::SCardData> cardData;
  TEAM_IDX teamIdx;
  int seatID;
  GameClient::EForceType force;
  bool specialIn;
  GameClient::ECardArrtibuteType element;
  // Worked out while the dress is at hand, since AddHero gets only the finished model.
  bool isDressed;
};

namespace {

// How a player's own hero is dressed; others wear what their model has.
struct Dress {
  Ref<PlayerFashion> fashion;
  int wingId = 0, profession = 0, artifactLevel = 0;
  std::uint8_t isShown = 0;
};

Dress OwnDress() {
  auto player = GameClient::game_client_->player_;
  return {PubMethod::GetLocalPlayerFashionData(), PubMethod::GetLocalPlayerWingId(), player->player_pro_id_,
          ArtifactSys::GetMyArtifactLv(), player->show_appearace_};
}

// Where the opponent's data comes from depends on whether the scene is a duel. Without such data
// the result is an empty dress: no fashion and zeros.
Dress OpponentsDress(GameClient::ESceneType sceneType) {
  auto opponent = IsDuel(sceneType) ? GameClient::getPvpTargetData() : GameClient::getPveTargetData();
  if (!opponent) return {};
  auto look = PubMethod::GetVSDialogData(opponent);
  // A fashion id below 1 is replaced by the default from the global variable. This writes into the
  // fashion object of the look, so it has to come before the look is returned.
  if (opponent->fashioId_ < 1) {
    look->fashion->guid_ = static_cast<int>(GameClient::getGlobalVar("GV_DefaultFashionGuid"));
  }
  return {look->fashion, look->wingId, look->proId, look->artifactLv, look->showFashion};
}

}  // namespace

BattleCharactorMgr::BattleCharactorMgr() : m_attackTarget(New<AttackTargetEffectMgr>()) {}

// The manager is kept as well as passed on, because a hero whose model arrives later gets it in
// AddHero.
void BattleCharactorMgr::SetUISys(Ref<BattleUIMgr> uiSysMgr) {
  m_uiSysMgr = uiSysMgr;
  for (auto [id, hero] : m_heroes) hero->GetStateMgr()->SetUISys(uiSysMgr);
}

// The scene manager isn't kept here, so it reaches just the heroes registered by the time of this
// call.
void BattleCharactorMgr::SetSceneMgr(Ref<BattleSceneMgr> sceneSysMgr) {
  for (auto [id, hero] : m_heroes) hero->GetStateMgr()->SetSceneMgr(sceneSysMgr);
  m_attackTarget->Init();
}

List<int> BattleCharactorMgr::GetMyTeamHeroIdList() const {
  return GetHeroIDList().FindAll(
      [this](int id) { return m_heroes[id]->GetHeroEntity()->m_teamIdx == TEAM_IDX::MY_TEAM; });
}

void BattleCharactorMgr::PlayAttackTargetEffect(Vec3 pos) {
  m_attackTarget->Play(pos);
}

// --- Coming and going.

void BattleCharactorMgr::CreateHero(int heroID, Ref<GameClient::SCardData> cardData, TEAM_IDX teamIdx,
                                    std::uint8_t seatID, GameClient::EForceType force,
                                    GameClient::ESceneType curSceneType, bool specialIn,
                                    GameClient::ECardArrtibuteType element) {
  auto hero = New<NewHero>();
  hero->heroID = heroID, hero->cardData = cardData, hero->teamIdx = teamIdx, hero->seatID = seatID;
  hero->force = force, hero->specialIn = specialIn, hero->element = element;

  bool isMine = teamIdx == TEAM_IDX::MY_TEAM;
  Dress dress;
  // Leader cards alone can wear a player's clothes. For other cards the dress stays empty and the
  // model keeps its own look.
  if (GameClient::isLeaderCard(cardData->card_sid_)) {
    // Being on the own team isn't enough: the local side must also be a player's side, or the
    // leader stays with the empty dress.
    bool isPlayer = isMine && GameClient::isPlayerSide(GameClient::game_client_->local_corp_id_);
    if (isPlayer) dress = OwnDress();
    if (!isMine) dress = OpponentsDress(curSceneType);
  }
  hero->isDressed = PubMethod::IsDressedByPieces(dress.isShown, dress.fashion, dress.wingId);
  auto factory = VornCore::GetInstance()->GetCharacterFactory();
  // With a model from the cache the hero is registered before CreateHero returns. Otherwise
  // callers can't count on GetHero finding it right afterwards.
  if (auto model = FieldResCacheMgr::GetInstance()->GetRemoveInstance(isMine, cardData->card_sid_)) {
    AddHero(hero, factory->CreateCharacter(model, dress.fashion, dress.wingId, dress.profession,
                                           dress.isShown, dress.artifactLevel, true, true));
    return;
  }
  // The model table may name another prefab for the card's resource; without a row the resource
  // name itself is loaded.
  auto row = HeroTables::ModelOf(cardData->cardRes_);
  // The callback holds its own reference to the record, which keeps it alive until the model is
  // there.
  factory->CreateCharacter(AssetType::AT_Player, row ? row->RealPrefabName : cardData->cardRes_,
                           dress.fashion, dress.wingId, dress.profession, dress.isShown, dress.artifactLevel,
                           true, true, {this, [this, hero](Ref<GameObject> model) { AddHero(hero, model); }});
}

void BattleCharactorMgr::AddHero(Ref<NewHero> hero, Ref<GameObject> model) {
  // Without a model the hero is never registered, and later commands for its id find nobody.
  if (!model) return;
  auto formation = VNLocalDataManager::GetLocalDataMap<VNFormationMap>();
  int side = VNFormationTools::GetTeamIdx(ToInt(hero->teamIdx));
  auto seats = formation ? formation->m_spawnPositions.Find(side) : nullptr;
  // A model without a seat, or for an id that is already registered, is destroyed here since
  // nobody else would take it over. With two creations of one id, the first to arrive stays. The
  // check has to be made now and not in CreateHero, as another hero may have been added while this
  // model was loading.
  if (!seats || !seats.Contains(hero->seatID) || m_heroes.Contains(hero->heroID)) return model->Destroy();

  if (auto wink = model->Get<PlayerWink>()) wink->Remove();  // its face follows the fight
  model->GetOrAdd<AudioSource>();                            // for what its movements play
  model->GetOrAdd<AnimationEventOpr>();
  model->GetOrAdd<FadesWhenCovered>()->KeepInSight();
  // Star particles need the unit's data for the number of stars; leaders get none.
  auto unit = GameClient::getGameUnit(hero->heroID);
  if (unit && !GameClient::isLeaderCard(hero->cardData->card_sid_))
    PubMethod::SetCardStarParticle(model, unit->star_);
  Vec3 place = seats[hero->seatID];
  Quat rotation = side == ToInt(TEAM_IDX::MY_TEAM) ? formation->m_myRotation : formation->m_opponentRotation;
  model->SetPosition(place);
  model->SetRotation(rotation);
  auto made = New<BattleHero>(hero->heroID, hero->cardData->cardRes_, hero->cardData,
                              static_cast<POSITION_IDX>(hero->seatID), model, place, rotation, hero->teamIdx,
                              hero->force, hero->specialIn, hero->element);
  auto entity = made->GetHeroEntity();
  // Being dressed by pieces rules this out, whatever the prefab's name yields.
  entity->m_isDrawn = !hero->isDressed && GreatSkill::IsThereOf(entity->m_prefabName);
  // This may still be null if SetUISys hasn't been called; that call then reaches this hero
  // through m_heroes.
  made->GetStateMgr()->SetUISys(m_uiSysMgr);
  auto views = VNLocalDataManager::GetLocalDataMap<VNCameraParaMap>();
  if (views) {  // one's own are seen from behind
    Vec3 viewer = views->m_cameraParas[BattleView::Usual]->m_position;
    // The count is taken before this hero is added, so the first one passes 0 and the second 1,
    // counted over both teams.
    side == ToInt(TEAM_IDX::MY_TEAM) ? entity->ShowFaceTo(viewer, m_heroes.Count()) : entity->LookTo(viewer);
  }
  // Registering comes last, so the loops over m_heroes meet only heroes that are placed and set
  // up.
  m_heroes.Add(hero->heroID, made);
}

void BattleCharactorMgr::UpdateCharactorMgr(double time) {
  for (auto [id, hero] : m_heroes) hero->UpdateHero(time);
  // Removal waits until the loop above is through, because taking a hero out of m_heroes during it
  // would change the map being walked.
  for (int id : m_deadHeros) ForceRemove(id);
}

// Only marks the hero, so this can be called from within a hero's own update. An unknown id isn't
// marked.
void BattleCharactorMgr::DeleteHero(int heroID) {
  if (m_heroes.Contains(heroID)) m_deadHeros.Add(heroID);
}

void BattleCharactorMgr::ForceRemove(int heroID) {
  auto hero = GetHero(heroID);
  if (!hero) return;
  // If the camera hangs on this hero's object, it is set back first, while the object is still
  // there to compare with.
  if (m_cameraMgr && m_cameraMgr->IsParent(hero->GetGameObject())) m_cameraMgr->ResetCameraPara();
  hero->RemoveClientUnitCmd();
  m_heroes.Remove(heroID);
}

// The heroes are told to go before the map lets go of them. The tap effect is destroyed but its
// manager stays, and SetSceneMgr initialises it again.
void BattleCharactorMgr::UninitiateEntities() {
  for (auto [id, hero] : m_heroes) hero->RemoveClientUnitCmd();
  m_heroes.Clear();
  m_deadHeros.Clear();
  m_attackTarget->Destroy();
  m_uiSysMgr = nullptr;
  m_cameraMgr = nullptr;
}

void BattleCharactorMgr::ResetSpawnPositions() {
  for (auto [id, hero] : m_heroes) hero->GetHeroEntity()->ResetSpawnPositions();
}
void BattleCharactorMgr::AllHerosSetAtSpawnPosition() {
  for (auto [id, hero] : m_heroes) hero->GetHeroEntity()->SetAtSpawnPosition();
}
// The states' effects and the model's renderers are switched separately, so both need the answer.
// The function is asked twice for each hero and must give the same result both times.
void BattleCharactorMgr::ShowOnly(const std::function<bool(int id)>& isShown) {
  for (auto [id, hero] : m_heroes) {
    hero->StateAppear(isShown(id));
    hero->GetHeroEntity()->Appear(isShown(id));
  }
}
void BattleCharactorMgr::Celebrate(bool localWin) {
  for (auto [id, hero] : m_heroes) {
    bool isMine = VNFormationTools::GetTeamIdx(hero->GetHeroEntity()->m_teamIdx) == TEAM_IDX::MY_TEAM;
    // The dead are left out, except those of the own team when it has won. If the own team loses,
    // the opponent's dead stay down although their side has won.
    if (hero->GetIsDead() && !(isMine && localWin)) continue;
    // Reviving has to come before Celebrate, which is meant for somebody standing.
    if (hero->GetIsDead()) hero->GetStateMgr()->HandleUnitReviveCmd();  // he has won, too
    hero->GetHeroState()->RemoveClientUnitCmd();  // nobody celebrates frozen, or in the colour of poison
    // True for the winners on either side: with localWin false, an opponent has isMine false, and
    // false == false makes him celebrate.
    hero->GetStateMgr()->Celebrate(isMine == localWin);
  }
}

// --- Commands of the battle.

void BattleCharactorMgr::ShowAttackCmd(int attackHeroID, List<int> stageTargets, DamagesByHero targets,
                                       Ref<GameClient::SSkillData> skillData,
                                       Map<int, List<Ref<GameClient::SStateOperation>>> heroStates,
                                       double time) {
  if (auto hero = GetHero(attackHeroID)) hero->GetStateMgr()->ShowAttackCmd(stageTargets, targets, skillData);
  // The states are applied even if the attacker is no longer there; each entry is looked up by
  // itself, and missing heroes are passed over.
  for (auto [id, states] : heroStates) {
    if (auto hero = GetHero(id)) hero->GetHeroState()->DamageState(states, skillData, time);
  }
}

void BattleCharactorMgr::ShowAttackBackCmd(int heroID, Ref<GameClient::SSkillData> skillData) {
  if (auto hero = GetHero(heroID)) hero->GetStateMgr()->ShowAttackBackCmd(skillData);
}

// Goes to every hero and not just to the two concerned, so each state manager gets both ids.
void BattleCharactorMgr::ShowAttackEndCmd(int srcID, int targetID, Ref<GameClient::SSkillData> skillData) {
  for (auto [id, hero] : m_heroes) hero->GetStateMgr()->ShowAttackEndCmd(srcID, targetID, skillData);
}

void BattleCharactorMgr::ShowAttackerEndCmd(int heroID, Ref<GameClient::SSkillData> skillData) {
  if (auto hero = GetHero(heroID)) hero->GetStateMgr()->ShowAttackerEndCmd(skillData);
}

void BattleCharactorMgr::HandleUnitDeadCmd(int heroId, bool forceDead) {
  auto hero = GetHero(heroId);
  if (!hero) return;
  hero->GetHeroEntity()->HandleUnitDeadCmd();
  // A forced death is finished at once and nobody cheers.
  if (forceDead) return hero->GetHeroEntity()->DoUnitDead();
  // About each who falls some of the others are glad.
  constexpr int parts = 3;
  for (auto [id, other] : m_heroes) {
    bool isFoe = other->GetHeroEntity()->m_teamIdx != hero->GetHeroEntity()->m_teamIdx;
    // The choice follows from the ids and not from chance, so a given pair has the same outcome
    // each time. If 7 falls, the foes 2, 5 and 8 cheer, as 9, 12 and 15 divide by 3; foe 3
    // doesn't, as 10 leaves 1.
    if (isFoe && (id + heroId) % parts == 0) other->GetHeroEntity()->React("Generic_Cheer");
  }
}

void BattleCharactorMgr::HandleUnitReviveCmd(int heroId) {
  if (auto hero = GetHero(heroId)) hero->GetStateMgr()->HandleUnitReviveCmd();
}

void BattleCharactorMgr::RemoveClientUnitCmd(int heroID, std::uint8_t removeType) {
  auto hero = GetHero(heroID);
  if (!hero) return;
  // This changes m_heroes immediately, so the command mustn't be given from inside a loop over the
  // heroes.
  if (removeType == UnitRemoval::AtOnce) return ForceRemove(heroID);
  if (removeType == UnitRemoval::Leaves) return hero->SetLeaveField();
  hero->GetHeroEntity()->SetNeedRemove();
}

void BattleCharactorMgr::HeroPropChange(int heroID, const Text& propName, double proVal) {
  if (auto hero = GetHero(heroID)) hero->GetHeroEntity()->HeroPropChange(propName, proVal);
}

void BattleCharactorMgr::HandleUnitSkillInitCmd(int unitID, List<Ref<GameClient::SSkillData>> skills) {
  if (auto hero = GetHero(unitID)) hero->GetHeroEntity()->HandleUnitSkillInitCmd(skills);
}

void BattleCharactorMgr::HandleUnitDisplayStateCmd(int unitID, int stateID, Text bodyMaterial) {
  if (auto hero = GetHero(unitID)) hero->GetHeroEntity()->HandleUnitDisplayStateCmd(stateID, bodyMaterial);
}

void BattleCharactorMgr::HandleAddStateCmd(int targetID, Ref<GameClient::SkillState> state) {
  if (auto hero = GetHero(targetID)) hero->GetHeroState()->HandleAddStateCmd(state);
}

void BattleCharactorMgr::HandleRemoveStateCmd(int targetID, int stateID) {
  if (auto hero = GetHero(targetID)) hero->GetHeroState()->HandleRemoveStateCmd(stateID);
}

void BattleCharactorMgr::SetCurAttackHero(Ref<BattleHeroEntity> attackhero) {
  for (auto [id, hero] : m_heroes) {
    // The dead keep whatever they had and don't turn to the attacker.
    if (!hero->GetIsDead()) hero->SetCurAttackHero(attackhero);
  }
}

// --- Skills of a whole team: everybody takes a part. The first two are the attacker's and the defender's;
// then the sides take theirs in turn.

void BattleCharactorMgr::TeamSkill(int attackHeroID, int defendHeroID, DamagesByHero, Text presentID,
                                   double time) {
  // Twelve parts make six for each side: the even ones for the attacker's, the odd ones for the
  // defender's.
  constexpr int parts = 12;
  constexpr Vec3 outOfSight = {-10000, 0, 0};
  // If the hero named is missing, another of the expected side takes the place: one of the own
  // team for the attacker, one of the other team for the defender. The result is null if that side
  // has nobody.
  auto standIn = [this](int id, bool ofMine) {
    if (m_heroes.Contains(id)) return m_heroes[id];
    return m_heroes.Values().Find([=](const Ref<BattleHero>& hero) {
      return (hero->GetHeroEntity()->m_teamIdx == TEAM_IDX::MY_TEAM) == ofMine;
    });
  };
  auto attacker = standIn(attackHeroID, true), defender = standIn(defendHeroID, false);
  auto plays = VNLocalDataManager::GetLocalDataMap<VNTeamSkillMap>();
  auto play = plays ? plays->m_teamSkills.Find(presentID) : nullptr;
  // All is checked before anybody moves, so the skill is played with both leads and a full set of
  // parts or not at all.
  if (!play || !attacker || !defender || play->m_teamSkills.Count() < parts) return;

  attacker->GetStateMgr()->TeamSkill(play->m_teamSkills[0]);
  defender->GetStateMgr()->TeamSkill(play->m_teamSkills[1]);
  // With two living companions the attacker's side uses parts 0, 2 and 4; a defender with one
  // companion uses 1 and 3.
  int nextOfAttacker = 2, nextOfDefender = 3;
  for (auto [id, hero] : m_heroes) {
    // The two leads already have their parts. As this comes before the check for the dead, they
    // are never moved out of sight here.
    if (hero == attacker || hero == defender) continue;
    if (hero->GetIsDead()) {
      hero->GetHeroEntity()->SetPosition(outOfSight);
      continue;
    }
    // Compared with the attacker's team and not with MY_TEAM, since the attacker may be an
    // opponent.
    bool isWithAttacker = hero->GetHeroEntity()->m_teamIdx == attacker->GetHeroEntity()->m_teamIdx;
    // A reference, so that the step of 2 below moves on the counter of this hero's side.
    int& next = isWithAttacker ? nextOfAttacker : nextOfDefender;
    // The even counter stops at 12 and the odd one at 13. A seventh hero of a side gets no part
    // and stays where he is.
    if (next >= parts) continue;
    hero->GetStateMgr()->TeamSkill(play->m_teamSkills[next]);
    next += 2;
  }
  bool isLocal = attacker->GetHeroEntity()->m_teamIdx == TEAM_IDX::MY_TEAM;
  VornCore::GetInstance()->GetEffectMgr()->TeamSkillHappened(
      attacker->GetHeroEntity(), defender->GetHeroEntity(), nullptr, isLocal, presentID, time);
}

// Told to all, including the dead and those who had no part.
void BattleCharactorMgr::TeamSkillEnd() {
  for (auto [id, hero] : m_heroes) hero->GetStateMgr()->TeamSkillEnd();
}
