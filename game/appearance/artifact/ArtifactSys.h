// ArtifactSys: the artifact, a page of the lord's screen. It is forged and broken through to its next level,
// and has a tree of talents (ArtifactTalents).
#pragma once

#include "abi/AppearanceResults.h"
#include "game/core/TimerHelper.h"

#include "engine/base/List.h"
#include "engine/base/Text.h"

class ArtifactTalents;
class FightingValueChangeUI;
class GameObject;
class PlayerSysCharacter;
class UIBase;

// What the client knows of it.
struct ArtifactInfoData {
  static ArtifactInfoData Read();
  bool IsComplete() const { return next == ArtifactNext::Complete; }
  int OpenPages() const { return level / 2; }  // of the talents

  int level = 0, fight = 0, next = ArtifactNext::Forging;
  bool isShown = false;
  List<int> values;
};

class ArtifactSys : public Shared {
 public:
  static int GetMyArtifactLv();  // -1 while none is shown
  static bool CheckHint();       // whether something can be forged, broken through or raised

  explicit ArtifactSys(Ref<GameObject> root);
  void Enter();
  void Update(double time);
  void Destroy();
  void HandleSpecialWeaponAttr(int type, int result, int times);

 private:
  void Build();
  void SwitchTabs(bool isForging);
  void Refresh();
  void RefreshCosts();
  void ShowModel();
  void ShowLevels();
  void ShowLevelUp(const ArtifactInfoData& before);
  void ShowGains(const ArtifactInfoData& before);
  void Forging(int count);
  void Breakthrough();

  Ref<GameObject> m_root;
  Ref<UIBase> m_ui;
  Ref<PlayerSysCharacter> m_character;
  Ref<FightingValueChangeUI> m_valueChangeUi;
  Ref<ArtifactTalents> m_talents;
  ArtifactInfoData m_info;
  int m_forged = 0;  // times with the last touch, none with a breakthrough
  Timer m_timer;
};
