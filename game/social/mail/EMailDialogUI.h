// The screen of the mailbox. It shows what it is given, and reports what is touched.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/ui/UIBase.h"

class Label;
struct ItemNormalData;

// A snapshot of one letter for its row. It doesn't follow the letter; Fill makes new ones each
// time.
struct EmailBoxData : Shared {
  std::int64_t EmailId = 0;
  Text SendPerson, EmailName, SendDate;
  // IsCollected is true when nothing is attached; a single row where it is false is enough to show
  // Btn_GetAll.
  bool IsRead = false, IsCollected = false, IsSelected = false;
};

struct EMailDetailDialogData : Shared {
  Text Title, StartContent, Content, EndContent;
  // Empty for a letter without gifts, which hides the accessory part and changes the label of the
  // confirm button.
  List<Ref<ItemNormalData>> ItemDataList;
};

class EmailBoxUI : public Shared {
 public:
  explicit EmailBoxUI(Ref<GameObject> box);
  void Show(Ref<EmailBoxData> data);
  std::int64_t EmailId() const { return m_emailId; }

  Callback<std::int64_t> OnClick;

 private:
  Ref<GameObject> m_box;
  // What OnClick reports; -1 until the first Show.
  std::int64_t m_emailId = -1;
};

class EMailDialogUI : public UIBase {
 public:
  EMailDialogUI();
  void SetData(List<Ref<EmailBoxData>> rows);
  void ShowDetail(Ref<EMailDetailDialogData> data);
  void HideDetail() { m_detail->SetActive(false); }

  Callback<std::int64_t> OnEmailBoxClick;
  Callback<> OnDialogBtnClick, OnGetAll, OnClose;

 private:
  Ref<GameObject> m_detail;
  Ref<Label> m_content;
  CellPool<EmailBoxUI> m_rows;
  CellPool<RewardIcon> m_attachments;
};
