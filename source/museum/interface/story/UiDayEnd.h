#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Graphic.h"
#include "museum/scripting/intents/StoryIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Shows the end of a day in the story: dusk, the night and the new morning. It can also show a picture that
// announces the night. A script opens the screen for one phase at a time (see DayEndPhase), and waits for it
// only in the phases Sleep and Wake.
class UiDayEnd : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Graphic> Vignette, FadeCover;
  // Pictures that announce the new day and the night. Their nodes need the component Shine, which moves a
  // band of light over the picture.
  Engine::Ref<Engine::RectNode> NewDayText, NightModeStartImage;
  std::vector<std::string> OutdoorRooms;
  Engine::SoundRef NewDayAudioClip, NightTimeMusic, NightModeStartAudio;
  FIELDS_OF(UiElementInstance, Vignette, FadeCover, NewDayText, NightModeStartImage, OutdoorRooms,
            NewDayAudioClip, NightTimeMusic, NightModeStartAudio)

 private:
  struct EmblemTiming;

  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnCloseAnimationComplete() override { ContinueScriptThatOpenedScreen(); }

  void BeginPhase(DayEndIntent::DayEndPhase phase);
  Engine::Routine AnnounceNightMode();
  Engine::Routine BeginNight();
  Engine::Routine GivePrizeAndEndDay();
  Engine::Routine BeginNewDay();

  void SetNight(bool night);
  Engine::Motion FadeCoverTo(float alpha);
  Engine::Routine PlayEmblem(Engine::Ref<Engine::RectNode> emblem, Engine::SoundRef sound,
                             EmblemTiming timing);
  void ContinueScriptThatOpenedScreen();

  struct EmblemTiming {
    double growSeconds, soundDelay, shineSeconds;
    Engine::Color hiddenTint;
  };

  std::shared_ptr<DayEndIntent> dayEndIntent_;
  Engine::Motion coverFade_;
};

}  // namespace Vantorel::Museum
