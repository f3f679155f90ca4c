// The player who tries everything, and what he complains about.
#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/play/Diary.h"
#include "engine/play/Explorer.h"
#include "engine/play/Journey.h"
#include "engine/play/Touchable.h"
#include "engine/play/Watcher.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "tests/OnScreen.h"

namespace {

// Each test puts up a screen with Show and runs a script over it with Play. What was found comes
// back as text, so an empty answer means that nothing was complained about.
class Exploring : public OnScreen {
 protected:
  // What these three know is held outside the fixture and would outlast a test. Letters names a
  // screen to the Watcher and a later test hands the Explorer a script, so all of it is set anew
  // here.
  Exploring() {
    Touchable::Know({"Button", "Toggle"});
    Explorer::Know(nullptr, nullptr);
    Watcher::Know("", "", {});
  }

  // Replaces the screen of an earlier call, so that one test can go through many. The given markup
  // lands inside the object Shop, which is why complaints begin with "Shop: ".
  void Show(const std::string& screen) {
    Destroy(root);
    std::string page =
        "<UICamera name=\"Camera\"><Panel/><object name=\"Shop\">" + screen + "</object></UICamera>";
    root = Instantiate(ReadTree(ParseXml(page, "page"), "page", LayerByName("UI")));
    Wait(0.1);
  }
  // What the script complains about, or "".
  std::string Play(const char* script) {
    ::Text file = Paths::Home() + "/test.journey";
    Files::Write(file, script);
    // Has to stand right before the journey and be ended after it, since googletest allows only
    // one capture of stderr at a time.
    testing::internal::CaptureStderr();
    // Findings are written into this folder as well; the last test reads one back from there.
    PlayJourney(file, Paths::Home() + "/pictures");
    return testing::internal::GetCapturedStderr();
  }

  Ref<GameObject> root;
};

TEST_F(Exploring, FindsWhatNobodyShouldMeet) {
  const std::string button = "<Sprite name=\"Btn_Buy\" size=\"200 60\"><BoxCollider2D/><Button/></Sprite>";
  // An empty found means that the screen must pass in silence. Several cases come with a near
  // miss: "nan%" is found but "nana" is not, and a text over another is fine once a sprite lies
  // between them in depth. Letters of size 20 at scale 0.5 make the 10 pixels complained about.
  // List, at 400 by 400, hides the whole button, while Box is shifted by 90 and leaves a part of
  // it free.
  const struct {
    std::string screen;
    const char* found;
  } cases[] = {
      {"<Label name=\"A\" text=\"Fine\"/><Label name=\"B\" at=\"0 40\" text=\"Fine, too\"/>", ""},
      {"<Label name=\"A\" text=\"Costs {0} coins\"/>", "Shop: A: an unfinished text"},
      {"<Label name=\"A\" text=\"Property_Attack\"/>", "an unfinished text"},
      {"<Label name=\"A\" text=\"nan%\"/>", "an unfinished text"},
      {"<Label name=\"A\" text=\"Player nana\"/>", ""},
      {"<Label name=\"A\" text=\"One\"/><Label name=\"B\" at=\"4 4\" text=\"Two\"/>", "a text over another"},
      {"<Label name=\"A\" text=\"One\"/><Sprite name=\"Sprite_Bg\" size=\"300 90\" depth=\"1\"/>"
       "<Label name=\"B\" at=\"4 4\" depth=\"2\" text=\"Two\"/>",
       ""},
      {"<Label name=\"A\" fontSize=\"20\" scale=\"0.5\" text=\"Tiny\"/>", "letters of 10 pixels"},
      {"<Sprite name=\"Sprite_Bg\" sprite=\"Row\" size=\"300 90\"/><Label name=\"A\" depth=\"1\" "
       "fontSize=\"20\" "
       "color=\"6a7290\" text=\"Hardly there\"/>",
       "faint letters"},
      {"<Label name=\"A\" size=\"60 30\" overflow=\"Cut\" text=\"More than there is room for\"/>", "cut off"},
      {"<Label name=\"A\" at=\"630 0\" text=\"Beyond the edge\"/>", "cut off"},
      {button, "Shop: Btn_Buy: a button that does nothing"},
      {button +
           "<object name=\"List\" at=\"0 0\"><BoxCollider2D size=\"400 400\"/><Widget depth=\"5\"/></object>",
       "a button that can't be touched: List takes the touch"},
      {button +
           "<object name=\"Box\" at=\"90 0\"><BoxCollider2D size=\"200 90\"/><Widget depth=\"5\"/></object>",
       "a button that is half covered: Box takes the touch"},
  };
  for (auto& [screen, found] : cases) {
    Show(screen);
    // That a button does nothing shows only when it is tapped, so the bare button gets a script of
    // its own. The covered ones are other strings and are just watched.
    std::string said = Play(screen == button ? "watch\ntap Btn_Buy\n" : "watch\nwait 0.2\n");
    // Both checks are needed: an empty text is found in everything, so the second one alone would
    // pass a complaint about a screen that is fine.
    EXPECT_EQ(said.empty(), !*found) << screen << "\n" << said;
    EXPECT_NE(said.find(found), std::string::npos) << screen << "\n" << said;
  }
}

// A shop with a letter box over it, which opens and closes; the dot on its button promises something.
class Letters : public Exploring {
 protected:
  // Runs after the constructor of Exploring, so the name given here replaces the empty one set
  // there.
  Letters() {
    Watcher::Know("Shop", "", {});
    Show(
        "<button name=\"Btn_Mail\" text=\"Mail\"><dot name=\"Dot\" at=\"90 20\"/></button>"
        "<Label name=\"Label_Read\" at=\"0 200\"/>");
    const char window[] = "<window title=\"Letters\"><button name=\"Btn_Read\" text=\"Read\"/></window>";
    // The window hangs below root, so the tests can reach its buttons through root as well.
    Ref<GameObject> mail = Instantiate(ReadTree(ParseXml(window, "Mail"), "Mail", LayerByName("UI")), root);
    mail->SetActive(false);
    On(root->Find("Btn_Mail"), [mail] { mail->SetActive(true); });
    // The markup above names no Btn_Close; it comes with the window itself. It is looked up while
    // the window is inactive, so Find has to see inactive objects too.
    On(mail->Find("Btn_Close"), [this, mail] {
      mail->SetActive(false);
      leaves();
    });
  }
  // Adds to the clicks that are there and replaces none. A test that wants another behaviour has
  // to clear them first.
  static void On(const Ref<GameObject>& button, std::function<void()> click) {
    button->Get<Button>()->clicks.Add({button.Get(), std::move(click)});
  }
  // Opens and closes the letter box that many times in one journey: Visit(20) makes 40 taps. The
  // count must not be negative, as the loop ends only at zero.
  std::string Visit(int times) {
    std::string script = "watch\n";
    while (times--) script += "tap Btn_Mail\ntap Btn_Close\n";
    return Play(script.c_str());
  }

  // Runs at each closing, after the window is hidden. The click looks it up through the fixture
  // when it happens, so a test can replace it at any time.
  std::function<void()> leaves = [] {};
};

TEST_F(Letters, ADotThatStaysLeadsToNothing) {
  EXPECT_NE(Visit(1).find("Shop: Btn_Mail: a red dot that leads to nothing"), std::string::npos);
  // Now closing the box puts out the dot, and the same visit has nothing to complain about.
  leaves = [this] { root->Find("Dot")->SetActive(false); };
  EXPECT_EQ(Visit(1), "");
}

TEST_F(Letters, WhatIsLeftBehindIsNoticed) {
  // The dot would be a finding of its own and spoil the silence expected next.
  root->Find("Dot")->SetActive(false);
  EXPECT_EQ(Visit(20), "");
  // Each closing now leaves one more widget below root, 20 in the whole journey. The 20 rounds
  // before show that coming and going alone doesn't count as growth.
  leaves = [this] { GameObject::Create("Stamp", root)->Add<Widget>(); };
  EXPECT_NE(Visit(20).find("more from round to round"), std::string::npos);
}

TEST_F(Letters, AScreenWithoutAWayOutIsNoticed) {
  root->FindComponent<Button>("Btn_Close")->clicks.Clear();
  int read = 0;
  // The button still changes something that can be seen, so it isn't idle; it just no longer
  // closes the window.
  On(root->Find("Btn_Close"), [&] { root->FindComponent<Label>("Label_Read")->SetText(ToText(++read)); });
  EXPECT_NE(Play("explore 400 1").find("nothing leads out of here"), std::string::npos);
  // There is no Show in between, so the second journey starts from the screen that the first one
  // left.
  for (const char* button : {"Btn_Close", "Btn_Read"}) root->Find(button)->SetActive(false);
  EXPECT_NE(Play("explore 60 1").find("nothing can be touched any more"), std::string::npos);
}

TEST_F(Exploring, WhatIsOtherwiseWhenOneComesBackIsNoticed) {
  Show(
      "<Label name=\"Label_Left\" at=\"0 200\" text=\"9 left\"/><Label name=\"Label_Bought\" at=\"0 100\"/>"
      "<button name=\"Btn_Buy\" text=\"Buy\"/><button name=\"Btn_Again\" at=\"0 -200\" text=\"Again\"/>");
  // This script is how one comes back here: Btn_Again writes Label_Left afresh from the count, as
  // a screen that is opened anew would.
  Explorer::Know(nullptr, nullptr, [] { return ::Text("tap Btn_Again"); });
  int bought = 0;
  auto write = [&](const char* label, int number, const char* what) {
    root->FindComponent<Label>(label)->SetText(Str(number, what));
  };
  auto on = [&](const char* button, std::function<void()> click) {
    root->FindComponent<Button>(button)->clicks.Add({root.Get(), std::move(click)});
  };
  // The click holds this by reference, so turning it off later changes what Btn_Buy does without
  // adding another click.
  bool isFollowed = true;
  on("Btn_Buy", [&] {
    write("Label_Bought", ++bought, " bought");
    if (isFollowed) write("Label_Left", 9 - bought, " left");
  });
  on("Btn_Again", [&] { write("Label_Left", 9 - bought, " left"); });
  EXPECT_EQ(Play("explore 60 1").find("when one comes back"), std::string::npos);
  // From now on a purchase leaves the old number standing. With none bought before, buying one
  // would keep "9 left" until Btn_Again turns it into "8 left", and that difference is what must
  // be found.
  isFollowed = false;
  std::string said = Play("explore 60 1");
  EXPECT_NE(said.find("Label_Left"), std::string::npos) << said;
  EXPECT_NE(said.find("otherwise when one comes back"), std::string::npos) << said;
}

TEST_F(Exploring, PlaysTheSameGameWithTheSameSeed) {
  // Nine buttons in a row, from 0*130-520 = -520 to 8*130-520 = 520, each 120 wide, so that 10
  // stay free between neighbours.
  Show(
      "<Sprite name=\"Btn_{i}\" repeat=\"9\" at=\"{i*130-520} 0\" size=\"120 "
      "60\"><BoxCollider2D/><Button/></Sprite>"
      "<Label name=\"Label_Touched\" at=\"0 200\"/>");
  std::string touched;
  for (const auto& button : root->All<Button>()) {
    button->clicks.Add({button.Get(), [&, name = button->Owner()->Name()] {
                          touched += Str(name.Sub(4), " ").String();
                          root->FindComponent<Label>("Label_Touched")->SetText(touched);
                          // A touch adds a digit and a space, so 20 characters are reached exactly
                          // once in a run, at the tenth touch.
                          if (touched.size() == 20) Diary::Note("buy 3: unknown");
                        }});
  }
  // Clears the record and the label, because runs can only be compared when they start from the
  // same screen.
  auto explore = [&](const char* script) {
    touched.clear();
    root->FindComponent<Label>("Label_Touched")->SetText("");
    return Play(script);
  };
  std::string said = explore("explore 40 7"), first = touched;
  for (const char* name : {"0", "4", "8"}) EXPECT_NE(first.find(name), std::string::npos) << first;
  EXPECT_NE(said.find("FOUND buy: a command that nobody knows"), std::string::npos) << said;
  explore("explore 40 7");
  // 60 characters are the first 30 touches.
  EXPECT_EQ(touched.substr(0, 60), first.substr(0, 60));
  explore("explore 40 8");
  EXPECT_NE(touched.substr(0, 60), first.substr(0, 60));

  // What was found can be played again.
  std::string script = Files::Read(Paths::Home() + "/pictures/finding_1.journey").String();
  // The replay starts with an empty record too, so it has to make ten touches again before the
  // note is written.
  EXPECT_NE(explore(script.c_str()).find("buy: a command that nobody knows"), std::string::npos) << script;
}

}  // namespace
