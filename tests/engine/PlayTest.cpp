// Playing in a player's place, by hand and by script.
#include "tests/OnScreen.h"

#include "engine/assets/Trees.h"
#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/play/Diary.h"
#include "engine/play/Journey.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextInput.h"

namespace {

// Names repeat on purpose: there is a Btn_Buy in the shop and one in the dialog, so a bare name
// has to be settled by what is shown. The dialog starts hidden, and its dark sprite covers the
// screen and takes touches without being a button. The nine rows of 60 need 540 in a window of
// 200, so the last ones begin out of sight.
const char page[] = R"(
<UICamera name="Camera">
  <Panel/>
  <object name="Shop">
    <Label name="Label_Coin" at="0 300" text="[ff0000]900[-] coins"/>
    <Sprite name="Btn_Buy" at="0 200" size="200 60"><BoxCollider2D/><Button/><Label name="Label" text="Buy"/></Sprite>
    <Sprite name="Input_Name" at="300 200" size="200 60"><BoxCollider2D/><TextInput value="曹操"/><Label name="Label"/></Sprite>
    <Panel name="Panel_Items" at="0 -100" clipSize="300 200">
      <ScrollView/>
      <Grid name="Rows" at="0 70" cellHeight="60" maxPerLine="1">
        <Sprite name="Item{i}" repeat="9" size="280 56">
          <BoxCollider2D/><DragScroll/><Button/><Label name="Label" text="item {i}"/>
        </Sprite>
      </Grid>
    </Panel>
  </object>
  <Panel name="Dialog" depth="100" active="false">
    <Sprite name="Sprite_Dark" size="1280 720"><BoxCollider2D/><Label name="Label" text="Really?"/></Sprite>
    <Sprite name="Btn_Buy" at="-200 0" size="200 60"><BoxCollider2D/><Button/><Label name="Label" text="Sure"/></Sprite>
    <object name="FlashDialog"><Label name="Label_Content" at="0 -300"/></object>
  </Panel>
</UICamera>)";

class Playing : public OnScreen {
 protected:
  Playing() {
    root = Instantiate(ReadTree(ParseXml(page, "page"), "page", LayerByName("UI")));
    dialog = root->Find("Dialog");
    World::Frame();
    for (const auto& button : root->All<Button>()) {
      // The handler writes the name of the button's object, not the text on it, so a test can tell
      // what was really clicked, whatever it aimed at.
      button->clicks.Add(
          {button.Get(), [this, button] { tapped += Str(button->Owner()->Name(), " ").String(); }});
    }
  }
  // Hands over the clicks and forgets them, so that each check sees only those since the last one.
  std::string Tapped() { return std::exchange(tapped, {}); }
  // What a line of a script answers.
  std::string ErrorOf(const std::function<void()>& call) {
    // Only an Error is turned into text; the empty answer means that the call went through.
    try {
      call();
    } catch (const Error& error) {
      return error.what();
    }
    return "";
  }

  Ref<GameObject> root, dialog;
  std::string tapped;
};

TEST_F(Playing, TouchesWhatLiesOnTop) {
  Tap("Btn_Buy");
  Tap("Shop/Label");  // a part of a button
  EXPECT_EQ(Tapped(), "Btn_Buy Btn_Buy ");
  dialog->SetActive(true);
  dialog->FindComponent<Button>("Btn_Buy")->clicks.Add({dialog.Get(), [this] { dialog->SetActive(false); }});
  EXPECT_EQ(Text("Btn_Buy"), "Sure");
  // The path leads to the shop's own button, but the dialog lies over it. The message has to name
  // what is in the way.
  EXPECT_NE(ErrorOf([&] { Tap("Shop/Btn_Buy"); }).find("Sprite_Dark takes the touch"), std::string::npos);
  EXPECT_NE(ErrorOf([&] { Tap("=Really?"); }), "");  // a background is no button of what stands on it
  // With = the target is found by the text it shows instead of by its name. The click runs the
  // handler added above, which hides the dialog, and the bare name then means the shop's button
  // again.
  Tap("=Sure");
  EXPECT_FALSE(Shown("Dialog"));
  EXPECT_EQ(Text("Btn_Buy"), "Buy");
}

TEST_F(Playing, DragsTypesAndHolds) {
  EXPECT_FALSE(Shown("Item8"));
  // Item0 starts at 70 in the panel and Item8 eight rows lower, at -410. Moved up by 400 they are
  // at 470 and -10, and the window reaches from -100 to 100.
  Drag("Panel_Items", {0, 400});
  EXPECT_TRUE(Shown("Item8"));
  EXPECT_FALSE(Shown("Item0"));
  EXPECT_EQ(Tapped(), "");  // a drag is no click
  Tap("Item8");
  EXPECT_EQ(Tapped(), "Item8 ");

  // Replaces the name that the field held before, rather than adding to it.
  Type("Input_Name", "趙雲");
  EXPECT_EQ(Text("Input_Name"), "趙雲");
  Key("ESCAPE");
  EXPECT_EQ(TextInput::Focused(), nullptr);

  double start = Clock::GameTime();
  Hold("Btn_Buy", 2);
  EXPECT_NEAR(Clock::GameTime() - start, 2, 0.2);
}

TEST_F(Playing, SeesWhatAPlayerSees) {
  EXPECT_EQ(Text("Label_Coin"), "900 coins");
  // Reading something that is not there gives no text; it does not throw as a tap would.
  EXPECT_TRUE(Text("Nothing").IsNone());
  dialog->SetActive(true);
  Ref<Label> toast = dialog->FindComponent<Label>("Label_Content");
  // A text that stays the same is one message. The same text after an empty one is a new message,
  // which is why "two" counts twice. The wait lets frames run, so that each text is there to be
  // seen.
  for (const char* text : {"one", "one", "two", "", "two"}) {
    toast->SetText(text);
    Wait(0.1);
  }
  EXPECT_EQ(Join(Toasts(), ","), "one,two,two");
  // Reading the messages also clears them.
  EXPECT_EQ(Toasts().Count(), 0);
  // The dialog is still active, but what is fully transparent does not count as shown.
  dialog->Get<Panel>()->SetAlpha(0);
  EXPECT_FALSE(Shown("Dialog"));
}

// Runs scripts as a player of the page would, through a file in the home folder that is written
// anew each time. The type is spelled ::Text here, because a plain Text means the inherited
// function that reads what an object shows.
class Scripts : public Playing {
 protected:
  // What the script says when it fails, or "".
  std::string Play(const char* script) {
    ::Text file = Paths::Home() + "/test.journey";
    Files::Write(file, script);
    testing::internal::CaptureStderr();
    bool held = PlayJourney(file, Paths::Home() + "/pictures");
    std::string said = testing::internal::GetCapturedStderr();
    // The result and the message have to agree: a script that held says nothing on stderr, and one
    // that failed must say why.
    EXPECT_EQ(held, said.empty());
    return said;
  }
};

TEST_F(Scripts, HoldLineByLine) {
  ::Text done;
  // Takes the script's do lines without the word itself, so "do own 30013 6" arrives as "own 30013
  // 6".
  Player::OnDo([&](const ::Text& command) {
    done = command;
    Diary::Note(command.StartsWith("own") ? command : command + ": unknown");
  });
  // Names may be quoted, a text may contain spaces, and * stands for any characters, so 9*coi*
  // fits "900 coins". The half second of holding ends in a click as well, hence two for Btn_Buy
  // below.
  EXPECT_EQ(Play("# A comment, and an empty line.\n\n"
                 "until Shop 3\ntap Btn_Buy\nhold Btn_Buy 0.5\ndrag Panel_Items 0 400\ntap Item8\n"
                 "type \"Input_Name\" Lü Bu\nexpect Input_Name Lü Bu\nexpect Label_Coin 9*coi*\n"
                 "key escape\ngone Dialog\ndo own 30013 6\npicture shop\n"),
            "");
  EXPECT_EQ(Tapped(), "Btn_Buy Btn_Buy Item8 ");
  EXPECT_EQ(done, "own 30013 6");

  // The second line fails on purpose, as the page has no such button. The report must then give
  // the line in both files, the one that failed and the one that called it, together with what the
  // diary noted.
  Files::Write(Paths::Home() + "/buy.steps", "tap Btn_Buy\ntap Btn_Sell\n");
  Diary::Note("own 30013 6: refused");
  std::string said = Play("play buy.steps");
  EXPECT_EQ(Tapped(), "Btn_Buy ");
  for (const char* part : {"test.journey:1: play", "buy.steps:2: tap Btn_Sell", "own 30013 6: refused"}) {
    EXPECT_NE(said.find(part), std::string::npos) << part << "\n" << said;
  }
  EXPECT_TRUE(Files::Exists(Paths::Home() + "/pictures/shop.png"));
}

TEST_F(Scripts, FilmWhatTheNextLinesDo) {
  EXPECT_EQ(Play("film touch 0.5\ntap Btn_Buy\n"), "");  // goes on after the last line
  // Half a second at 30 pictures a second is 15, and the bounds leave room for one more. The tap
  // alone is over sooner, so the film has to keep the script running until its time is up.
  EXPECT_TRUE(Files::Exists(Paths::Home() + "/pictures/touch_0015.png"));
  EXPECT_FALSE(Files::Exists(Paths::Home() + "/pictures/touch_0017.png"));
}

TEST_F(Scripts, TellWhichLineFailedAndWhatWasThere) {
  std::string said = Play("tap Btn_Buy\nexpect Label_Coin 1000*\ntap Btn_Buy\n");
  // The third line is not played once the second has failed, so there is one click and not two.
  EXPECT_EQ(Tapped(), "Btn_Buy ");
  for (const char* part :
       {"test.journey:2: expect Label_Coin 1000*\n", "reads \"900 coins\"", "Btn_Buy/Label \"Buy\""}) {
    EXPECT_NE(said.find(part), std::string::npos) << part << "\n" << said;
  }
  // Some of these are unknown or malformed lines, with a word missing, left over or not a number;
  // others are well formed but ask for what does not hold, like a Shop that should be gone. Both
  // kinds must fail with a message.
  for (const char* wrong :
       {"tap Btn_Sell", "until Dialog 1", "gone Shop 1", "jump", "tap", "tap Btn_Buy twice", "hear Silence",
        "play nothing", "key F99", "type Btn_Buy x", "drag Btn_Buy 3", "hold Btn_Buy long", "do it"}) {
    EXPECT_NE(Play(wrong), "") << wrong;
  }
  // This comes last, as no script can be played in this world afterwards.
  World::Quit();
  World::Frame();
  EXPECT_NE(Play("tap Btn_Buy").find("has ended"), std::string::npos);
}

TEST_F(Scripts, WriteDownWhatChangedAsFarAsTheyCome) {
  // Gives the tap a visible effect apart from the click itself, so that there is a change to write
  // down.
  root->FindComponent<Button>("Btn_Buy")->clicks.Add(
      {root.Get(), [this] { root->FindComponent<Sprite>("Item0")->SetSpriteName("sold"); }});
  ::Text file = Paths::Home() + "/test.journey", record = Paths::Home() + "/test.record";
  Files::Write(file, "wait 0.1\ntap Btn_Buy\ntap Btn_Sell\ntap Btn_Buy\n");
  testing::internal::CaptureStderr();
  // No folder for pictures is given. The third line fails, yet the record of the lines before it
  // must still be written.
  EXPECT_FALSE(PlayJourney(file, nullptr, record));
  testing::internal::GetCapturedStderr();
  // Under each line stands what it changed, indented like the objects' tree. The record ends with
  // the tap that held: the failed line and the one after it leave nothing.
  std::string text = Files::Read(record).String(),
              change = "\ntap Btn_Buy\n  Shop\n    Item0 item 0\n      Item0 sold\n";
  EXPECT_TRUE(text.starts_with("wait 0.1\n") && text.ends_with(change)) << text;
  std::string used = Files::Read(record + ".used").String();
  // The numbers of repeated objects are dropped here, so the items share the one name Shop/Item.
  for (const char* line : {"shown Shop/Item\n", "shown Shop/Btn_Buy\n", "touched Shop/Btn_Buy\n"}) {
    EXPECT_NE(used.find(line), std::string::npos) << line << used;
  }
}

}  // namespace
