/*
 * Gathers the chests and stage boxes that are earned but not yet taken in the chapters before a
 * given one, and shows how many there are. checkShow clears two lists, has Count fill them and
 * opens the panel if they hold something. The button to take them reads those same lists, so it
 * acts on what the last checkShow found.
 */
#include "game/pve/campaign/UIFightFieldRewardTipsPanelScript.h"

#include "abi/BattleRecords.h"
#include "engine/ui/Label.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/pve/campaign/CampaignProgress.h"
#include "game/pve/campaign/FightFieldChapterDataMap.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;
using Tips = UIFightFieldRewardTipsPanelScript;

Tips::UIFightFieldRewardTipsPanelScript(Ref<GameObject> root) : m_gameObject(root) {
  m_conTips = root->Find("Con_Tips");
  m_labelNumber = root->FindComponent<Label>("Label_Number");
  AddBtnMsg(root, "Button_Tips", {this, &Tips::OnTips});
  AddBtnMsg(root, "Button_Close", {this, &Tips::OnClose});
  AddBtnMsg(root, "Button_Get", {this, &Tips::OnGet});
  root->SetActive(false);
}

void Tips::Destory() {
  m_chapters.Clear();
  m_fields.Clear();
}

void Tips::checkShow(Ref<FightFieldChapterData> chapter) {
  // Hidden before anything is checked, so a null chapter or nothing waiting leaves the panel
  // closed.
  m_gameObject->SetActive(false);
  if (!chapter) return;
  m_chapters.Clear();
  m_fields.Clear();
  Count(*chapter);
  int waiting = m_chapters.Count() + m_fields.Count();
  if (!waiting) return;
  m_gameObject->SetActive(true);
  m_conTips->SetActive(false);
  m_labelNumber->SetText(Str("X ", waiting));
}

void Tips::Count(const FightFieldChapterData& chapter) {
  auto table = VNLocalDataManager::GetLocalDataMap<FightFieldChapterDataMap>();
  if (!table) return;
  for (auto before : table->getChaptersByMapId(chapter.mapId)) {
    // Chapters of one map are put in order by id, and the given chapter itself doesn't count.
    if (before->id >= chapter.id) continue;
    if (ChapterProgress(before->id).ChestWaits()) m_chapters.Add(before);
    m_fields.AddRange(StagesOf(before->id).FindAll([](auto& stage) { return BoxWaits(*stage); }));
  }
}

void Tips::OnTips(Ref<GameObject>) {
  m_conTips->SetActive(true);
}
void Tips::OnClose(Ref<GameObject>) {
  m_conTips->SetActive(false);
}

// One command takes everything of a kind of scene.
void Tips::OnGet(Ref<GameObject>) {
  // The first scene data found settles the kind; stages are asked only if no chest's chapter gave
  // it, and without it no command goes out.
  Ref<GameClient::SSceneData> scene;
  for (auto chapter : m_chapters) {
    if (!scene) scene = GameClient::getSceneData(Str(chapter->id));
  }
  for (auto stage : m_fields) {
    if (!scene) scene = GameClient::getSceneData(Str(stage->chapterId));
  }
  if (scene) VornCore::HandleGMCmd(Str("autoGetFieldReward ", scene->scene_type_));
}
