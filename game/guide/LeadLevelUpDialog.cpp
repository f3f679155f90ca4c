/*
 * Presents a rise in level in a single window that replaces any earlier one. Showing it starts the
 * lessons of the levels gained, keeps the data in told, writes the numbers into the labels and
 * adds entries from the config table. A press on the background closes it after a minimum time;
 * then the caller's callback runs, the changes are told and the guide is checked again. RiseTo and
 * SetWaiting look at the same shared window reference and have no effect without a window.
 */
#include "game/guide/LeadLevelUpDialog.h"

#include "engine/draw/Material.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/guide/AutoGuideOpenConfig.h"
#include "game/guide/GuideSys.h"
#include "game/guide/LeadLevelUpConfigMap.h"
#include "game/native/config/PlayerData.h"
#include "game/resources/GameResourceMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr int mostNews = 3;

// Allocated once and not deleted, so no destructor of this reference runs when the program ends.
Ref<GameObject>& ShownAdvice() {
  static auto* window = new Ref<GameObject>();
  return *window;
}
// Has a meaning only while the window exists, which is why RiseTo tests the window before it reads
// this.
LeadLevelUpDialogData told;  // by it

// A lesson may begin with a level.
void StartLessons(int before, int now) {
  auto lessons = VNLocalDataManager::GetLocalDataMap<AutoGuideOpenConfig>();
  // The old level is left out and the new one included: a rise from 4 to 6 asks for levels 5 and
  // 6. Without the table the loop doesn't run.
  for (int level = before + 1; lessons && level <= now; ++level) {
    int lesson = lessons->GetAutoGuideId(level);
    // -1 stands for a level without a lesson.
    if (lesson != -1) GuideSys::SetAutoGuideId(lesson);
  }
}

void ShowNews(const Ref<GameObject>& grid, const Ref<LeadLevelUpConfigData>& news) {
  auto box = PubMethod::GetInstanceGObyPath("LeadLevelUpDialog/NextLevelOpenBox", grid);
  auto icon = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(news->Icon);
  box->FindComponent<TextureWidget>("Texture_Icon")->SetMaterial(icon);
  Widgets::SetText(box, "Label_Title", news->Title);
  Widgets::SetText(box, "Label_Content", news->Content);
  Widgets::SetText(box, "Label_Content1", news->Content1);
}

// The window grows with what it has to tell.
void ShowAllNews(const Ref<GameObject>& window, int before, int now) {
  constexpr float infoRise = 35;
  auto table = VNLocalDataManager::GetLocalDataMap<LeadLevelUpConfigMap>();
  if (!table) return;
  auto news = table->GetLevelData(before + 1, now, true);
  // Limits both the entries made and the growth of the window below, so the two stay in step.
  int count = std::min(news.Count(), mostNews);
  auto grid = window->FindComponent<Grid>("Grid_NextOpen");
  for (int i = 0; i < count; ++i) ShowNews(grid->Owner(), news[i]);
  grid->Reposition();
  auto info = window->Find("Info");
  // Two entries raise the block by 70. This and the new height add to the present values, so the
  // function may run only once for each window made.
  info->SetLocalPosition(info->LocalPosition() + Vec3{0, infoRise * static_cast<float>(count), 0});
  auto back = window->FindComponent<Widget>("Sprite_Bg");
  // The cell height loses its fraction before it is multiplied: two cells of 90.5 add 180.
  back->SetHeight(back->GetHeight() + count * static_cast<int>(grid->GetCellHeight()));
}

void Write(const Ref<GameObject>& window, const LeadLevelUpDialogData& data) {
  const std::pair<const char*, int> numbers[] = {{"Label_PreLeadLevel", data.PreLeadLevel},
                                                 {"Label_CurLeadLevel", data.CurLeadLevel},
                                                 {"Label_PrePower", data.PrePower},
                                                 {"Label_CurPower", data.CurPower},
                                                 {"Label_PreHeroMaxLevel", data.PreHeroMaxLevel},
                                                 {"Label_CurHeroMaxLevel", data.CurHeroMaxLevel},
                                                 {"Label_PreHpMax", data.PreHpMax},
                                                 {"Label_CurHpMax", data.CurHpMax}};
  for (auto [label, number] : numbers) Widgets::SetText(window, label, ToText(number));
}

}  // namespace

void LeadLevelUpDialog::ShowLeadLevelUpDialog(const LeadLevelUpDialogData& data, Callback<> closed) {
  constexpr double shownAtLeast = 2;  // seconds
  PubMethod::PlaySound(AudioType::LevelUp);
  StartLessons(data.PreLeadLevel, data.CurLeadLevel);
  Destroy(ShownAdvice());
  auto window = ShownAdvice() = PubMethod::OnScreen("LeadLevelUpDialog/LeadLevelupDialog");
  // Without a window the caller goes on at once. The lessons have been started by then, but told
  // still holds the earlier rise.
  if (!window) return closed();
  told = data;
  Write(window, data);
  ShowAllNews(window, data.PreLeadLevel, data.CurLeadLevel);
  auto close = [=, since = Clock::UnscaledTime(), window = window.Get()] {
    // Unscaled time keeps the wait the same when the game runs slower or stands still. For a
    // window shown at 10.0, presses up to and including 12.0 are ignored.
    if (Clock::UnscaledTime() <= since + shownAtLeast) return;
    window->Destroy();
    // Runs after the window is gone and before the guide is checked, so the guide sees whatever
    // the caller has set up here.
    closed();
    Changes::Tell();  // the town presents what has opened
    GuideSys::ReCheckGuide();
  };
  VNCommonFunc::AddBtnMsg(window, "Btn_CloseBg", {window.Get(), close});
}

std::optional<LeadLevelUpDialogData> LeadLevelUpDialog::RiseTo(int level) {
  // After a rise from 4 to 5, asking for 5 gives that rise back, so a caller going on to 6 can
  // show one from 4 to 6.
  if (!ShownAdvice() || told.CurLeadLevel != level) return std::nullopt;
  return told;
}

void LeadLevelUpDialog::SetWaiting(bool waits) {
  if (ShownAdvice()) ShownAdvice()->SetActive(!waits);
}
