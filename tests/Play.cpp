/*
 * Boots the game for the tests that need it and gives them their helpers. The boot fixes the
 * clock's step and seeds the random numbers before the start scene loads, then walks a new player
 * to the lobby. The constructor asks for that boot, and the helpers act first and then let frames
 * run until the effect can be seen.
 */
#include "tests/Play.h"

#include "engine/base/Numbers.h"
#include "engine/device/Worker.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "game/core/ChangeSysPara.h"
#include "game/native/import/Battle.h"
#include "game/native/model/MailBag.h"
#include "game/ui/pubmethod/Navigation.h"
#include "tests/NewPlayer.h"
#include "tests/Runner.h"

namespace {

BootLater game([] {
  Clock::UseFixedSteps(1 / 30.);
  Worker::HoldFrames();
  SeedRandom(1);
  ClientImport::gmSetFightRandSeed(1);
  Player::OnDo(&VornCore::HandleGMCmd);
  Scenes::Load("Start");
  Player player;
  WalkFromStartToLobby(player, "玄徳");
});

}  // namespace

Play::Play() {
  game.Need();
}

void Play::Do(const ::Text& command) {
  VornCore::HandleGMCmd(command);
  Wait(0.1);
}

void Play::Open(ESubSys system) {
  PubMethod::ChangeSys(New<ChangeSysPara>(system));
  When([=, this] { return core->CurSubSys() == system; });
  Wait(0.1);
}

void Play::When(const std::function<bool()>& comes, double seconds) {
  // The limit counts the clock's time, not real time. What holds already returns without a single
  // frame.
  for (double waited = 0; !comes(); waited += Clock::UnscaledDelta()) {
    if (waited > seconds) Throw("it doesn't come");
    World::Frame();
  }
}

int Play::LettersAbout(const char* theme) const {
  return core->mail_bag_->game_mails_.Values()
      .FindAll([=](auto& mail) { return mail->theme_ == theme; })
      .Count();
}
