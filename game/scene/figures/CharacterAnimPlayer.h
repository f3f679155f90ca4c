// CharacterAnimPlayer: a dressed model on show in a screen, which plays clips by name and can be turned with
// a finger:
//
//   m_hero = New<CharacterAnimPlayer>(model, "TemplateController", nullptr);
//   m_hero->SetAvatarPos({0, -200, 0}, {0, 180, 0}, m_stand);
//   m_hero->Play("Idle");
//
// The model goes with the last reference to its player, or before, by UnInstantiate. The callback may come
// before the constructor returns.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Value.h"
#include "engine/scene/GameObject.h"

class Clip;
class VNAnimatorController;
struct PlayerFashion;
struct PlayerModelInfoData;

class CharacterAnimPlayer : public Shared {
 public:
  using ParaDelegate = Callback<Values>;  // {this player, its PlayerModelInfoData, clip paths, model}
  using BundleLoadedCallback = Callback<Ref<Shared>, Values>;  // the model, {this player}

  CharacterAnimPlayer(Text roleName, List<Ref<Clip>> animationClipList, Ref<PlayerFashion> fashion,
                      int wingId, std::uint8_t showFashion, int proId, Text rotateColliderName,
                      bool isShowArtifact, Text realCtrName, BundleLoadedCallback _cb);
  CharacterAnimPlayer(Text roleName, List<Text> animationClipList, Ref<PlayerFashion> fashion, int wingId,
                      std::uint8_t showFashion, int proId, Text rotateColliderName, Text realCtrName,
                      ParaDelegate _cb);
  CharacterAnimPlayer(Ref<PlayerModelInfoData> modelData, Text realCtrName, ParaDelegate _cb);
  ~CharacterAnimPlayer() override;
  // A hero as he is, who is turned by a touch on the widget of that name.
  static Ref<CharacterAnimPlayer> OfHero(Text model, List<Ref<Clip>> clips, Text turnArea = "RenderTexture");

  Ref<GameObject> GetAvatar() const { return m_avatar; }
  // Under the parent (none: where it is). Asked for before the model is there, it is done then, if it names a
  // parent.
  void SetAvatarPos(Vec3 pos, Vec3 rotation, Ref<GameObject> parent);
  void SetAvatarOffsetPos(Vec3 pos);
  void ShowAsCard(Ref<GameObject> stage);  // before its camera, painted, where his card is drawn

  void Play(Text animationName);
  void Play(Ref<Clip> animationClip);
  void CrossFade(Text animName, float duration);  // within a part of the clip's length

  void UnInstantiate();

  static List<Ref<Clip>> GetAnimationList(List<Text> animationPathList);  // without those that aren't there

 private:
  void Init(Ref<PlayerModelInfoData> modelData, List<Ref<Clip>> animationClipList, Text realCtrName,
            ParaDelegate _cb);

  struct Placement {
    Vec3 pos, rotation;
    Ref<GameObject> parent;
  };

  Ref<GameObject> m_avatar;
  Ref<VNAnimatorController> m_animatorController;
  bool m_released = false;
  Placement m_pending;  // asked for before the model is there
  List<Text> m_animationClipList = List<Text>::New();
};
