#include "game/pvp/tournament/ConquerBetInfo.h"

#include "engine/base/Numbers.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/native/Client.h"
#include "game/pvp/tournament/ConquerParts.h"
#include "game/pvp/tournament/ConquerSystem.h"
#include "game/social/rankings/RankingSysPredefine.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

namespace {

enum BetType { Normal = 1, High = 2 };

}  // namespace

ConquerBetInfo::ConquerBetInfo(Ref<GameObject> row) : m_gameObject(row) {
  AddBtnMsg(row, "Btn_0", {this, &ConquerBetInfo::OnClickPuTong});
  AddBtnMsg(row, "Btn_1", {this, &ConquerBetInfo::OnClickGaoJi});
  SetTexts(row->Find("Btn_0"), {{"Label_duihuan", 3567}});
  SetTexts(row->Find("Btn_1"), {{"Label_duihuan", 3568}});
}

void ConquerBetInfo::SetBetInfo(Ref<ConquerRealBetInfo> data, int id) {
  if (!data) return;
  m_Id = id;
  const SConquerorInfo& player = *data->info_;
  auto write = [this](const char* name, const Text& text) { Widgets::SetText(m_gameObject, name, text); };
  RankingSysPredefine::ShowRank(m_gameObject, id + 1, "");
  ShowPortrait(m_gameObject, player.head_icon_id_);
  write("Label_Lv", Str("Lv.", player.player_level_));
  write("Label_Name", TextLayout::Literal(player.playerName_));
  m_gameObject->FindComponent<UISpriteLabel>("VipLabel")->SetText(Str(player.player_vip_level_));
  constexpr float hundredths = 100;
  write("Label_PeiLv",
        data->theOdds_ > 0 ? ToText(static_cast<float>(data->theOdds_) / hundredths, "") : Lang(3569));

  auto tournament = GameClient::game_client_->conquer_system_;
  bool isOpen = tournament->isBet_ < 0, isChosen = tournament->isBet_ == id;
  for (const char* name : {"PuTong", "GaoJi", "Btn_0", "Btn_1"}) m_gameObject->Find(name)->SetActive(isOpen);
  for (const char* name : {"Btn_dis", "JiangChi"}) m_gameObject->Find(name)->SetActive(isChosen);
  write("Label_PuTong", Str(tournament->normal_jackpot_Money_));
  write("Label_GaoJi", Str(tournament->senior_jackpot_Money_));
  write("Label_JiangChi", Str(data->jackpot_Money_));
}

void ConquerBetInfo::OnClickPuTong(Ref<GameObject>) {
  ConquerSystem::sendBetMessage(m_Id, Normal);
}
void ConquerBetInfo::OnClickGaoJi(Ref<GameObject>) {
  ConquerSystem::sendBetMessage(m_Id, High);
}
