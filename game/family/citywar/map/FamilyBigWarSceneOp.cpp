// What is shown before the war across servers begins: a small play in which the player's own figure stands.
#include "abi/PlayerRecords.h"
#include "engine/motion/Animator.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/scene/World.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/battle/tables/FingureMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/TimerHelper.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/map/FamilyBigWarSceneMgr.h"
#include "game/family/citywar/map/FamilyBigWarSceneTown.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/ChangeShaderControlScript.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// Without its template it doesn't play, and nobody hears of its end.
void FamilyBigWarSceneMgr::LoadBigWarOp(Callback<> opEnd, Text opPrefabName, Text controllerName) {
  // The end is reported this long after the clip. With a clip of 12 seconds, opEnd runs at 17 and
  // the figure begins to move at 12. Without a clip the length counts as 0, so opEnd runs after 5
  // seconds.
  constexpr float secondsAfter = 5;
  if (opPrefabName.IsEmpty()) return;
  m_opGo = PubMethod::GetInstanceGObyPath(opPrefabName, nullptr);
  if (!m_opGo) return;
  m_opGo->ResetPlacement();
  auto player = m_opGo->Get<ClipPlayer>();
  // The clip player may sit on the template itself or on its first child; deeper ones are not
  // looked for.
  if (!player && m_opGo->ChildCount()) player = m_opGo->Child(0)->Get<ClipPlayer>();
  auto clip = player ? player->GetClip() : nullptr;
  float length = clip ? clip->GetLength() : 0;
  m_timeIdForOp = TimerHelper::SetTimer(opEnd, length + secondsAfter);
  AttachPlayer(m_opGo->Find("Player"), controllerName);
  m_timeIdForOpPlayer = TimerHelper::SetTimer({this, &FamilyBigWarSceneMgr::PlayPlayerAnimInOp}, length);
}

// Waits for the end of the frame before it looks for the animation, because only an active object
// is found by its name. If there is none, or it has no clip, opEnd is not called.
void FamilyBigWarSceneMgr::SetOpEnd(Callback<> opEnd) {
  // The inner function captures nothing and takes opEnd as a parameter. A coroutine keeps copies
  // of its parameters across a wait, but not the captures of a closure that may be gone when it
  // resumes.
  auto await = [](Callback<> opEnd) -> Task {
    co_await EndOfFrame();
    auto animation = World::FindActive("FamlyBigWar_OP_Anm");
    auto clip = animation ? animation->Get<ClipPlayer>()->GetClip() : nullptr;
    if (clip) TimerHelper::SetTimer(opEnd, clip->GetLength());
  };
  VornCore::GetInstance()->StartMyCoroutine({this, [=] { return await(opEnd); }});
}

void FamilyBigWarSceneMgr::AttachPlayer(const Ref<GameObject>& pos, Text controllerName) {
  if (!pos) return;
  // A figure made earlier is used again and only moved to the new place.
  if (m_playerGo) return PlacePlayer(pos, controllerName);
  auto own = game_client_->player_;
  int profession = own ? own->player_pro_id_ : 1;
  Text avatar = PubMethod::GetPlayerResByProfession(profession);
  auto figures = VNLocalDataManager::GetLocalDataMap<FingureMap>();
  // The number is kept for PlayPlayerAnimInOp, which hands it to the animator. Without a row for
  // this figure it stays as it was, at first 0.
  if (auto figure = figures ? figures->m_finfureMapDataDic.Find(avatar) : nullptr) m_heroId = figure->HeroId;
  auto arrived = [=, this](Ref<GameObject> figure) {
    if (!m_opGo) return Destroy(figure);  // it has ended meanwhile
    m_playerGo = figure;
    if (auto shader = figure ? figure->Get<ChangeShaderControlScript>() : nullptr) {
      shader->SetUseShader(false);
      shader->IgnoreOutLine = true;
    }
    PlacePlayer(pos, controllerName);
  };
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(
      AssetType::AT_Player, avatar, PubMethod::GetLocalPlayerFashionData(), PubMethod::GetLocalPlayerWingId(),
      profession, own ? own->show_appearace_ : 0, ArtifactSys::GetMyArtifactLv(), true, true,
      {this, arrived});
}

// It stands still until the play has ended.
void FamilyBigWarSceneMgr::PlacePlayer(const Ref<GameObject>& pos, Text controllerName) {
  if (!pos || !m_playerGo) return;
  m_playerGo->SetParent(pos, false);
  // The controller arrives later, so the figure is looked up again here: DestroyOp may have
  // cleared it in the meantime.
  auto loaded = [=, this](Ref<Shared> asset, Values) {
    auto controller = Cast<AnimatorController>(asset);
    if (!controller) return;
    auto animator = m_playerGo ? m_playerGo->Get<Animator>() : nullptr;
    if (!animator) return;
    animator->SetController(controller);
    animator->Rebind();
    animator->SetEnabled(false);
  };
  VornCore::GetInstance()->GetResourceMgr()->AnsycGetResourceByPath(
      controllerName, AssetType::AT_Controller, Callback<Ref<Shared>, Values>{this, loaded});
}

// Runs when the clip's length has passed, and does nothing if the figure has not arrived by then.
void FamilyBigWarSceneMgr::PlayPlayerAnimInOp() {
  auto animator = m_playerGo ? m_playerGo->Get<Animator>() : nullptr;
  if (!animator) return;
  animator->SetEnabled(true);
  animator->SetFloat("FigureType", m_heroId);
}

// The timers stop first, so neither fires into a play that is gone. Both members are emptied as
// their objects are destroyed, since callbacks still under way test them to learn that the play
// has ended.
void FamilyBigWarSceneMgr::DestroyOp() {
  for (Timer* timer : {&m_timeIdForOp, &m_timeIdForOpPlayer}) timer->Stop();
  Destroy(std::exchange(m_playerGo, nullptr));
  Destroy(std::exchange(m_opGo, nullptr));
}
