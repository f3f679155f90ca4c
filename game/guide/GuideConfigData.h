// The table "GuideConfig": the steps of all lessons, each with the one that follows it.
#pragma once

#include "game/config/LocalDataMapBase.h"
#include "game/core/ESubSys.h"

ENUM(EGuideType, std::int32_t, Dialog = 0, BtnGuide = 1, DialogAndBtnGuide = 2, FieldOutForbidden = 3,
     FieldOverBackLobby = 4, UIRelated = 5, ShowHeroDialog = 6, EnterFieldDialog = 7, EnterLobbyDialog = 8,
     Field3DUIGuide = 9)

// LobbyEnterBack: when the player comes back to the lobby in the middle of the lesson, the steps of Para come
// first. CanPassStep: passed over anywhere but in its own system.
ENUM(GuideParaType, std::int32_t, None = 0, LobbyEnterBack = 1, CanPassStep = 2)

struct GuideStep : Shared {
  int Index = 0;
  EGuideType GuideType = EGuideType::Dialog;
  List<Text> GuideIdList = List<Text>::New();  // done one after the other: of buttons, dialogues, or both
  ESubSys SysType = ESubSys::NONESYS;          // NONESYS: in any system
  bool Record = false;                         // once done, the player's place in the lessons
  int NextIndex = 0;                           // below 0: the lesson is over
  GuideParaType ParaType = GuideParaType::None;
  Text Para;
  int SpecialId = 0;  // what it points at in lists that change, such as a quest; or the hero that it shows

  bool IsOf(ESubSys system) const { return SysType == system || SysType == ESubSys::NONESYS; }
  bool CanPass() const { return ParaType == GuideParaType::CanPassStep; }
};

class GuideConfigData : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<GuideStep> GetGuideStep(int guideId) const;  // none for an unknown one
  static List<int> GetIntList(Text para);          // of "1|2|3"

  Map<int, Ref<GuideStep>> m_guideConfigMap = Map<int, Ref<GuideStep>>::New();
  int m_firstKey = -1;  // where a new player begins
};
