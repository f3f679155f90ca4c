/*
 * Fills one row of the friend list and dims what can't be done there now. Refresh keeps the
 * friend's record and sets the marks: stealing, manuring and giving come from that record, wishing
 * from the trees the client holds. SetWishingTreeBtnState can therefore be called alone when only
 * the trees have changed. A click on a mark goes to the farm with the index given at construction,
 * while a gift is sent from here.
 */
#include "game/minigames/farm/FarmFriendItem.h"

#include "abi/MinigameResults.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/minigames/wishtree/WishTreeSys.h"
#include "game/native/config/ClientData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"

using namespace GameClient;
using namespace VNCommonFunc;

// The second of each pair stands for nothing to do.
static const Theme::Names friendNames{{"icon_toucaixiao", "thief"},  {"icon_toucaixiaohui", "thief"},
                                      {"icon_shifeixiao", "manure"}, {"icon_shifeixiaohui", "manure"},
                                      {"icon_xuyuan", "wish"},       {"icon_xuyuanhui", "wish"},
                                      {"vitality", "rod"},           {"vitality_0", "rod"}};

FarmFriendItem::FarmFriendItem(Ref<GameObject> row, int index, Back<IFarmSysCallback> callback)
    : UIBase(row) {
  // Stealing and manuring lead to the same place, the land. A dimmed mark still reports its click;
  // nothing is tested here.
  constexpr std::pair<const char*, FarmSceneType> ways[] = {{"Sprite_Steal", FarmSceneType::Land},
                                                            {"Sprite_Wish", FarmSceneType::WishTree},
                                                            {"Sprite_Fertilizer", FarmSceneType::Land}};
  for (auto [name, place] : ways)
    AddBtnMsg(row, name, {this, [=] { callback->OnClickFriend(index, place); }});
  AddBtnMsg(row, "Btn_Give", {this, [this] { Give(); }});
  SetSelect(false);
}

void FarmFriendItem::SetMark(const char* sprite, const Text& icon, bool isPossible) {
  auto mark = m_root->FindComponent<Sprite>(sprite);
  mark->SetSpriteName(icon);
  // Icon and strength change together: without anything to steal, the mark is icon_toucaixiaohui
  // at 0.3.
  mark->SetAlpha(isPossible ? 1 : 0.3f);
}

void FarmFriendItem::Refresh(Ref<FarmPlayerData> data) {
  // Kept for Give, which reads it at the click.
  m_data = data;
  m_root->FindComponent<TextureWidget>("Sprite_HeadIcon")
      ->SetMaterial(PubMethod::GetPlayerIconMaterialById(data->PlayerBoxBackGroundId));
  Widgets::SetText(m_root, "Label_PlayerLevel", Str(data->Level));
  Widgets::SetName(m_root, "Label_FriendName", data->Name);
  Widgets::SetText(m_root, "SpriteLabel_Vip", Str(data->Vip));
  bool canSteal = data->GetStealState(), canHelp = data->GetFertilizeState();
  SetMark("Sprite_Steal", canSteal ? "icon_toucaixiao" : "icon_toucaixiaohui", canSteal);
  SetMark("Sprite_Fertilizer", canHelp ? "icon_shifeixiao" : "icon_shifeixiaohui", canHelp);
  PubMethod::ShowPlayerHeadBox(data->PlayerBoxBackGroundId,
                               m_root->FindComponent<Sprite>("Sprite_HeadBackground"),
                               m_root->FindComponent<Sprite>("Sprite_HeadLevelBackground"), nullptr);
  SetMark("Btn_Give", data->isGive ? "vitality" : "vitality_0", data->isGive);
  SetWishingTreeBtnState(data->Id);
}

void FarmFriendItem::SetWishingTreeBtnState(std::int64_t playerId) {
  auto own = game_client_->m_homeWishTreeInfo;
  // The player's own tree record holds the wishes made, compared with the daily limit. Without
  // that record no wish is possible.
  bool hasWishes = own && own->player_wish_count < static_cast<int>(getGlobalVar("GV_WishingTreeDailyCount"));
  auto takesWish = [&](const Ref<HomeLandWishTreeInfo>& tree) {
    if (tree->m_player_id != playerId || !tree->player_id_to_time_map) return false;
    // Whoever is in the tree's map already needs it to take wishes and a home_wish_time of at
    // least 1. For others the room counts: with home_max_count 5, a tree at 4 takes one more and a
    // tree at 5 doesn't.
    if (tree->player_id_to_time_map.Contains(game_client_->player_->playerID_))
      return tree->home_wish_stat == WishTreeResult::TakesWishes && tree->home_wish_time >= 1;
    return tree->player_wish_count < tree->home_max_count;
  };
  bool canWish = hasWishes && game_client_->m_homeWishTreesInfo.FindIndex(takesWish) >= 0;
  SetMark("Sprite_Wish", canWish ? "icon_xuyuan" : "icon_xuyuanhui", canWish);
  // Apart from being dimmed, the mark is hidden altogether unless the wish tree's statue text is
  // empty.
  Widgets::Show(m_root, "Sprite_Wish", WishTreeSys::GetInstance()->GetWishTreeStatue().IsEmpty());
}

void FarmFriendItem::SetSelect(bool selected) {
  Widgets::Show(m_root, "Sprite_Select", selected);
}

void FarmFriendItem::Give() {
  constexpr int isGiven = 1094;
  // Before the first Refresh there is no record, which is answered like a gift that can't be
  // given.
  if (!m_data || !m_data->isGive) return Toast(isGiven);
  // The record isn't changed here, so the mark stays as it is until the next Refresh.
  VornCore::HandleGMCmd(Str("presentFishPondVitality ", m_data->Id, " 1"));
}
