#pragma once

#include "engine/canvas/Text.h"
#include "services/Answer.h"
#include "services/local/Wording.h"

namespace Services {

// A dialog in front of all other screens. It simulates the questions that an app store or the operating
// system would ask. The back key answers "no".
class StandInBox : public Engine::Widget {
 public:
  struct Question;

  static FutureAnswer<bool> Ask(const Question& question) { return Open(question).GetAnswer(); }
  static StandInBox& Open(const Question& question);
  const FutureAnswer<bool>& GetAnswer() const { return answer_; }

  Engine::Ref<Engine::Text> title, message, smallPrint, yes, no;
  FIELDS(title, message, smallPrint, yes, no)

  void Yes() { Close(true); }
  void No() { Close(false); }
  METHODS(Yes, No)

  struct Question {
    std::string title, message, smallPrint, yes, no = translate("Cancel");
  };

 private:
  void OnFrame() override;
  void Close(bool agreed);

  FutureAnswer<bool> answer_ = MakeUnfinishedAnswer<bool>();
};

}  // namespace Services
