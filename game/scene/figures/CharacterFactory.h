// CharacterFactory: makes the models of heroes, players and pets, dressed. Who asked for a model owns it: it
// survives scene loads until DestroyGameObject.
//
//   auto factory = VornCore::GetInstance()->GetCharacterFactory();
//   factory->CreateCharacter(AssetType::AT_Player, info, {this, &BoxUI::OnModel});
//
// A template that isn't there is replaced by "BasicBoy". The callbacks come before the call returns.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "game/resources/AssetType.h"

class GameResourceMgr;
struct PlayerFashion;
struct PlayerModelInfoData;

class CharacterFactory : public Shared {
 public:
  using ObjectCallback = Callback<Ref<GameObject>>;

  explicit CharacterFactory(Ref<GameResourceMgr> resMgr) : m_resMgr(resMgr) {}

  // By path. Without a resource, or when there is no such asset, nobody is called.
  void CreateCharacter(AssetType _type, Ref<PlayerModelInfoData> _modelInfoData, ObjectCallback _cb);
  void CreateCharacter(AssetType _type, Text avatarName, Ref<PlayerFashion> fashion, int wingId, int proId,
                       std::uint8_t showFashion, int artifactLv, bool useDefautController, bool isHero,
                       ObjectCallback _cb);
  // A hero by name, a player by path.
  Ref<GameObject> CreateCharacter(Ref<PlayerModelInfoData> modelInfoData);
  Ref<GameObject> CreateCharacter(Text avatarName, Ref<PlayerFashion> fashion, int wingId, int proId,
                                  std::uint8_t showFashion, int artifactLv, bool useDefautController,
                                  bool isHero);
  // Dresses a model that stands already, and keeps it over scene loads too.
  Ref<GameObject> CreateCharacter(Ref<GameObject> instanceGO, Ref<PlayerModelInfoData> modelInfoData);
  Ref<GameObject> CreateCharacter(Ref<GameObject> instanceGO, Ref<PlayerFashion> fashion, int wingId,
                                  int proId, std::uint8_t showFashion, int artifactLv,
                                  bool useDefautController, bool isHero);

  // showFashion: 1 shows it.
  static Ref<PlayerModelInfoData> GetPlayerModelInfo(Text avatarName, Ref<PlayerFashion> fashion, int wingId,
                                                     int proId, std::uint8_t showFashion, int artifactLv,
                                                     bool useDefautController, bool isHero);
  // A copy, down to the effects of the fashion; lists of clips and card ids stay shared.
  static Ref<PlayerModelInfoData> GetNewModelInfo(Ref<PlayerModelInfoData> _info);

  static Ref<GameObject> GetPlayerGo(Ref<GameObject> prefab, Ref<GameObject> parent,
                                     Ref<PlayerFashion> fashion, int wingId, int proId, bool showFashion,
                                     int artifactLv);
  static Ref<GameObject> GetPlayerGoByInstance(Ref<GameObject> instanceGO, Ref<PlayerFashion> fashion,
                                               int wingId, int proId, bool showFashion, int artifactLv);

  void DestroyGameObject(Ref<GameObject> go) { Destroy(go); }

 private:
  Ref<GameObject> GetBasicBoy(const Text& missing) const;
  static Ref<GameObject> Make(const Ref<GameObject>& prefab, const Ref<PlayerModelInfoData>& info);

  Ref<GameResourceMgr> m_resMgr;
};
