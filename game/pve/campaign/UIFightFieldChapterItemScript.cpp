/*
 * Puts a chapter's marker into the map scene and shows on it how many stars the player has won
 * there. setData comes before all else: it makes the model, finds its parts and reads the
 * progress, on which both the text and the choice of the background rest. select then switches
 * between the plain look and the chosen one.
 */
#include "game/pve/campaign/UIFightFieldChapterItemScript.h"

#include "abi/BattleRecords.h"
#include "engine/scene/World.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/TextMesh.h"
#include "game/core/VornCore.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using Widgets::SetActive;

void UIFightFieldChapterItemScript::setData(Ref<FightFieldChapterData> chapter) {
  m_data = chapter;
  m_gameObject = PubMethod::GetInstanceGObyPath(Str("FightFieldMapSys/", chapter->model), nullptr);
  m_gameObject->SetPosition(chapter->postion);
  Bind();
  ShowStars();
  // Type 0 is the normal kind, so its elite background is hidden; a chapter of another type loses
  // the normal one.
  SetActive(m_currentSceneData && m_currentSceneData->scene_type_ == 0 ? m_eliteBg : m_normalBg, false);
  for (auto& part : {m_selectBg, m_selectArrow, m_glowEffect}) SetActive(part, false);
}

void UIFightFieldChapterItemScript::Bind() {
  m_chapterGO = m_gameObject->Find("FX_S_SceneMap_Chapter");
  auto part = [this](const char* at) { return m_chapterGO->ChildByPath(at); };
  m_normalBg = part("FX_S_Chapter01/FX_S_Chapter01");
  m_eliteBg = part("FX_S_Chapter01/FX_S_Chapter02");
  m_selectBg = part("FX_S_Chapter01/FX_S_Chapter03");
  m_selectArrow = part("FX_S_Chapter02/FX_S_Chapter_Arrow");
  m_redPoint = part("FX_S_Chapter01/Hint");
  m_text = part("FX_S_Chapter01/Text")->Get<TextMesh>();
  m_textShadow = part("FX_S_Chapter01/Text_Shadow")->Get<TextMesh>();
  // These two are looked up in the whole scene, not in the model, so destroy leaves them standing.
  m_path = World::FindAny(m_data->path);
  m_glowEffect = World::FindAny(m_data->glowEffect);
}

void UIFightFieldChapterItemScript::ShowStars() {
  ChapterProgress progress(m_data->id);
  m_currentSceneData = progress.scene;
  // With 12 of 15 stars the text is "12/15", with 15 of 15 it is "MAX", and the way changes its
  // material at the same point.
  bool isMissingStars = progress.stars < progress.maxStars;
  m_text->text = m_textShadow->text =
      isMissingStars ? Str(progress.stars, "/", progress.maxStars) : Text("MAX");
  auto way = m_path ? m_path->Get<MeshRenderer>() : nullptr;
  if (!way) return;
  way->SetSharedMaterial(VornCore::GetInstance()->GetResourceMgr()->GetResourceByName<Material>(
      isMissingStars ? "Scene_Map_Icon01" : "Scene_Map_Icon02"));
}

void UIFightFieldChapterItemScript::select(bool isSelected) {
  for (auto& part : {m_selectBg, m_selectArrow, m_glowEffect}) SetActive(part, isSelected);
  // The background of the chapter's own kind gives way to the selected one and returns afterwards;
  // the other kind's stays as setData left it.
  bool isElite = m_currentSceneData && m_currentSceneData->scene_type_ != 0;
  SetActive(isElite ? m_eliteBg : m_normalBg, !isSelected);
}
