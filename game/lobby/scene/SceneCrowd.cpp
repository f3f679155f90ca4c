/*
 * Keeps records and avatars in separate maps by scene, with m_count beside them as the number of
 * avatars in all scenes. Only Add and RemoveAvatar change the count, so avatars must not be put
 * into or taken out of the map from Avatars directly. MakeAvatar doesn't enter what it makes:
 * whoever receives it through `ready` has to call Add.
 */
#include "game/lobby/scene/SceneCrowd.h"

#include "engine/stage/Camera.h"
#include "game/lobby/scene/AILobbyPlayer.h"
#include "game/lobby/scene/AIMinePlayer.h"

SceneCrowd::SceneCrowd() {
  // Max is included. Each scene gets its empty maps here, and the other methods rely on finding
  // them.
  for (int scene = 0; scene <= static_cast<int>(PlayerSceneEnum::Max); ++scene) {
    m_records.Add(scene, Map<int, Ref<LobbyPlayerInfo>>::New());
    m_avatars.Add(scene, Map<int, Ref<LobbyPlayerBase>>::New());
  }
}

// --- Who is there.

Map<int, Ref<LobbyPlayerInfo>> SceneCrowd::Records(PlayerSceneEnum scene) const {
  return m_records[static_cast<int>(scene)];
}

Map<int, Ref<LobbyPlayerBase>> SceneCrowd::Avatars(PlayerSceneEnum scene) const {
  return m_avatars[static_cast<int>(scene)];
}

Ref<LobbyPlayerBase> SceneCrowd::AvatarOf(int playerId) const {
  for (auto [scene, avatars] : m_avatars) {
    if (avatars.Contains(playerId)) return avatars[playerId];
  }
  return nullptr;
}

void SceneCrowd::ForEach(const std::function<void(const Ref<LobbyPlayerBase>&)>& visit) const {
  for (auto [scene, avatars] : m_avatars) {
    for (auto [id, avatar] : avatars) visit(avatar);
  }
}

void SceneCrowd::SetState(int playerId, VNEnum::PlayerStateEnum state) {
  for (auto [scene, records] : m_records) {
    if (auto record = records.Find(playerId)) record->state = state;
  }
  for (auto [scene, avatars] : m_avatars) {
    // The avatar may hold another info object than the records do, so both are set.
    if (auto avatar = avatars.Find(playerId)) avatar->GetPlayerInfo()->state = state;
  }
}

// --- They come and go.

void SceneCrowd::MakeAvatar(PlayerSceneEnum scene, const Ref<LobbyPlayerInfo>& info,
                            const Ref<Camera>& camera, Callback<Ref<LobbyPlayerBase>> ready) const {
  if (scene == PlayerSceneEnum::MinePlayer) {
    New<AIMinePlayer>(info, camera, ready);
  } else {
    New<AILobbyPlayer>(info, camera, ready);
  }
}

void SceneCrowd::Add(PlayerSceneEnum scene, const Ref<LobbyPlayerBase>& avatar) {
  if (auto object = avatar->GetPawnObj()) object->SetLayer(LayerByName("OtherPlayer"));
  int id = avatar->GetPlayerInfo()->m_playerID;
  // Has to come before the new one is entered, so that the earlier avatar is destroyed and counted
  // off: 5 go to 4 and back to 5.
  RemoveAvatar(static_cast<int>(scene), id);
  Avatars(scene).Add(id, avatar);
  ++m_count;
}

void SceneCrowd::RemoveAvatar(int scene, int playerId) {
  auto avatars = m_avatars[scene];
  // Remove asks this for every scene, so an id without an avatar must leave the count alone.
  if (!avatars.Contains(playerId)) return;
  avatars[playerId]->DestroyLobbyPlayer();
  avatars.Remove(playerId);
  --m_count;
}

void SceneCrowd::Remove(int playerId) {
  for (auto [scene, records] : m_records) {
    records.Remove(playerId);
    RemoveAvatar(scene, playerId);
  }
}

void SceneCrowd::RemoveAll(PlayerSceneEnum scene) {
  // Goes by the keys, since RemoveAvatar takes entries out of the map meanwhile.
  for (int id : Avatars(scene).Keys()) RemoveAvatar(static_cast<int>(scene), id);
  Records(scene).Clear();
}

void SceneCrowd::RemoveAvatars() {
  for (auto [scene, avatars] : m_avatars) {
    for (int id : avatars.Keys()) RemoveAvatar(scene, id);
  }
}
