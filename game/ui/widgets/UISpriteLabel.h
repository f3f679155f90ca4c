// UISpriteLabel: a number or short text drawn with one sprite for each character, as fighting values are. It
// stands on an object with a table layout; other children there are placeholders, and go when it comes to
// life.
//
//   <UISpriteLabel direction="Center" NumPre="fight_"/>          "fight_5" is the sprite of a 5
#pragma once

#include "engine/base/Enum.h"
#include "engine/ui/Sprite.h"

class Table;

// The point of the text that stays where the object was.
ENUM(SpriteLabelDirection, std::int32_t, Left = 0, Center = 1, Right = 2)

class UISpriteLabel : public Component {
 public:
  SpriteLabelDirection direction = SpriteLabelDirection::Left;
  Ref<Atlas> m_atlas;
  float m_spriteScale = 1;
  Text m_text = "";
  bool AutoChange = false;  // numbers that grow are counted up
  Text LabelText = "";      // taken in the next frame when Refresh is set, for animations
  bool Refresh = false;
  Text NumPre = "";  // before each character in the sprites' names
  int Depth = 50;
  Listeners<> OnReposition;  // after each layout

  Text GetText() const { return m_text; }
  void SetText(Text text);
  void MakeText();
  void Reposition();
  int GetTotalSpriteWidth() const { return m_size; }

  void OnCreated() override;
  void OnFrame() override;

 protected:
  void DropReferences() override;

 private:
  void AddSprite();
  void OnLaidOut();
  Task CountUp();

  List<Ref<Sprite>> m_sprites;
  Ref<Table> m_uiTable;
  Vec3 m_position;
  int m_size = 0;
  int m_target = 0;
  int m_counting = -1;
};
