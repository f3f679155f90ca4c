// LazyUpMgr: reminds the player of growth that is left lying (LazyUpChecker). While the lobby is open it
// looks every half minute; what it finds waits until the player has seen all of it.
#pragma once

#include "engine/base/List.h"
#include "game/core/TheOne.h"
#include "game/guide/ELazyUpEvent.h"

class LazyUpEventUI;

class LazyUpMgr : public Shared, public Single<LazyUpMgr> {
 public:
  void UpdateSys(double time);
  void CheckLazyUpEvent();
  bool LazyUpHasOpen() const;
  bool NeedShow();
  bool HasFound() const { return m_lazyUpEvents.Count() > 0 && LazyUpHasOpen(); }
  bool Show();  // false when nothing waits
  void Hide();
  void DestoryRes();
  void Destroy() { DestoryRes(); }
  void ResetFinish();

 private:
  friend class LazyUpEventUI;
  void DoLazyUpEvent(ELazyUpEvent eventType);  // takes the player there
  void CloseLazyUpEvent();
  void Turn(int by);  // the pages, in a ring
  void RefreshData(int index);

  List<ELazyUpEvent> m_lazyUpEvents = List<ELazyUpEvent>::New();  // each has a page
  List<int> m_indexHasShow;  // the pages that were seen; none while the window is closed
  Ref<LazyUpEventUI> m_lazyUpEventUI;
  int m_curShowIndex = 0;
  double m_time = 0;  // since it last looked
};
