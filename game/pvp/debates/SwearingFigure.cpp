/*
 * Puts a hero's model at a named place in the scene and lets it act out a debate. Whatever takes
 * time runs as a task of the component given to the constructor, so Strike, Flash and showEffect
 * return at once and the rest follows by itself. Effects hang on the avatar and are kept in
 * members, so that a newer one replaces the older and Destroy can clear what is still showing.
 * Update brings the figure back to its idle pose, until Die has been called.
 */
#include "game/pvp/debates/SwearingFigure.h"

#include "abi/HeroRecords.h"
#include "engine/draw/Material.h"
#include "engine/motion/Animator.h"
#include "engine/scene/World.h"
#include "engine/stage/Renderer.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/pvp/debates/SwearingTables.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/sound/GameAudioMgr.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

void PlaySwearingSound(const Text& name) {
  constexpr float volume = 0.6f;  // several are heard at once, and nobody fights
  if (!name.IsEmpty()) VornCore::GetInstance()->GetAudioMgr()->PlaySound(Str("BattleAudio/", name), volume);
}

// Without the hero's row or the config it stops early and m_role stays none. The other methods
// therefore test m_role before they use it, and new ones have to do the same.
SwearingFigure::SwearingFigure(int hero, const char* place, Ref<Component> tasks) : m_tasks(tasks) {
  auto row = GameClient::getCardData(hero);
  auto config = VNLocalDataManager::GetLocalDataMap<SwearingConfigDataMap>();
  if (!row || !config) return;
  m_model = PubMethod::GetRealModelRes(row->cardRes_);
  auto clips = List<Ref<Clip>>::New();
  for (const Text& name : config->data->animations) {
    if (auto clip = PubMethod::GetSystemCommonAnimClip("", name)) clips.Add(clip);
  }
  m_role = CharacterAnimPlayer::OfHero(m_model, clips);
  m_role->SetAvatarPos({}, {}, World::FindAny(place));
  Play("WD2System_OP_Idle");
}

void SwearingFigure::Destroy() {
  for (Ref<GameObject>* object : {&m_targetFx, &m_angryObj, &m_deuce, &m_effectCameraObj}) {
    ::Destroy(std::exchange(*object, nullptr));
  }
  if (auto old = std::exchange(m_role, nullptr)) old->UnInstantiate();
}

void SwearingFigure::Update() {
  if (!m_role || !m_role->GetAvatar()) return;
  auto animator = m_role->GetAvatar()->First<Animator>();
  // A time above 1 means that the animation has run through once. Idle itself ends this way too
  // and is begun again. After Die nothing follows, so the figure stays down.
  if (!m_isDead && animator && animator->GetState(0).time > 1) Play("WD2System_OP_Idle");
}

void SwearingFigure::Play(const Text& action) {
  if (m_role) m_role->Play(action);
}

// --- Effects.

Ref<GameObject> SwearingFigure::MakeEffect(const Text& name) {
  if (name.IsEmpty() || !m_role || !m_role->GetAvatar()) return nullptr;
  auto effect = PubMethod::GetInstanceGObyPath(Str("BattleParticle/", name), m_role->GetAvatar());
  if (effect) effect->SetActive(true);
  return effect;
}

// The task holds the effect itself and not the member, because the member may have a newer one by
// then. With Flash at 0 and at 2 seconds, the second call replaces the first effect; the first
// task ends at 3 and leaves the second effect alone, which lasts until 5.
void SwearingFigure::ShowFor(double seconds, Ref<GameObject>& kept, const Text& name) {
  ::Destroy(std::exchange(kept, MakeEffect(name)));
  m_tasks->StartTask({this, [=, this, effect = kept] { return Fade(effect, seconds); }});
}
Task SwearingFigure::Fade(Ref<GameObject> effect, double seconds) {
  co_await Seconds(seconds);
  ::Destroy(effect);
}

void SwearingFigure::showEffect(const Text& name) {
  if (!name.IsEmpty()) ShowFor(2, m_targetFx, name);
}
void SwearingFigure::Flash() {
  ShowFor(3, m_deuce, "FX_WD2System_OP_Flash");
}

void SwearingFigure::SetAngry(bool isAngry) {
  ::Destroy(std::exchange(m_angryObj, isAngry ? MakeEffect("FX_WD2System_Buff_Angry_02") : nullptr));
  if (isAngry) PlaySwearingSound("WD2System_Sound_Angry");
}

void SwearingFigure::Die() {
  // The flag is set and tested in one step, so a second call neither restarts the gesture nor
  // repeats the sound.
  if (std::exchange(m_isDead, true)) return;
  Play("WD2System_OP_Dead");
  ::Destroy(std::exchange(m_angryObj, MakeEffect("FX_WD2System_OP_Dead")));
  PlaySwearingSound("WD2System_Sound_Dead");
}

// --- A strike.

void SwearingFigure::Strike(Ref<SwearingCardData> card) {
  Play(card->attackActionName);
  // The two tasks run side by side. With an attackEffectPlayTime of 0.4, the effect and its sound
  // come while the close-up, which takes 1 second, is still on.
  m_tasks->StartTask({this, [=, this] { return ShowStrike(card); }});
  m_tasks->StartTask({this, [=, this] { return showCameraEffect(card); }});
}

Task SwearingFigure::ShowStrike(Ref<SwearingCardData> card) {
  co_await Seconds(card->attackEffectPlayTime);
  showEffect(card->attackEffectName);
  PlaySwearingSound(card->attAudioName);
}

Task SwearingFigure::showCameraEffect(Ref<SwearingCardData> card) {
  auto eye = m_role && m_role->GetAvatar() ? m_role->GetAvatar()->Find("CameraBone") : nullptr;
  // An avatar without this bone gets no close-up, and with it neither the opening sound nor the
  // other face.
  if (!eye) co_return;
  auto camera = PubMethod::GetInstanceGObyPath("WD2System_PointCamera", eye);
  ::Destroy(std::exchange(m_effectCameraObj, camera));
  PlaySwearingSound(card->beginAudioName);
  setFace(FaceMap::SuffixOf(card->face));
  co_await Seconds(closeUp);
  ::Destroy(camera);
  setFace("");
}

void SwearingFigure::setFace(const Text& suffix) {
  if (!m_role || !m_role->GetAvatar()) return;
  // The renderer and its materials share a name: for a model "X" the renderer is "X_Face", and a
  // suffix "_A" asks for the material "X_Face_A". The empty suffix brings back the plain face. If
  // either can't be found, the face stays as it is.
  Text name = Str(m_model, "_Face");
  auto face = m_role->GetAvatar()->FindComponent<Renderer>(name);
  auto look = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(Str(name, suffix));
  if (face && look) face->SetSharedMaterial(look);
}
