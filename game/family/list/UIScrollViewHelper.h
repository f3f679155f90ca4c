// UIScrollViewHelper: asks for more of a long list when the player pulls past its end.
#pragma once

#include "engine/ui/ScrollView.h"

class UIScrollViewHelper : public Component {
 public:
  Listeners<bool> m_forwardFreshCall;  // true for what comes before

  Ref<::ScrollView> ScrollView() const { return m_scrollView; }
  void destroy() { m_scrollView = nullptr; }

  void OnCreated() override;

 protected:
  void DropReferences() override;

 private:
  void OnOverBoundary(::ScrollView::OverBoundary boundary);

  Ref<::ScrollView> m_scrollView;
};
