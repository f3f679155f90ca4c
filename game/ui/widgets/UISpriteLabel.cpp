/*
 * Draws m_text with a pool of sprites that a Table lays out. SetText either replaces the text at
 * once or starts CountUp; both lead to MakeText, which sets and measures the sprites and asks for
 * a layout. After the layout OnLaidOut switches the table off and tells the listeners. A text set
 * before OnCreated is only kept, and drawn from there.
 */
#include "game/ui/widgets/UISpriteLabel.h"

#include "engine/base/Numbers.h"
#include "engine/ui/Table.h"

COMPONENT(UISpriteLabel)
    .Field("direction", &UISpriteLabel::direction)
    .Field("m_atlas", &UISpriteLabel::m_atlas)
    .Field("m_spriteScale", &UISpriteLabel::m_spriteScale)
    .Field("m_text", &UISpriteLabel::m_text)
    .Field("AutoChange", &UISpriteLabel::AutoChange)
    .Field("LabelText", &UISpriteLabel::LabelText)
    .Field("Refresh", &UISpriteLabel::Refresh)
    .Field("NumPre", &UISpriteLabel::NumPre)
    .Field("Depth", &UISpriteLabel::Depth);

namespace {

// Large differences are counted in larger steps, which all end exactly on the target.
int StepFor(int left) {
  // No step is larger than what is left: 1500 goes down by 111, 101 by 11, and from 100 on it goes
  // by 1.
  return left <= 100 ? 1 : left <= 1000 ? 11 : left <= 10000 ? 111 : 1111;
}

}  // namespace

void UISpriteLabel::OnCreated() {
  m_sprites = List<Ref<Sprite>>::New();
  m_uiTable = Owner()->GetOrAdd<Table>();
  m_uiTable->SetColumns(0);
  m_uiTable->onReposition = {this, &UISpriteLabel::OnLaidOut};
  // MakeText shifts from this place, not from the present one, so that repeated texts don't drift.
  m_position = Owner()->LocalPosition();
  // They go before MakeText, whose sprites become children of the same object.
  for (auto placeholder : Owner()->Children()) placeholder->DestroyNow();
  MakeText();  // what was written before it came to life
}

void UISpriteLabel::OnFrame() {
  if (!Refresh) return;
  Refresh = false;
  SetText(LabelText);
}

void UISpriteLabel::SetText(Text text) {
  // A running count would overwrite the new text in a later frame. What it has reached stays in
  // m_text, so a new count goes on from there.
  StopTask(m_counting);
  auto present = ParseInt32(m_text), next = ParseInt32(text);
  if (AutoChange && present && next && *present < *next && IsRunning()) {
    m_target = *next;
    m_counting = StartTask({this, &UISpriteLabel::CountUp});
    return;
  }
  m_text = text;
  MakeText();
}

Task UISpriteLabel::CountUp() {
  // If m_text no longer holds a number, the count begins at the target and the loop doesn't run.
  for (int count = ParseInt32(m_text).value_or(m_target); count < m_target;) {
    co_await EndOfFrame();
    count += StepFor(m_target - count);
    m_text = Str(count);
    MakeText();
  }
}

void UISpriteLabel::MakeText() {
  if (!m_sprites || m_text.IsNone()) return;
  int count = m_text.Length16();
  while (m_sprites.Count() < count) AddSprite();
  m_size = 0;
  for (int i = 0; i < m_sprites.Count(); ++i) {
    Ref<Sprite> sprite = m_sprites[i];
    // Spare sprites are switched off and kept for a longer text.
    sprite->Owner()->SetActive(i < count);
    if (i >= count) continue;
    sprite->SetSpriteName(Str(NumPre, m_text.Sub16(i, 1)));
    // Back to the natural size first, or the scale would multiply with each call.
    sprite->MakeNaturalSize();
    sprite->SetSize(static_cast<int>(static_cast<float>(sprite->GetWidth()) * m_spriteScale),
                    static_cast<int>(static_cast<float>(sprite->GetHeight()) * m_spriteScale));
    m_size += sprite->GetWidth();
  }
  // With sprites 20 and 30 wide, Right moves the object by 50, Center by 25 and Left not at all.
  float way = direction == SpriteLabelDirection::Right    ? static_cast<float>(m_size)
              : direction == SpriteLabelDirection::Center ? static_cast<float>(m_size / 2)
                                                          : 0;
  if (way > 0) Owner()->SetLocalPosition(m_position - Vec3{way, 0, 0});
  m_uiTable->RepositionSoon();
}

void UISpriteLabel::AddSprite() {
  int index = m_sprites.Count();
  // Two digits keep the names in order when sorted as text: "09" comes before "10".
  auto object = GameObject::Create(Str(index < 10 ? "0" : "", index), Owner());
  object->SetLayer(Owner()->Layer());
  auto sprite = object->Add<Sprite>();
  sprite->SetAtlas(m_atlas);
  sprite->SetDepth(Depth);
  m_sprites.Add(sprite);
}

void UISpriteLabel::Reposition() {
  if (m_uiTable) m_uiTable->Reposition();
}

void UISpriteLabel::OnLaidOut() {
  m_uiTable->SetEnabled(false);
  OnReposition();
}

void UISpriteLabel::DropReferences() {
  OnReposition.Clear();
  m_sprites = nullptr;
  m_uiTable = nullptr;
}
