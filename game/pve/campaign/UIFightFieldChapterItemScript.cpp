#include "game/pve/campaign/UIFightFieldChapterItemScript.h"

#include "abi/BattleRecords.h"
#include "engine/scene/World.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/TextMesh.h"
#include "game/core/VornCore.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

void Show(const Ref<GameObject>& object, bool shown) {
  if (object) object->SetActive(shown);
}

}  // namespace

void UIFightFieldChapterItemScript::setData(Ref<FightFieldChapterData> chapter) {
  data = chapter;
  gameObject = PubMethod::GetInstanceGObyPath(Str("FightFieldMapSys/", chapter->model), nullptr);
  gameObject->SetPosition(chapter->postion);
  Bind();
  ShowStars();
  Show(m_currentSceneData && m_currentSceneData->scene_type_ == 0 ? eliteBg : normalBg, false);
  for (auto& part : {selectBg, selectArrow, glowEffect}) Show(part, false);
}

void UIFightFieldChapterItemScript::Bind() {
  chapterGO = gameObject->Find("FX_S_SceneMap_Chapter");
  auto part = [this](const char* at) { return chapterGO->ChildByPath(at); };
  normalBg = part("FX_S_Chapter01/FX_S_Chapter01");
  eliteBg = part("FX_S_Chapter01/FX_S_Chapter02");
  selectBg = part("FX_S_Chapter01/FX_S_Chapter03");
  selectArrow = part("FX_S_Chapter02/FX_S_Chapter_Arrow");
  redPoint = part("FX_S_Chapter01/Hint");
  text = part("FX_S_Chapter01/Text")->Get<TextMesh>();
  textShadow = part("FX_S_Chapter01/Text_Shadow")->Get<TextMesh>();
  path = World::FindAny(data->path);
  glowEffect = World::FindAny(data->glowEffect);
}

void UIFightFieldChapterItemScript::ShowStars() {
  ChapterProgress progress(data->id);
  m_currentSceneData = progress.scene;
  bool isMissingStars = progress.stars < progress.maxStars;
  text->text = textShadow->text = isMissingStars ? Str(progress.stars, "/", progress.maxStars) : Text("MAX");
  auto way = path ? path->Get<MeshRenderer>() : nullptr;
  if (!way) return;
  way->SetSharedMaterial(VornCore::GetIntance()->GetResourceMgr()->GetResourceByName<Material>(
      isMissingStars ? "Scene_Map_Icon01" : "Scene_Map_Icon02"));
}

void UIFightFieldChapterItemScript::select(bool isSelected) {
  for (auto& part : {selectBg, selectArrow, glowEffect}) Show(part, isSelected);
  bool isElite = m_currentSceneData && m_currentSceneData->scene_type_ != 0;
  Show(isElite ? eliteBg : normalBg, !isSelected);
}
