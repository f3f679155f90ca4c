/*
 * Shows the two sides of the fight for a town, each as a foldable list of members with its
 * family's name, head count and power. Init splits the teams and passes both sides through
 * ShowTeam, which fills the rows and ends in ShowPower; of several attackers one is visible at a
 * time, and OnChangeTeam moves to the next. Enable(true) should come before Init, since it makes
 * the next Init look for the player's own family. Whether a side is unfolded is kept in the
 * system, not here.
 */
#include "game/family/citywar/FamilyBigWarPlayerList.h"

#include "abi/CityWarRecords.h"
#include "abi/FamilyWarRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/family/citywar/FamilyBigWarSys.h"
#include "game/native/model/Player.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/NumLepHelper.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

// --- A member.

FamilyBigWarPlayerListItem::FamilyBigWarPlayerListItem(Ref<GameObject> go) : m_gameObject(go) {
  Widgets::Show(go, "Button_Delete", false);
  // Bound once for the life of the row. OnHead reads the fields when it is clicked, so a row that
  // is filled again by Init answers for its new player.
  AddBtnMsg(go, "Texture_HeadIcon", {this, [this] { OnHead(); }});
}

void FamilyBigWarPlayerListItem::Init(const Ref<PFamWarTeamInfo_Player>& player, bool familyIsMine,
                                      bool canFight, Ref<IFamilyBigWarSys> callback) {
  if (!player) return;
  m_playerInfo = player, m_familyIsMine = familyIsMine, m_callback = callback;
  bool isMe = player->PlayerId == GameClient::getPlayerDBId();
  auto name = m_gameObject->FindComponent<Label>("Label_PlayerName");
  // Being the player comes first: one's own name is green even beyond the limit of fighters.
  // Others are yellow if they can fight and have the default colour if not.
  name->SetColor(isMe ? Color::FromBytes(0, 255, 0) : canFight ? Color::FromBytes(253, 233, 103) : Color());
  name->SetText(TextLayout::Literal(player->PlayerName));
  auto head = m_gameObject->FindComponent<TextureWidget>("Texture_HeadIcon");
  head->SetMainTexture(nullptr);
  head->SetMaterial(PubMethod::GetPlayerIconMaterialById(player->HeadId));
}

void FamilyBigWarPlayerListItem::OnHead() {
  if (!m_familyIsMine) return Toast(10324);  // "Line-ups of other families can't be seen"
  if (m_callback && m_playerInfo) m_callback->OnShowPlayerDataPanel(m_playerInfo->PlayerId);
}

// --- Both sides.

FamilyBigWarPlayerList::FamilyBigWarPlayerList(Ref<GameObject> go, Ref<IFamilyBigWarSys> callback)
    : UIWarBase(go), m_callback(callback) {
  MakeSide(m_attack, "AttackList", "Attack", "FamilyBigWar/FamilybigWarAttackListItem");
  MakeSide(m_defence, "DefenceList", "Defence", "FamilyBigWar/FamilybigWarDefenceListItem");
  // Only the attackers can be several families, so only their side gets the button.
  AddBtnMsg(m_attack.root, "Button_Exchange", {this, [this] { OnChangeTeam(); }});
}

// The name is a part of the paths: "Attack" leads to "Grid_AttackList", "AttackMainPanel" and
// "AttackFightValue", and later to the clip "FXU_Anim_AttackListOpen". Objects and clips must keep
// to this pattern.
void FamilyBigWarPlayerList::MakeSide(Side& side, const char* root, const char* name, const char* item) {
  side.root = m_root->Find(root);
  side.name = name;
  side.members = CellsOf<FamilyBigWarPlayerListItem>(side.root->Find(Str("Grid_", name, "List")), item);
  side.fold = side.root->FindComponent<ClipPlayer>(Str(name, "MainPanel"));
  side.powerChange = side.root->FindComponent<ClipPlayer>(Str(name, "FightValue"));
  side.power = side.root->FindComponent<UISpriteLabel>("Label_PLayerFightValue");
  side.powerRoll = side.power->Owner()->GetOrAdd<NumLerpHelperComp>();
  // The click keeps a reference to the side, so MakeSide may only be given a member of this
  // object, never a local one.
  AddBtnMsg(side.root, "Sprite_Bg", {this, [this, &side] { OnShowList(side); }});
}

void FamilyBigWarPlayerList::Enable(bool enable) {
  if (!m_root) return;
  for (Side* side : {&m_attack, &m_defence}) {
    // Makes the next power appear at once instead of rolling up from the number of an earlier
    // visit.
    side->showedPower = false;
    // Both sides stay hidden after closing until Init switches them on again, so old teams don't
    // flash up.
    if (!enable) side->root->SetActive(false);
  }
  // Lets InitAttackList choose the player's own family once more.
  if (enable) m_isInit = true;
  UIWarBase::Enable(enable);
}

void FamilyBigWarPlayerList::Destroy() {
  m_callback = nullptr;
  UIWarBase::Destroy();
}

// The first family defends, all others attack.
void FamilyBigWarPlayerList::Init(const Ref<PFamWarDetailedInfo>& troopInfo) {
  if (!troopInfo || !troopInfo->AllTeamInfo || !troopInfo->CityInfo) return;
  auto row = FamilyBigWarDataHelper::GetFamWarCityData(troopInfo->CityInfo->CityId);
  // A copy, because the defender is removed from it below; otherwise the record itself would lose
  // its first team, and the next Init would take an attacker for the defender.
  auto attackers = troopInfo->AllTeamInfo.Copy();
  m_defence.root->SetActive(true);
  if (attackers.Count()) {
    ShowTeam(m_defence, attackers[0], row ? row->DefenceTeamNum : 0, true);
    attackers.RemoveAt(0);
  }
  // With no attackers the side is hidden and InitAttackList isn't called, as it needs at least one
  // team to pick from.
  m_attack.root->SetActive(attackers.Count() > 0);
  m_root->FindComponent<Grid>("Sides")->Reposition();  // nobody leaves a gap
  if (attackers.Count()) InitAttackList(attackers, row ? row->AttackTeamNum : 0);
}

void FamilyBigWarPlayerList::InitAttackList(const List<Team>& teams, int maxAttackNum) {
  // Only the first Init after opening turns to the player's own family, or to the first one if it
  // isn't attacking. Later updates keep the family picked with the button.
  if (std::exchange(m_isInit, false)) {
    m_currentFamily = std::max(teams.FindIndex([](const Team& team) {
      return FamilyBigWarDataHelper::CheckFamilyIsMine(team->FamilyId);
    }),
                               0);
  }
  // An update can bring fewer teams: with index 2 and only two teams left it starts again at 0.
  if (m_currentFamily >= teams.Count()) m_currentFamily = 0;
  m_attackTeamInfos = teams, m_maxAttackNum = maxAttackNum;
  ShowTeam(m_attack, teams[m_currentFamily], maxAttackNum, true);
}

void FamilyBigWarPlayerList::OnChangeTeam() {
  if (!m_attackTeamInfos) return;
  // Goes round: of three teams 0, 1, 2 and 0 again. A single team is simply shown anew.
  m_currentFamily = (m_currentFamily + 1) % m_attackTeamInfos.Count();
  // Not animated, since the number now belongs to another family and hasn't grown or shrunk.
  ShowTeam(m_attack, m_attackTeamInfos[m_currentFamily], m_maxAttackNum, false);
}

// --- A side.

void FamilyBigWarPlayerList::ShowTeam(Side& side, const Team& team, int limit, bool animated) {
  if (!team) return;
  // An open side is put straight into its unfolded pose, without playing the clip.
  if (IsOpen(side)) {
    side.root->Find("Sprite_Bottom")->SetLocalScale({1, 1, 1});
    side.root->Find("Sprite_Triangle")->SetLocalRotation({});
  }
  auto players = team->Players ? team->Players : team->Players.New();
  bool isMine = FamilyBigWarDataHelper::CheckFamilyIsMine(team->FamilyId);
  // With a limit of 10 and 12 members, one's own family shows "12/12" and all can fight. Another
  // family shows "12/10" in red, and only its first ten rows count as fighters.
  if (isMine) limit = std::max(limit, players.Count());  // inspiring lets more of them fight
  SetText(side.root, "Label_FamilyName",
          FamilyBigWarDataHelper::GetNameWithServer(team->FamilyName, team->ServerId));
  auto count = side.root->FindComponent<Label>("Label_TeamMemberCount");
  count->SetText(Str(players.Count(), "/", limit));
  count->SetColor(players.Count() > limit ? Color::FromBytes(255, 90, 70) : Color::FromBytes(255, 235, 4));
  // Counts the rows as they are filled, so the order of the players decides who is within the
  // limit.
  int position = 0;
  side.members.Show(players,
                    [&](FamilyBigWarPlayerListItem& item, const Ref<PFamWarTeamInfo_Player>& player) {
                      item.Init(player, isMine, position++ < limit, m_callback);
                    });
  ShowPower(side, team->FightAbility, animated);
}

void FamilyBigWarPlayerList::ShowPower(Side& side, std::int64_t power, bool animated) {
  constexpr std::int64_t most = std::numeric_limits<int>::max();  // that can be counted up to
  // Remembered before any return, so the next change rolls from the last power given, even if that
  // one was set without rolling.
  std::int64_t last = std::exchange(side.lastPower, power);
  bool isFirst = !std::exchange(side.showedPower, true);
  // The same power again leaves a roll that is still under way alone.
  if (!isFirst && power == last) return;
  // The roll counts in int, up to 2147483647. From 1000 to 1500 it rolls; with 3000000000 on
  // either end the text is set directly.
  if (isFirst || !animated || power > most || last > most) {
    // Ended before the text is set, so an earlier roll doesn't go on writing over it.
    side.powerRoll->End();
    return side.power->SetText(Str(power));
  }
  side.powerRoll->Begin(static_cast<int>(last), static_cast<int>(power), 2);
  if (side.powerChange) side.powerChange->Play();
}

// Tells the sides apart by address, so it needs the member itself and not a copy. It returns a
// reference into the system, through which OnShowList changes the state; m_callback must be set
// and be a FamilyBigWarSys.
bool& FamilyBigWarPlayerList::IsOpen(const Side& side) const {
  auto war = m_callback.As<FamilyBigWarSys>();
  return &side == &m_attack ? war->m_attackListShow : war->m_defenceListShow;
}

void FamilyBigWarPlayerList::OnShowList(Side& side) {
  // Clicks are ignored while the list is still folding, which keeps the state and the picture in
  // step.
  if (!m_callback || side.fold->IsPlaying()) return;
  bool& isOpen = IsOpen(side);
  Text clip = Str("FXU_Anim_", side.name, isOpen ? "ListClose" : "ListOpen");
  // Rewinds the clip, so it plays from its start.
  if (auto state = side.fold->Find(clip)) state->time = 0;
  side.fold->Play(clip);
  // Turned only now, because the clip's name was chosen by the old state.
  isOpen = !isOpen;
  if (!isOpen) return;
  // While it unfolds its rows have no height yet.
  VornCore::GetInstance()->StartMyCoroutine(
      {this, [this, &side]() -> Task {
         co_await Seconds(0.41);
         // The window may have been destroyed during the wait.
         if (!m_root) co_return;
         // The rows are laid out first, since the scroll position is reset against their final
         // extent.
         side.root->Find(Str("Grid_", side.name, "List"))->Get<Layout>()->Reposition();
         side.root->FindComponent<ScrollView>(Str("Scroll View_", side.name, "List"))->ResetPosition();
       }});
}
