// SceneCrowd: the other players of the shared scenes. It keeps a record of each, and the avatars of those who
// can be shown, by scene and player id.
#pragma once

#include <functional>

#include "engine/base/Callback.h"
#include "engine/base/Map.h"
#include "game/core/VNEnum.h"

class Camera;
class LobbyPlayerBase;
struct LobbyPlayerInfo;

class SceneCrowd {
 public:
  using PlayerSceneEnum = VNEnum::PlayerSceneEnum;

  SceneCrowd();

  // --- Who is there. The maps are those of this class.
  Map<int, Ref<LobbyPlayerInfo>> Records(PlayerSceneEnum scene) const;
  Map<int, Ref<LobbyPlayerBase>> Avatars(PlayerSceneEnum scene) const;
  Ref<LobbyPlayerBase> AvatarOf(int playerId) const;  // in the first scene that has one
  int AvatarCount() const { return m_count; }         // in all scenes
  void ForEach(const std::function<void(const Ref<LobbyPlayerBase>&)>& visit) const;
  void SetState(int playerId, VNEnum::PlayerStateEnum state);

  // --- They come and go. `ready` is called once the avatar was made.
  void MakeAvatar(PlayerSceneEnum scene, const Ref<LobbyPlayerInfo>& info, const Ref<Camera>& camera,
                  Callback<Ref<LobbyPlayerBase>> ready) const;
  void Add(PlayerSceneEnum scene, const Ref<LobbyPlayerBase>& avatar);  // in place of an earlier one
  void Remove(int playerId);
  void RemoveAll(PlayerSceneEnum scene);
  void RemoveAvatars();  // the records stay

 private:
  template <class T>
  using ByScene = Map<int, Map<int, Ref<T>>>;

  void RemoveAvatar(int scene, int playerId);

  ByScene<LobbyPlayerInfo> m_records = ByScene<LobbyPlayerInfo>::New();
  ByScene<LobbyPlayerBase> m_avatars = ByScene<LobbyPlayerBase>::New();
  int m_count = 0;
};
