// Pictures of what the player has achieved, with the heroes who did it.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/ui/NormalCardHeadUI.h"

class Material;
struct PlayerModelInfoData;
namespace GameClient {
struct SGeneralStoryData;
}

struct ShareWithFormationDialogDataBase : Shared {
  int BattleValue = 0;
  Ref<Material> CircleHead;
  Text PlayerName, ServerName;
  List<Ref<NormalCardHeadData>> FormationDataList = List<Ref<NormalCardHeadData>>::New();
  int boxID = 0;  // the frame of the head
};

struct ShareDialogForHeroLegendData : ShareWithFormationDialogDataBase {
  ShareDialogForHeroLegendData(const Ref<GameClient::SGeneralStoryData>&, int maxPass, bool isNightmare)
      : isNightmare(isNightmare), maxPass(maxPass) {
    NotBuilt("ShareDialogForHeroLegendData");
  }

  bool isNightmare;
  int maxPass;
  Ref<PlayerModelInfoData> modelData;  // the enemy of that layer
};

class ShareWithFormationDialog : public Shared {
 public:
  static Ref<ShareWithFormationDialog> GetInstance() {
    static auto* instance = new Ref<ShareWithFormationDialog>(New<ShareWithFormationDialog>());
    return *instance;
  }
  void Show(Ref<ShareWithFormationDialogDataBase>, Callback<> /*closed*/) {
    NotBuilt("ShareWithFormationDialog::Show");
  }
};
