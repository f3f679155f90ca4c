// BossIntroduceDialogMgr: presents the boss of a scene: its figure, what it can do and who stands up to it.
// The scene is chosen first; setting the line-up for it then shows the presentation once, and buttons show it
// at any time.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/core/TheOne.h"

class BossIntroduceDialogUI;
struct BossIntroduceData;

struct BossIntroduceDialogData : Shared {
  Ref<BossIntroduceData> introduceData;  // none while no scene is chosen
  int boss = 0;
  List<Ref<GameClient::SSkillData>> skills = List<Ref<GameClient::SSkillData>>::New();
};

class BossIntroduceDialogMgr : public Shared, public Single<BossIntroduceDialogMgr> {
 public:
  void RefreshData(int sceneId);  // a scene without a presentation keeps the one before
  void ClearData() { m_data->introduceData = nullptr; }
  void Show();
  void ShowOnce();    // once for each player and scene
  void DestroyRes();  // closes it

 private:
  List<Ref<GameClient::SSkillData>> SkillsOf(int sceneId);

  Ref<BossIntroduceDialogData> m_data = New<BossIntroduceDialogData>();
  Ref<BossIntroduceDialogUI> m_ui;
};
