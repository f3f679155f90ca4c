// CardPreviewSys: heroes one after another, the player's and others: what they are, can do and could become.
#pragma once

#include "game/core/SubSysBase.h"

class HeroFigure;
class CardPreviewSysUI;
struct GameCard;

class CardPreviewSys : public SubSysBase {
 public:
  CardPreviewSys() : SubSysBase(ESubSys::CardPreviewSys) {}
  void EnterSys(double time, Ref<ChangeSysPara> changeSysPara) override;
  void ExitSys() override;

  Ref<GameCard> GetCard() const;  // the one shown, or none
  void OnBack();
  void OnSelectSkill(int index);
  void OnCheckSource();
  void OnCheckProperty();
  void OnShowNextCard(int next);  // -1 or 1; the last one is followed by the first

 private:
  void Refresh();

  Ref<CardPreviewSysUI> m_ui;
  Ref<HeroFigure> m_figure;
  List<Ref<GameCard>> m_cards;
  int m_index = 0;
};
