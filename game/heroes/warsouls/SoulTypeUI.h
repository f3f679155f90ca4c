// The screen of the war souls: the list of souls, the chosen one's picture with its levels, and its next
// step.
#pragma once

#include "abi/HeroEnums.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/warsouls/SoulInfoShowUI.h"

class SoulTypeUI : public UIBase {
 public:
  using Click = Callback<int, GameClient::EWarSoulAttriType, int, bool>;  // the soul, and what is asked for

  SoulTypeUI(Ref<GameObject> parent, Click click);
  void Destroy() override;
  void RefreshTypePanelShow();
  void SetRed();
  void PlayUnLock(int id);
  void PlayImageEffect(int id);
  void PlayBreackFxu();
  void ShowBreak();  // the whole page feels it
  void PlayStrengthenFxu(int cnt, float frequency, Callback<> overCall, bool isAwaken);
  Ref<SoulInfoShowUI> GetInfo() const { return m_infoShowUI; }
  // Grows whenever the player turns to another soul or page: what a result still had to show is over then.
  int Visit() const { return m_visit; }
  int Soul() const { return m_curType; }

 private:
  using Type = GameClient::EWarSoulAttriType;

  void AddSouls();
  void ChooseSoul(int id);
  void ChooseTab(Type tab);
  void Turn();
  void Fill();
  void SetLevChange(int level);
  void CountLevel(int level);
  void ShowImage(bool isOwned);
  void ShowStars(bool isOwned);
  void ShowEffect(const char* effect, float seconds);
  void OpenAttributes(Ref<GameObject>);
  void AddAttribute(const Ref<GameObject>& table, int index, const GameClient::SAttriPair& gain);
  void AddResonance(const Ref<GameObject>& table, Type type);
  void CloseAttributes(Ref<GameObject>);
  void OnHelp(Ref<GameObject>);

  Click m_click;
  Chosen<int> m_curType{"soul", 1001};
  Chosen<Type> m_curAttriType{"soul's page", GameClient::EWarSoulAttriType_Strengthen};
  int m_visit = 0;
  std::pair<int, int> m_lit;  // the soul in the stars, and how many points shone
  int m_aura = 0;             // the soul whose aura is there
  Timer m_closing;            // the timer that hides the sheet when it has closed
  List<Ref<SoulItem>> m_souls = m_souls.New();
  Ref<Star> m_imageStar;
  Ref<SoulInfoShowUI> m_infoShowUI;
};
