// Judge: looks for one kind of thing that no player should ever meet. Each lies in a file of its own in
// judges/, or with what it knows of the game, and makes itself known:
//
//   class Texts : public Judge { ... };
//   const JudgeOf<Texts> texts;
#pragma once

#include <memory>
#include <unordered_set>
#include <vector>

#include "engine/ui/PanelPicture.h"

using Drawn = std::vector<PanelPicture::Drawn>;  // the lowest first

// The game once all that came of a step stands still.
struct Moment {
  Text step;      // the line of a script that was played
  bool answered;  // something new was to be seen
  bool isNew;     // the screen isn't the one that was judged last
  Text screen;    // the one that can be touched
  bool isHome;    // it is the one from which everything starts
  const Drawn& drawn;
  const std::unordered_set<const void*>& moving;  // widgets that change by themselves
};

class Judge {
 public:
  virtual ~Judge() = default;
  virtual void Before(const Text& /*step*/) {}
  virtual void After(const Moment& moment) = 0;

  struct Finding {
    Text where, what;
  };
  std::vector<Finding> Take() { return std::exchange(m_findings, {}); }

  // The object with its screen, as findings name it.
  static Text PlaceOf(const Ref<GameObject>& object);

  using Maker = std::unique_ptr<Judge> (*)();
  static std::vector<Maker>& Makers();

 protected:
  void Tell(const Text& where, const Text& what) { m_findings.push_back({where, what}); }
  void Tell(const Ref<GameObject>& where, const Text& what) { Tell(PlaceOf(where), what); }

 private:
  std::vector<Finding> m_findings;
};

template <class T>
struct JudgeOf {
  JudgeOf() {
    Judge::Makers().push_back([]() -> std::unique_ptr<Judge> { return std::make_unique<T>(); });
  }
};
