// The player who tries everything, and what he complains about.
#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/play/Diary.h"
#include "engine/play/Journey.h"
#include "engine/play/Touchable.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "tests/OnScreen.h"

namespace {

class Exploring : public OnScreen {
 protected:
  Exploring() { Touchable::Know({"Button", "Toggle"}); }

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
    testing::internal::CaptureStderr();
    PlayJourney(file, Paths::Home() + "/pictures");
    return testing::internal::GetCapturedStderr();
  }

  Ref<GameObject> root;
};

TEST_F(Exploring, FindsWhatNobodyShouldMeet) {
  const std::string button = "<Sprite name=\"Btn_Buy\" size=\"200 60\"><BoxCollider2D/><Button/></Sprite>";
  const struct {
    std::string screen;
    const char* found;
  } cases[] = {
      {"<Label name=\"A\" text=\"Fine\"/><Label name=\"B\" at=\"0 40\" text=\"Fine, too\"/>", ""},
      {"<Label name=\"A\" text=\"Costs {0} coins\"/>", "Shop: A: an unfinished text"},
      {"<Label name=\"A\" text=\"Property_Attack\"/>", "an unfinished text"},
      {"<Label name=\"A\" text=\"One\"/><Label name=\"B\" at=\"4 4\" text=\"Two\"/>", "a text over another"},
      {"<Label name=\"A\" text=\"One\"/><Sprite name=\"Sprite_Bg\" size=\"300 90\" depth=\"1\"/>"
       "<Label name=\"B\" at=\"4 4\" depth=\"2\" text=\"Two\"/>",
       ""},
      {"<Label name=\"A\" fontSize=\"20\" scale=\"0.5\" text=\"Tiny\"/>", "letters of 10 pixels"},
      {"<Label name=\"A\" size=\"60 30\" overflow=\"Cut\" text=\"More than there is room for\"/>", "cut off"},
      {"<Label name=\"A\" at=\"630 0\" text=\"Beyond the edge\"/>", "cut off"},
      {button, "Shop: Btn_Buy: a button that does nothing"},
      {button +
           "<object name=\"List\" at=\"0 0\"><BoxCollider2D size=\"400 400\"/><Widget depth=\"5\"/></object>",
       "a button that can't be touched: List takes the touch"},
  };
  for (auto& [screen, found] : cases) {
    Show(screen);
    std::string said = Play(screen == button ? "watch\ntap Btn_Buy\n" : "watch\nwait 0.2\n");
    EXPECT_EQ(said.empty(), !*found) << screen << "\n" << said;
    EXPECT_NE(said.find(found), std::string::npos) << screen << "\n" << said;
  }
}

TEST_F(Exploring, PlaysTheSameGameWithTheSameSeed) {
  Show(
      "<Sprite name=\"Btn_{i}\" repeat=\"9\" at=\"{i*130-520} 0\" size=\"120 "
      "60\"><BoxCollider2D/><Button/></Sprite>"
      "<Label name=\"Label_Touched\" at=\"0 200\"/>");
  std::string touched;
  for (const auto& button : root->All<Button>()) {
    button->clicks.Add({button.Get(), [&, name = button->Owner()->Name()] {
                          touched += Str(name.Sub(4), " ").String();
                          root->FindComponent<Label>("Label_Touched")->SetText(touched);
                          if (touched.size() == 20) Diary::Note("buy 3: unknown");
                        }});
  }
  auto explore = [&](const char* script) {
    touched.clear();
    root->FindComponent<Label>("Label_Touched")->SetText("");
    return Play(script);
  };
  std::string said = explore("explore 40 7"), first = touched;
  for (const char* name : {"0", "4", "8"}) EXPECT_NE(first.find(name), std::string::npos) << first;
  EXPECT_NE(said.find("FOUND buy: a command that nobody knows"), std::string::npos) << said;
  explore("explore 40 7");
  EXPECT_EQ(touched.substr(0, 60), first.substr(0, 60));
  explore("explore 40 8");
  EXPECT_NE(touched.substr(0, 60), first.substr(0, 60));

  // What was found can be played again.
  std::string script = Files::Read(Paths::Home() + "/pictures/finding_1.journey").String();
  EXPECT_NE(explore(script.c_str()).find("buy: a command that nobody knows"), std::string::npos) << script;
}

}  // namespace
