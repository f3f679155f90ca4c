// FragmentsBar: how near a hero is by his fragments, to join or to his next star. A tree has one as
// <fragments>:
//
//   root->FindComponent<FragmentsBar>("Fragments")->Show(*hero, gained);
//   ...->Offer(button);  which is seen once it is full, in place of words
//
// Those that have just come run it up as soon as it is seen; later ones, which the player hasn't seen yet,
// don't count. Who needs none any more has no bar.
#pragma once

#include <algorithm>

#include "engine/scene/Component.h"

class Pieces;
struct GameCard;

class FragmentsBar : public Component {
 public:
  void Show(const GameCard& hero, int gained = 0, int later = 0);
  void ShowCounted();  // to who has seen it run up
  void Offer(const Ref<GameObject>& button);
  static void LeadOn(const GameCard& hero);  // to where he joins, or rises a star
  bool IsFull() const { return m_needed > 0 && m_owned >= m_needed; }
  bool IsFilled() const { return IsFull() && m_before < m_needed; }  // by those that have just come

  void OnEnabled() override;
  void OnFrame() override;

 private:
  FIELDS(FragmentsBar);

  bool RisesOn() const { return m_before < std::min(m_owned, m_needed); }
  void Fill(float owned);
  void TellItIsFull();

  Ref<GameObject> m_button;
  bool m_saysWhat = false;  // also for what they are
  int m_toJoin = 10902;     // the text for who is missing
  Ref<Pieces> m_portrait;   // his, which takes on its colours as far as he is near
  int m_before = 0, m_owned = 0, m_needed = 0;
  bool m_joins = false;
  float m_passed = 0;
};
