/*
 * Has the character factory make a player's model, then places it and plays its clips. The
 * constructors here end in Init, whose callback keeps the model, adds turning by touch and the
 * animator controller, applies a placement asked for earlier and then tells the caller. Until the
 * model is there, a placement waits, while offsets and clips have no effect. UnInstantiate, which
 * the destructor runs too, lets go of model and controller, and has a model that comes later
 * destroyed.
 */
#include "game/scene/figures/CharacterAnimPlayer.h"

#include "engine/input/Input.h"
#include "engine/motion/Animator.h"
#include "engine/ui/UICamera.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/core/VornCore.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/scene/figures/VNAnimatorController.h"
#include "game/ui/pubmethod/Paintings.h"

namespace {

// Turns its object with a finger that came down on the widget of that name.
class TurnsByTouch : public Component {
 public:
  // Compared with the name of the hovered widget; Init fills it from RotateColliderName.
  Text widget;

  void OnFrame() override {
    // A second finger leaves everything as it was, the hold included.
    if (Input::TouchCount() != 1) return;
    Touch touch = Input::GetTouch(0);
    if (touch.phase == TouchPhase::Began) {
      Ref<GameObject> hovered = UICamera::HoveredWidget();
      // Decided only when the finger comes down, so sliding off the widget afterwards doesn't stop
      // the turning.
      m_isHeld = hovered && hovered->Name() == widget;
      m_lastX = touch.position.x;
    } else if (touch.phase == TouchPhase::Moved && m_isHeld) {
      // The old x minus the new one: a finger going from 300 to 320 turns the object by -20, and
      // 320 is kept for the next step.
      Owner()->Turn(std::exchange(m_lastX, touch.position.x) - touch.position.x);
    } else if (touch.phase == TouchPhase::Ended) {
      m_isHeld = false;
    }
  }

 private:
  float m_lastX = 0;
  bool m_isHeld = false;
};

Ref<PlayerModelInfoData> Describe(const Text& roleName, const Ref<PlayerFashion>& fashion, int wingId,
                                  std::uint8_t showFashion, int proId, const Text& rotateColliderName) {
  auto info = New<PlayerModelInfoData>();
  info->PlayerRes = roleName;
  info->PlayerFashionData = fashion;
  // Only exactly 1 shows the fashion; other values count as no.
  info->ShowFashion = showFashion == 1;
  info->WingId = wingId;
  info->ProfId = proId;
  info->RotateColliderName = rotateColliderName;
  return info;
}

}  // namespace

CharacterAnimPlayer::CharacterAnimPlayer(Text roleName, List<Ref<Clip>> animationClipList,
                                         Ref<PlayerFashion> fashion, int wingId, std::uint8_t showFashion,
                                         int proId, Text rotateColliderName, bool isShowArtifact,
                                         Text realCtrName, BundleLoadedCallback _cb) {
  auto info = Describe(roleName, fashion, wingId, showFashion, proId, rotateColliderName);
  info->artifactLv = isShowArtifact ? ArtifactSys::GetMyArtifactLv() : -1;
  // Init reports the player, its data, the clip paths and the model, in this order. This kind of
  // callback takes the model first, paras[3], and the player as its one extra value.
  Init(info, animationClipList, realCtrName,
       {this, [_cb](Values paras) { _cb(paras[3].As<Ref<Shared>>(), {paras[0]}); }});
}

CharacterAnimPlayer::CharacterAnimPlayer(Text roleName, List<Text> animationClipList,
                                         Ref<PlayerFashion> fashion, int wingId, std::uint8_t showFashion,
                                         int proId, Text rotateColliderName, Text realCtrName,
                                         ParaDelegate _cb)
    : m_animationClipList(animationClipList) {
  // Only this constructor keeps the paths themselves, which Init's callback then reports; Init
  // works with the clips loaded from them.
  Init(Describe(roleName, fashion, wingId, showFashion, proId, rotateColliderName),
       GetAnimationList(animationClipList), realCtrName, _cb);
}

CharacterAnimPlayer::CharacterAnimPlayer(Ref<PlayerModelInfoData> modelData, Text realCtrName,
                                         ParaDelegate _cb) {
  Init(modelData, GetAnimationList(modelData->AnimationPathList), realCtrName, _cb);
}

CharacterAnimPlayer::~CharacterAnimPlayer() {
  UnInstantiate();
}

Ref<CharacterAnimPlayer> CharacterAnimPlayer::OfHero(Text model, List<Ref<Clip>> clips, Text turnArea) {
  // There is no callback, so the caller isn't told when the model is there. SetAvatarPos may still
  // be called at once with a parent and waits for it, while Play has no effect before then.
  return New<CharacterAnimPlayer>(model, clips, nullptr, 0, std::uint8_t(0), 0, turnArea, true,
                                  "TemplateController", nullptr);
}

List<Ref<Clip>> CharacterAnimPlayer::GetAnimationList(List<Text> animationPathList) {
  auto clips = List<Ref<Clip>>::New();
  for (const Text& path : animationPathList) {
    // A path that yields no clip is left out, so the result can be shorter than the list and the
    // indices of the two need not match.
    if (auto clip = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Clip>(path)) {
      clips.Add(clip);
    }
  }
  return clips;
}

void CharacterAnimPlayer::Init(Ref<PlayerModelInfoData> modelData, List<Ref<Clip>> animationClipList,
                               Text realCtrName, ParaDelegate _cb) {
  auto made = [=, this](Ref<GameObject> model) {
    // The model may come after UnInstantiate. Nobody would hold it then, so it is destroyed and
    // the caller isn't told.
    if (m_released) return model->Destroy();
    m_avatar = model;
    model->GetOrAdd<TurnsByTouch>()->widget = modelData->RotateColliderName;
    m_animatorController =
        New<VNAnimatorController>(model->GetOrAdd<Animator>(), animationClipList, realCtrName);
    // A remembered parent marks a placement that waits. It is applied before _cb, so that the
    // caller finds the model in place and the controller ready to play.
    if (m_pending.parent) SetAvatarPos(m_pending.pos, m_pending.rotation, m_pending.parent);
    _cb({Ref<CharacterAnimPlayer>(this), modelData, m_animationClipList, model});
  };
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(AssetType::AT_Player, modelData,
                                                                  {this, made});
}

// --- Its place.

void CharacterAnimPlayer::SetAvatarPos(Vec3 pos, Vec3 rotation, Ref<GameObject> parent) {
  // An earlier wish is dropped, so the latest one counts. The arguments are copies, which is why
  // Init can pass the fields of m_pending itself.
  m_pending = {};
  if (!m_avatar) {
    m_pending = {pos, rotation, parent};
    return;
  }
  // Without a parent the model stays under its present one; position and rotation are local to
  // whichever it is.
  if (parent) m_avatar->SetParent(parent, true);
  m_avatar->SetLocalPosition(pos);
  m_avatar->SetLocalEuler(rotation);
}

void CharacterAnimPlayer::SetAvatarOffsetPos(Vec3 pos) {
  // Added to the present place, so repeated calls add up.
  if (m_avatar) m_avatar->SetLocalPosition(m_avatar->LocalPosition() + pos);
}

void CharacterAnimPlayer::ShowAsCard(Ref<GameObject> stage) {
  SetAvatarPos({}, {}, stage);
  PubMethod::ShowAsCard(m_avatar);
}

// --- Its clips.

void CharacterAnimPlayer::Play(Text animationName) {
  if (m_animatorController && !animationName.IsEmpty()) m_animatorController->play(animationName);
}
void CharacterAnimPlayer::Play(Ref<Clip> animationClip) {
  if (m_animatorController) m_animatorController->PlayClip(animationClip);
}
void CharacterAnimPlayer::CrossFade(Text animName, float duration) {
  if (m_animatorController) m_animatorController->CrossFade(animName, duration);
}

void CharacterAnimPlayer::UnInstantiate() {
  // Needed even when there is no model yet, since the callback in Init goes by it. Nothing here
  // clears it again, so a released player stays released.
  m_released = true;
  // The controller works on the model's Animator, so it is released before the model is destroyed.
  if (m_animatorController) m_animatorController->ReleaseAnimatorController();
  m_animatorController = nullptr;
  Destroy(m_avatar);
  // Cleared like the controller, because the destructor comes through here again after an explicit
  // call.
  m_avatar = nullptr;
}
