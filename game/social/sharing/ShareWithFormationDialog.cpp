/*
 * Gathers what a picture of the player's success needs into a data object, then builds a window
 * from it. The type of the data object decides both the template that is loaded and the extra
 * fields that are filled after the common ones. One window is held at a time: showing another
 * destroys the first. The callback for closing runs only when the player closes the window, not
 * when it is replaced or destroyed from outside.
 */
#include "game/social/sharing/ShareWithFormationDialog.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/LazyUpChecker.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameCard.h"
#include "game/pve/legends/HeroLegendSceneMgr.h"
#include "game/resources/GameResourceMgr.h"
#include "game/social/players/PlayerFigure.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const Theme::Names names{{"xuanyao_button_3", "button1"}, {"xuanyao_button_4", "Btn_Quiet"}};

constexpr int heroesShown = 6;

}  // namespace

// --- What is shown.

void ShareWithFormationDialogDataBase::InitData(const List<Ref<GameCard>>& heroes, std::optional<int> value) {
  // Without a player the names stay empty and boxID stays 0, and the portrait below is looked up
  // for that 0.
  if (auto player = game_client_->player_) {
    PlayerName = player->playerName_;
    boxID = player->headIcon_id_;
    if (auto gate = VornCore::GetInstance()->GetDataMgr()->cur_gate_) ServerName = gate->server_name_;
  }
  CircleHead = PubMethod::GetPlayerIconMaterialById(boxID);
  // A given value wins over the sum, and 0 counts as given because the optional is tested, not the
  // number. Heroes with a power of 100 and 250 make 350 without a value, but 900 if 900 is passed.
  BattleValue = value.value_or(0);
  for (auto hero : heroes) {
    FormationDataList.Add(PubMethod::GetNormalCardHeadData(hero));
    if (!value) BattleValue += getUnitZhanLi(hero->card_data_->card_sid_);
  }
}

ShareDialogForHeroLegendData::ShareDialogForHeroLegendData(const Ref<SGeneralStoryData>& story, int maxPass,
                                                           bool isNightmare)
    : isNightmare(isNightmare), maxPass(maxPass) {
  // No value is passed here, so BattleValue becomes the summed power of the cards that GetTopCard
  // returns.
  InitData(LazyUpChecker::GetTopCard(heroesShown, false));
  if (story) modelData = HeroLegendSceneMgr::GetEnemyModelData(story);
}

// --- The picture.

void ShareWithFormationDialog::Show(const List<Ref<GameCard>>& heroes, int battleValue, int rank) {
  // Packs the arena place into a data object for the other Show. battleValue goes in as the given
  // value, so the heroes' power isn't added up.
  auto data = New<ShareDialogForArenaRankData>();
  data->InitData(heroes, battleValue);
  data->RankNo = rank;
  data->modelData = OwnModel();
  Show(data, nullptr);
}

void ShareWithFormationDialog::Show(Ref<ShareWithFormationDialogDataBase> data, Callback<> closed) {
  // Must come before m_dialog and m_figure are set again, or the old window would stay on the
  // screen with nothing left to remove it. The old m_onClose is overwritten without being called.
  Destroy();
  m_onClose = closed;
  // This cast chooses the template and, further down, whether ShowLegend runs. The two must agree,
  // since ShowLegend looks for a label by name in the loaded tree.
  auto legend = Cast<ShareDialogForHeroLegendData>(data);
  m_dialog = PubMethod::OnScreen(legend ? "ShareDialog/ShareDialogForHeroLegend"
                                        : "ShareDialog/ShareWithFormationDialog");
  AddBtnMsg(m_dialog, "Sprite_BtnClose", {this, [this] { OnClose(); }});
  for (const char* share : {"Sprite_BtnToFriend", "Sprite_BtnToZone"}) {
    AddBtnMsg(m_dialog, share, {this, [this] { ShowShare(true); }});
  }
  SetData(*data);
  if (legend) ShowLegend(*legend);
  if (auto arena = Cast<ShareDialogForArenaRankData>(data)) ShowArenaRank(*arena);
  ShowShare(false);
}

void ShareWithFormationDialog::SetData(const ShareWithFormationDialogDataBase& data) {
  GetComponentByName<UISpriteLabel>(m_dialog, "SpriteLabel_BattleValue")->SetText(Str(data.BattleValue));
  GetComponentByName<TextureWidget>(m_dialog, "Sprite_Head")->SetMaterial(data.CircleHead);
  PubMethod::ShowPlayerHeadBox(data.boxID, GetComponentByName<Sprite>(m_dialog, "Sprite_HeadBg"), nullptr,
                               nullptr);
  // Without model data no figure is made and m_figure stays empty, which Destroy allows for.
  if (data.modelData) {
    m_figure = New<PlayerFigure>(GetComponentByName<TextureWidget>(m_dialog, "Texture_Role"));
    m_figure->Show(data.modelData);
  }
  Widgets::SetName(m_dialog, "Label_PlayerName", data.PlayerName);
  Widgets::SetText(m_dialog, "Label_ServerName", data.ServerName);
  // Runs over the slots and not over the heroes, so that unused slots are set too. With six slots
  // and four heroes the last two get nullptr; heroes beyond the last slot aren't shown.
  auto slots = m_dialog->Find("FormationBox")->Children();
  for (int i = 0; i < slots.Count(); ++i) {
    New<NormalCardHeadUI>(slots[i])->SetData(
        i < data.FormationDataList.Count() ? data.FormationDataList[i] : nullptr, true);
  }
  GetComponentByName<Sprite>(m_dialog, "Sprite_BtnToFriend")->SetSpriteName("xuanyao_button_3");
  GetComponentByName<Sprite>(m_dialog, "Sprite_BtnToZone")->SetSpriteName("xuanyao_button_4");
}

void ShareWithFormationDialog::ShowArenaRank(const ShareDialogForArenaRankData& data) {
  GetComponentByName<UISpriteLabel>(m_dialog, "SpriteLabel_RankNo")->SetText(Str(data.RankNo));
}

void ShareWithFormationDialog::ShowLegend(const ShareDialogForHeroLegendData& data) {
  GetComponentByName<UISpriteLabel>(m_dialog, "SpriteLabel_Num")->SetText(Str(data.maxPass));
  // Only the nightmare variant changes the background. Otherwise, or if the picture can't be had,
  // the template's own one stays.
  if (data.isNightmare) {
    auto background = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Picture>(
        "ShareDialog/XuanYao_wujiangzhuan_2");
    if (background) GetComponentByName<TextureWidget>(m_dialog, "Texture_Bg")->SetMainTexture(background);
  }
}

void ShareWithFormationDialog::ShowShare(bool isShared) {
  m_dialog->Find("ShareBtnBox")->SetActive(!isShared);
  m_dialog->Find("ShareShowBox")->SetActive(isShared);
}

// Each member is emptied before its object is destroyed, so a later call doesn't reach the same
// object again. The figure goes first because it was made on a texture widget inside the dialog.
void ShareWithFormationDialog::Destroy() {
  if (auto figure = std::exchange(m_figure, nullptr)) figure->Destroy();
  ::Destroy(std::exchange(m_dialog, nullptr));
}

void ShareWithFormationDialog::OnClose() {
  Destroy();
  // The callback is taken out of the member before it runs. It can therefore open this window
  // again, and the new m_onClose won't be wiped afterwards.
  std::exchange(m_onClose, nullptr)();
}
