// UIFightFieldChapterPanelScript: the campaign's main screen: one chapter with its stages, the stars won in
// it and their chest, its letter, and the random events that wait. One pages to the chapters beside it, and
// from a stage to its preparation.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Value.h"
#include "engine/scene/GameObject.h"
#include "engine/scene/Task.h"
#include "game/core/VNEnum.h"

class FightFieldMapSys;
class Label;
class RandomEventDialogUI;
class RandomEventUI;
class Slider;
class Sprite;
class TextureWidget;
class UIFightFieldConScript;
class UIFightFieldLetterScript;
class UIFightFieldRewardScript;
class UIFightFieldRewardTipsPanelScript;
struct ChapterProgress;
struct FightFieldChapterData;

class UIFightFieldChapterPanelScript : public Shared {
 public:
  static inline bool isStartRandomEvent = false;  // a random event's game is being played

  explicit UIFightFieldChapterPanelScript(Ref<FightFieldMapSys> system);
  ~UIFightFieldChapterPanelScript() override;
  void Destory();

  void ShowUI(bool show);
  bool IsShown() const { return m_gameObject && m_gameObject->IsActive(); }
  void setData(Ref<FightFieldChapterData> chapter);              // none leaves it as it is
  void setData(Ref<FightFieldChapterData> chapter, int nodeID);  // with a finger pointing at a stage
  int getCurrentChapterId() const;
  void SetCurOpenBtn(VNEnum::FightFieldMapType mapType);
  void showBtnCircle(bool show);
  void refreshBox();  // chests, boxes and stars

  bool enterFightField(int id);  // or tells why not
  void enterLetterFightField();

  void SetMiniGamesList(List<Ref<GameClient::SEventData>> list, int count);
  // -1 shows nothing new. In a lesson it closes instead.
  void ShowRandomEvent(int type, bool isGuide);
  void PlayEvent(int type);  // one that waits

 private:
  void Bind();
  void refresh(bool left);
  void ShowLand();
  void ShowStages(bool left);
  void ShowChest(const ChapterProgress& progress);
  void refreshLetterButton();
  void showLetter();
  Task OpenInTurn(Callback<> open);
  void OpenEvent(int type);
  void openRewardBox();
  void destroyStages();

  void OnLobby(Ref<GameObject>);
  void OnNormal(Ref<GameObject>);
  void OnElite(Ref<GameObject>);
  void OnLastChapter(Ref<GameObject>);
  void OnNextChapter(Ref<GameObject>);
  void OnChest(Ref<GameObject>);
  void OnLetter(Ref<GameObject>);
  void OnEventList(Ref<GameObject>);
  void OnStage(Ref<GameObject> button);
  void OnStageBox(Ref<GameObject> button);

  Ref<FightFieldMapSys> m_FightFieldMapSys;
  Ref<GameObject> m_gameObject;
  Ref<GameObject> m_buttonLastChapter, m_buttonNextChapter, m_buttonLetter, m_btnEventList;
  Ref<Sprite> m_buttonNormal, m_buttonElite, m_buttonBox, m_spriteMap, m_spriteLastMap, m_spriteNameBg,
      m_spriteBottomBg;
  Ref<TextureWidget> m_textureLetterTitle;
  Ref<Label> m_labelName, m_labelStar, m_eventListCount;
  Ref<Slider> m_starProgress;
  Ref<GameObject> m_fingerUp, m_fingerDown;

  Ref<UIFightFieldRewardScript> m_rewardPanel;
  Ref<UIFightFieldLetterScript> m_letterPanel;
  Ref<UIFightFieldRewardTipsPanelScript> m_rewardTipsPanel;
  Ref<RandomEventUI> m_eventUI;
  Ref<RandomEventDialogUI> m_dialogUI;  // none while there is nothing new
  List<Ref<GameClient::SEventData>> m_miniGamesList = List<Ref<GameClient::SEventData>>::New();

  Ref<FightFieldChapterData> m_data;
  Ref<UIFightFieldConScript> m_currentItemsCon, m_lastItemsCon;  // the second one slides out
};
