/*
 * Gives a welfare page its life on the screen, and keeps the tabs that lead to the pages. Enter
 * builds the tree once and afterwards only shows it again; Hide keeps it, while Close destroys it,
 * so the next Enter builds anew. A component on the tree calls ShowTime as the seconds pass.
 */
#include "game/activities/hub/WelfarePage.h"

#include <algorithm>

#include "abi/ActivityRecords.h"
#include "engine/ui/Label.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/ui/Countdown.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

class SecondHand : public Component {
 public:
  void OnFrame() override {
    if (m_second.Passes()) passes();
  }
  Listeners<> passes;

 protected:
  void DropReferences() override { passes = nullptr; }

 private:
  EachSecond m_second;
};

std::vector<WelfareTab>& Tabs() {
  // Made at first use, since tabs are statics of several files with no fixed order between them.
  // It is never deleted, so it outlasts them at exit.
  static auto* tabs = new std::vector<WelfareTab>;
  return *tabs;
}

}  // namespace

void WelfarePage::Enter(ActivityType type) {
  m_type = type;
  if (!m_root) {
    m_root = PubMethod::OnScreen(m_tree);
    if (!m_root) return;
    m_root->Add<SecondHand>()->passes = {this, [this] { ShowTime(); }};
    Build();
  }
  m_root->SetActive(true);
  Follow(m_root, {this, &WelfarePage::Draw});
  if (m_root) ShowTime();
}

void WelfarePage::Hide() {
  if (m_root) m_root->SetActive(false);
}

void WelfarePage::Close() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

void WelfarePage::Destroy() {
  Close();
  ServerListener::Destroy();
}

void WelfarePage::ShowIndexTexts(const char* title, const char* description) {
  auto row = WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(m_type);
  if (!row) return;
  Widgets::SetText(m_root, title, row->title_);
  Widgets::SetText(m_root, description, row->description_);
}

WelfareTab::WelfareTab(Types types, std::function<Ref<WelfarePage>()> page, Tells tells)
    : types(std::move(types)), page(std::move(page)), tells(tells) {
  Tabs().push_back(*this);
}

const std::vector<WelfareTab>& WelfareTab::All() {
  return Tabs();
}

// Gives null when no tab has the type. The pointer leads into the vector, so it holds only until
// another tab is added.
const WelfareTab* WelfareTab::Of(int type) {
  for (const WelfareTab& tab : Tabs()) {
    if (std::find(tab.types.begin(), tab.types.end(), type) != tab.types.end()) return &tab;
  }
  return nullptr;
}
