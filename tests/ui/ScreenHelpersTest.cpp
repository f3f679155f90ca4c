// What every screen is made of: toasts and questions in a line, pools of cells, typed server events, and
// single instances.
#include "abi/PlayerRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "game/core/ServerHandlers.h"
#include "game/core/TheOne.h"
#include "game/native/events/SocialEvents.h"
#include "game/ui/CellPool.h"
#include "game/ui/Say.h"
#include "tests/Play.h"
#include "tests/native/NativeEvents.h"

namespace {

// HandleMessage and IsHasHandler both ask the same ServerHandlers table, so what is bound there
// with On decides which events this listener takes.
struct Listener : Shared, IEventHandler {
  bool HandleMessage(Ref<GameEvent> evt) override { return handlers.Handle(evt); }
  bool IsHasHandler(Ref<GameEvent> evt) override { return handlers.Has(evt); }
  void OnStamina(std::int64_t who, std::int32_t state) { heard = Str(who, " ", state); }
  void OnAnyStamina(std::int64_t who) { heard = Str(who); }

  ServerHandlers handlers;
  ::Text heard;
};

struct NameCell : Shared {
  explicit NameCell(Ref<GameObject> cell) : label(cell->Get<Label>()) {}
  void Show(::Text name) { label->SetText(name); }
  Ref<Label> label;
};

struct Window : Shared {
  void Destroy() { ++destroyed; }
  static inline int destroyed = 0;
};

}  // namespace

TEST_F(Play, ServerEventsArriveWithTheirParameters) {
  auto listener = New<Listener>();
  core->GetEventMgr()->RegisterHandler(EventMainType::FromServer, listener);
  listener->handlers.On(listener.Get(), ServerEvents::HandleReceievePowerCmd, &Listener::OnStamina);
  ServerEvents::HandleReceievePowerCmd(700001, 2);
  EXPECT_EQ(listener->heard, "700001 2");
  // Binds a second handler to an event that already has one. The table refuses that with an Error
  // until Clear() has emptied it.
  auto takeAnother = [&] {
    listener->handlers.On(listener.Get(), ServerEvents::HandleReceievePowerCmd, &Listener::OnAnyStamina);
  };
  EXPECT_THROW(takeAnother(), Error);
  listener->handlers.Clear();
  takeAnother();
  // Arrives without a new RegisterHandler: Clear() empties the listener's own table and leaves its
  // place with the event manager.
  ServerEvents::HandleReceievePowerCmd(700002, 2);
  EXPECT_EQ(listener->heard, "700002");
  core->GetEventMgr()->UnregisterHandler(listener);
}

TEST_F(Play, QuestionsAreAnsweredOnce) {
  int yes = 0, no = 0;
  auto listener = New<Listener>();
  auto ask = [&] { Ask("?", {listener.Get(), [&] { ++yes; }}, {listener.Get(), [&] { ++no; }}); };
  ask();
  Tap("Btn_Right");
  EXPECT_EQ(yes, 1);
  ask();
  Tap("Btn_Left");
  // Both counts in one number: 1 * 10 + 1 = 11, so each answer ran once and neither ran with the
  // other.
  EXPECT_EQ(yes * 10 + no, 11);
}

// Whoever taps on to another screen has done with it; one that comes right with a screen tells of that.
TEST_F(Play, AToastEndsWithItsScreen) {
  Toast("?");
  Tap("Button_Battle");
  Wait(0.3);
  EXPECT_FALSE(Shown("FlashDialog"));
  // The same toast again, but now the screen is opened from code and not by a touch, and the toast
  // must outlive the change.
  Toast("?");
  Open(ESubSys::BAG);
  Wait(0.3);
  EXPECT_TRUE(Shown("FlashDialog"));
}

TEST_F(Play, CellsAreKeptForTheNextTime) {
  auto list = GameObject::Create("List"), prefab = GameObject::Create("Cell");
  list->Add<Grid>();
  prefab->Add<Label>();
  CellPool<NameCell> cells(list, prefab);
  cells.Show(List<::Text>{"a", "b", "c"});
  auto first = cells[0];
  // From three cells to one: the first cell is filled anew, so the reference taken before now
  // reads "d", and the grid counts just the cells in use.
  cells.Show(List<::Text>{"d"});
  EXPECT_EQ(cells.Count(), 1);
  EXPECT_EQ(first->label->GetText(), "d");
  EXPECT_EQ(list->Get<Grid>()->GetChildList().Count(), 1);
  cells.Show(List<::Text>{"e", "f"});
  EXPECT_EQ(cells[0], first);
  EXPECT_EQ(list->Get<Grid>()->GetChildList().Count(), 2);
}

TEST_F(Play, TheOneIsGoneAtTheNextLogin) {
  auto before = TheOne<Window>();
  EXPECT_EQ(TheOne<Window>(), before);
  AtReLogin::Run();
  // The counter is static and isn't set back, so another test that destroys a Window in the same
  // run would upset this 1.
  EXPECT_EQ(Window::destroyed, 1);
  EXPECT_NE(TheOne<Window>(), before);
}
