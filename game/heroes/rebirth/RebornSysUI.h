// The screen of the rebirth: a hero, what can be taken back of his growth in two lists, and what
// it costs and gives in a window. Another hero is chosen from a list of its own.
#pragma once

#include "engine/scene/Task.h"
#include "game/core/Chosen.h"
#include "game/core/TimerHelper.h"
#include "game/native/config/HeroData.h"
#include "game/ui/UIBase.h"

class HeroFigure;
class ItemNormalUI;
class Material;
class RebornSystem;
struct GameCard;
struct ItemNormalData;

class RebornSysUI : public UIBase {
 public:
  RebornSysUI(Ref<RebornSystem> callBack, Ref<Material> material);
  void Show(int cardId, bool showSay);  // showSay: the hero says something
  void Destroy() override;

 private:
  using Cost = GameClient::CardRebornCost;
  enum class View { Main, Heroes };

  void BindButtons();
  void ShowView(View view);
  void Bind(const char* group, const char* button, void (RebornSysUI::*method)());

  // --- The hero.
  void ShowHero();
  void Say();
  void HideSay();
  void CreateShow();
  void OnQuestion();

  // --- What can be taken back.
  void OnHeroBtn() { ToggleList(0); }
  void OnBaoWuBtn() { ToggleList(1); }
  void ToggleList(int list);
  void TurnTab(int list, bool isOpen);
  void FillOption(int place, int id);
  void OnRebornBtn(int place);
  bool Ask(int id, Cost& cost) const;  // false when there is nothing to take back

  // --- The window.
  void ShowDetails(int id);
  void ShowCost(const Cost& cost);
  void ShowRewards(const Cost& cost);
  void SetAdvanced(bool advanced);
  void OnAdvanced() { SetAdvanced(true); }
  void OnNormal() { SetAdvanced(false); }
  void OnCloseDetails();
  void OnSubmitBtn();
  void BindTips(Ref<GameObject> icon, std::function<Ref<ItemNormalData>()> item);

  // --- The other heroes.
  void OnChangeBtn();
  void OnBackFromHeroes();
  Task PlaceHeroes();

  Back<RebornSystem> m_callBack;
  int m_cardId = 0;
  Ref<GameCard> m_gameCard;  // none for a hero whom the player hasn't got
  Chosen<View> m_view{"view", View::Main};
  Chosen<int> m_openList{"list", -1};
  Chosen<int> m_rebornId{"option", -1};     // whose window is open
  Chosen<bool> m_isAdvanced{"all", false};  // all is given back, for more diamonds
  int m_costMoney0 = 0;
  Text m_rewardRate0 = "";
  List<Ref<ItemNormalData>> m_tipsItemNormalData = m_tipsItemNormalData.New(3);
  Ref<ItemNormalData> m_tipsItemNormalData0;
  List<Ref<ItemNormalUI>> m_rewards = m_rewards.New();
  Timer m_timerID;
  Ref<HeroFigure> m_figure;
};
