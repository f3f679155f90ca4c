// CardShowDialog: presents a hero that the player has just got, or asks about. One that he got waits for him
// on the next screen as well, and somebody for its end. His card lies there first, with its back up. Who
// joins and is rare bursts out of it; of a great one it is asked first who he is.
#pragma once

#include <vector>

#include "game/core/TheOne.h"
#include "game/core/TimerHelper.h"

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"

class CardShowDialogUI;
class HeroEntrance;
class HeroFigure;
struct GameCard;

class CardShowDialog : public Shared, public Single<CardShowDialog> {
 public:
  // With so many fragments, when it came as those; with its first stars, or those it has now. Calls back when
  // it is hidden. Further fragments of his that the same draw has brought don't count yet.
  void Show(Ref<GameCard> card, Callback<> hideCall, int debrisCount, bool showInitStar,
            int laterFragments = 0);
  void ComeFrom(const Ref<GameObject>& small);  // a card of a draw, which is his
  void PassBy();  // among others: who was there already only shows what he brings, and goes by himself
  // To who has seen enough; unless more follow, until he stands there.
  void OfferSkip(Callback<> skip, bool moreFollow);
  // To draw once more, when he has gone. Answers what tells of it: the caller fills price and outlook.
  Ref<GameObject> OfferAnother(Callback<> draw);
  void Turn();   // without waiting any longer
  void Touch();  // goes on: it completes his page, and only then closes it
  bool IsLying() const { return m_isLying; }
  void HideDialog();
  void EndLook();                        // at one that nobody waits for
  void End(const Callback<>& hideCall);  // without a call, if that is who waits for it
  void Destroy();

 private:
  void MakeDialog();
  void Come();
  void ComeAgain();
  void CountFragments();  // once
  void ShowFigure();
  void Fight();                 // again and again, as long as one looks
  void Speak();                 // once
  void StepOut(float seconds);  // after so many
  void After(float seconds, Callback<> call);

  Ref<GameObject> m_dialog;
  Ref<CardShowDialogUI> m_ui;
  Ref<HeroFigure> m_figure;
  Ref<HeroEntrance> m_entrance;  // of who joins
  Callback<> m_hideCall;
  Ref<GameCard> m_hero;
  bool m_isOwned = false, m_isLying = false, m_isSilent = false, m_moreFollow = false, m_comesAgain = false,
       m_passesBy = false;
  int m_firstStars = 0;
  Timer m_turnTimer, m_standTimer, m_descriptionTimer, m_figureTimer, m_fightTimer;
  Timer m_lateTimer;             // until then a touch was meant for what was there before, and costs nothing
  std::vector<Timer> m_moments;  // of his entrance
};
