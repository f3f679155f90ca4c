/*
 * Switches the star objects of a result on or off, passing over those that the screen lacks.
 */
#include "game/battle/results/BattleResultStarBox.h"

BattleResultStarBox::BattleResultStarBox(Ref<GameObject> parent) {
  // Without a parent all members stay null, and ShowStar and Hide then do nothing.
  if (!parent) return;
  m_stars = parent->Find("Stars");
  m_starsBg = parent->Find("StarsBg");
  for (std::size_t i = 0; i < m_starFronts.size(); ++i) m_starFronts[i] = parent->Find(Str("StarFront", i));
  Hide();
}

void BattleResultStarBox::ShowStar(int starCount) {
  if (m_stars) m_stars->SetActive(starCount > 0);
  if (m_starsBg) m_starsBg->SetActive(starCount > 0);
  if (starCount < 1) return;
  // With 2, StarFront0 and StarFront1 show and StarFront2 does not.
  for (int i = 0; auto star : m_starFronts) {
    if (star) star->SetActive(i < starCount);
    ++i;
  }
}

void BattleResultStarBox::Hide() {
  if (m_stars) m_stars->SetActive(false);
  if (m_starsBg) m_starsBg->SetActive(false);
}
