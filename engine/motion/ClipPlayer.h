// ClipPlayer: plays clips on its object by their names.
//
//   box->Get<ClipPlayer>()->Play("Open");
//   Ref<ClipState> open = player->Find("Open");
//   open->speed = -1, open->time = open->GetLength(), player->Play("Open");      backwards
//
// What its users can count on:
// - a clip starts at its state's time, which is 0 again when it has ended; its last picture stays;
// - without such a clip, or while the player doesn't run, nothing plays;
// - hiding the object or disabling the player stops all clips.
#pragma once

#include "engine/motion/Clip.h"
#include "engine/scene/Component.h"

// One clip of a player, and how it is to be played.
class ClipState : public Shared {
 public:
  ClipState(const Text& name, const Ref<Clip>& clip) : name(name), clip(clip) {}
  float GetLength() const { return clip->GetLength(); }

  const Text name;
  const Ref<Clip> clip;
  float time = 0;   // in seconds
  float speed = 1;  // 0 holds, below 0 plays backwards
  bool loops = false;

 private:
  friend class ClipPlayer;

  ClipOnObject m_shown;
  float m_weight = 1, m_fading = 0;  // the second: by so much each second
};

class ClipPlayer : public Component {
 public:
  // False when nothing plays.
  bool Play();  // the default clip
  bool Play(const Text& name);
  bool CrossFade(const Text& name, float seconds = 0.3f);  // the others go on meanwhile
  void Stop();                                             // all of them; their times go back to 0
  bool IsPlaying() const { return !m_playing.empty(); }
  bool IsPlaying(const Text& name) const;

  List<Ref<Clip>> GetClips() const { return m_clips.Copy(); }  // in the order of the file
  void SetClips(List<Ref<Clip>> clips);
  void Add(const Ref<Clip>& clip, const Text& name = nullptr);  // under its own name, unless one is given
  Ref<ClipState> Find(const Text& name) const;                  // none when there is no such clip
  bool Has(const Text& name) const { return static_cast<bool>(Find(name)); }
  float GetLength(const Text& name) const;  // 0 when there is no such clip
  void SetLoops(bool loops);                // all its clips, or none

  // The default clip: the first one, unless another is set. None when there are no clips.
  Ref<Clip> GetClip() const;
  void SetClip(const Ref<Clip>& clip);
  void SetPlaysWhenShown(bool plays) { m_playsWhenShown = plays; }

  void OnFieldsSet() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFrame() override;

 private:
  FIELDS(ClipPlayer);

  bool Start(const Ref<ClipState>& state, float fadeSeconds);
  void Step(const Ref<ClipState>& state, float seconds);
  void EndOlderThan(const Ref<ClipState>& state);
  static void End(ClipState& state);

  List<Ref<Clip>> m_clips = List<Ref<Clip>>::New();
  std::vector<Ref<ClipState>> m_states;   // one for each clip
  std::vector<Ref<ClipState>> m_playing;  // the newest last
  Ref<Clip> m_clip;
  std::optional<bool> m_loops;  // else each clip as it is made
  bool m_playsWhenShown = false;
};
