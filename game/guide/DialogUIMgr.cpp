/*
 * Shows one line of a dialogue on a panel made from a prefab and passes touches to the callback,
 * without knowing which line comes next. The left and the right frame are filled alike, and m_team
 * decides which of them is seen. Uninitiate drops the callback and destroys the panel, so it has
 * to be the last call.
 */
#include "game/guide/DialogUIMgr.h"

#include <algorithm>

#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/ShowsAlone.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/guide/DialogMap.h"
#include "game/guide/DialogMgr.h"
#include "game/native/Client.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

DialogUIMgr::DialogUIMgr(Ref<GameObject> uicamera, m_dialogUIHandler callBack)
    : m_dialogPanel(PubMethod::GetInstanceGObyPath("PublicDialog/PlotDialog", uicamera)),
      m_hero(m_dialogPanel->Find("LeftHeroIcon")),
      m_enemy(m_dialogPanel->Find("RightHeroIcon")),
      m_dialogContent(m_dialogPanel->FindComponent<Label>("Label_Dialog")),
      m_background(m_dialogPanel->FindComponent<Widget>("BlackSprite")),
      m_callBack(callBack) {
  m_dialogPanel->SetName("PlotDialog");
  VNCommonFunc::AddBtnMsg(m_dialogPanel, "Collider", {this, &DialogUIMgr::OnDialogPanelClick});
  // Stays hidden until DialogMgr::SetDialog has a first line to show.
  SetEnable(false);
}

void DialogUIMgr::SetDialogContent(const Ref<DialogContent>& content) {
  constexpr float clearest = 0.02f;
  // Over another screen it tells of what is shown there.
  bool isInTown = VornCore::GetInstance()->CurSubSys() == ESubSys::LOBBY;
  m_dialogPanel->Get<ShowsAlone>()->SetEnabled(isInTown);
  m_hero->SetActive(content->m_team);
  m_enemy->SetActive(!content->m_team);
  // Keeps the background between 0.02 and 1: a line with 0 still gets 0.02, and one with 1.5 gets
  // 1.
  m_background->SetAlpha(std::clamp(content->m_alpha, clearest, 1.f));
  auto player = GameClient::game_client_->player_;
  // Lines of the main role carry the player's own name. The name from the table serves for
  // everybody else, and for the main role too while there is no player.
  Text name = DialogMgr::IsMainRole(content->m_actor) && player ? TextLayout::Literal(player->playerName_)
                                                                : content->m_name;
  for (auto frame : {m_hero, m_enemy}) Widgets::SetText(frame, "Label_Name", name);
  m_dialogContent->SetText(content->m_dialog);
}

void DialogUIMgr::FlashUITexture(Ref<Picture> _texture) {
  // Both frames get the same picture, since one camera films whoever speaks. A frame without a
  // "Texture" widget is passed over.
  for (auto frame : {m_hero, m_enemy}) {
    if (auto picture = frame->FindComponent<TextureWidget>("Texture")) picture->SetMainTexture(_texture);
  }
}

void DialogUIMgr::Uninitiate() {
  m_callBack = nullptr;
  Destroy(m_dialogPanel);
}
