/*
 * Moves a reel by a single growing position: Roll sets where it ends, Update runs towards that,
 * and the remainder by the number of symbols places them, so they wrap around.
 */
#include "game/minigames/slots/SlotsLine.h"

#include <cmath>

#include "engine/scene/Clock.h"

void SlotsLine::Roll(int rings, int offset) {
  m_at = std::fmod(m_at, Symbols());
  // One turn more than asked, since m_at may be almost a turn in. With 6 symbols, 2 rings and
  // offset 3 the end is 21; from 5 that is still 16, over two turns.
  m_end = (rings + 1) * Symbols() + offset;
}

void SlotsLine::Update() {
  // Symbols. At 15 to 30 a second they would seem to run up, since the game shows 30 frames.
  constexpr double perSecond = 36, slowly = 4, last = 2;
  if (!IsRolling()) return;
  m_at += Clock::Delta() * (m_end - m_at > last ? perSecond : slowly);
  IsRolling() ? PlaceSymbols() : ShowResult();
}

void SlotsLine::ShowResult() {
  // The last step may overshoot, so the reel is set exactly on its end.
  m_at = m_end;
  PlaceSymbols();
}

void SlotsLine::Rest() {
  m_end = 0;
  ShowResult();
}

void SlotsLine::PlaceSymbols() {
  constexpr float first = -64, apart = 128;
  for (int i = 0; i < Symbols(); ++i) {
    auto slot = static_cast<float>(std::fmod(i + m_at, Symbols()));
    Ref<GameObject> symbol = m_reel->Child(i);
    symbol->SetLocalPosition({symbol->LocalPosition().x, first - apart * slot, 0});
  }
}
