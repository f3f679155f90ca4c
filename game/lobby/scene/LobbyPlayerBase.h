// LobbyPlayerBase: a player's figure in a shared scene: a model that stands, walks and works, with its name
// below its feet and perhaps a pet behind it. The model comes later, or while the avatar is being made; until
// then it stands nowhere, and what is asked of it is kept or ignored. `ready` is called once the avatar is
// complete.
#pragma once

#include <vector>

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"

class Camera;
class LobbyPlayerHeadUI;
class NavAgent;
class PetCharacter;
class VNAnimatorController;

class LobbyPlayerBase : public Shared {
 public:
  LobbyPlayerBase(Ref<LobbyPlayerInfo> info, Ref<Camera> sceneCamera, Callback<Ref<LobbyPlayerBase>> ready);
  ~LobbyPlayerBase() override;

  Ref<LobbyPlayerInfo> GetPlayerInfo() const { return m_playerInfo; }
  void SetPlayerInfo(Ref<LobbyPlayerInfo> info) { m_playerInfo = info; }
  int CurrentSkillID() const { return m_currentSkillID; }  // LobbyPlayerInfo::PlayerSkill
  Ref<GameObject> GetPawnObj() const { return m_pawnObj; }
  Text ObjName() const { return m_pawnObj ? m_pawnObj->Name() : Text(); }
  Vec3 GetPlayerPos() const { return m_pawnObj ? m_pawnObj->Position() : Vec3(); }
  Vec3 GetPlace() const;                          // the same, or where it walks to
  std::vector<Vec3> GetRoomAt(Vec3 place) const;  // what it takes there, with its pet
  Vec3 PlaceOfNames(Vec3 feet) const;
  Vec2 GetSizeOfNames() const;
  void SetNamesHaveRoom(bool haveRoom);  // else they aren't shown
  bool HasRoom() const { return m_hasRoom; }
  void SetHasRoom(bool hasRoom);  // else he isn't shown
  bool isMining() const;          // with a pick-axe
  bool inMine() const;            // busy in the mine, or lying there

  virtual void SetPlayerSkill(int skill);  // what it has no clip for is ignored
  virtual void UpdatePlayer(double /*time*/) {}
  virtual void DestroyLobbyPlayer();
  void LateUpdatePlayer(double time);

  void ShowPlayerAndUI(bool show);
  void DoSetPlayerPos(Vec3 target);                // walks there
  void SetLocalPlayerPosNoMove(Vec3 position);     // stands there at once
  void SetPlayerTransform(Ref<GameObject> place);  // place and turn of another object
  void FinishSetCatcheValue();                     // applies what was set before the model was there

  void SetFashion(int fashionId, int wingId, std::uint8_t hairPlantId, int customHairColor,
                  std::uint8_t bodyPlantId, int customBodyColor, std::uint8_t showFashion);
  void ResetFashion();
  void SetColor(std::uint8_t hairPlantId, int customHairColor, std::uint8_t bodyPlantId, int customBodyColor);
  void ResetColor();
  void SetPetInfo(Ref<PetCharacterInfo> petInfo);

  void RefreshHeadUI(Ref<LobbyPlayerInfo> info);
  void PlayerHeadLabelInfo(Text text);
  void ChangeTitleLabel(Text title);
  void IsFighting(bool fighting);
  void SetHeadUIActive(bool active);

 protected:
  void OnNew() override;  // asks for the model
  virtual void OnModelReady() {}
  void FadeWhenCovered();         // with name and pet, instead of standing there by halves
  Ref<GameObject> MakePickAxe();  // in its hand, hidden; none without a hand
  void Stand();
  void PlaceWithPet(Vec3 position);
  bool HasArrived(float within) const;
  static Vec3 NearestGround(Vec3 target);  // where nobody can walk one goes as near as one can

  Ref<GameObject> m_pawnObj;
  Ref<NavAgent> m_agent;
  Ref<LobbyPlayerHeadUI> m_headUI;

 private:
  void SetUp(Ref<GameObject> model);
  void AddAnimations();

  bool m_hasRoom = true;
  double m_comesBack = 0;  // at the earliest, after he had none
  Ref<LobbyPlayerInfo> m_playerInfo;
  Ref<Camera> m_camera;
  Callback<Ref<LobbyPlayerBase>> m_ready;
  Ref<GameObject> m_nameTranform;
  int m_currentSkillID = LobbyPlayerInfo::Default;
  Map<int, Text> m_skillNameDic;
  Ref<VNAnimatorController> m_animator;
  List<Ref<LobbyPlayerHeadUI>> m_headList = List<Ref<LobbyPlayerHeadUI>>::New();
  Ref<PetCharacter> m_petCharacter;
  Ref<GameObject> m_catcheTransform;
};
