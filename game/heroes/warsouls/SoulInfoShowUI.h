// The right half of the war souls' screen: what wakes a soul, or the next step of one that is awake.
#pragma once

#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/heroes/warsouls/SoulDataHelp.h"
#include "game/heroes/warsouls/SoulWidgets.h"
#include "game/ui/Suspense.h"
#include "game/ui/Terms.h"

class Toggle;

// The next step: its costs and gains, and buttons for one or for several.
class SoulInfoCommonalityPanel : public Shared {
 public:
  // A step that is asked for, how often, and whether diamonds make it certain.
  using Click = Callback<GameClient::EWarSoulAttriType, int, bool>;

  SoulInfoCommonalityPanel(Ref<GameObject> panel, Click clickCall);
  ~SoulInfoCommonalityPanel() override;
  void SetData(int id, GameClient::EWarSoulAttriType type);  // another step unticks nothing
  void SetActive(bool active) { m_go->SetActive(active); }
  // Counts the strengthening up, step by step.
  void PlayStrengthenFxu(int cnt, float frequency, Callback<> overCall, bool isAwaken,
                         Callback<int> showLevel);
  void EndCounting();  // at once: nobody looks at it any more
  void PlayUpStarFxu();
  void PlayAttrsUpFxu();
  void playStarUp();
  void OnClickBuyItem(int itemId, int needCount);

 private:
  void ShowStep();
  void ShowTexts(bool isFull);
  void ShowGains(bool isFull);
  void ShowCosts();
  int CurrentValue(const GameClient::playerWarSoul& soul, int attribute) const;
  void OnSingle(Ref<GameObject>);
  void OnMore(Ref<GameObject>);
  int Guarantee() const;
  void OnGuarantee();
  void MakeCertain(bool isCertain);
  Terms TermsOf(int tooLow, double coins = 0, double diamonds = 0) const;
  void ReadStep();  // as it is now, with the purse
  void CountUp();
  void CountLevel();

  Ref<GameObject> m_go;
  Click m_clickCall;
  Ref<Star> m_upStarStar;
  Ref<Toggle> m_upStarTogger;
  Chosen<int> m_certainId{"certain soul"};   // the soul for which the toggle is on; 0 for none
  Chosen<bool> m_lastUse{"last certainty"};  // the toggle's last used value
  int m_curId = 0;
  GameClient::EWarSoulAttriType m_track{};
  Ref<CommonalityData> m_data;

  struct Gain {
    Ref<GameObject> row;
    int attribute, value;  // as shown
  };
  std::vector<Gain> m_gains;

  int m_count = 0, m_counted = 0, m_nextLevel = 0;
  Timer m_countTimer;
  bool m_countsLevels = false;
  Callback<> m_overCall;
  Callback<int> m_showLevel;
};

class SoulInfoShowUI : public UIBase {
 public:
  SoulInfoShowUI(Ref<GameObject> parent, SoulInfoCommonalityPanel::Click click);  // None wakes the soul
  void ChangeSoul(int id, GameClient::EWarSoulAttriType type, bool isActive);
  void ShadeActive(bool active);  // while a result is shown
  Ref<SoulInfoCommonalityPanel> GetOperation() const { return m_commonalityUI; }

 private:
  Ref<SoulInfoCommonalityPanel> m_commonalityUI;
  Ref<ActivePanel> m_activePanel;
  Suspense m_suspense;
};
