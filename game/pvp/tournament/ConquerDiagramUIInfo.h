// The diagram of the final: the last eight, who beat whom, and their battles to look at again. After the
// tournament it stays, with a second page of the player's own battles.
#pragma once

#include "abi/EnumNames.h"
#include "engine/scene/GameObject.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/pvp/tournament/ConquerRecords.h"
#include "game/pvp/tournament/IConquerSys.h"

class ConquerFightInfo;

// A player's place in it.
class DiagramPlayerInfo : public Shared {
 public:
  explicit DiagramPlayerInfo(Ref<GameObject> box);
  void SetPlayerInfo(Ref<ConquerorInfo> data, EConquerUnitStatus status);  // none for an empty place

 private:
  void OnClickHero(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<ConquerorInfo> m_SConquerorInfo;
};

class ConquerDiagramUIInfo : public Shared {
 public:
  ConquerDiagramUIInfo(Ref<GameObject> panel, Ref<IConquerSys> callBack);
  void SetInfo();                  // as far as the tournament has come
  void ShowReview();               // of the last one, at the page where the player was
  void SetInfoDiagram_Review();    // the whole of it
  void SetInfoMyDiagram_Review();  // the player's own battles in it
  bool ShowsOwnFights() const;

 private:
  void LayOut(int round);  // an EConquerRound
  void Fill(int round);
  void SetMatch(int index, const SConquerPeakClasliInfo& match);
  void SetDiagramPlayerInfo(std::int64_t id, std::int64_t winnerId, int index);
  void SetYellowListInfo(std::int64_t id, std::int64_t winnerId, int index);
  void Show(const char* name, bool isShown) { m_gameObject->Find(name)->SetActive(isShown); }
  void ShowAll(const char* name, int from, int count, bool isShown);
  void ShowTimeMark(bool isShown);
  void ShowPage(bool isDiagram);
  void RefreshMatchTime_Diagram();
  void Movie(Ref<GameObject> match);

  Ref<GameObject> m_gameObject;
  Ref<IConquerSys> m_callBack;
  List<Ref<DiagramPlayerInfo>> m_diagramPlayerInfoList = m_diagramPlayerInfoList.New();
  List<Ref<GameObject>> m_btnCheckList = m_btnCheckList.New();
  List<Ref<ConquerFightInfo>> m_ConquerFightInfoList = m_ConquerFightInfoList.New();
  Timer m_DiagramUI_MatchTimeTimeId;
  Chosen<bool> m_isAtOwnFights{"own fights of last time"};
};
