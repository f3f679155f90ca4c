// FightFieldMapSys: the campaign. It has two maps, normal and elite, of chapters with their stages. Its two
// screens are the chapter, with all that one does there, and the choice of the map. What they ask of the
// system are messages on the event bus; how far the player has come is the native library's affair.
//
//   PubMethod::ChangeSys(New<SceneSysPara>(true));                  to the newest chapter
//   PubMethod::ChangeToSceneSys(sceneId, nodeId, itemId);           to a stage, with a finger pointing at it
#pragma once

#include "engine/scene/Task.h"
#include "game/core/SubSysBase.h"
#include "game/pve/campaign/SceneSysPara.h"

class UIFightFieldChapterPanelScript;
class UIFightFieldMapPanelScript;
struct FightFieldChapterData;
struct FightFieldMapData;

class FightFieldMapSys : public SubSysBase {
 public:
  using MapType = VNEnum::FightFieldMapType;

  // What the screens ask for.
  static constexpr const char *EXIT_SYSTEM = "Exit", *CHANGE_MAP_NORMAL = "ChangeNormalMap",
                              *CHANGE_MAP_ELITE = "ChangeEliteMap", *EXIT_CHAPTER_PANEL = "CloseChapterPanel",
                              *CHAPTER_LETTER_ENTER = "ChapterLetterEnter", *CHANGE_CHAPTER = "ChangeChapter",
                              *SHOW_CIRCLE = "ShowCircle", *FORCE_JUMPNormal = "ForceJumpNormal",
                              *FORCE_JUMPEllite = "ForceJumpEllite";
  static void Ask(const char* message);

  FightFieldMapSys();

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void UpdateSys(double time) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent> evt) override;

  // --- Maps.
  void loadMapScene(MapType type);
  Task loadMapWait(MapType type);  // behind a cloud
  void forceJumpToChapter(MapType type);
  void opreateUI(bool showMap);  // the choice of the map, or the chapter
  void opreatesysyMessage(Text message);

  // --- Chapters.
  Ref<FightFieldChapterData> getNewChapterData() const;  // the newest that is open on this map
  Ref<FightFieldChapterData> hasNewChapter() const;      // one that is open and not begun, or none
  void showChapter(Ref<FightFieldChapterData> chapter);  // or tells why it is closed
  void moveToChapter(int chapterId);

  // --- For everybody.
  static bool chapterUnlocked(int chapterId, int curChapterId, bool showTip);
  static int chapterStarNum(int chapterId);  // stars won
  static bool hadRedPoint(MapType map);      // a chest or box waits there
  static bool chapterHadRedPoint(int chapterId);
  static Text getOnlyStr();  // begins the names of what is kept for this player on this server
  static int GetRandonEventCount() { return randomEventCount; }
  static Ref<SceneSysPara> paraData() { return m_para; }
  static void Forget();  // for another player

 private:
  void OnLevelLoaded();
  void ShowAt(const Ref<FightFieldChapterData>& chapter);
  void PresentNewChapter();
  void ChangeMap(MapType type);
  void OnRewards(Ref<FromServerData> fsData);
  void OnAllSceneEvent(Ref<FromServerData> fsData);
  void OnNewSceneEvent(Ref<FromServerData> fsData);
  void OnGuide(Ref<GameEvent> evt);
  void ClearAbPool();

  // The request that began the visit, which lasts over the battles fought from here, and the last one.
  static inline Ref<SceneSysPara> m_para, m_newPara;
  static inline int randomEventCount = 0;

  Ref<UIFightFieldMapPanelScript> m_mapPanel;
  Ref<UIFightFieldChapterPanelScript> m_chapterPanel;
  MapType m_currentMapType = MapType::Normal;
  Ref<FightFieldMapData> m_mapData;
  int m_currentChapterId = 0;
  bool m_isPlayingAnimation = false;  // the cloud
  bool m_isGuide = false;             // a lesson is closing the dialog of a random event
  int m_mapChange = -1;               // its task
};
