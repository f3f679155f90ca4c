// ShareWithFormationDialog: pictures of what the player has achieved, with the heroes who did it: a place in
// the arena, or a level of the heroes' legends. Sharing hides the buttons, so that the screen is the picture.
#pragma once

#include <optional>

#include "abi/RecordNames.h"
#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/ui/TheWindow.h"
#include "game/ui/widgets/NormalCardHeadUI.h"

class PlayerFigure;
class Material;
struct GameCard;
struct PlayerModelInfoData;

struct ShareWithFormationDialogDataBase : Shared {
  // The player and these heroes. Without a value it is the sum of their power.
  void InitData(const List<Ref<GameCard>>& heroes, std::optional<int> value = {});

  int BattleValue = 0;
  Ref<Material> CircleHead;
  Text PlayerName, ServerName;
  List<Ref<NormalCardHeadData>> FormationDataList = List<Ref<NormalCardHeadData>>::New();
  int boxID = 0;                       // the frame of the head
  Ref<PlayerModelInfoData> modelData;  // who stands beside it
};

struct ShareDialogForArenaRankData : ShareWithFormationDialogDataBase {
  int RankNo = 0;
};

struct ShareDialogForHeroLegendData : ShareWithFormationDialogDataBase {
  ShareDialogForHeroLegendData(const Ref<GameClient::SGeneralStoryData>& story, int maxPass,
                               bool isNightmare);

  bool isNightmare;
  int maxPass;
};

class ShareWithFormationDialog : public Shared, public SingleWindow<ShareWithFormationDialog> {
 public:
  void Show(const List<Ref<GameCard>>& heroes, int battleValue, int rank);
  void Show(Ref<ShareWithFormationDialogDataBase> data, Callback<> closed);  // in place of one that is open
  void Destroy();

 private:
  void SetData(const ShareWithFormationDialogDataBase& data);
  void ShowArenaRank(const ShareDialogForArenaRankData& data);
  void ShowLegend(const ShareDialogForHeroLegendData& data);
  void ShowShare(bool isShared);
  void OnClose();

  Ref<GameObject> m_dialog;
  Ref<PlayerFigure> m_figure;
  Callback<> m_onClose;
};
