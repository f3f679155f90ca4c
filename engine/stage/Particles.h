// Particles: spots that fly from their object's place: sparks, smoke, glitter. They start each time that the
// object is shown.
#pragma once

#include "engine/stage/Renderer.h"

class Particles : public Renderer {
 public:
  // Whether any are seen at all; they go on playing.
  static inline bool areShown = true;

  float startDelay = 0;  // in seconds
  float duration = 1;    // of one run; again and again when it loops
  bool loop = true;
  bool playsWhenShown = true;
  bool emits = true;
  float playbackSpeed = 1;
  float rate = 12;  // new ones each second
  float lifetime = 1;
  float startSpeed = 1;  // upwards and outwards
  float startSize = 0.3f;
  float spread = 0.5f;  // how far apart they begin
  Color startColor = {1, 0.85f, 0.4f, 1};

  void Play();
  void Stop();                       // those that fly, fly on
  void Clear() { m_spots.clear(); }  // for whoever is elsewhere at once
  void Pause(bool withChildren = false);
  bool IsPlaying() const { return m_playing && !m_paused; }
  bool IsPaused() const { return m_paused; }
  float GetTime() const { return m_time; }  // since the start, within a run
  void SetTime(float seconds) { m_time = seconds; }

  void OnEnabled() override;
  void OnFrame() override;
  void Draw(ScenePicture& picture) const override;

 private:
  struct Spot {
    Vec3 place, way;
    float age;
  };

  float GetScale() const;

  bool m_playing = false, m_paused = false;
  float m_time = 0, m_due = 0;
  std::vector<Spot> m_spots;
};
