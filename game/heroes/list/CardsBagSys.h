// CardsBagSys: the cards bag, where the player finds all heroes: first those who are there, with whoever can
// join now, then those still to be met. From here they are looked at, raised and equipped.
//
// Other features ask it for the order in which heroes are listed everywhere, and whether one of the strongest
// can grow (HeroRedTips.h).
#pragma once

#include "abi/BattleEnums.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/heroes/list/ICardsBagInterface.h"

class CardsBagUI;
struct GameCard;
struct GuideStep;

class CardsBagSys : public SubSysBase, public ICardsBagInterface {
 public:
  CardsBagSys();

  static bool CheckShowRedTips();
  // A sorted copy: in the order of owned heroes, or of those whose fragments are collected.
  static List<Ref<GameCard>> SortCard(List<Ref<GameCard>> cards, bool activedSortRule);

  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void SelectCardAttackType(Text name) override { SetCardType(name); }
  void SelectCard(Text name) override;
  void ActivedCard(Ref<UnActivedCardData> data) override;
  void BackToLastSys() override;
  void ChangeToPreview(Ref<UnActivedCardData> data, Text name) override;
  void OpenEquipSys(int cardID) override;
  void OpenUpgradeSys(int cardID) override;
  void ChangeToPreviewForActivedCard(int cardId) override { ChangeToPreviewSys(cardId); }

 private:
  void SetCardType(const Text& toggle);
  void Fill();
  void FillLists();
  void ChangeToPreviewSys(int cardSid);
  void OpenCardInfo(int place, int page);
  void Activate(const Ref<GameCard>& card);
  void OnCardActive(Ref<FromServerData> fsData);
  void OnCardShown();
  void OnSpecialGuide(Ref<GuideStep> step);

  Ref<CardsBagUI> m_cardsBagUI;  // kept over visits
  List<Ref<GameCard>> m_activedCardList = m_activedCardList.New();
  List<Ref<GameCard>> m_unActivedCardList = m_unActivedCardList.New();
  Chosen<GameClient::ECardAttackType> m_currentAttackType{"kind", GameClient::ECardAttackType_None};
};
