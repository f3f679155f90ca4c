// Told when the story's dialogue has ended.
#pragma once

class IDialogCallBack {
 public:
  virtual ~IDialogCallBack() = default;
  virtual void OnDialogFinish() = 0;
};
