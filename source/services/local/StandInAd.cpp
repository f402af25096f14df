/*
 * Copies the advertisement template under the root of the world, fades it in and counts down in
 * real time. The countdown finishes the answer with true when it ends, and the back key finishes
 * it with false. Both ways lead through Close, so whichever comes first decides the answer.
 */
#include "services/local/StandInAd.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/input/Input.h"
#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "services/local/Wording.h"

namespace Services {

using namespace Engine;

FutureAnswer<bool> StandInAd::Show(AdFormat format, double seconds) {
  auto& ad = Template::Load("services/advertisement")->Copy<StandInAd>(World::Current().Root());
  std::vector<Text*> texts;
  ad.Self().GetAllInChildren(texts);
  for (Text* text : texts) text->SetText(translate(text->text));
  FadeTo(ad.Self(), 1, 0.2).From(0).InRealTime();
  World::Current().Get<Input>().SetFocus(&ad);  // keys must not reach the screens below
  ad.StartCountdown(format == AdFormat::Rewarded, seconds);
  return ad.answer_;
}

void StandInAd::StartCountdown(bool isRewarded, double seconds) {
  warning->SetActive(isRewarded);
  const std::string caption = isRewarded ? translate("Reward in {}") : translate("Back to the game in {}");
  const auto show = [=, this](float progress) {
    // Halfway through 5 seconds, ceil(2.5) shows 3. The lower limit keeps the text at 1 when the
    // progress reaches 1.
    const int secondsLeft = std::max(1, static_cast<int>(std::ceil(seconds * (1 - progress))));
    bar->SetValue(progress);
    countdown->SetText(fmt::format(fmt::runtime(caption), secondsLeft));
  };
  show(0);
  Animate(*this, 0.f, 1.f, seconds, show).Eased(Ease::Linear).InRealTime().OnEnd([this] { Close(true); });
}

void StandInAd::OnFrame() {
  if (std::ranges::count(World::Current().Get<Input>().KeyPresses(), Key::Back) > 0) CloseEarly();
}

void StandInAd::Close(bool wasWatched) {
  // Keeps a second call from finishing the answer again.
  if (!IsAlive()) return;
  Self().Destroy();
  answer_->Finish(wasWatched);
}

}  // namespace Services
