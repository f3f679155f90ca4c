#include "game/ui/widgets/RollingBroadManger.h"

#include <algorithm>

#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/TweenPosition.h"
#include "game/ui/pubmethod/Templates.h"

COMPONENT(HidesNews);

namespace {

constexpr double secondsBetweenPasses = 2;

Ref<RollingBroadUI> MakeBanner(const Ref<GameObject>& camera, Text name, Vec3 place) {
  Ref<GameObject> banner = PubMethod::GetInstanceGObyPath("RollingBoard/RollingBoardUI", camera);
  if (!banner) return nullptr;
  banner->SetName(name);
  banner->SetLocalPosition(place);
  return banner->Add<RollingBroadUI>();
}

// In the lobby buttons have the right side, and the way out of the family's hall the middle. On screens the
// middle of the bar is free, but for the red packets', where they run in the row of the tabs, right of these,
// and the mines', where the sign for help is.
Vec3 PlaceIn(ESubSys system) {
  return system == ESubSys::LOBBY             ? Vec3{-311, 233, 0}
         : system == ESubSys::FamilyRedPacket ? Vec3{132, 262, 0}
         : system == ESubSys::MineSys         ? Vec3{153, 332, 0}
                                              : Vec3{0, 332, 0};
}

}  // namespace

RollingBroadManger::RollingBroadManger(Ref<GameObject> camera)
    : m_gameBoardUi(MakeBanner(camera, "GameBoardUi", PlaceIn(ESubSys::LOBBY))),
      m_sysBoardUi(MakeBanner(camera, "SysBoardUi", {-260, 290, 0})) {}

void RollingBroadManger::SetShowBoard(ESubSys curSys) {
  m_showGameNotice = curSys == ESubSys::LOBBY || curSys == ESubSys::PVPSystem || curSys == ESubSys::MineSys ||
                     curSys == ESubSys::FamilyRedPacket;
  bool beforeLogin =
      curSys == ESubSys::PreLoginSys || curSys == ESubSys::CREATE_ROLE || curSys == ESubSys::LOGIN;
  if (m_gameBoardUi) {
    m_gameBoardUi->Show(m_showGameNotice);
    // Screens open over the lobby, and news would hide their titles.
    constexpr int overLobby = 10, overScreens = 24;
    auto board = m_gameBoardUi->Owner();
    board->Get<Panel>()->SetDepth(curSys == ESubSys::LOBBY ? overLobby : overScreens);
    board->SetLocalPosition(PlaceIn(curSys));
  }
  if (m_sysBoardUi) m_sysBoardUi->Show(!beforeLogin);
}

void RollingBroadManger::InsertGameBoard(Text msg) {
  if (m_gameBoardUi) m_gameBoardUi->InsertNotice(msg, 1, m_showGameNotice);
}

void RollingBroadManger::ForgetGameNotices() {
  if (m_gameBoardUi) m_gameBoardUi->Clear();
}

void RollingBroadUI::Clear() {
  m_noticeList.Clear();
  m_curNoticeData = {};
  Show(false);
}

void RollingBroadUI::OnCreated() {
  m_board = Owner()->Find("Board");
  m_strip = Owner()->FindComponent<Panel>("Strip");
  m_textLabel = Owner()->FindComponent<Label>("Label_Tip");
  m_tweener = Owner()->FindComponent<TweenPosition>("Label_Tip");
  m_tweener->AddFinished({this, &RollingBroadUI::OnPassEnd});
}

void RollingBroadUI::OnPassEnd() {
  --m_curNoticeData.Times;
  m_board->SetActive(false);  // no empty bar between the passes
  m_nextTime = Clock::UnscaledTime() + secondsBetweenPasses;
}

void RollingBroadUI::OnFrame() {
  bool isHidden = !HidesNews::AllRunning().empty();
  if (std::exchange(m_isHidden, isHidden) != isHidden) {
    m_board->SetActive(false);
    m_nextTime = Clock::UnscaledTime();
  }
  if (isHidden) return;
  if (m_nextTime < 0 || Clock::UnscaledTime() < m_nextTime) return;
  m_nextTime = -1;
  PlayContinue();
}

void RollingBroadUI::InsertNotice(Text text, int times, bool play) {
  m_noticeList.Enqueue({text, times});
  if (m_isPlay || !play) return;
  m_isPlay = true;
  Owner()->SetActive(true);
  PlayNext();
}

void RollingBroadUI::PlayNext() {
  if (m_noticeList.Count() == 0) return Show(false);
  m_curNoticeData = m_noticeList.Dequeue();
  m_textLabel->SetText(m_curNoticeData.Broad);
  PlayPass();
}

void RollingBroadUI::PlayContinue() {
  m_curNoticeData.Times > 0 ? PlayPass() : PlayNext();
}

// Out at the left edge, after a rest in which one reads how it begins.
void RollingBroadUI::PlayPass() {
  m_nextTime = -1;
  m_board->SetActive(!m_isHidden);
  float strip = m_strip->GetClipSize().x, text = m_textLabel->GetWidth();
  m_tweener->SetFrom({std::max(0.f, (text - strip) / 2), 0, 0});
  m_tweener->SetTo({-(strip + text) / 2, 0, 0});
  m_tweener->ResetToBeginning();
  m_tweener->PlayForward();
}

void RollingBroadUI::Show(bool show) {
  Owner()->SetActive(show);
  m_isPlay = show;
  if (show) PlayContinue();
}
