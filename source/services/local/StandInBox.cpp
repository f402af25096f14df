/*
 * Copies the box template under the root of the world, fills in the texts and takes the input
 * focus. Yes, No and the back key all end in Close, which destroys the box before it finishes the
 * answer.
 */
#include "services/local/StandInBox.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"

namespace Services {

using namespace Engine;

StandInBox& StandInBox::Open(const SystemDialogTexts& texts) {
  auto& box = Template::Load("services/box")->Copy<StandInBox>(World::Current().Root());
  box.title->SetPlainText(texts.title);
  box.message->SetPlainText(texts.message);
  box.smallPrint->SetPlainText(texts.smallPrint);
  box.yes->SetPlainText(texts.yes);
  box.no->SetPlainText(texts.no);
  FadeTo(box.Self(), 1, 0.15).From(0).InRealTime();
  World::Current().Get<Input>().SetFocus(&box);  // keys must not reach the screens below
  return box;
}

void StandInBox::OnFrame() {
  if (std::ranges::count(World::Current().Get<Input>().KeyPresses(), Key::Back) > 0) No();
}

void StandInBox::Close(bool agreed) {
  // Without this check, a second call could finish the answer twice.
  if (!IsAlive()) return;
  Self().Destroy();
  answer_->Finish(agreed);
}

}  // namespace Services
