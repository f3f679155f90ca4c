// A team of famous generals: the chosen one's figure, title, level and loyalty, and the gifts
// that raise it. The feature system tells it what the gifts have brought.
#pragma once

#include "engine/base/Callback.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/generals/GeneralInitData.h"
#include "game/ui/UIBase.h"

class GeneralSysUI;
class HeroFigure;
class SliderRoll;
struct GameCard;

enum class BtnAdditionType { NotGet = 0, Addition = 1, Evolution = 2 };  // what the main button is for

class GeneralTeamUI : public UIBase {
 public:
  explicit GeneralTeamUI(Ref<GeneralSysUI> generalUI);
  void Show(Ref<GeneralTeamData> data, int clickId);  // a moment later
  void OnUpdate();
  void DestroyObject();

  void ChangeGeneralInfo(int m_stage, int m_level, int loyal, bool isPlay, bool titleChange);
  void ShowGiftIcon();
  void SwitchBtnAdditionType(BtnAdditionType type);
  BtnAdditionType btnType = BtnAdditionType::Addition;
  bool isOneKey = false;  // the gifts were given all at once, and may have brought several titles

  Text GetAddExp(bool isoneKey) const;  // of the last gift, or of all that were given at once
  void AddExpTweenPos(Text str);        // the gain floats up
  void PlayAnimAndSound();
  void playAddLvFUX();
  void PlayUpAni(int stage, bool isSend);  // isSend: asks for the new title when it is over
  void setStage(int lastS, int newS);      // of the titles whose rewards are shown then

 private:
  void BindButtons();
  void ShowMember(int index);
  bool Select(int id);
  void SelectLord();
  void SelectMember(int index);
  void ShowState();
  void Turn(int direction);
  Text Title(int stage) const;
  void ShowTitleFux(int stage);
  bool IsHere() const;
  Ref<GameClient::General> Recipient() const;  // of gifts; none before the hero has come

  void ShowGift(int index, bool takes);
  void GiftBtnDown(int index);
  void GiftBtnUp(Ref<GameObject>);
  void HoldGift();
  void SendGift() const;
  void OnOneKey(Ref<GameObject>);
  int OwnedLoyalty() const;  // what all gifts for this general would bring

  void OnMain(Ref<GameObject>);
  void OnRule(Ref<GameObject>);
  void OnBack(Ref<GameObject>);
  void UpdateEvolution();
  void EndEvolution();
  void ShowItemReward(int stage1, int stage2);

  void CreateShow();
  void DropModel();

  Ref<GeneralSysUI> m_generalUI;
  Ref<GeneralTeamData> m_generalData;
  Ref<GameCard> m_selectedCard;
  Chosen<int> m_clickID{"general"};
  int m_stage = 0, m_level = 0;  // as shown last
  std::array<Vec3, 3> m_selectedPos;

  int m_giveId = 0;   // the gift that was pressed last
  int m_offered = 0;  // what the player had when all was given
  bool m_giveGift = false, m_isOkClick = false;
  float m_timer = 1;

  int m_lastStage = 0, m_newStage = 0;
  Ref<GameObject> m_fuxEvolution;  // while a new title is celebrated
  bool m_isSendUp = false;

  bool m_isClose = false;
  Timer m_levelTimer, m_openTimer;
  Ref<SliderRoll> m_particles;
  Ref<HeroFigure> m_figure;
};

// What the chosen general's level gives, and the next one.
class GeneralAdditionPanel : public UIBase {
 public:
  explicit GeneralAdditionPanel(Ref<GameObject> parent);
  void Show(int stage, int level, Ref<GameCard> card);
};

class GeneralRulePanel : public UIBase {
 public:
  explicit GeneralRulePanel(Ref<GameObject> parent);
  void Show();
};
