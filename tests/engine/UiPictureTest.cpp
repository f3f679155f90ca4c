// What is drawn after each change, since only what changed is built anew.
#include "engine/draw/Painter.h"
#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "engine/stage/Stage.h"
#include "engine/ui/TextureWidget.h"
#include "tests/UiScreen.h"

namespace {

class UiPicture : public UiScreen {
 protected:
  // A plain square of 20 units.
  Ref<GameObject> Square(Ref<GameObject> parent, Pixel color, Vec2 at = {}) {
    auto picture = New<Picture>(1, 1);
    picture->SetPixel(0, 0, color);
    Ref<GameObject> object = GameObject::Create("square", parent);
    object->SetLocalPosition({at.x, at.y, 0});
    Ref<TextureWidget> widget = object->Add<TextureWidget>();
    widget->SetMainTexture(picture);
    widget->SetSize(20, 20);
    return object;
  }
  // The red, green and blue that is seen there on black, each 0 to 9.
  std::string At(Vec2 place) {
    auto picture = New<Picture>(400, 400);
    Painter::Paint(*camera->Get<UICamera>()->Draw(), *picture);
    Pixel pixel = picture->GetPixel(static_cast<int>(200 + place.x), static_cast<int>(200 + place.y));
    auto digit = [&](int channel) { return std::to_string(channel * pixel.a / 255 * 9 / 255); };
    return digit(pixel.r) + digit(pixel.g) + digit(pixel.b);
  }

  const Pixel red = {255, 0, 0}, green = {0, 255, 0};
};

TEST_F(UiPicture, FollowsPlacesAndActivity) {
  Ref<GameObject> group = GameObject::Create("group", screen);
  Ref<GameObject> square = Square(group, red, {50, 0});
  EXPECT_EQ(At({50, 0}), "900");
  group->SetLocalPosition({0, 100, 0});
  EXPECT_EQ(At({50, 0}) + At({50, 100}), "000900");
  group->SetLocalScale({2, 2, 1});
  EXPECT_EQ(At({100, 115}), "900");
  group->SetLocalEuler({0, 180, 0});  // seen from behind
  EXPECT_EQ(At({-100, 100}) + At({100, 100}), "900000");
  group->ResetPlacement();
  screen->SetActive(false);
  EXPECT_EQ(At({50, 0}), "000");
  screen->SetActive(true);
  square->Get<Widget>()->SetEnabled(false);
  EXPECT_EQ(At({50, 0}), "000");
  square->Get<Widget>()->SetEnabled(true);
  EXPECT_EQ(At({50, 0}), "900");
  square->Destroy();  // at once, not at the end of the frame
  EXPECT_EQ(At({50, 0}), "000");
}

TEST_F(UiPicture, FollowsTheOrder) {
  Ref<GameObject> first = Square(screen, red), second = Square(screen, green);
  EXPECT_EQ(At({}), "090");
  first->MoveToLast();
  EXPECT_EQ(At({}), "900");
  second->Get<Widget>()->SetDepth(1);
  EXPECT_EQ(At({}), "090");

  Ref<GameObject> low = GameObject::Create("low", screen), high = GameObject::Create("high", screen);
  low->Add<Panel>();
  high->Add<Panel>();
  first->SetParent(high, false);
  second->SetParent(low, false);
  EXPECT_EQ(At({}), "900");  // depths count within a panel only
  low->Get<Panel>()->SetDepth(1);
  EXPECT_EQ(At({}), "090");
  EXPECT_GT(low->Get<Panel>()->GetRenderQueue(), high->Get<Panel>()->GetRenderQueue());
  low->Get<Panel>()->SetEnabled(false);  // its widgets are the outer panel's
  EXPECT_EQ(At({}), "900");
  high->Destroy();
  EXPECT_EQ(At({}), "090");
}

TEST_F(UiPicture, FadesAndClipsWhatLiesBelow) {
  Ref<GameObject> outer = Square(screen, green, {-100, 0});
  Ref<GameObject> view = GameObject::Create("view", outer);
  view->SetLocalPosition({100, 0, 0});
  Ref<Panel> panel = view->Add<Panel>();
  Ref<GameObject> inner = GameObject::Create("inner", view);
  inner->Add<Panel>();
  Ref<GameObject> square = Square(inner, red);
  EXPECT_EQ(At({}), "900");
  outer->Get<Widget>()->SetAlpha(0.5f);
  EXPECT_EQ(At({}), "400");
  panel->SetAlpha(0.5f);
  EXPECT_EQ(At({}), "200");
  panel->SetAlpha(1);
  outer->Get<Widget>()->SetAlpha(1);
  outer->Get<Widget>()->SetTint({0.5f, 0.5f, 0.5f, 1});
  EXPECT_EQ(At({-100, 0}), "040");

  panel->SetClipSize({100, 10});
  EXPECT_EQ(At({0, 3}) + At({0, 8}), "900000");  // also what an inner panel draws
  EXPECT_TRUE(square->Get<Widget>()->IsVisible());
  panel->SetClipOffset({0, 20});
  EXPECT_EQ(At({0, 3}), "000");
  EXPECT_FALSE(square->Get<Widget>()->IsVisible());
  view->SetLocalPosition({100, -20, 0});
  inner->SetLocalPosition({0, 20, 0});
  EXPECT_EQ(At({0, 3}), "900");
  // Far off and back again: what was left out comes back.
  inner->SetLocalPosition({0, 5000, 0});
  EXPECT_EQ(At({0, 3}), "000");
  panel->SetClipOffset({0, 5000});
  view->SetLocalPosition({100, -5000, 0});
  EXPECT_EQ(At({0, 3}), "900");
}

// Rows of a list that its window's edge cuts fade out there, also what inner panels show of them.
TEST_F(UiPicture, FadesWhatAnEdgeCuts) {
  Ref<GameObject> view = GameObject::Create("view", screen);
  Ref<Panel> panel = view->Add<Panel>();
  panel->SetClipSize({100, 100});
  panel->SetFadingWay({0, 1});
  Ref<GameObject> row = Square(view, green, {0, -25}), inner = GameObject::Create("inner", row);
  row->Get<Widget>()->SetSize(20, 50);
  auto nearEdge = [&] { return At({0, -48}) + " " + At({0, -38}) + " " + At({0, -10}); };
  EXPECT_EQ(nearEdge(), "090 090 090");  // it ends at the edge
  row->SetLocalPosition({0, -40, 0});
  EXPECT_EQ(nearEdge(), "000 030 000");
  inner->Add<Panel>();
  Square(inner, red)->Get<Widget>()->SetSize(20, 50);
  EXPECT_EQ(nearEdge(), "000 230 000");
  panel->SetFadingWay({});
  EXPECT_EQ(nearEdge(), "900 900 000");
}

// As sparks round a text: they go with it.
TEST_F(UiPicture, FadesWhatStandsInAPanel) {
  camera->Add<Camera>();
  Ref<Panel> panel = screen->Add<Panel>();
  Ref<MeshRenderer> body = GameObject::Create("body", screen)->Add<MeshRenderer>();
  body->size = {40, 40, 40};
  body->color = {1, 1, 1, 1};
  body->isLight = true;
  auto see = [] {
    Ref<Picture> seen = Stage::Paint();
    return int(seen->GetPixel(seen->GetWidth() / 2, seen->GetHeight() / 2).r);
  };
  EXPECT_EQ(see(), 255);
  panel->SetAlpha(0);
  EXPECT_EQ(see(), 0);
}

}  // namespace
