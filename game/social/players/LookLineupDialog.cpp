/*
 * Asks for another player's line-up and shows it either as a whole dialog or as the tips for one
 * hero. SetDpid and ShowCardTips both go through Request, which notes what is wanted and sends the
 * query; OnLineUp then chooses by m_data. The event brings only a refusal code, so the contents
 * are read from getPersonalInfo and getPersonalLineupList. There is one set of noted values, so an
 * answer is always taken as belonging to the latest request.
 */
#include "game/social/players/LookLineupDialog.h"

#include "abi/HeroRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/heroes/preview/CardTipsDialogMgr.h"
#include "game/native/config/HeroData.h"
#include "game/native/config/SocialData.h"
#include "game/native/events/BattleEvents.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr std::uint8_t usualLineUp = 0;

Ref<NormalCardHeadWithPropertyData> HeadOf(const PersonCardDetail& hero, const Text& player, int face) {
  auto head = New<NormalCardHeadWithPropertyData>();
  // For an unknown card NormalData stays unset, while speed and battle value are still filled in.
  if (auto row = getCardData(hero.card_sid_)) {
    head->NormalData = PubMethod::InTeamOf(
        player, PubMethod::GetNormalCardHeadData(row, hero.star_, hero.rank_, hero.level_), face);
  }
  head->Speed = Str(hero.speed_);
  head->BattleValue = Str(hero.fightability_);
  return head;
}

}  // namespace

LookLineupDialog::LookLineupDialog() {
  On(ServerEvents::handlePersonalLineupRsp, &LookLineupDialog::OnLineUp);
}

void LookLineupDialog::SetDpid(std::int64_t p_id) {
  // The missing hero is what tells OnLineUp to show the whole line-up.
  Request(p_id, nullptr, usualLineUp);
}
void LookLineupDialog::ShowCardTips(Ref<NormalCardHeadData> hero, std::int64_t p_id, std::uint8_t kind) {
  Request(p_id, hero, kind);
}

void LookLineupDialog::Request(std::int64_t p_id, Ref<NormalCardHeadData> hero, std::uint8_t kind) {
  // Built for tips too, but then it stays hidden, as only RefreshUI turns it on.
  if (!m_gameObject) Build();
  m_playerId = p_id;
  m_data = hero;
  m_type = kind;
  VornCore::HandleGMCmd(Str("queryPersonalLineup ", p_id));
}

void LookLineupDialog::Build() {
  m_gameObject = PubMethod::OnScreen("PublicDialog/LookLineupDialog");
  // If nothing could be built, m_gameObject stays empty: the next Request tries again, and
  // OnLineUp has no dialog to refresh.
  if (!m_gameObject) return;
  AddBtnMsg(m_gameObject, "Btn_Close", {this, [this] { HideUI(); }});
  m_heroes = m_heroes.New();
  for (auto slot : m_gameObject->Find("TeamCards")->Children()) {
    auto hero = New<NormalCardHeadWithPropertyUI>(slot);
    // BoxData is asked for at the touch, so the tips are for the hero that the slot holds then,
    // not for the one at building time.
    AddBtnMsg(slot, {this, [this, hero] { ShowTips(hero->BoxData()); }});
    m_heroes.Add(hero);
  }
  // Hidden until the answer is there, so that no empty slots are seen.
  m_gameObject->SetActive(false);
}

void LookLineupDialog::HideUI() {
  // With the hero and the dialog both gone, an answer that comes after closing does nothing.
  m_heroes = nullptr;
  m_data = nullptr;
  ::Destroy(std::exchange(m_gameObject, nullptr));
}

void LookLineupDialog::OnLineUp(std::int32_t refusal) {
  // Any code but 0 leaves everything as it is; a dialog that was just built stays hidden.
  if (refusal) return;
  if (m_data) {
    ShowTips(m_data);
  } else if (m_gameObject) {
    RefreshUI();
  }
}

void LookLineupDialog::ShowTips(const Ref<NormalCardHeadData>& hero) {
  // Without the player's record there is no name to give, and no tips are shown.
  if (auto player = getPersonalInfo(m_playerId)) {
    CardTipsDialogMgr::ShowTipsByHeadData(hero, m_playerId, m_type, player->Name_);
  }
}

void LookLineupDialog::RefreshUI() {
  m_gameObject->SetActive(true);
  ShowHeroes();
  ShowPlayer();
}

void LookLineupDialog::ShowHeroes() {
  auto heroes = getPersonalLineupList(m_playerId, usualLineUp);
  auto player = getPersonalInfo(m_playerId);
  // The heroes are shown even without the player's record, with an empty name and face 0.
  Text name = player ? player->Name_ : Text("");
  int face = player ? player->headIcon_ : 0;
  for (int i = 0; i < m_heroes.Count(); ++i) {
    // Slots beyond the line-up get null, so that nobody from an earlier player stays in them: with
    // six slots and four heroes, the last two are emptied. Heroes beyond the last slot aren't
    // shown.
    m_heroes[i]->SetData(i < heroes.Count() ? HeadOf(*heroes[i], name, face) : nullptr, true);
  }
}

void LookLineupDialog::ShowPlayer() {
  auto player = getPersonalInfo(m_playerId);
  // Without a record the head and the texts stay as they were.
  if (!player) return;
  auto head = GetComponentByName<TextureWidget>(m_gameObject, "Texture_LeadIcon");
  head->SetMainTexture(nullptr);
  head->SetMaterial(PubMethod::GetPlayerIconMaterialById(player->headIcon_));
  PubMethod::ShowPlayerHeadBox(player->headIcon_, GetComponentByName<Sprite>(m_gameObject, "Sprite_HeadBox"),
                               GetComponentByName<Sprite>(m_gameObject, "Sprite_LevelBox"),
                               GetComponentByName<Sprite>(m_gameObject, "Sprite_VipBox"));
  GetComponentByName<UISpriteLabel>(m_gameObject, "VipLabel")->SetText(Str(player->vip_));
  const std::pair<const char*, Text> texts[] = {
      // "None"
      {"LevelLabel", Str(player->lev_)},
      {"NameLabel", TextLayout::Literal(player->Name_)},
      {"FightLabel", Str(player->fightability_)},
      {"FamilyLabel", player->FamilyName_.IsEmpty() ? Lang(2442) : TextLayout::Literal(player->FamilyName_)}};
  for (auto& [label, text] : texts) Widgets::SetText(m_gameObject, label, text);
}
