/*
 * Switches one frame between the expedition's dialogs. SetContent drops a content of another type,
 * then ShowContent builds or refills the one asked for and sets title, buttons and tabs around it.
 * Frame and content are both made on first need, but Hide destroys the content and keeps the
 * frame. Presses on the frame's own buttons go to the callback, which decides what comes next.
 */
#include "game/pve/expedition/ExpeditionBlackStyleUI.h"

#include "abi/ActivityEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/activities/bonuses/DoubleRevenueSys.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/pve/expedition/ExpeditionPayBoxes.h"
#include "game/pve/expedition/ExpeditionPicks.h"
#include "game/pve/expedition/ExpeditionRewards.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;
using Type = EExpeditionDialogType;

namespace {

// Counted from 0, so this is the fourth tab, the one SetStyle knows as tabIndex 4.
constexpr int payBoxTab = 3;

// The first names are those SetStyle puts together from tab number and state: an ending of 31 is
// tab 3 chosen, 32 is tab 3 not chosen. The second names depend on the state alone, so the four
// tabs share two of them.
const Theme::Names names{{"guoguanzhanjiang_txt2_11", "tab1_1"}, {"guoguanzhanjiang_txt2_12", "tab1_2"},
                         {"guoguanzhanjiang_txt2_21", "tab1_1"}, {"guoguanzhanjiang_txt2_22", "tab1_2"},
                         {"guoguanzhanjiang_txt2_31", "tab1_1"}, {"guoguanzhanjiang_txt2_32", "tab1_2"},
                         {"guoguanzhanjiang_txt2_41", "tab1_1"}, {"guoguanzhanjiang_txt2_42", "tab1_2"}};

Text Around(int before, int count, int after) {
  return Str(Lang(before), count, Lang(after));
}

// Both conditions must hold; with only one of them the reward content is told that nothing is
// doubled.
bool IsDoubled() {
  return DoubleRevenueSys::GetInstance()->sysType == GameClient::ELimitSystemType_Expedition &&
         VornCore::GetInstance()->GetDataMgr()->m_currOtherSceneType == 2;
}

}  // namespace

// T and the arguments count only while there is no content; after that the existing one is cast to
// T. So m_content must be null or already a T when this is called.
template <class T, class... Args>
Ref<T> ExpeditionBlackStyleUI::Content(Args... args) {
  if (!m_content) m_content = New<T>(m_gameObject->Find("ContentParent"), args...);
  return Cast<T>(m_content);
}

void ExpeditionBlackStyleUI::SetContent(Type type, Value para) {
  // With the same type the content stays and is only refilled. Another type has to be cleared
  // first, or Content would cast the old object to a class it does not have.
  if (type != m_curType) Hide();
  ShowContent(type, para);
}

// Clears nothing, so a direct call needs a frame that is empty or already holds the content class
// of this type.
void ExpeditionBlackStyleUI::ShowContent(Type type, Value para) {
  m_curType = type;
  // Must come first: Content looks for its parent inside the frame, which this call creates if
  // needed.
  EnableBg(true);
  switch (type) {
    case Type::LevelPick:
      Content<ExpeditionLevelPickUI>()->SetData(para.As<List<ExpeditionLevelPickItemData>>());
      return SetStyle(Lang(529), 0.5f);  // "Choose an opponent"
    case Type::SkillPick:
      Content<ExpeditionSkillPickUI>(m_callback)->SetData(para.As<Ref<ExpeditionSkillPickData>>());
      return SetStyle(Lang(533), 0.5f);  // "Choose a skill"
    case Type::SkillPickInMopUp: {
      auto data = para.As<Ref<ExpeditionSkillPickData>>();
      Content<ExpeditionSkillPickUI>(m_callback)->SetData(data);
      // With times at 2 the button reads text 531, with times at 1 it reads text 532.
      return SetStyle(Lang(530), 0.7f, Lang(data->times >= 2 ? 531 : 532), 3, "", false);  // "Choose a skill"
    }
    // Both share one content class and differ only in button text and tab. Going from one to the
    // other through SetContent still builds it anew, because the types differ.
    case Type::LevelRewardInMopUp:
    case Type::BoxRewardInMopUp: {
      auto data = para.As<Ref<ExpeditionLevelRewardData>>();
      Content<ExpeditionLevelRewardUI>()->SetData(data, IsDoubled());
      bool isOfLevels = type == Type::LevelRewardInMopUp;
      return SetStyle(Lang(isOfLevels ? 536 : 537), 0.7f, Lang(538), isOfLevels ? 1 : 2,  // "Next"
                      Around(534, data->levelCount, 535), false);
    }
    case Type::PayBoxInMopUp: {
      auto data = para.As<Ref<ExpeditionPayBoxInMopupData>>();
      Content<ExpeditionPayBoxInMopupUI>(m_callback)->SetData(data);
      // "Chests for diamonds", "End the sweep"
      return SetStyle(Lang(541), 0.7f, Lang(542), 4, Around(539, data->levelCount, 540), false);
    }
    case Type::StarReward:
      Content<ExpeditionStarRewardUI>(m_callback)->SetData(para.As<Ref<ExpeditionStarRewardData>>());
      return SetStyle(Lang(543), 0.5f);  // "Star rewards"
    default:
      return;
  }
}

void ExpeditionBlackStyleUI::Hide() {
  m_curType = Type::None;
  EnableBg(false);
  DestroyAllContent();
}

// A content is handed out only under the type it was shown for, so the caller can rely on its
// class.
Ref<UIBase> ExpeditionBlackStyleUI::GetDialogUi(Type type) const {
  return type == m_curType ? m_content : nullptr;
}

// --- The frame.

void ExpeditionBlackStyleUI::CreateBg() {
  m_gameObject = PubMethod::OnScreen("ExpeditionSys/ExpeditionBlackStyle");
  AddBtnMsg(m_gameObject, "Button_Back", {this, [this] {
                                            if (m_callback) m_callback->OnBackBtn();
                                          }});
  AddBtnMsg(m_gameObject, "Button_Next", {this, [this] {
                                            if (m_callback) m_callback->OnNextBtn();
                                          }});
}

void ExpeditionBlackStyleUI::EnableBg(bool enable) {
  // Even a call that hides creates the frame: the very first SetContent goes through Hide and gets
  // it here.
  if (!m_gameObject) CreateBg();
  m_gameObject->SetActive(enable);
}

void ExpeditionBlackStyleUI::SetStyle(Text title, float centerBgAlpha, Text nextBtnName, int tabIndex,
                                      Text tips, bool showBackBtn) {
  Widgets::SetText(m_gameObject, "Label_Title", title);
  m_gameObject->FindComponent<Sprite>("Sprite_Center")->SetAlpha(centerBgAlpha);
  auto next = m_gameObject->Find("Button_Next"), tabs = m_gameObject->Find("Tab");
  // An empty name means a frame without the next button.
  next->SetActive(!nextBtnName.IsEmpty());
  Widgets::SetText(next, "Label", nextBtnName);
  tabs->SetActive(tabIndex > 0);
  int number = 0;
  for (const auto& tab : tabs->Children()) {
    ++number;
    // With tabIndex 3 the third tab gets the ending 31, and the others get 12, 22 and 42.
    tab->Get<Sprite>()->SetSpriteName(Str("guoguanzhanjiang_txt2_", number, number == tabIndex ? 1 : 2));
  }
  Widgets::SetText(m_gameObject, "Label_Tips", tips);
  m_gameObject->Find("Button_Back")->SetActive(showBackBtn);
}

void ExpeditionBlackStyleUI::ShowPayBoxTab(bool show) {
  if (!m_gameObject) return;
  auto tabs = m_gameObject->Find("Tab")->Children();
  // Skipped when there are fewer than four tabs, as the index would lie past the end.
  if (tabs.Count() > payBoxTab) tabs[payBoxTab]->SetActive(show);
}
// False only if the fourth tab exists and is inactive. Without a frame, or with fewer tabs, the
// answer is true.
bool ExpeditionBlackStyleUI::PayBoxTabIsShow() const {
  if (!m_gameObject) return true;
  auto tabs = m_gameObject->Find("Tab")->Children();
  return tabs.Count() <= payBoxTab || tabs[payBoxTab]->IsActive();
}

void ExpeditionBlackStyleUI::DestroyAllContent() {
  // The member is emptied before the content is destroyed, so a second call, even one made during
  // the destruction, finds nothing left to do.
  if (auto content = std::exchange(m_content, nullptr)) content->Destroy();
}
void ExpeditionBlackStyleUI::Destroy() {
  // The content goes first because it hangs inside the frame. A later EnableBg would build a new
  // frame.
  DestroyAllContent();
  if (auto frame = std::exchange(m_gameObject, nullptr)) ::Destroy(frame);
}
