/*
 * Gathers what is known of a scene's boss into one data object and opens the window on it.
 * RefreshData has to find a row before ShowOnce does anything; after that the same data serves
 * each showing.
 */
#include "game/pve/preparation/BossIntroduceDialogMgr.h"

#include "abi/BattleRecords.h"
#include "abi/HeroRecords.h"
#include "game/config/PreserveSetting.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/pve/preparation/BossIntroduceDataMap.h"
#include "game/pve/preparation/BossIntroduceDialogUI.h"

using namespace GameClient;

void BossIntroduceDialogMgr::RefreshData(int sceneId) {
  auto table = VNLocalDataManager::GetLocalDataMap<BossIntroduceDataMap>();
  auto row = table ? table->GetDataBySceneId(sceneId) : nullptr;
  if (!row) return;
  m_data->introduceData = row;
  m_data->skills = SkillsOf(sceneId);
}

// Those of the first stage's boss, in each part of the fight, at the level on which it opens.
List<Ref<SSkillData>> BossIntroduceDialogMgr::SkillsOf(int sceneId) {
  auto skills = List<Ref<SSkillData>>::New();
  auto fields = getFieldDatasOfScene(sceneId).Values();
  int parts = 0;
  // Besides the number of parts, this call fills in the boss id, which the window later needs for
  // the skill texts. With no stages it isn't reached.
  if (!fields.Count() || !getFieldBossId(fields[0]->field_id_, m_data->boss, parts)) return skills;
  for (int part = 1; part <= parts; ++part) {
    // Parts count from 1, and an id of 0 is an empty slot. Two parts give at most ten skills.
    std::array<int, 5> ids{};
    if (!getFieldBossSkills(fields[0]->field_id_, part, ids)) continue;
    for (int id : ids) {
      auto skill = id ? getSkillData(id, fields[0]->need_level_) : nullptr;
      if (skill) skills.Add(skill);
    }
  }
  return skills;
}

void BossIntroduceDialogMgr::Show() {
  // Closes the window before, so that one at most is open.
  DestroyRes();
  m_ui = New<BossIntroduceDialogUI>(Callback<>(this, &BossIntroduceDialogMgr::DestroyRes));
  m_ui->SetData(m_data);
}

void BossIntroduceDialogMgr::ShowOnce() {
  if (!m_data->introduceData) return;
  auto settings = PreserveSetting::GetInstance();
  Text scene = Str(m_data->introduceData->sceneId), shown = settings->BossIntroduceRecord;
  // Whole entries are compared: scene 12 isn't found in "112,7", and the record then becomes
  // "112,7,12".
  if (shown.Split(",").Contains(scene)) return;
  settings->BossIntroduceRecord = shown.IsEmpty() ? scene : Str(shown, ",", scene);
  Show();
}

void BossIntroduceDialogMgr::DestroyRes() {
  if (m_ui) m_ui->Destroy();
  // Emptied so that a second call does nothing.
  m_ui = nullptr;
}
