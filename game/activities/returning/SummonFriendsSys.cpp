/*
 * Lists the messenger friends who can be called back and sends a call to the one chosen. The list
 * is drawn from can_callback in the shared friend records; a row's button sends the command, and
 * OnAnswer clears that flag and draws the list again. The window opens only while the returning
 * event is on.
 */
#include "game/activities/returning/SummonFriendsSys.h"

#include "abi/ActivityResults.h"
#include "abi/SocialRecords.h"
#include "game/activities/returning/BackflowShopSys.h"
#include "game/activities/returning/BindFriendSys.h"
#include "game/activities/returning/RegressPackSysManager.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/CellPool.h"
#include "game/ui/Say.h"
#include "game/ui/ShownWhile.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UIIcon.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

class SummonFriendsItem : public Shared {
 public:
  explicit SummonFriendsItem(Ref<GameObject> row) : m_row(row) {}
  void Show(const Ref<SPlayerFriendInfo>& person) {
    m_row->First<UIIcon>()->SetIcon(person);
    // A row can be shown again for another friend, so its handler is replaced. It copies name_,
    // the id by which BindFriendSys::GetFriend finds a friend as well.
    ChangeBtnMsg(m_row->Find("btn_call"), {this, [name = person->name_](Ref<GameObject>) {
                                             VornCore::HandleGMCmd(Str("friendCallback ", name));
                                           }});
  }

 private:
  Ref<GameObject> m_row;
};

}  // namespace

class SummonFriendsSysUI : public Shared {
 public:
  explicit SummonFriendsSysUI(SummonFriendsSys* owner)
      : m_root(PubMethod::OnScreen("BackflowShopSys/SummonFriendsSys")),
        m_friends(m_root->Find("scroll_friends"), PubMethod::Template("BackflowShopSys/SummonFriendsItem")) {
    AddBtnMsg(m_root, "btn_exit", {this, [=](Ref<GameObject>) { owner->Close(); }});
    AddBtnMsg(m_root, "btn_scoreShop", {this, [=](Ref<GameObject>) {
                                          BackflowShopSys::GetIns()->OpenUI();
                                          owner->Close();
                                        }});
    // Comes last because it needs both the root and the pool of rows.
    Show();
  }
  Ref<GameObject> GetRoot() const { return m_root; }
  void Destroy() { std::exchange(m_root, nullptr)->Destroy(); }

  void Show() {
    // Reads the shared records anew each time, so a changed flag shows after the next call.
    auto away = game_client_->friend_sys_->lumo_friends_.FindAll(
        [](auto& person) { return person->can_callback == 1; });
    m_friends.Update(away);
    m_root->Find("lb_noFriend")->SetActive(!away.Count());
  }

 private:
  // Declared before m_friends, whose constructor argument is looked up in it.
  Ref<GameObject> m_root;
  CellPool<SummonFriendsItem> m_friends;
};

Ref<SummonFriendsSys> SummonFriendsSys::GetIns() {
  return TheOne<SummonFriendsSys>();
}
SummonFriendsSys::SummonFriendsSys() {
  On(ServerEvents::handleFriendCallback, &SummonFriendsSys::OnAnswer);
}

void SummonFriendsSys::Destroy() {
  Close();
  ServerListener::Destroy();
}

void SummonFriendsSys::OpenUI() {
  constexpr int isOver = 3360;
  if (m_ui) return;
  if (!RegressPackSysManager::systemOpen()) return Toast(isOver);
  Text bound = BindFriendSys::NameOf(game_client_->bind_friend_open_id_);
  // Only a notice: the window opens all the same. Without a bond, or with a friend no longer
  // listed, the name is empty and nothing is said.
  if (!bound.IsEmpty()) Toast(Str(Lang(126), bound, Lang(127)));  // "Your bond with", "is made already"
  m_ui = New<SummonFriendsSysUI>(this);
  // The same test and message as at the start, now tied to the window's root for the case that the
  // event ends while it is open.
  CloseUnless(m_ui->GetRoot(), &RegressPackSysManager::systemOpen, isOver, {this, &SummonFriendsSys::Close});
}
void SummonFriendsSys::Close() {
  if (m_ui) std::exchange(m_ui, nullptr)->Destroy();
}

// Who has been called leaves the list.
void SummonFriendsSys::OnAnswer(std::int32_t result, Text friendId, Text key) {
  // After a refusal the friend keeps the flag and can be called again.
  if (result != ActivityResult::Done) return;
  // The first key for a friend stays; a later answer does not replace it.
  if (!m_keys.Contains(friendId)) m_keys.Add(friendId, key);
  auto person = BindFriendSys::GetFriend(friendId);
  // Has to be cleared before Show, which picks the rows by this flag.
  if (person) person->can_callback = 0;
  if (m_ui) m_ui->Show();
}
