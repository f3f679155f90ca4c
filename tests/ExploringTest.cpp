// What the player who tries everything knows of this game (app/Exploring.cpp): he finds what is planted.
#include "abi/PlayerRecords.h"
#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/play/Journey.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/GameEventMgr.h"
#include "game/ui/Windows.h"
#include "game/ui/pubmethod/Templates.h"
#include "tests/Play.h"

namespace {

// Plays short scripts under watch and returns the complaints that come of them. Found writes the
// script to a file in the test's home, plays it and sifts what was said on stderr; an empty result
// means that nothing was found. Each test first plays a sound state and expects silence, then
// plants one fault and looks for its complaint, so both a false alarm and a missed fault are
// noticed.
class Watched : public Play {
 protected:
  // What is found while the script is played.
  std::string Found(const char* script) {
    ::Text file = Paths::Home() + "/test.journey";
    Files::Write(file, Str("watch\n", script));
    // The capture must begin before the journey and be taken after it, since the complaints are
    // known only from stderr.
    testing::internal::CaptureStderr();
    PlayJourney(file, nullptr);
    std::string found, said = testing::internal::GetCapturedStderr();
    for (const ::Text& line : ::Text(said).Split("\n")) {
      if (!line.StartsWith("warning: ") && !line.StartsWith("info: ")) found += line.View();
    }
    return found;
  }
};

TEST_F(Watched, APriceIsToldBeforeItIsPaid) {
  Do("coin 50000");
  const char shop[] =
      "<window title=\"店\"><Label name=\"Label_Price\" at=\"0 80\"/><button name=\"Btn_Buy\" at=\"0 0\" "
      "text=\"購入\"/></window>";
  Ref<GameObject> root =
      Instantiate(ReadTree(ParseXml(shop, "Shop"), "Shop", LayerByName("UI")), core->GetUICameraGO());
  auto price = root->FindComponent<Label>("Label_Price");
  // A purchase of 7000 coins, whatever the label says. The 50000 coins given above are enough for
  // both taps.
  root->FindComponent<Button>("Btn_Buy")->clicks.Add({root.Get(), [=, this] {
                                                        core->player_->coin_ -= 7000;
                                                        price->SetText(price->GetText() + " ");
                                                      }});
  price->SetText("7000");
  EXPECT_EQ(Found("wait 1\ntap Btn_Buy"), "");
  // 700 is only the beginning of 7000, so a label that merely resembles the price must not count
  // as telling it.
  price->SetText("700");
  std::string found = Found("wait 1\ntap Btn_Buy");
  EXPECT_NE(found.find("a price that nobody told: 7000 ECostType_Coin"), std::string::npos) << found;
}

TEST_F(Watched, NothingHangsOverTheLogin) {
  EXPECT_EQ(Found("do kick 9\nuntil EnterGameBox 60\ntap EnterGameBox/Btn_EnterGame\nuntil LobbySystem 60"),
            "");
  struct Late : Shared, IEventHandler {
    bool HandleMessage(Ref<GameEvent> evt) override {
      // The dialog is opened just when the change leads to the login, so it appears after the
      // account has been left.
      if (evt->Para.As<Ref<ChangeSysPara>>()->m_targetSys == ESubSys::LOGIN) {
        PubMethod::OnScreen("PublicDialog/TipDialog")->SetActive(true);
      }
      return false;
    }
    bool IsHasHandler(Ref<GameEvent>) override { return false; }
  };
  auto late = New<Late>();
  // Registered only after the first run, which has to stay silent.
  core->GetEventMgr()->RegisterHandler(EventMainType::ChangeSysReal, late);
  std::string found = Found("do kick 9\nuntil EnterGameBox 60\nwait 1");
  EXPECT_NE(found.find("a window that outlived its account"), std::string::npos) << found;
}

// One that hides from the end of the visit, and comes back.
Ref<GameObject> returning;
TEST_F(Watched, NothingOutlivesItsScreen) {
  // A static object outlives the test, so its function reaches the dialog through the variable
  // outside and not through a local one.
  static const AtVisitEnd hide([] { returning->SetActive(false); });
  struct Later : Shared, IEventHandler {
    bool HandleMessage(Ref<GameEvent>) override {
      returning->SetActive(true);
      return false;
    }
    bool IsHasHandler(Ref<GameEvent>) override { return false; }
  };
  auto later = New<Later>();
  returning = PubMethod::OnScreen("PublicDialog/TipDialog");
  returning->SetActive(true);
  EXPECT_EQ(Found("wait 1"), "");
  core->GetEventMgr()->RegisterHandler(EventMainType::ChangeSysReal, later);
  // With a name of its own the dialog can be recognized in the complaint.
  returning->SetName("Returning");
  std::string found = Found("wait 1");
  EXPECT_NE(found.find("a window that outlives its screen: Returning"), std::string::npos) << found;
}

}  // namespace
