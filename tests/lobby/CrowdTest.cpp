// Who stands in the shared scenes, as the player sees them from wherever he is led: nobody covers anybody
// else, and those who talk are seen beside what they say.
#include <algorithm>
#include <bitset>
#include <set>

#include "engine/device/Device.h"
#include "engine/draw/Painter.h"
#include "engine/motion/Animator.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Navigation.h"
#include "engine/stage/SkinnedRenderer.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/Widget.h"
#include "game/core/SubSysMgr.h"
#include "game/lobby/scene/CommonBuildingsMgr.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbyPlayerBase.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/scene/plates/BodyOnScreen.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/plates/GivesWay.h"
#include "tests/Play.h"
#include "tests/lobby/Misses.h"

namespace {

// What somebody covers of the screen, in a small picture of it.
constexpr int width = 160, height = 90;
// One person as the scene's camera sees him with nobody else around. The mask must not be empty,
// because PercentBelow() divides by the number of its pixels; FiguresSeen() drops those of whom
// nothing is seen.
struct Figure {
  ::Text name;
  float away = 0;  // from the viewer
  // Pixels row by row: bit 325 is the one at x = 5, y = 2, as 325 = 2 * 160 + 5.
  std::bitset<width * height> seen;

  // The share is taken of this figure, not of what covers it, so a small person behind a big one
  // counts in full. The division rounds down: 9 of 200 pixels are 4 percent.
  std::size_t PercentBelow(const std::bitset<width * height>& other) const {
    return 100 * (seen & other).count() / seen.count();
  }
};

// People are painted one at a time into small masks, signs, names and windows are turned into
// masks of the same size, and a common pixel means that one covers the other. The helpers return a
// text that names whoever is at fault, so that comparing it with an empty one also prints the
// culprits.
class Crowd : public Play {
 protected:
  // A first finding isn't held against the scene: after two seconds it is looked at again, and
  // what is still covered then counts.
  void Look(const ::Text& from) {
    if (!WhoCoversWhom().empty()) Wait(2);  // somebody walks past
    EXPECT_EQ(WhoCoversWhom(), "") << from.String();
    // Elsewhere somebody may well stand outside the picture, so absence tells nothing there.
    bool fitsIntoThePicture = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
    EXPECT_EQ(fitsIntoThePicture ? WhoIsMissing() : "", "") << from.String();
  }

  std::string WhomTheTalkCovers(const ::Text& speaker) {
    std::bitset<width * height> talk;
    // Parts that don't exist or are hidden add nothing, so a talk without buttons needs no case of
    // its own.
    for (const char* part : {"NewSysOpenTalkDialog/Sprite_Speaker", "NewSysOpenTalkDialog/Sprite_Bg",
                             "DialogUiBtnGroups/Sprite_Bg"})
      talk |= AreaOf(core->GetUICameraGO()->Find(part));
    std::vector<Figure> figures = FiguresSeen();
    std::string all;
    for (const ::Text& name : {speaker, CommonBuildingsMgr::GetInstance()->getMyPlayer()->ObjName()}) {
      auto figure = std::ranges::find(figures, name, &Figure::name);
      // Whoever isn't seen at all is reported like one who is covered, for both must be visible
      // during a talk.
      if (figure == figures.end() || figure->PercentBelow(talk) > bearable) all += Str(name, "\n").String();
    }
    return all;
  }

  std::string WhomMyNameCovers() {
    auto me = CommonBuildingsMgr::GetInstance()->getMyPlayer();
    auto name = NameOf(me->GetPlayerInfo()->m_playerName);
    std::string all;
    for (const Figure& figure : FiguresSeen()) {
      // The player himself is left out, since his name may lie over his own figure.
      if (figure.name != me->ObjName() && figure.PercentBelow(name) > bearable)
        all += Str(figure.name, "\n").String();
    }
    return all;
  }

  static int CountSeen() { return static_cast<int>(FiguresSeen().size()); }

  // Standing behind somebody doesn't make a person missing, because each is painted alone. Missing
  // is who has faded or stands outside the picture.
  std::string WhoIsMissing() {
    std::string all;
    std::vector<Figure> figures = FiguresSeen();
    for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
      if (std::ranges::find(figures, person->Owner()->Name(), &Figure::name) == figures.end())
        all += Str(person->Owner()->Name(), " isn't seen\n").String();
    }
    return all;
  }

 private:
  // Compared with "more than", so 4 percent itself still passes.
  static constexpr std::size_t bearable = 4;  // percent

  // Two kinds of cover are looked for: a nearer body over a farther one, and a sign over somebody
  // whom it doesn't belong to. Somebody who is seen without a sign is reported as well.
  std::string WhoCoversWhom() {
    std::string all;
    auto tell = [&](const ::Text& near, const Figure& far, std::size_t percent) {
      if (percent > bearable)
        all += Str(near, " over ", far.name, ", ", static_cast<int>(percent), "%\n").String();
    };
    std::vector<Figure> figures = FiguresSeen();
    for (auto far = figures.begin(); far != figures.end(); ++far) {
      // The figures are sorted from near to far, so whoever comes earlier in the list stands in
      // front. The loop ends before the figure itself, which would cover itself entirely.
      for (auto near = figures.begin(); near != far; ++near)
        tell(near->name, *far, far->PercentBelow(near->seen));
    }
    for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
      bool isSeen = std::ranges::find(figures, person->Owner()->Name(), &Figure::name) != figures.end();
      auto sign = SignOf(person);
      // A faded person may go without a sign, but not one who is seen.
      if (isSeen && sign.none()) all += Str(person->Owner()->Name(), " has no sign\n").String();
      for (const Figure& figure : figures) {
        if (figure.name != person->Owner()->Name())
          tell(Str("the sign of ", person->Owner()->Name()), figure, figure.PercentBelow(sign));
      }
    }
    return all;
  }

  // Starts from the running skinned renderers, climbs from each to the person it belongs to, and
  // paints that person alone. The result is sorted by the distance from the camera, on which
  // WhoCoversWhom() relies.
  static std::vector<Figure> FiguresSeen() {
    auto scene = Camera::Main();
    // A person may consist of several renderers; the set keeps him from being listed more than
    // once.
    std::set<GameObject*> people;
    for (const Ref<Renderer>& part : Renderer::AllRunning()) {
      // The shift binds before the &, so this asks whether the camera draws the layer of this
      // part: with the mask 0b101000, layer 3 gives 1 and layer 4 gives 0.
      if (!Cast<SkinnedRenderer>(part) || !(scene->GetLayers() >> part->Owner()->Layer() & 1)) continue;
      Ref<GameObject> whole;
      for (auto above = part->Owner(); above; above = above->Parent()) {
        // Overwritten on the way up, so the topmost animator wins. Something animated that a
        // person carries is thus counted as part of him.
        if (above->Get<Animator>()) whole = above;
      }
      if (whole) people.insert(whole.Get());
    }
    std::vector<Figure> figures;
    for (GameObject* one : people) {
      Ref<GameObject> person = one;
      // The body of a lobby person hangs below the object with the LobbyNpc. That object's name is
      // taken, because the other methods search by it.
      auto named = person->Parent() && person->Parent()->Get<LobbyNpc>() ? person->Parent() : person;
      Figure figure = {named->Name(), scene->ToCamera(person->Position()).z, SeenAlone(scene, person)};
      if (figure.seen.any()) figures.push_back(figure);
    }
    std::ranges::sort(figures, {}, &Figure::away);
    return figures;
  }

  // Puts the person's renderers on a layer of their own and lets a second camera with the same
  // view draw nothing but that layer. Afterwards the old layers are restored.
  static std::bitset<width * height> SeenAlone(const Ref<Camera>& scene, const Ref<GameObject>& person) {
    constexpr int alone = 30;
    std::vector<std::pair<Ref<GameObject>, int>> layers;
    for (const Ref<Renderer>& part : person->All<Renderer>()) {
      layers.emplace_back(part->Owner(), part->Owner()->Layer());
      part->Owner()->SetLayer(alone);
    }
    auto eye = GameObject::Create("Eye")->Add<Camera>();
    eye->Owner()->SetPosition(scene->Owner()->Position());
    eye->Owner()->SetRotation(scene->Owner()->Rotation());
    // Copies the mask and the clearing, too, so both have to be set after this line.
    eye->CopySettings(*scene);
    eye->mask = 1 << alone;
    // Nothing is painted behind the person, so the alpha of a pixel tells whether he is there.
    eye->clear = CameraClear::Nothing;
    auto picture = New<::Picture>(width, height);
    eye->SetTargetTexture(picture);
    Painter::Paint(*eye->Draw(), *picture);
    Destroy(eye->Owner());
    // If he stayed on this layer, he would also appear in the picture of the next person.
    for (auto& [part, layer] : layers) part->SetLayer(layer);
    std::bitset<width * height> seen;
    // More than half opaque counts as seen, so a person who has nearly faded leaves the mask
    // empty.
    for (int i = 0; i < width * height; ++i) seen[i] = picture->GetPixel(i % width, i / width).a > 128;
    return seen;
  }

  // Empty when there is no sign, when it is switched off, or when its panel has faded completely.
  // A sign that is there but can't be seen thus covers nobody.
  static std::bitset<width * height> SignOf(const Ref<LobbyNpc>& person) {
    std::bitset<width * height> seen;
    auto sign = person->GetUiGo();
    auto panel = sign ? sign->Get<Panel>() : nullptr;
    if (!panel || !sign->IsActiveInHierarchy() || panel->GetAlpha() <= 0) return seen;
    for (const char* part : {"Label_Info", "Sprite_Name", "BubbleTips"}) seen |= AreaOf(sign->Find(part));
    return seen;
  }

  // Other labels may show the same text, so the object's name and a visible panel right above it
  // are asked for as well. Without such a label the mask is empty and covers nobody.
  std::bitset<width * height> NameOf(const ::Text& player) {
    for (const Ref<Label>& name : core->GetUICameraGO()->All<Label>(true)) {
      bool isPlate = name->Owner()->Name() == "Label_Name" && name->GetText() == player;
      auto panel = isPlate ? name->Owner()->Parent()->Get<Panel>() : nullptr;
      if (panel && panel->GetAlpha() > 0) return AreaOf(name->Owner());
    }
    return {};
  }

  // Marks the cells whose centre lies within the object's bounds on the screen. Only then can the
  // result be compared with a painted figure bit by bit.
  static std::bitset<width * height> AreaOf(const Ref<GameObject>& object) {
    std::bitset<width * height> seen;
    if (!object || !object->IsActiveInHierarchy()) return seen;
    Bounds box = Widget::BoundsOf(object);
    Vec2 one = UICamera::Main()->ToScreen(box.min), other = UICamera::Main()->ToScreen(box.max);
    // Serves for both directions, so the screen must have the 16:9 shape of the mask. On one 1600
    // wide a cell measures 10, and the centre of the first lies at 5, 5.
    float step = Device::ScreenSize().x / width;
    for (int i = 0; i < width * height; ++i) {
      Vec2 at = {(i % width + 0.5f) * step, (i / width + 0.5f) * step};
      // The upper corner in the world may have the smaller y on the screen, so the two are put in
      // order first.
      if (at.x > one.x && at.x < other.x && at.y > std::min(one.y, other.y) &&
          at.y < std::max(one.y, other.y))
        seen.set(i);
    }
    return seen;
  }
};

TEST_F(Crowd, NobodyCoversAnybodyWhereverOneIsLed) {
  Do("level 60");
  Do("family 800003");
  Do("familypost 0");  // its leader has the most buttons
  auto people = CommonBuildingsMgr::GetInstance();
  auto lobby = core->GetSubSysMgr()->GetSubSys<LobbySys>();
  auto beEverywhere = [&] {
    Wait(2);
    Look("on arrival");
    for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
      ::Text name = person->Owner()->Name();
      people->WalkUpTo(person->Owner()->Position());
      // Sets the player down where the walk would have ended, which saves the way there.
      people->SetLocalPlayerPosNoMove(people->GetMyPlace({}));
      Wait(0.8);
      Look(Str("beside ", name));
      lobby->OnToLobbySpecifiedNpc(name, LobbySceneMgr::m_curIdx);
      Until("NewSysOpenTalkDialog");
      Wait(0.2);
      EXPECT_EQ(WhomTheTalkCovers(name), "") << "with " << name.String();
      // Closes the talk, so that the next one starts from the open scene.
      Tap("NewSysOpenTalkDialog/Collider");
    }
  };
  beEverywhere();
  lobby->ToOtherLevel();
  Until("Npc_FamilyShop");
  beEverywhere();
  Do("date 2026-03-02 07:30");
  Until("Npc_Home_Statue");
  beEverywhere();
  Do("date 2026-03-03 07:30");
  Until("Robber10");
  Wait(2);
  Look("among robbers");
  for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
    // Robbers are in the picture and are checked like the others, but nobody is led to them.
    if (person->Owner()->Name().StartsWith("Robber")) continue;
    people->WalkUpTo(person->Owner()->Position());
    Wait(2);
    Look(Str("among robbers, beside ", person->Owner()->Name()));
  }
  std::vector<Vec3> besidePeople;
  for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning())
    besidePeople.push_back(*Navigation::FindGround(person->Owner()->Position() + people->byFreeHand, 3));
  for (Vec3 from : besidePeople) {
    for (Vec3 to : besidePeople) {
      // Each pair is tried in both directions. If no way is found, the start itself is measured
      // against the goal, which passes when the two are the same place.
      auto way = Navigation::FindWay(from, to);
      EXPECT_LT(Distance(way.empty() ? from : way.back(), to), 0.1f) << from.x << " to " << to.x;
    }
  }
}

// Whatever the day brings into town and into the hall.
TEST_F(Crowd, EverybodyIsWithinReach) {
  // The second name is that of an object whose appearance shows that the scene has followed the
  // date.
  struct Day {
    const char *date, *brings;
  };
  constexpr Day inTown[] = {{"2026-03-01 12:00", "Npc_YunYouShangRen"},
                            {"2027-02-10 12:00", "Npc_ShenMiShangRen"},
                            {"2026-03-01 20:00", "Npc_Campaign"}};
  constexpr Day inHall[] = {{"2026-03-01 12:00", "Npc_FamilyShop"},
                            {"2026-03-02 07:30", "BlessBox_5"},
                            {"2026-03-03 07:30", "Robber13"},
                            {"2026-03-01 20:00", "Npc_FamilyShop"}};
  Do("level 60");
  Do("vip 8");  // merchants are always there
  Do("family 800003");
  auto lobby = core->GetSubSysMgr()->GetSubSys<LobbySys>();
  auto live = [&](const Day& day) {
    Do(Str("date ", day.date));
    When([&] {
      // The object may exist before its day, so it must also be active.
      auto guest = World::FindAny(day.brings);
      return guest && guest->IsActiveInHierarchy();
    });
    Wait(2);
    EXPECT_EQ(Misses(*this, lobby), "") << day.date;
  };
  for (const Day& day : inTown) live(day);
  lobby->ToOtherLevel();
  for (const Day& day : inHall) live(day);
}

TEST_F(Crowd, WhoWasCoveredComesBackBesideWhatCoveredHim) {
  constexpr float size = 100, beside = 3;
  Do("level 35");
  Do("family 800003");
  core->GetSubSysMgr()->GetSubSys<LobbySys>()->ToOtherLevel();
  Until("Npc_FamilyShop");
  Wait(2);
  auto keeper = World::FindActive("Npc_FamilyShop")->First<FadesWhenCovered>()->Owner();
  // Measured as it appears on the screen, since the cover is placed among the widgets and not in
  // the scene.
  Rect body = BodyOnScreen(Camera::Main(), keeper);
  auto cover = GameObject::Create("Cover", core->GetUICameraGO());
  cover->Add<Widget>()->SetSize(size, size);
  cover->Add<CoversSigns>();
  // The centre lies on the left edge of the body, so the cover reaches 50 into it.
  cover->SetPosition({body.x, body.y + body.height / 2, 0});
  Wait(1);
  EXPECT_EQ(WhoIsMissing(), "Npc_FamilyShop isn't seen\n");
  // Its right edge now ends 3 before the body: the centre is moved by the gap and half the width,
  // 53 in all.
  cover->SetPosition({body.x - beside - size / 2, body.y + body.height / 2, 0});
  Wait(1);
  EXPECT_EQ(WhoIsMissing(), "");
}

TEST_F(Crowd, NamesFindTheirPlacesThoughSomebodyHasJustGone) {
  constexpr Vec3 place = {0, 2000, 0};  // where nobody else is
  auto addName = [&] {
    auto name = GameObject::Create("Name", core->GetUICameraGO());
    name->Add<Widget>()->SetSize(100, 20);
    name->Add<GivesWay>()->StandAt(place);
    return name;
  };
  auto gone = addName(), other = addName();
  other->SetPosition({});
  // With no delay, the first name is destroyed in the course of the one frame that follows, while
  // both claim the same place.
  other->Get<Widget>()->After(0, {other.Get(), [=] { Destroy(gone); }});
  World::Frame();
  // Nobody is left to give way to, so the name must stand exactly where it wants to.
  EXPECT_EQ(other->Position(), place);
}

TEST_F(Crowd, ATalkBeginsWithTheTwoAndEndsWithEverybody) {
  Do("level 60");
  auto lobby = core->GetSubSysMgr()->GetSubSys<LobbySys>();
  for (const char* npc : {"Npc_Guard", "Npc_Expedition", "Npc_Campaign"}) {
    lobby->OnToLobbySpecifiedNpc(npc, LobbySceneMgr::m_curIdx);
    Until("NewSysOpenTalkDialog");
    // Checked without a wait: the others have to be gone as the talk begins, not fade out during
    // it.
    EXPECT_EQ(CountSeen(), 2) << npc;
    Wait(1);
    Tap("NewSysOpenTalkDialog/Collider");
    // Here, too, there is no wait, so people must be back as soon as the talk is closed.
    EXPECT_GT(CountSeen(), 4) << npc;
    Wait(1);
  }
}

TEST_F(Crowd, WhoStandsBehindSomebodyHasNoNameThere) {
  Do("level 60");
  Do("family 800003");
  auto people = CommonBuildingsMgr::GetInstance();
  core->GetSubSysMgr()->GetSubSys<LobbySys>()->ToOtherLevel();
  Until("Npc_FamilyShop");
  for (const Ref<LobbyNpc>& person : LobbyNpc::AllRunning()) {
    // A little to the side and 1.2 behind the person, where the player's name would fall on him.
    people->SetLocalPlayerPosNoMove(person->Owner()->Position() + Vec3{0.3f, 0, -1.2f});
    Wait(0.8);
    EXPECT_EQ(WhomMyNameCovers(), "") << "behind " << person->Owner()->Name().String();
  }
}

}  // namespace
