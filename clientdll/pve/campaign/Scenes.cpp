/*
 * Two client commands move the player between scenes; CurrentScene holds the one entered last. A
 * request leaves the old scene first, stores the new one, and reports its creation before the
 * player's entry.
 */
#include "clientdll/pve/campaign/Scenes.h"

#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/raise/Battle.h"

using namespace GameClient;

namespace {

Ref<SGamePlayer> Self(Game& game) {
  auto player = game.Player();
  auto self = New<SGamePlayer>();
  self->player_id_ = player->playerID_;
  self->player_client_id_ = game.Client();
  self->headIcon_id_ = player->headIcon_id_;
  self->frameIcon_id_ = player->frameIcon_id_;
  self->player_level_ = player->player_level_;
  self->prof_id_ = player->player_pro_id_;
  self->playerName_ = player->playerName_;
  return self;
}

// The exchange empties the slot as it tests it, so leaving twice in a row sends one message. Self
// is built only when there was a scene to leave.
void Leave(Game& game) {
  if (std::exchange(game.Of<CurrentScene>()->scene, nullptr)) {
    Raise::handleLeaveScene(game.Client(), Self(game));
  }
}

// A scene without a row is one that players share: it has no more than its name.
Verb requestScene("requestScene", [](Game& game, Words& words) {
  Text name = words.Rest();
  Leave(game);
  // The row is copied, so what is stored and sent is this player's own.
  auto scene = CopyNative<SSceneData>(getSceneDataFromName(name.CStr()));
  if (!scene) {
    scene = New<SSceneData>();
    scene->sceneName_ = name;
  }
  game.Of<CurrentScene>()->scene = scene;
  Raise::handleCreateScene(game.Client(), scene->scene_data_id_, scene);
  Raise::handleEnterScene(game.Client(), Self(game), name);
});

Verb leaveScene("leaveScene", [](Game& game, Words&) { Leave(game); });

}  // namespace
