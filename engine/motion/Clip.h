// Clip: a recorded movement: where an object and its parts are at which time, how far they are faded, and
// what is called on the way. Its name and length are what most of the game asks for.
//
// In content/clips/, with places, turns and scales written as in trees:
//
//   <clip length="0.5">
//     <move part="Panel_Box" scale="0: 0; 0.3: 1.1; 0.5: 1" alpha="0: 0; 0.3: 1"/>
//     <call at="0.3" operation="PlayAudio" text="Sounds/Open"/>
//   </clip>
//
// With sound="Sounds/Open" the operation gets the sound itself. A move with of="Spear,Staff" is only for who
// has a part of such a name that isn't hidden, in place of what stands before it; of="IsOwn Spear" for who has
// both. In a loop with apart="true" each is elsewhere in it.
//
// A clip without a file stands in for it, so that everything that waits for its end goes on: it is named like
// the last part of its path, and moves figures by the words in its name (content/clips/Gestures.xml). A
// number behind the path says how long it takes: "BagSys/Open 0.4".
#pragma once

#include <vector>

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

class GameObject;
struct XmlElement;

class Clip : public Shared {
 public:
  Clip(const Text& name, float length) : m_name(name), m_length(length) {}
  static Ref<Clip> Parse(const Text& name, const XmlElement& file);  // throws for what is no clip

  const Text& GetName() const { return m_name; }
  float GetLength() const { return m_length; }  // in seconds, above 0
  float GetFrameRate() const { return 30; }
  bool IsLoop() const { return m_loop; }  // made to be repeated
  struct Pose {
    Vec3 place, turn, scale = {1, 1, 1};
  };
  Pose PoseOf(const Text& part, float time) const;  // of everybody's

 private:
  friend class ClipOnObject;

  struct Key {
    float time;
    Vec3 value;
  };
  enum class Property { Place, Turn, Scale, Alpha };
  struct Track {
    Text of;    // "": everybody
    Text part;  // "": the object itself
    Property property;
    std::vector<Key> keys;
    Vec3 At(float time) const;
  };
  struct Event {
    float time;
    Text operation, text, sound;
  };
  void AddTracks(const XmlElement& move);

  Text m_name;
  float m_length;
  bool m_loop = false, m_apart = false;
  std::vector<Track> m_tracks;
  std::vector<Event> m_events;
};

// A clip, and the parts that it moves on one object.
class ClipOnObject {
 public:
  ClipOnObject() = default;
  ClipOnObject(const Ref<Clip>& clip, const Ref<GameObject>& object);

  const Ref<Clip>& GetClip() const { return m_clip; }
  bool HasEvents() const { return m_clip && !m_clip->m_events.empty(); }
  // Everything as it is at that time. With a weight below 1 it goes only so far from where it is.
  void Show(float time, float weight = 1) const;
  // Calls what lies between two times, the first one included; backwards too. A loop's times go on over its
  // rounds.
  void CallEvents(float from, float to, bool loops) const;

 private:
  Ref<Clip> m_clip;
  Back<GameObject> m_object;
  std::vector<Back<GameObject>> m_parts;  // one for each track; none where a later track moves the same
  float m_ahead = 0;                      // in seconds
};
