/*
 * Fills one entry of a list of battles, with the two teams side by side. SetData stores the
 * battle, writes both sides and then lets NowFighting choose between the view of a running battle,
 * with the heroes and their health, and that of a finished one, with the result and perhaps a
 * replay. NowFighting reads the stored battle, so it must not run before SetData has stored one.
 */
#include "game/family/citywar/reports/FamilyBigWarReportItem.h"

#include "abi/CityWarRecords.h"
#include "abi/HeroRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Slider.h"
#include "engine/ui/TextureWidget.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/native/config/HeroData.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace Widgets;

static const Theme::Names reportNames{{"juntuanduijue_juesai_sheng", "victory"},
                                      {"juntuanduijue_juesai_bai", "defeat"}};

// --- A hero.

FamilyBigWarReportHeroHead::FamilyBigWarReportHeroHead(Ref<GameObject> go)
    : UIBase(go), m_cardHead(New<NormalCardHeadUI>(m_root->Find("NormalCardHead"))) {
  m_root->SetLocalScale({0.5f, 0.5f, 0.5f});
}

// Without a card, or without its row in the table, the head keeps what it showed before, while the
// health is still updated. The card with its health must not be null.
void FamilyBigWarReportHeroHead::Show(const Ref<PSimpleGameCardWithHp>& fightCard, const Text& player) {
  if (auto card = fightCard->Card) {
    if (auto row = GameClient::getCardData(card->card_sid_)) {
      auto head = PubMethod::GetNormalCardHeadData(row, card->card_star_, card->card_rank_, card->card_level);
      m_cardHead->SetData(PubMethod::InTeamOf(player, head), true);
    }
  }
  // The slider takes a share of 1, so 45 percent becomes 0.45.
  m_root->FindComponent<Slider>("HealthPercent")->SetValue(static_cast<float>(fightCard->hp_percent) / 100);
  Widgets::Show(m_root, "IsDead", fightCard->hp_percent == 0);
}

// --- The battle.

FamilyBigWarReportItem::FamilyBigWarReportItem(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIBase(go), m_callback(callback), m_attacker(MakeSide("MyPlayer")), m_defender(MakeSide("OppPlayer")) {
  VNCommonFunc::AddBtnMsg(m_root, "Btn_Replay", {this, [this] { OnReplay(); }});
}

// Runs while the constructor is still setting up members. That works because m_root belongs to the
// base, which is complete by then.
FamilyBigWarReportItem::Side FamilyBigWarReportItem::MakeSide(const char* name) const {
  auto player = m_root->Find(name);
  return {player, CellsOf<FamilyBigWarReportHeroHead>(player->Find("HeroFightList"),
                                                      "FamilyBigWar/FamilyBigWarReportHeroHead")};
}

void FamilyBigWarReportItem::SetData(const Ref<PFamWarOneBattle>& battleInfo, int batIdx, bool nowFighting,
                                     int townID) {
  // Without a battle the entry keeps its former content, and so does its replay button.
  if (!battleInfo) return;
  m_oneBattleInfo = battleInfo;
  m_townID = townID;
  // The index counts from 0 and the title from 1, so index 0 reads "Battle 1".
  SetText(m_root, "Label_Title", Lang(10326, {batIdx + 1}));  // "Battle {0}"
  // Team1 is the attacker and Team0 the defender, which matches WinnerIdx in NowFighting; the two
  // have to be changed together.
  SetPlayerInfo(m_attacker, battleInfo->Team1, nowFighting);
  SetPlayerInfo(m_defender, battleInfo->Team0, nowFighting);
  NowFighting(nowFighting);
}

void FamilyBigWarReportItem::SetPlayerInfo(Side& side, const Ref<PFamBattleTeamInfo>& teamInfo,
                                           bool nowFighting) {
  if (!teamInfo) return;
  if (auto player = teamInfo->Player) {
    side.player->FindComponent<TextureWidget>("Sprite_HeadIcon")
        ->SetMaterial(PubMethod::GetPlayerIconMaterialById(player->HeadId));
    Widgets::SetName(side.player, "Label_PlayerName", player->PlayerName);
  }
  SetText(side.player, "Label_UserLevel", Str(teamInfo->PlayerLevel));
  // The fighting strength and the heroes are filled in only for a running battle; afterwards they
  // keep their old values.
  if (!nowFighting) return;
  side.player->FindComponent<UISpriteLabel>("SpriteLabel_FightValue")->SetText(Str(teamInfo->FightAblitity));
  Text name = teamInfo->Player ? teamInfo->Player->PlayerName : Text("");
  side.heroes.Show(teamInfo->Cards, [&](auto& head, const auto& card) { head.Show(card, name); });
}

void FamilyBigWarReportItem::NowFighting(bool isFighting) {
  Widgets::Show(m_root, "FightVS", isFighting);
  bool isWrittenDown = !m_oneBattleInfo->RecordGUID.IsEmpty();
  // A replay needs both a finished battle and the id of its record.
  Widgets::Show(m_root, "Btn_Replay", isWrittenDown && !isFighting);
  bool attackerWon = m_oneBattleInfo->WinnerIdx != 0;
  for (const Side* side : {&m_attacker, &m_defender}) {
    // Each side wins if the attacker's victory agrees with its being the attacker. With WinnerIdx
    // 1 the attacker gets true == true and wins, and the defender true == false. With 0 the
    // defender gets false == false and wins.
    bool won = attackerWon == (side == &m_attacker);
    Widgets::Show(side->player, "Fighting", isFighting);
    Widgets::Show(side->player, "End", !isFighting);
    Widgets::Show(side->player, "RuleSprite", !isFighting);
    SetSprite(side->player, "RuleSprite", won ? "juntuanduijue_juesai_sheng" : "juntuanduijue_juesai_bai");
  }
  // A running battle needs the greater height for its row of heroes.
  m_root->FindComponent<Widget>("Background")->SetHeight(isFighting ? 232 : 112);
}

// The system comes back to this town afterwards.
void FamilyBigWarReportItem::OnReplay() {
  if (!m_callback || !m_oneBattleInfo) return;
  // Set before the request goes out. It is static and so shared by all entries: the last replay
  // asked for decides the town.
  FamilyBigWarSys::FamBigWarReplayTownID = m_townID;
  m_callback->ReqBattleReplay(m_oneBattleInfo->RecordGUID);
}
