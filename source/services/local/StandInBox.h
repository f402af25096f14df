#pragma once

#include "engine/canvas/Text.h"
#include "services/Answer.h"
#include "services/local/Wording.h"

namespace Services {

struct SystemDialogTexts {
  std::string title, message, smallPrint, yes, no = translate("Cancel");
};

// A dialog in front of all other screens. It simulates the questions that an app store or the operating
// system would ask. The back key answers "no".
class StandInBox : public Engine::Widget {
 public:
  static StandInBox& Open(const SystemDialogTexts& texts);
  const FutureAnswer<bool>& GetDialogAnswer() const { return answer_; }

  Engine::Ref<Engine::Text> title, message, smallPrint, yes, no;
  FIELDS(title, message, smallPrint, yes, no)

  void Yes() { Close(true); }
  void No() { Close(false); }
  METHODS(Yes, No)

 private:
  void OnFrame() override;
  void Close(bool agreed);

  FutureAnswer<bool> answer_ = MakeUnfinishedAnswer<bool>();
};

// Opens a StandInBox, which simulates a question of the operating system or of an app store. The answer is
// true for "yes".
inline FutureAnswer<bool> AskInSimulatedSystemDialog(const SystemDialogTexts& texts) {
  return StandInBox::Open(texts).GetDialogAnswer();
}

}  // namespace Services
