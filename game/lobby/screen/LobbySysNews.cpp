// What is new: systems that have opened, one after the other, and after a login the pictures of news.
#include "abi/PlayerRecords.h"
#include "engine/device/Files.h"
#include "engine/draw/Picture.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/lobby/scene/LobbyNpc.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"
#include "game/lobby/screen/LobbySysUI.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/plates/WindowOverScene.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/BulletinDataMap.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Paintings.h"

using namespace GameClient;

// --- Systems.

void LobbySys::ShowNewOpen() {
  // Takes the presentation one step further per call. A step that has to wait leaves the time to
  // go on in m_newSysOpenDelayTime and returns.
  if (!m_lobbySysUi) return;
  if (m_openInfoList.Count() == 0) return NewOpenFinish();
  // The menu is opened once, at the first step, since the button to fly to may be inside it. At
  // state time 20 a fast opening, which takes 0.6 seconds, sets the delay to 20.6.
  if (!std::exchange(m_menuOpen, true)) {
    m_newSysOpenDelayTime = m_stateTime + m_lobbySysUi->ShowMenuBtn(true, true);
  }
  // Any positive value stops here, without a comparison with m_stateTime, so it must have been
  // reset before the call that is to go on.
  if (m_newSysOpenDelayTime > 0) return m_lobbySysUi->ShowNewOpen(true);  // in the dark the menu still moves
  constexpr double untilAnnounced = 0.1;
  if (NewSysOpenDialog::IsAnnouncing()) {
    m_newSysOpenDelayTime = m_stateTime + untilAnnounced;
    return;
  }
  auto system = m_openInfoList[0];
  // The system leaves the queue only when its flight is over. Until then it stays first, and
  // IsFree goes on reporting the lobby as busy.
  auto shown = [this] {
    m_openInfoList.RemoveAt(0);
    NewOpenFinish();
  };
  Text icon = PubMethod::GetSysIcon(system, true);
  if (const InLobby* feature = InLobby::Of(*system)) {
    return m_lobbySysUi->PlayOpen(feature->button, icon, {this, shown});
  }
  auto scene = LobbySceneMgr::GetInstance();
  auto host = scene->GetNpc(system->npc_name_);
  // When the person isn't there or has no plate, the system counts as shown at once, so that the
  // queue doesn't stop at it.
  if (!host || !host->GetUiGo()) return shown();
  scene->SetSelectedParticle(host->Owner());
  m_lobbySysUi->PlayOpenAt(host->GetUiGo(), icon, {this, shown});
}

// Also reached straight from ShowNewOpen when there is nothing to present, so the lesson and data
// checks run after each presentation, even an empty one.
void LobbySys::NewOpenFinish() {
  constexpr double pause = 0.1;
  if (m_openInfoList.Count() > 0) {
    m_newSysOpenDelayTime = m_stateTime + pause;
  } else {
    m_newSysOpenDelayTime = -1;
    CheckGuide();
    CheckDataSucceedShow();
  }
  if (m_lobbySysUi) m_lobbySysUi->ShowNewOpen(m_openInfoList.Count() > 0);  // dark until the last one is there
}

void LobbySys::EnterCameraFadeEnd() {
  ShowJoypad(m_isLobbyGuideFinish);
  m_waitCameraFade = false;
  ShowNewOpen();
}

bool LobbySys::IsFree() const {
  // Systems that wait while the player is in another level don't make the lobby busy.
  bool isPresenting = m_openInfoList.Count() > 0 && LobbySceneMgr::m_curIdx == LevelIdx::LOBBY;
  return !isPresenting && GetTextureCount() <= 0 && CheckLobbyGuideFinish() &&
         !LobbySceneMgr::GetInstance()->IsSceneFake() && !IsWindowOverScene();
}

// --- Pictures.

void LobbySys::ShowBulletin() {
  auto table = VNLocalDataManager::GetLocalDataMap<BulletinDataMap>();
  auto player = game_client_->player_;
  if (!table || !player) return;
  auto rows = table->GetBulletinData(player->player_level_, player->player_vip_level_, server_time());
  // Names come from a table that is downloaded: they must not lead out of its folder.
  if (rows) rows = rows.FindAll([](auto& row) { return Files::StaysInside(row->fileName); });
  if (!rows || rows.Count() == 0) return;
  // Set before the first request, because each answer counts it down and some may come at once.
  m_loadTextureCount = rows.Count();
  m_bulletinTextures.Clear();
  m_textureIndex = 0;
  for (auto row : rows) {
    auto loaded = [=, this](Ref<Shared> asset) {
      auto picture = Cast<Picture>(asset);
      if (!picture) picture = PubMethod::GetNotice(row->fileName);
      if (picture) m_bulletinTextures.Add(picture);
      // Counted down even when neither the download nor GetNotice gave a picture; otherwise the
      // count would stay above zero and ShowBulletinTexture would wait on.
      --m_loadTextureCount;
    };
    VornCore::GetInstance()->GetResourceMgr()->LoadResCheckUpdate(row->fileName, "", AssetType::AT_Texture,
                                                                  {this, loaded}, true);
  }
}

void LobbySys::ShowBulletinTexture() {
  // Zero means that the pictures are loaded but not yet shown. Going to -1 makes repeated calls
  // show them only once.
  if (m_loadTextureCount != 0) return;
  m_loadTextureCount = -1;
  if (m_serverNotice.IsEmpty()) return RealShowBulletinTexture();
  if (m_bulletinBoardUI) return;
  auto made = [this](Ref<GameObject> board) {
    // If the board can't be made, the pictures follow directly; otherwise they wait for
    // CloseBulletinBoard.
    if (!board) return RealShowBulletinTexture();
    m_bulletinBoardUI = New<BulletinBoardUI>(board, this);
    m_bulletinBoardUI->SetTitle(Lang(1655));  // "News"
    m_bulletinBoardUI->SetContent(m_serverNotice);
  };
  BulletinBoardUI::CreateBulletinBoardUIGo({this, made});
}

void LobbySys::CloseBulletinBoard() {
  if (auto board = std::exchange(m_bulletinBoardUI, nullptr)) board->Destroy();
  RealShowBulletinTexture();
}

void LobbySys::RealShowBulletinTexture() {
  m_textureIndex = 0;
  if (m_bulletinTextures.Count() == 0 || !m_lobbySysUi) return;
  m_lobbySysUi->ShowBulletin(true);
  m_lobbySysUi->SetBulletinTexture(m_bulletinTextures[0]);
}

void LobbySys::OnNextBulletin() {
  // With three pictures, two calls show the second and the third, and the next one closes the
  // panel.
  if (++m_textureIndex < m_bulletinTextures.Count()) {
    return m_lobbySysUi->SetBulletinTexture(m_bulletinTextures[m_textureIndex]);
  }
  m_lobbySysUi->ShowBulletin(false);
}
