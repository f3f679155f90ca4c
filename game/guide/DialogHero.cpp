/*
 * Lets a figure act out the lines of a dialogue: each line plays an animation and may change the
 * material of the face. The face is found by the model's name when the hero is built, and a model
 * without one still plays its animations.
 */
#include "game/guide/DialogHero.h"

#include "engine/draw/Material.h"
#include "engine/stage/Renderer.h"
#include "game/battle/tables/FaceMap.h"
#include "game/core/VornCore.h"
#include "game/guide/DialogMap.h"
#include "game/guide/DialogMgr.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Paintings.h"

// The name is what follows the last slash: "A/Hero" gives "Hero" and the face object "Hero_Face".
// m_actorName must stay declared before m_face, which is found with it.
DialogHero::DialogHero(Ref<CharacterAnimPlayer> animPlayer, const Text& modelName)
    : BattleEntity(animPlayer->GetAvatar()),
      m_player(animPlayer),
      m_actorName(modelName.Sub(modelName.FindLast("/") + 1)),
      m_face(m_gameObject->FindComponent<Renderer>(Str(m_actorName, "_Face"))) {
  PubMethod::HideWeapons(m_gameObject);
  PubMethod::ShowAsSpeaker(m_gameObject);
}

void DialogHero::SetContent(const Ref<DialogContent>& content) {
  m_player->Play(DialogMgr::GetRealAnimationName(content->m_animation, content->m_actor));
  Text suffix = FaceMap::SuffixOf(content->m_face);
  // Without a face or a suffix, or if the material below isn't found, the face keeps the look of
  // the line before.
  if (!m_face || suffix.IsNone()) return;
  Text path = Str("PlayerFace/", m_actorName, "_Face", suffix);
  if (auto face = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(path)) {
    m_face->SetSharedMaterial(face);
  }
}

void DialogHero::Destory() {
  m_face = nullptr;
  BattleEntity::Destory();
  m_player->UnInstantiate();
}
