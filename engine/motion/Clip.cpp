/*
 * Reads clips from XML, samples their movement and applies it to an object. Parse turns a move
 * into one track for each property written in it, and a call into an event. ClipOnObject looks up
 * the part of each track once, into a list that runs parallel to the clip's tracks. Show then
 * blends sampled values into those parts, and CallEvents passes events on to the object's
 * components.
 */
#include "engine/motion/Clip.h"

#include <map>

#include "engine/assets/Assets.h"
#include "engine/audio/AudioClip.h"
#include "engine/base/Ease.h"
#include "engine/base/Numbers.h"
#include "engine/base/Xml.h"
#include "engine/scene/Component.h"
#include "engine/ui/TweenAlpha.h"

namespace {

float ParseSeconds(const Text& text) {
  auto seconds = ParseFloat(text);
  if (!seconds || *seconds < 0) ThrowUnfit(text, "time in seconds");
  return *seconds;
}

// One number, two for a place in the plane, or three.
Vec3 ParseValue(const Text& text, bool isScale) {
  List<Text> parts = text.SplitFilled(" ");
  Vec3 value;
  if (parts.Count() == 3) {
    ParseField(value, text);
  } else if (parts.Count() == 2) {
    Vec2 flat;
    ParseField(flat, text);
    value = {flat.x, flat.y, 0};
  } else {
    auto single = ParseFloat(text);
    if (!single) ThrowUnfit(text, "number");
    // A single number scales all axes alike; otherwise it goes into z, the axis of a turn in the
    // plane and the place where Show looks for an alpha.
    value = isScale ? Vec3{*single, *single, *single} : Vec3{0, 0, *single};
  }
  return value;
}

}  // namespace

void Clip::AddTracks(const XmlElement& move) {
  static const std::pair<const char*, Property> properties[] = {{"at", Property::Place},
                                                                {"turn", Property::Turn},
                                                                {"scale", Property::Scale},
                                                                {"alpha", Property::Alpha}};
  for (auto [word, property] : properties) {
    Text written = move.Attribute(word);
    if (written.IsEmpty()) continue;
    Track track = {move.Attribute("of"), move.Attribute("part"), property, {}};
    for (const Text& key : written.SplitFilled(";")) {
      // "0.3: 1.1" gives time 0.3 and value 1.1. Keys stay in the order written, and At counts on
      // rising times.
      int colon = std::max(key.Find(":"), 0);
      track.keys.push_back({ParseSeconds(key.Sub(0, colon)),
                            ParseValue(key.Sub(colon + 1).Trim(), property == Property::Scale)});
    }
    // At reads a key without asking whether there is one, so no track may be empty.
    if (track.keys.empty()) ThrowUnfit(written, "movement");
    m_tracks.push_back(std::move(track));
  }
}

Ref<Clip> Clip::Parse(const Text& name, const XmlElement& file) {
  auto clip = New<Clip>(name, ParseSeconds(file.Attribute("length")));
  // ParseSeconds lets 0 pass, but CallEvents and the player divide by the length.
  if (clip->m_length <= 0) Throw("a clip needs a length");
  clip->m_loop = file.Attribute("loop") == "true";
  clip->m_apart = file.Attribute("apart") == "true";
  for (const XmlElement& part : file.children) {
    if (part.name == "move") {
      clip->AddTracks(part);
    } else if (part.name == "call") {
      // One at the very end belongs to this round, not to the next one.
      float time = std::min(ParseSeconds(part.Attribute("at")), clip->m_length - 0.0005f);
      clip->m_events.push_back(
          {time, part.Attribute("operation"), part.Attribute("text"), part.Attribute("sound")});
    } else {
      Throw(Str("a clip has no ", part.name).String());
    }
  }
  return clip;
}

// Swings gently from key to key.
Vec3 Clip::Track::At(float time) const {
  // The first key later than the time, so two keys at the same time make a jump, not a division by
  // 0. With keys at 0.3 and 0.5, time 0.4 is halfway, which Ease then bends. Before the first key
  // and after the last one the nearest value holds.
  auto next = std::find_if(keys.begin(), keys.end(), [time](const Key& key) { return key.time > time; });
  if (next == keys.begin()) return next->value;
  const Key& last = next[-1];
  if (next == keys.end()) return last.value;
  float way = (time - last.time) / (next->time - last.time);
  return Lerp(last.value, next->value, Ease(way));
}

// "Spear,IsOwn Sword": a spear, or both of the others; parts that aren't hidden.
static bool HasOneOf(const GameObject& object, const Text& names) {
  for (const Text& all : names.SplitFilled(",")) {
    auto missing = [&](const Text& name) { return !object.HasActive(name); };
    if (all.SplitFilled(" ").FindIndex(missing) < 0) return true;
  }
  return false;
}

Clip::Pose Clip::PoseOf(const Text& part, float time) const {
  Pose pose;
  // A later track overwrites an earlier one for the same property, as it does on an object.
  for (const Track& track : m_tracks) {
    if (!(track.part == part) || !track.of.IsEmpty()) continue;
    if (track.property == Property::Place) pose.place = track.At(time);
    if (track.property == Property::Turn) pose.turn = track.At(time);
    if (track.property == Property::Scale) pose.scale = track.At(time);
  }
  return pose;
}

ClipOnObject::ClipOnObject(const Ref<Clip>& clip, const Ref<GameObject>& object)
    : m_clip(clip), m_object(object) {
  const auto& tracks = clip->m_tracks;
  Text of, last;
  bool counts = true;
  Ref<GameObject> part = object;
  for (const Clip::Track& track : tracks) {
    if (!(track.of == of)) of = track.of, counts = of.IsEmpty() || HasOneOf(*object, of);
    if (!(track.part == last)) {
      last = track.part;
      part = last.IsEmpty() ? object : object->ChildByPath(last);
      if (!part) part = object->Find(last);
    }
    // A later track that counts replaces earlier ones for the same part and property. If
    // everybody's move turns an arm and one for "Spear" does too, the first is dropped for who has
    // a spear, the second for who has none.
    for (std::size_t i = 0; counts && i < m_parts.size(); ++i) {
      if (tracks[i].part == track.part && tracks[i].property == track.property) m_parts[i] = nullptr;
    }
    // Null entries are kept, because Show finds the track by the same index.
    m_parts.push_back(counts ? part : nullptr);
  }
  if (clip->m_apart) {
    constexpr int moments = 16;
    // The name picks one of 16 offsets, so objects of one name move together. Moment 4 in a clip
    // of 2 seconds is 0.5 ahead.
    std::size_t moment = std::hash<std::string_view>()(object->Name().View()) % moments;
    m_ahead = clip->m_length * static_cast<float>(moment) / moments;
  }
}

void ClipOnObject::Show(float time, float weight) const {
  // Wrapped just when shifted; otherwise a time equal to the length would show the first picture
  // in place of the last.
  if (m_ahead > 0) time = std::fmod(time + m_ahead, m_clip->m_length);
  for (std::size_t i = 0; i < m_parts.size(); ++i) {
    Ref<GameObject> part = m_parts[i];
    if (!part) continue;
    const Clip::Track& track = m_clip->m_tracks[i];
    Vec3 value = track.At(time);
    switch (track.property) {
      case Clip::Property::Place:
        part->SetLocalPosition(Lerp(part->LocalPosition(), value, weight));
        break;
      case Clip::Property::Turn:
        part->SetLocalRotation(weight < 1 ? Slerp(part->LocalRotation(), Quat::FromEuler(value), weight)
                                          : Quat::FromEuler(value));
        break;
      case Clip::Property::Scale:
        part->SetLocalScale(Lerp(part->LocalScale(), value, weight));
        break;
      case Clip::Property::Alpha:
        TweenAlpha::Fade(*part, Lerp(TweenAlpha::AlphaOf(*part), value.z, weight));
        break;
    }
  }
}

void ClipOnObject::CallEvents(float from, float to, bool loops) const {
  bool forward = to > from;
  std::multimap<float, const Clip::Event*> reached;
  for (const Clip::Event& event : m_clip->m_events) {
    float time = event.time, rounds = (from - time) / m_clip->m_length;
    // Moves the event to its first round at or after from; backwards, to the last one at or before
    // it. With length 1, an event at 0.2 and a step from 0.9 to 1.3, rounds is 0.7, which goes up
    // to 1, and the event counts at 1.2.
    if (loops) time += m_clip->m_length * (forward ? std::ceil(rounds) : std::floor(rounds));
    if (forward ? time >= from && time < to : time <= from && time > to) {
      // Negated when backwards, so that the map gives later times first.
      reached.emplace(forward ? time : -time, &event);
    }
  }
  for (auto& [time, event] : reached) {
    // Asked anew for each event, as an earlier one may have removed the object.
    Ref<GameObject> object = m_object;
    if (!object) return;
    Value argument = event->text;
    if (!event->sound.IsEmpty()) argument = Assets::Load<AudioClip>(event->sound);
    for (const Ref<Component>& component : std::vector(object->Components())) {
      if (!component) continue;
      component->Guard("clip event",
                       [&, what = event->operation] { component->Class().Call(*component, what, argument); });
    }
  }
}
