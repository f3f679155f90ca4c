// For tests of the UI: a camera with a panel, as every screen finds it, and a finger that does what a
// player's does, frame by frame.
#pragma once

#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"

class UiScreen : public testing::Test {
 protected:
  UiScreen() {
    Clock::UseFixedSteps(0.02);
    Ref<GameObject> root = GameObject::Create("VornUI");
    root->SetLocalPosition({0, 500, 0});
    camera = GameObject::Create("Camera", root);
    camera->Add<UICamera>();
    camera->Add<Panel>();
    screen = GameObject::Create("Screen", camera);
  }

  // An object with a sprite and a collider of that size.
  Ref<GameObject> Box(const Text& name, Ref<GameObject> parent, Vec2 at, int width = 100, int height = 50) {
    Ref<GameObject> box = GameObject::Create(name, parent);
    box->SetLocalPosition({at.x, at.y, 0});
    Ref<Sprite> sprite = box->Add<Sprite>();
    sprite->SetSpriteName(name);
    sprite->SetSize(width, height);
    box->Add<BoxCollider2D>();
    return box;
  }
  Ref<Label> AddLabel(const Text& name, Ref<GameObject> parent, const Text& text) {
    Ref<Label> label = GameObject::Create(name, parent)->Add<Label>();
    label->SetText(text);
    return label;
  }

  void Frames(int count = 1) {
    for (int i = 0; i < count; ++i) World::Frame();
  }
  // In UI units from the middle of the screen.
  void Point(InputEvent::Kind kind, Vec2 at) {
    pointer = at;
    Input::Add({.kind = kind, .position = Vec2{640, 360} + at, .touch = isFinger});
    Frames();
  }
  void Press(Vec2 at) { Point(InputEvent::Kind::PointerDown, at); }
  void Move(Vec2 to) { Point(InputEvent::Kind::PointerMove, to); }
  void Release() { Point(InputEvent::Kind::PointerUp, pointer); }
  void Tap(Vec2 at) {
    Press(at);
    Release();
  }
  void Tap(const Ref<GameObject>& object) { Tap(camera->ToLocal(object->Position()).XY()); }
  void Drag(Vec2 from, Vec2 way, int steps = 5) {
    Press(from);
    for (int i = 1; i <= steps; ++i) Move(from + way * (static_cast<float>(i) / steps));
    Release();
  }

  Ref<GameObject> camera, screen;
  Vec2 pointer;
  bool isFinger = false;
};
