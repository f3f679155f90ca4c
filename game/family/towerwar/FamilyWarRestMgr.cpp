/*
 * Shows the best three players after the war as moving figures. ShowRestPanel wraps the players of
 * the war's record in FamilyWarRestRankData and hands the list to the panel, which fills or
 * empties each of its places. The figures do not stand in the panel itself: they are placed in a
 * separate object with a camera for each, and the panel shows what these cameras render. That
 * object and the figures therefore have to be cleared away along with the panel.
 */
#include "game/family/towerwar/FamilyWarRestMgr.h"

#include "abi/FamilyWarRecords.h"
#include "engine/stage/Camera.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/family/towerwar/RankedModel.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Templates.h"

// The names Texture_, Pos_ and Texture_Role_ are each followed by 0 to 2, so a higher number needs
// more of all three in the scene objects.
static constexpr int places = 3;

FamilyWarRestRankData::FamilyWarRestRankData(const Ref<FamilyWarToplistPlayerInfo>& player) {
  // Without a player the texts stay empty, the score 0 and the model unset, which SetModel takes
  // as nothing to show.
  if (!player) return;
  playerName = player->tPlayerName;
  familyName = player->tArmyName;
  score = player->tPointVal;
  infoData = ModelOfRanked(*player);
}

// --- A place.

FamilyWarRestPanelPlayerUI::FamilyWarRestPanelPlayerUI(Ref<GameObject> place) : UIBase(place) {}
void FamilyWarRestPanelPlayerUI::Destroy() {
  // The figure does not hang under this place's root, so it is removed by itself before the root
  // goes.
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  UIBase::Destroy();
}

void FamilyWarRestPanelPlayerUI::SetTexts(const Text& name, const Text& family, const Text& score) {
  Widgets::SetName(m_root, "Label_Name", name);
  Widgets::SetName(m_root, "Label_UnionName", family);
  Widgets::SetText(m_root, "Label_Score", score);
}

void FamilyWarRestPanelPlayerUI::SetData(const Ref<FamilyWarRestRankData>& data,
                                         const Ref<GameObject>& stand) {
  // Without data the place is left as it is; emptying it is up to SetEmpty.
  if (!data) return;
  SetTexts(data->playerName, data->familyName, Str(data->score));
  // Shown by SetEmpty while nobody holds the place, so it has to be hidden again here.
  m_root->Find("Sprite_bg_xu")->SetActive(false);
  SetModel(data->infoData, stand);
}

void FamilyWarRestPanelPlayerUI::SetModel(const Ref<PlayerModelInfoData>& model,
                                          const Ref<GameObject>& stand) {
  // A missing model leaves the figure that stands there, while the texts have already changed.
  if (!model) return;
  // The former figure goes first, or two would stand on the same spot when the panel is filled
  // again.
  if (auto before = std::exchange(m_player, nullptr)) before->UnInstantiate();
  m_player = New<CharacterAnimPlayer>(model, "TemplateController", nullptr);
  m_player->SetAvatarPos({}, {}, stand);
  // Plays the first animation of the list; a model without any just stands.
  if (model->AnimationPathList.Count()) m_player->Play(model->AnimationPathList[0]);
}

void FamilyWarRestPanelPlayerUI::SetEmpty() {
  SetTexts("", "", "");
  m_root->Find("Sprite_bg_xu")->SetActive(true);
}

// --- The panel.

FamilyWarRestPanelUI::FamilyWarRestPanelUI(Ref<GameObject> root, Ref<FamilyWarRestMgr> callback)
    : UIBase(root),
      m_conquerSysApplyCamera(PubMethod::GetInstanceGObyPath("ConquerSys/ConquerSysApplyCamera", nullptr)) {
  for (int i = 0; i < places; ++i) {
    m_familyWarRestPanelPlayerUIList.Add(New<FamilyWarRestPanelPlayerUI>(root->Find(Str("Texture_", i))));
    // Each spot has its own camera. Its target texture becomes the picture at the same number,
    // which joins figure and panel without any copying per frame.
    auto camera = m_conquerSysApplyCamera->Find(Str("Pos_", i))->First<Camera>();
    if (auto picture = root->FindComponent<TextureWidget>(Str("Texture_Role_", i)))
      picture->SetMainTexture(camera->GetTargetTexture());
  }
  VNCommonFunc::AddBtnMsg(root, "Btn_Back", {this, [=] { callback->OnBack(); }});
  VNCommonFunc::AddBtnMsg(root, "Btn_RankList", {this, [=] { callback->OnRankList(); }});
  VNCommonFunc::AddBtnMsg(root, "Btn_Exchange", {this, [=] { callback->OnExchange(); }});
}

// The places go first, since their figures stand in the camera object. That object was made
// without a parent, so destroying the panel's root would not remove it.
void FamilyWarRestPanelUI::Destroy() {
  for (const auto& place : m_familyWarRestPanelPlayerUIList) place->Destroy();
  m_familyWarRestPanelPlayerUIList.Clear();
  ::Destroy(std::exchange(m_conquerSysApplyCamera, nullptr));
  UIBase::Destroy();
}

void FamilyWarRestPanelUI::SetData(const List<Ref<FamilyWarRestRankData>>& list) {
  // Runs over the places and not over the list: two players leave the third place empty, and a
  // fourth player is ignored.
  for (int i = 0; i < places; ++i) {
    auto place = m_familyWarRestPanelPlayerUIList[i];
    if (list && i < list.Count()) {
      place->SetData(list[i], m_conquerSysApplyCamera->Find(Str("Pos_", i)));
    } else {
      place->SetEmpty();
    }
  }
}

// --- The phase.

void FamilyWarRestMgr::ShowRestPanel() {
  if (!m_familyWarRestPanelUI || !m_familyWarRestPanelUI->GetRoot()) {
    auto root = PubMethod::OnScreen("FamilyWar/FamilyWarRestPanel");
    m_familyWarRestPanelUI = New<FamilyWarRestPanelUI>(root, Ref<FamilyWarRestMgr>(this));
  }
  // Hides the lower part of the score bar, which also stops UpdateSys from renewing its countdown
  // every second.
  m_familyWarSys->ShowFamilyWarScoreInfo(false);
  auto best = List<Ref<FamilyWarRestRankData>>::New();
  auto war = m_familyWarSys->GetFamilyWarInfo();
  // Before the war's record or its best players are known, the list stays empty and so do all
  // places.
  if (war && war->top3_) {
    for (const auto& player : war->top3_) best.Add(New<FamilyWarRestRankData>(player));
  }
  m_familyWarRestPanelUI->SetData(best);
}

void FamilyWarRestMgr::Destroy() {
  // The panel's buttons hold references to this manager, so dropping the panel here also ends that
  // circle.
  if (auto panel = std::exchange(m_familyWarRestPanelUI, nullptr)) panel->Destroy();
}
void FamilyWarRestMgr::OnBack() {
  PubMethod::NormalBackToLastSysCall();
}
void FamilyWarRestMgr::OnRankList() {
  m_familyWarSys->ShowRankingDialog();
}
void FamilyWarRestMgr::OnExchange() {
  m_familyWarSys->ShowBadgeExchangePanel();
}
