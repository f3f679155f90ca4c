/*
 * Fills and opens prompts that several features share: the request for a rating, the news of a new
 * level, the two sides of a duel, and sounds. The rating runs in steps, from the stars through
 * OnStars to a question and then the page, and plat_comment_info->is_show tells whether it is
 * still wanted. The other prompts gather their data from the server's message, the player and the
 * tables, then hand it to a dialog along with what should follow.
 */
#include "game/ui/pubmethod/Prompts.h"

#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "engine/device/Application.h"
#include "game/appearance/artifact/ArtifactSys.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/guide/LeadLevelUpDialog.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/login/ZGPlatform.h"
#include "game/native/Client.h"
#include "game/native/config/CompetitionData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/model/FashionBag.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AppRateDialog.h"
#include "game/ui/dialogs/PlayerVSDialogData.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Numbers.h"

using namespace GameClient;

namespace PubMethod {

namespace {

void OpenRatingPage(Text address) {
  // CombineUrl puts no "&" before gameId, so the address has to end where a first parameter may
  // follow.
  Application::OpenUrl(CombineUrl(false, address,
                                  {Str("gameId=", Xsdk::ZGPlatform::GetGameIDStr()),
                                   Str("channelId=", Xsdk::ZGPlatform::GetChannelIDStr())}));
  VornCore::HandleGMCmd("commerceAct_singleoperate 58 0");
}

void OnStars(int stars) {
  constexpr int enough = 4;
  auto table = VNLocalDataManager::GetLocalDataMap<AppRateDataMap>();
  // Leaves is_show as it is, so a tap without stars doesn't use up the request.
  if (stars < 1) return Toast(3644);  // "Tap the stars to rate"
  auto wish = game_client_->plat_comment_info;
  // Without the table, 3 stars end with thanks and 4 lead on to the question.
  bool isGood = stars >= (table ? table->jumpStarCnt : enough);
  if (!isGood || wish->addr_comment.IsEmpty()) {  // there may be no page to praise it on
    wish->is_show = false;
    return Toast(3645);  // "Thank you for your rating"
  }
  ShowAppRateMsgBox(wish->title_content, wish->text_content, wish->addr_comment);
  // Cleared as soon as the question is up, whatever the player then answers.
  wish->is_show = false;
}

}  // namespace

void ShowAppRateMsgBox() {
  auto wish = game_client_->plat_comment_info;
  if (wish && wish->is_show) PublicDialogSys::GetInstance()->ShowAppRateDialog(&OnStars);
}

void ShowAppRateMsgBox(Text title, Text content, Text url) {
  auto dialogs = PublicDialogSys::GetInstance();
  // The address is copied into the answer, which runs only when a button is pressed, long after
  // this call has returned.
  auto answer = [url](DialogEventType button, Value) {
    if (button == DialogEventType::RightBtn) OpenRatingPage(url);
  };
  dialogs->ShowTextDialog(Str(title, "\n", content, "\n"), {dialogs.Get(), answer});
}

void ShowAppRateMsgBoxWithSDK() {
  auto wish = game_client_->plat_comment_info;
  if (!wish || !wish->is_show) return;
  // "Rate the game", "Do you enjoy the game?", "Later", "Rate"
  if (!Xsdk::ZGPlatform::OpenAppRateBox(Lang(10263), Lang(10264), Lang(10265), Lang(10266)))
    ShowAppRateMsgBox();
  // Has to come after the fallback, since ShowAppRateMsgBox shows nothing once is_show is false.
  // OnStars doesn't look at the flag, so the stars still work afterwards.
  wish->is_show = false;
}

void ShowPlayerLevelUp(Ref<FromServerData> serverData, Callback<bool> onToLobby) {
  // The message holds the old level, the new level and the stamina gained, in this order.
  int before = serverData->Get<int>(0), now = serverData->Get<int>(1), stamina = serverData->Get<int>(2);
  auto old = getPlayerExpData(before), next = getPlayerExpData(now);
  LeadLevelUpDialogData data;
  data.PreLeadLevel = before;
  data.CurLeadLevel = now;
  data.PrePower = TruncateToInt(game_client_->player_->play_point_);
  // With 45 points and 20 stamina the dialog counts from 45 to 65.
  data.CurPower = data.PrePower + stamina;
  // If either level has no row, the limits stay as the dialog's data had them at first.
  if (old && next) {
    data.PreHeroMaxLevel = old->card_level_max_;
    data.CurHeroMaxLevel = next->card_level_max_;
    data.PreHpMax = old->play_point_max_;
    data.CurHpMax = next->play_point_max_;
  }
  // What is taken all at once may bring several levels, one right after the other.
  if (auto rise = LeadLevelUpDialog::RiseTo(before)) {
    // The earlier rise lends its starting values, so that 10 to 11 and then 11 to 12 read as one
    // rise from 10 to 12. "before" changes as well, for the check of new systems below.
    before = data.PreLeadLevel = rise->PreLeadLevel;
    data.PrePower = rise->PrePower;
    data.PreHeroMaxLevel = rise->PreHeroMaxLevel;
    data.PreHpMax = rise->PreHpMax;
  }
  // Copies what it needs, so it has to be made after "before" was set back; otherwise systems
  // opened by the earlier levels would be left out of the check.
  auto announce = [=] { NewSysOpenDialog::CheckLevelNeedShow(before, now, onToLobby); };
  LeadLevelUpDialog::ShowLeadLevelUpDialog(data, {VornCore::GetInstance().Get(), announce});
}

// --- Duels.

Ref<PlayerVSDialogData> GetVSDialogData(const Ref<Locate_PlayerInfo_Pack>& info) {
  auto data = New<PlayerVSDialogData>();
  // Gives empty data rather than none, so the caller can fill or pass it on without asking.
  if (!info) return data;
  data->proId = info->prof_;
  data->resName = GetPlayerResByProfession(info->prof_);
  data->name = info->name_;
  data->level = Lang(3629, {info->lev_});  // "Lv.{0}"
  data->wingId = info->wingId_;
  data->showFashion = info->show_appearace_;
  // The opponent's clothes come as single numbers and are gathered into the same record that the
  // local player's side uses.
  data->fashion = New<PlayerFashion>();
  data->fashion->guid_ = info->fashioId_;
  data->fashion->hair_plant_id_ = info->hair_plant_id_;
  data->fashion->custom_hair_color_ = info->custom_hair_color_;
  data->fashion->body_plant_id_ = info->body_plant_id_;
  data->fashion->custom_body_color_ = info->custom_body_color_;
  data->vipLevel = info->vip_;
  data->artifactLv = info->weapon_level_;
  data->family_name_ = info->family_name_;
  return data;
}

void ShowVSDialog(Ref<PlayerVSDialogData> right, Callback<> overCall) {
  auto player = game_client_->player_;
  auto left = New<PlayerVSDialogData>();
  left->proId = player->player_pro_id_;
  left->resName = GetPlayerResByProfession(left->proId);
  left->name = player->playerName_;
  left->level = Lang(3630, {player->player_level_});  // "Lv.{0}"
  left->wingId = GetLocalPlayerWingId();
  left->fashion = GetLocalPlayerFashionData();
  left->showFashion = player->show_appearace_;
  left->vipLevel = player->player_vip_level_;
  left->artifactLv = ArtifactSys::GetMyArtifactLv();
  PublicDialogSys::GetInstance()->ShowVSDialog(left, right, overCall);
}

void ShowPvpVSDialog(Callback<> overCall) {
  ShowVSDialog(GetVSDialogData(getPvpTargetData()), overCall);
}

// --- Sounds.

void PlaySound(AudioType audio) {
  // Nothing is played here: these three wrap the wish in an event and send it on.
  AudioEventData::Send(AudioEventData::CreateAudioOnEvent(audio));
}
void PlaySound(Text audioPath) {
  AudioEventData::Send(AudioEventData::CreateAudioOnByPathEvent(audioPath));
}
void CloseSound(const List<AudioType>& audios) {
  AudioEventData::Send(AudioEventData::CreateAudioOffEvent(audios));
}

Text GetTlGroupId() {
  auto family = game_client_->family_data_;
  auto gate = VornCore::GetInstance()->GetDataMgr()->cur_gate_;
  if (!family || !gate) return "";
  DateTime made = getDateTime(static_cast<double>(family->create_time_));
  // Joined without separators: server 12 and family 345 begin with 12345, followed by the fourteen
  // digits of the time of founding. The time is part of the name, so changing its format changes
  // the group's id.
  return Str(gate->server_id_, family->family_id_, made.ToText("yyyyMMddHHmmss"));
}

}  // namespace PubMethod
