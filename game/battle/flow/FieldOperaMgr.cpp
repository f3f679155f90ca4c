/*
 * Asks for the opera's prefab on construction and puts a copy into the scene when it arrives; only
 * then does the battle's music give way to the opera's sounds. Destroy removes the copy, plays the
 * music named in m_music and sends an off event for each sound. m_ended and m_go tie the two
 * together, since the prefab may come after the end.
 */
#include "game/battle/flow/FieldOperaMgr.h"

#include "engine/stage/MeshRenderer.h"
#include "engine/stage/Particles.h"
#include "game/battle/tables/VNOperaInfoMap.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"

FieldOperaMgr::FieldOperaMgr(Text normalPath, Ref<VNPrefabOperaInfo> operaInfo)
    : m_path(normalPath), m_operaInfo(operaInfo) {
  VornCore::GetInstance()->GetResourceMgr()->AnsycGetResourceByPath(normalPath, AssetType::AT_Opera,
                                                                    {this, &FieldOperaMgr::Show});
}

void FieldOperaMgr::Show(Ref<Shared> asset, Values) {
  if (!asset || m_ended) return;
  m_go = Instantiate(asset.As<GameObject>(), Vec3(), Quat());
  if (m_path.Contains("NewBie_Scene01")) ShowOpening();
  PubMethod::CloseSound({VornCore::GetInstance()->GetAudioMgr()->CurMusic()});
  for (auto sound : m_operaInfo->m_sound.SplitFilled("|")) {
    PubMethod::PlaySound(sound);
  }
}

void FieldOperaMgr::ShowOpening() {
  if (auto talk = m_go->FindComponent<Particles>("Tallk"))
    PubMethod::ChangeMaterialForParticle(talk, "NewBie_Talk");
  if (auto gate = m_go->FindComponent<MeshRenderer>("NewOP_ChengMen_01")) {
    PubMethod::AnsycGetLocalizationMaterial(
        "NewOP_ChengMen_03_Mat", {gate.Get(), [gate](Ref<Material> sign) { gate->SetSharedMaterial(sign); }});
  }
}

void FieldOperaMgr::Destroy() {
  // Marked before the check of m_go: while the prefab is still loading there is no object to
  // destroy, and Show has to find the mark.
  m_ended = true;
  // An opera that never showed has stopped no music and started no sounds.
  if (!m_go) return;
  m_go->DestroyNow();  // the heroes are back before they are seen
  PubMethod::PlaySound(AudioTypeConvert::GetAudioTyepByEnumName(m_operaInfo->m_music));
  for (auto sound : m_operaInfo->m_sound.SplitFilled("|")) {
    AudioEventData::Send(AudioEventData::CreateAudioOffByPathEvent(sound));
  }
}
