// BlowPicture: the drawn shapes of a hero's great blow (see DrawnBlow) on a screen, without a battle. One
// shows what stands round somebody, another one what runs past.
//
//   <BlowPicture name="Round" size="1280 720"/> <BlowPicture name="Past" size="1280 720" shows="Past"/>
//   auto blow = BlowPicture::Load("Simayi", place);
//   round->Show(blow), past->Show(blow);
//   blow->SetActive(true);                             it begins
#pragma once

#include <vector>

#include "engine/ui/Widget.h"

class MeshRenderer;

ENUM(BlowPart, std::int32_t, Round = 0, Past = 1)

class BlowPicture : public Widget {
 public:
  static Ref<GameObject> Load(const Text& look, const Ref<GameObject>& parent);  // none for who has none
  static bool HasWriting(const Ref<GameObject>& blow);                           // that can't be mirrored
  static bool ShowsHimself(const Ref<GameObject>& blow);                         // as he rides through it

  struct Sound {
    float after;  // seconds, when it has begun
    Text name;
  };
  static std::vector<Sound> SoundsOf(const Text& look);

  void Show(const Ref<GameObject>& blow);
  void OnFrame() override { MarkChanged(); }

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  FIELDS(BlowPicture);

  Vec2 FindShift() const;

  Ref<GameObject> m_blow;
  BlowPart m_part = BlowPart::Round;
  List<Ref<MeshRenderer>> m_parts = m_parts.New();  // the farthest first
  Vec2 m_shift;                                     // of theirs, in steps
};
