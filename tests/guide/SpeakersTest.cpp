// Those who speak in the story, beside its lines.
#include <set>

#include "engine/device/Files.h"
#include "engine/device/Paths.h"
#include "engine/draw/Picture.h"
#include "engine/stage/Stage.h"
#include "engine/ui/Sprite.h"
#include "game/guide/DialogMgr.h"
#include "game/guide/DialogUIMgr.h"
#include "tests/Play.h"

namespace {

class Talk : public Shared, public IDialogCallBack {
 public:
  void OnDialogFinish() override { isOver = true; }
  bool isOver = false;
};

// Before nothing but black whatever is seen at an edge has left the picture.
bool LeavesThePicture(Picture& screen) {
  constexpr int aboveTheWords = 190, dark = 40;
  auto isSeen = [&](int x, int y) {
    Pixel pixel = screen.GetPixel(x, y);
    return pixel.r + pixel.g + pixel.b > dark;
  };
  for (int y = aboveTheWords; y < screen.GetHeight(); ++y) {
    if (isSeen(0, y) || isSeen(screen.GetWidth() - 1, y)) return true;
  }
  return false;
}

}  // namespace

TEST_F(Play, WhoSpeaksStandsWhollyInThePicture) {
  std::set<std::string> dialogues, seen;
  for (const ::Text& row : Files::ReadLines(Str(Paths::Packaged(), "/clientdata/DialogEditor.csv")))
    dialogues.insert(row.Split(",")[0].String());
  for (const std::string& dialogue : dialogues) {
    auto end = New<Talk>();
    auto talk = New<DialogMgr>();
    auto panel = New<DialogUIMgr>(core->GetUICameraGO(), Callback<>(talk, &DialogMgr::OnCurDialogFinished));
    talk->SetDialogUI(panel, end);
    talk->SetDialog(dialogue.c_str());
    auto behind = core->GetUICameraGO()->Find("PlotDialog")->FindComponent<Sprite>("BlackSprite");
    behind->SetSpriteName("white");
    for (; panel->GetEnable() && !end->isOver; talk->OnCurDialogFinished()) {
      std::string who = Text("PlotDialog/Label_Name").String();
      if (!seen.insert(who + (Shown("LeftHeroIcon") ? " at the left" : " at the right")).second) continue;
      behind->SetAlpha(1);
      Wait(0.5);
      EXPECT_FALSE(LeavesThePicture(*Stage::Paint())) << who << " in " << dialogue;
    }
    talk->FinishDialog();
    panel->Uninitiate();
  }
  EXPECT_GT(seen.size(), 50u);
}
