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

Tips::UIFightFieldRewardTipsPanelScript(Ref<GameObject> root) : gameObject(root) {
  Con_Tips = root->Find("Con_Tips");
  Label_Number = root->FindComponent<Label>("Label_Number");
  SetTexts(root, {{"Label_Tips", 1232}});
  SetTexts(root->Find("Button_Get"), {{"Label", 9}});
  AddBtnMsg(root, "Button_Tips", {this, &Tips::OnTips});
  AddBtnMsg(root, "Button_Close", {this, &Tips::OnClose});
  AddBtnMsg(root, "Button_Get", {this, &Tips::OnGet});
  root->SetActive(false);
}

void Tips::Destory() {
  currentChapter = nullptr;
  chapters.Clear();
  fields.Clear();
}

void Tips::checkShow(Ref<FightFieldChapterData> chapter) {
  gameObject->SetActive(false);
  currentChapter = chapter;
  if (!chapter) return;
  chapters.Clear();
  fields.Clear();
  Count(*chapter);
  int waiting = chapters.Count() + fields.Count();
  if (!waiting) return;
  gameObject->SetActive(true);
  Con_Tips->SetActive(false);
  Label_Number->SetText(Str("X ", waiting));
}

void Tips::Count(const FightFieldChapterData& chapter) {
  auto table = VNLocalDataManager::GetLocalDataMap<FightFieldChapterDataMap>();
  auto stages = VNLocalDataManager::GetLocalDataMap<FightFieldDataMap>();
  if (!table || !stages) return;
  for (auto before : table->getChaptersByMapId(chapter.mapId)) {
    if (before->id >= chapter.id) continue;
    if (ChapterProgress(before->id).ChestWaits()) chapters.Add(before);
    for (auto stage : stages->getFieldsByChapterId(before->id)) {
      if (stage->items.Count() && StageProgress(stage->id).chest_flag == 1) fields.Add(stage);
    }
  }
}

void Tips::OnTips(Ref<GameObject>) {
  Con_Tips->SetActive(true);
}
void Tips::OnClose(Ref<GameObject>) {
  Con_Tips->SetActive(false);
}

// One command takes everything of a kind of scene.
void Tips::OnGet(Ref<GameObject>) {
  Ref<GameClient::SSceneData> scene;
  for (auto chapter : chapters) {
    if (!scene) scene = GameClient::getSceneData(Str(chapter->id));
  }
  for (auto stage : fields) {
    if (!scene) scene = GameClient::getSceneData(Str(stage->chapterId));
  }
  if (scene) VornCore::HandleGMCmd(Str("autoGetFieldReward ", scene->scene_type_));
}
