// The finals of the families' tournament: two halves with two pairs each, and the champion between them.
#pragma once

#include "game/family/list/FamilyListScrollView.h"
#include "game/ui/UIBase.h"

// Hiding works on two levels: ShowBox switches the whole box with its background, while
// HideFamilyInfo switches off only the inner InfoBox, which leaves an empty frame. ShowFamilyInfo
// undoes only the second.
class FinalFamilyInfoBox : public Shared {
 public:
  explicit FinalFamilyInfoBox(Ref<GameObject> box) : m_gameObject(box) {}
  void ShowBox(bool show) { m_gameObject->SetActive(show); }
  void ShowFamilyInfo(const Ref<FamilyNameData>& family);
  void HideFamilyInfo() { m_gameObject->Find("InfoBox")->SetActive(false); }
  void SetBg(bool isNormal);

 private:
  Ref<GameObject> m_gameObject;
};

class FinalResultBox : public Shared {
 public:
  explicit FinalResultBox(Ref<GameObject> box) : m_gameObject(box) {}
  void Show(bool show) { m_gameObject->SetActive(show); }
  void ShowResult(bool leftWin, bool changeLine);

 private:
  Ref<GameObject> m_gameObject;
};

// One half of the finals, whose methods reach boxes by their position in the lists. A pair's two
// families sit next to each other, so pair and side together give the index.
class FinalFamilyAgainstPanel : public UIBase {
 public:
  explicit FinalFamilyAgainstPanel(Ref<GameObject> half);
  void Show(bool show) { Enable(show); }
  void ShowWatchBtn(int index, bool show);  // others than 0 to 2 aren't there
  void ShowTopAndBottomBoxInfo(const Ref<FamilyNameData>& topFamily0, const Ref<FamilyNameData>& topFamily1,
                               const Ref<FamilyNameData>& bottomFamily0,
                               const Ref<FamilyNameData>& bottomFamily1);
  // isLeftWin speaks of the left family within the pair, not of the left half of the screen.
  void ShowTopBottomResult(bool isTop, bool isLeftWin);
  void SetCenterFamilyInfo(const Ref<FamilyNameData>& family);

 private:
  // The order is a rule, not a habit: the code computes indexes from it, so a box added anywhere
  // but at the end would shift the others onto wrong families.
  List<Ref<FinalFamilyInfoBox>> m_infos = m_infos.New();  // the top pair, the bottom pair, the centre
  List<Ref<FinalResultBox>> m_results = m_results.New();  // of the top pair and the bottom pair
};

class FinalFamilyBattlePanel : public UIBase {
 public:
  explicit FinalFamilyBattlePanel(Ref<GameObject> root);
  void SetNoticeActive(bool show) { m_signBox->Find("Btn_Notice")->SetActive(show); }
  void SetSignBoxActive(bool show) { m_signBox->SetActive(show); }
  // The champion stands in the middle of the halves: they are shown together.
  void ShowChampionBox(bool show) { m_againstBoxGO->SetActive(show); }
  // Works on the same object as ShowChampionBox, so the two are not independent switches:
  // whichever is called last decides.
  void SetAgainstBoxActive(bool show) { m_againstBoxGO->SetActive(show); }
  void Show(bool show) { Enable(show); }
  void SetSignFamilyData(const Ref<FamilyNameData>& left, const Ref<FamilyNameData>& right);
  void SetAgainstInitData(bool isLeft, const Ref<FamilyNameData>& topFamily0,
                          const Ref<FamilyNameData>& topFamily1, const Ref<FamilyNameData>& bottomFamily0,
                          const Ref<FamilyNameData>& bottomFamily1) {
    Half(isLeft)->ShowTopAndBottomBoxInfo(topFamily0, topFamily1, bottomFamily0, bottomFamily1);
  }
  // The three flags narrow down step by step: isLeftPanel picks the half, isTop the pair in it,
  // and isLeftWin the winner in that pair. So false, true, true means that the left family of the
  // right half's top pair won.
  void ShowAgainstTopBottomResult(bool isLeftPanel, bool isTop, bool isLeftWin) {
    Half(isLeftPanel)->ShowTopBottomResult(isTop, isLeftWin);
  }
  // To be called after the results of the same half, because each of those empties the centre
  // again.
  void SetCenterFamily(bool isLeftPanel, const Ref<FamilyNameData>& family) {
    Half(isLeftPanel)->SetCenterFamilyInfo(family);
  }
  void SetChampionInfo(const Ref<FamilyNameData>& family) { m_championInfoBox->ShowFamilyInfo(family); }

 private:
  // Both halves are made in the constructor and not replaced by any method here, so the result can
  // be used straight away.
  Ref<FinalFamilyAgainstPanel> Half(bool left) const {
    return left ? m_leftAgainstPanel : m_rightAgainstPanel;
  }

  // These two have to stay declared before the boxes and halves below. Members are initialised in
  // the order of declaration, and the constructor looks up the others inside these.
  Ref<GameObject> m_signBox, m_againstBoxGO;
  Ref<FinalFamilyInfoBox> m_left, m_right, m_championInfoBox;
  Ref<FinalFamilyAgainstPanel> m_leftAgainstPanel, m_rightAgainstPanel;
};
