/*
 * Fills one row of the betting list and sends the bet made there. SetBetInfo writes player, odds
 * and pools and keeps the place and the name, which Bet needs later for its message and its
 * question, so a row has to be filled before it is bet on. What the row offers follows from the
 * client's record of the tournament at that moment.
 */
#include "game/pvp/tournament/ConquerBetInfo.h"

#include "abi/ItemEnums.h"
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
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace VNCommonFunc;

namespace {

// Passed to sendBetMessage as they are, and one higher than the numbers of their buttons: Btn_0
// makes bet 1.
enum BetType { Normal = 1, High = 2 };

}  // namespace

ConquerBetInfo::ConquerBetInfo(Ref<GameObject> row) : m_gameObject(row) {
  AddBtnMsg(row, "Btn_0", {this, [this] { Bet(Normal); }});
  AddBtnMsg(row, "Btn_1", {this, [this] { Bet(High); }});
}

void ConquerBetInfo::SetBetInfo(Ref<ConquerRealBetInfo> data, int id) {
  if (!data) return;
  m_Id = id;
  const SConquerorInfo& player = *data->info_;
  auto write = [this](const char* name, const Text& text) { Widgets::SetText(m_gameObject, name, text); };
  RankingSysPredefine::ShowRank(m_gameObject, id + 1, "");
  ShowPortrait(m_gameObject, player.head_icon_id_);
  write("Label_Lv", Str("Lv.", player.player_level_));
  m_name = TextLayout::Literal(player.playerName_);
  write("Label_Name", m_name);
  m_gameObject->FindComponent<UISpriteLabel>("VipLabel")->SetText(Str(player.player_vip_level_));
  // Odds come in whole hundredths: 250 stands for 2.5.
  constexpr float hundredths = 100;
  // "Not known yet"
  write("Label_PeiLv",
        data->theOdds_ > 0 ? ToText(static_cast<float>(data->theOdds_) / hundredths, "") : Lang(3569));

  auto tournament = GameClient::game_client_->conquer_system_;
  // A negative isBet_ means no bet so far, and the row offers both kinds. Once it is 2, the row
  // with id 2 shows its mark and pool, and other rows show neither group.
  bool isOpen = tournament->isBet_ < 0, isChosen = tournament->isBet_ == id;
  for (const char* name : {"PuTong", "GaoJi", "Btn_0", "Btn_1"}) m_gameObject->Find(name)->SetActive(isOpen);
  for (const char* name : {"Btn_dis", "JiangChi"}) m_gameObject->Find(name)->SetActive(isChosen);
  write("Label_PuTong", Str(tournament->normal_jackpot_Money_));
  write("Label_GaoJi", Str(tournament->senior_jackpot_Money_));
  write("Label_JiangChi", Str(data->jackpot_Money_));
}

void ConquerBetInfo::Bet(int kind) {
  constexpr int question = 10840;
  auto tournament = GameClient::game_client_->conquer_system_;
  int stake = kind == High ? tournament->senior_jackpot_Money_ : tournament->normal_jackpot_Money_;
  // The message goes out only if AskToSpend returns true. The callback runs Bet anew, which reads
  // the stake again; kind is captured by value because this call may be over by then.
  if (AskToSpend({"bet", Lang(question, {m_name})}, Terms().Gather(GameClient::ECostType_Coin, stake),
                 {this, [=, this] { Bet(kind); }}))
    ConquerSystem::sendBetMessage(m_Id, kind);
}
