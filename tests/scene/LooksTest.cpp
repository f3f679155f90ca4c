// Faces that blink, and the scene in which figures are looked at.
#include "engine/assets/Assets.h"
#include "engine/motion/Animator.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/SkinnedRenderer.h"
#include "engine/stage/TextMesh.h"
#include "game/appearance/lord/ModelViewMgr.h"
#include "game/appearance/lord/PlayerWink.h"
#include "tests/OnScreen.h"

namespace {

class Looks : public OnScreen {
 protected:
  // Tells the state by one corner pixel of the face's texture: transparent means shut. A face
  // without a texture counts as open.
  static bool AreEyesOpen(const Ref<GameObject>& model) {
    auto face = model->FindComponent<SkinnedRenderer>("Player_Boy01_Face")->GetSharedMaterial();
    return !face->GetMainTexture() || face->GetMainTexture()->GetPixel(0, 0).a;
  }
};

TEST_F(Looks, EyesBlinkInTurnsOfOneAndThreeSeconds) {
  auto model = Instantiate(Assets::Load<GameObject>("Player_Boy01"));
  model->SetName("劉備");
  std::vector<double> blinks;
  bool wasOpen = true;
  while (blinks.size() < 3) {
    Wait(0.02);
    bool isOpen = AreEyesOpen(model);
    // Counts only the change from open to shut, so eyes that stay shut over several looks are one
    // blink.
    if (wasOpen && !isOpen) blinks.push_back(Clock::GameTime());
    wasOpen = isOpen;
  }
  // Measured from one closing to the next, so each gap holds the time the eyes are shut besides
  // the turn of three or one second.
  EXPECT_NEAR(blinks[1] - blinks[0], 3.1, 0.1);
  EXPECT_NEAR(blinks[2] - blinks[1], 1.1, 0.1);
}

TEST_F(Looks, AFaceWithAnExpressionDoesNotBlink) {
  auto model = Instantiate(Assets::Load<GameObject>("Player_Boy01"));
  auto face = model->FindComponent<SkinnedRenderer>("Player_Boy01_Face");
  face->SetSharedMaterial(Assets::Load<Material>("Player_Boy01_Face_Angry"));
  // Looks for a second and a half, which is longer than the short turn between two blinks.
  for (int tenth = 0; tenth < 15; ++tenth) {
    Wait(0.1);
    EXPECT_TRUE(AreEyesOpen(model));
  }
}

// Its medal floats, and is round from wherever one looks.
TEST_F(Looks, AChaptersMarkerFacesWhoLooksAtIt) {
  auto eye = GameObject::Create("Eye");
  eye->Add<Camera>()->depth = -9;
  eye->SetPosition({0, 6, -7});
  eye->SetEuler({35, 0, 0});
  auto marker = Instantiate(Assets::Load<GameObject>("FightFieldMapSys/SceneMap_Chapter"));
  marker->FindComponent<TextMesh>("Text")->text = "12/30";
  auto medal = marker->Find("FX_S_SceneMap_Chapter");
  for (Vec3 turn : {Vec3{35, 0, 0}, Vec3{10, 20, 0}}) {
    eye->SetEuler(turn);
    float before = medal->Child(0)->LocalPosition().y;
    Wait(0.5);
    // Both directions have length 1, so their product is the cosine of the angle between them;
    // within 0.001 of 1 means less than about 2.6 degrees apart.
    EXPECT_NEAR(Dot(medal->Rotation() * Vec3{0, 0, 1}, eye->Rotation() * Vec3{0, 0, 1}), 1, 1e-3);
    EXPECT_NE(medal->Child(0)->LocalPosition().y, before);
    Picture(turn.y > 0 ? "medal aside" : "medal");
  }
}

TEST_F(Looks, OneFigureIsLookedAtAtATime) {
  auto scene = GameObject::Create("Viewer");
  // The list is shared, not copied: what is added to figures below is what the ModelViewMgr
  // switches.
  auto figures = scene->Add<ModelViewMgr>()->anims;
  for (const char* model : {"Player_Boy01", "Player_Girl01", "Player_Boy02", "Player_Girl02"})
    figures.Add(Instantiate(Assets::Load<GameObject>(model), scene)->First<Animator>());
  World::SendMessage("Viewer", "ChangeToBoy02");
  // Boy02 was added third and so has index 2; the other three must be switched off.
  for (int i = 0; i < figures.Count(); ++i) EXPECT_EQ(figures[i]->Owner()->IsActive(), i == 2) << i;
}

}  // namespace
