// The scene that the player is in, and the life of a field, which is one battle.
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/BattleData.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/DamageShowInfos.h"
#include "game/native/model/GameScene.h"
#include "game/native/model/Player.h"

using namespace GameClient;

namespace {

// Needs the client's player to be there; HandleLeaveSceneCmd checks that first.
bool IsMe(int player_id) {
  return player_id == game_client_->player_->playerID_;
}

}  // namespace

namespace GameClientAdapter {

// --- Scenes.

void HandleCreateSceneCmd(int, Ref<SSceneData> scene_data) {
  auto& scene = game_client_->game_scene_;
  // Being told again of the same scene keeps the GameScene with its players and nodes, and also
  // its earlier scene data. Only another id starts an empty one.
  if (!scene || !scene->scene_data_ || scene->scene_data_->scene_data_id_ != scene_data->scene_data_id_) {
    scene = New<GameScene>();
    scene->scene_data_ = scene_data;
  }
}

void HandleEnterSceneCmd(Ref<SGamePlayer> player, Text) {
  auto players = game_client_->game_scene_->players_;
  // A player who is known already keeps the earlier record, though the event below carries the new
  // one. The scene must have been created before.
  if (!players.Contains(player->player_id_)) players.Add(player->player_id_, player);
  ServerEvents::HandleEnterSceneCmd(player);
}

void HandleLeaveSceneCmd(Ref<SGamePlayer> player) {
  if (auto scene = game_client_->game_scene_) scene->players_.Remove(player->player_id_);
  ServerEvents::HandleLeaveSceneCmd(player);
  // The scene goes after the event, so listeners can still read it. Without a player of our own it
  // goes too, and testing that first keeps IsMe from reaching for one.
  if (!game_client_->player_ || IsMe(player->player_id_)) game_client_->game_scene_ = nullptr;
}

// --- Fields.

void HandleCreateFieldCmd(Ref<SFightFieldData> field_data, int corp_id, int player_id_0, int player_id_1) {
  // The side that arrives belongs to player_id_0. If we are player_id_1 instead, we get the other
  // one: 0 becomes 1, and anything else becomes 0.
  bool isSecond = !IsMe(player_id_0) && IsMe(player_id_1);
  // Resets the battle part of the client to its defaults. It has to come before the assignments
  // below, which it could otherwise undo.
  static_cast<BattleModel&>(*game_client_) = {};
  game_client_->field_data_ = field_data;
  game_client_->local_corp_id_ = isSecond ? (corp_id == 0 ? 1 : 0) : corp_id;
  game_client_->delay_unit_state_ = EUnitDelay_Waiting;
  ServerEvents::HandleCreateFieldCmd(field_data->field_id_,
                                     static_cast<std::uint8_t>(game_client_->local_corp_id_), player_id_0,
                                     player_id_1);
}

// While the scene still loads its end announces all this (doDelayUnitMsg).
void HandleFieldOKCmd() {
  game_client_->delay_close_field_ = EFieldClose_Running;
  auto& delay = game_client_->delay_unit_state_;
  if (delay == EUnitDelay_Waiting) delay = EUnitDelay_FieldReady;
  // Relies on the order of the enum's values: whatever is below EUnitDelay_SceneLoaded still waits
  // for the scene.
  if (delay < EUnitDelay_SceneLoaded) return;
  // Set before the announcements, so that what they call no longer finds the units held back.
  delay = EUnitDelay_None;
  announceUnits(false);
  ServerEvents::HandleFieldOKCmd();
}

void HandleEnterFieldCmd(int player_id, std::uint8_t, Text player_name) {
  ServerEvents::HandleEnterFieldCmd(player_id, player_name);
}

void HandleBackgroundCmd(int background_id) {
  setStateVariable("FieldBackGround", background_id);
}

void handleCloseFieldBeginCmd() {
  game_client_->last_fight_time_ = Clock::LocalNow();
  game_client_->delay_close_field_ = EFieldClose_Begun;
}

void HandleLeaveFieldCmd(int player_id, Text, int close_flag) {
  // Noted whoever leaves, so it stands before the test for our own player.
  game_client_->last_fight_time_ = Clock::LocalNow();
  if (!IsMe(player_id)) return;
  announceDeaths();  // a battle that is cut short ends within a frame
  game_client_->client_units_.Clear();
  game_client_->delay_unit_state_ = EUnitDelay_None;
  // With flag 0, while a close state is set, leaving is only marked and no close event is raised
  // here. Another flag, or no close state, tells of the close at once.
  if (close_flag == 0 && game_client_->delay_close_field_ != EFieldClose_None) {
    game_client_->delay_close_field_ = EFieldClose_Left;
  } else {
    ServerEvents::HandleFieldCloseCmd();
  }
  // Dropped last, so listeners to the close can still read the field's data.
  game_client_->field_data_ = nullptr;
}

// --- Nodes of a campaign scene, which players hold for a time.

void handleSetNodeOwnerCmd(int node_id, int owner_player_id) {
  auto scene = game_client_->game_scene_;
  if (!scene) return;
  if (owner_player_id == 0) {
    // A node that loses its owner stays in the scene, stopped at 0 seconds, so it must be there
    // already.
    auto node = scene->nodes_[node_id];
    node->player_ = nullptr;
    node->left_sec_ = 0;
    node->pause_flag_ = true;
    return ServerEvents::handleClearNodeOwnerCmd(node_id);
  }
  // A new owner gets a new node, so neither the time left nor a pause carries over from the last
  // one.
  auto node = New<SceneNodeInfo>();
  node->player_ = scene->players_[owner_player_id];
  node->node_.node_id_ = node_id;
  // The id is set before this call, which gets the node together with the scene's name.
  getSceneNode(scene->scene_data_->sceneName_, node->node_);
  node->left_sec_ = node->max_sec_;
  scene->nodes_.Set(node_id, node);
  ServerEvents::handleSetNodeOwnerCmd(node_id, owner_player_id);
}

void handleSetNodeTimerCmd(int node_id, float left_sec) {
  auto node = game_client_->game_scene_->nodes_[node_id];
  // A negative time means a pause and isn't stored: with 30 seconds left, -1 keeps the 30. A later
  // 12.5 ends the pause and sets the time.
  node->pause_flag_ = left_sec < 0;
  if (node->pause_flag_) return ServerEvents::handlePauseNodeTimerCmd(node_id);
  node->left_sec_ = left_sec;
  ServerEvents::handleSetNodeTimerCmd(node_id, left_sec);
}

// Shown once those who speak are there.
void HandleDialogCmd(Ref<SDialogData> dialog_data, int unit_id, int context_id, std::uint8_t type) {
  auto dialog = New<WaitDialog>();
  dialog->dialog_data_ = dialog_data;
  dialog->unit_id_ = unit_id;
  dialog->context_id_ = context_id;
  dialog->type_ = type;
  showDialog(dialog);
}

}  // namespace GameClientAdapter
