// BlowPicture: the drawn shapes of a hero's great blow (see DrawnBlow) on a screen, without a battle. One
// shows what lies behind somebody, another one what lies before him, a third what runs past.
//
//   <BlowPicture name="Behind" size="1280 720"/> <BlowPicture name="Before" size="1280 720" shows="Before"/>
//   auto blow = BlowPicture::Load("Simayi", place);
//   behind->Show(blow), before->Show(blow);
//   blow->SetActive(true);                             it begins
#pragma once

#include <vector>

#include "engine/ui/Widget.h"

class MeshRenderer;

ENUM(BlowPart, std::int32_t, Behind = 0, Before = 1, Past = 2)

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
  BlowPart m_part = BlowPart::Behind;
  List<Ref<MeshRenderer>> m_parts = m_parts.New();  // the farthest first
  Vec2 m_shift;                                     // of theirs, in steps
};
