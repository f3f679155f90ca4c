// TypingMarks: what lies over the label of a text field while somebody types: what is selected, and a line
// under what the input method still works on. It is another widget on the label's object.
#pragma once

#include "engine/ui/Label.h"

class TypingMarks : public Widget {
 public:
  // Bytes of the label's text, without the end.
  struct Range {
    int begin = 0, end = 0;
    friend bool operator==(const Range&, const Range&) = default;
  };
  void Show(Range selected, Range composed);

  // The place in the label's text that lies next to the point.
  static int ByteAt(const Label& label, Vec3 worldPoint);

 protected:
  void Draw(DrawList& list, Color color) const override;

 private:
  Range m_selected, m_composed;
};
