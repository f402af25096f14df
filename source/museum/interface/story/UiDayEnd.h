#pragma once

#include "engine/audio/AudioSource.h"
#include "engine/canvas/Graphic.h"
#include "museum/scripting/intents/StoryIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Stages dusk, sleep and the new day, and announces night mode. It holds the script only while the screen
// goes black or the day returns.
class UiDayEnd : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Graphic> Vignette, FadeCover;
  Engine::Ref<Engine::RectNode> NewDayText, NightModeStartImage;  // emblems, each with a Shine
  std::vector<std::string> OutdoorRooms;
  Engine::SoundRef NewDayAudioClip, NightTimeMusic, NightModeStartAudio;
  FIELDS_OF(UiElementInstance, Vignette, FadeCover, NewDayText, NightModeStartImage, OutdoorRooms,
            NewDayAudioClip, NightTimeMusic, NightModeStartAudio)

 private:
  struct EmblemTiming {
    double growing, sound, shimmering;
    Engine::Color unseen;
  };

  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  void OnCloseAnimationComplete() override { Release(); }

  Engine::Routine AnnounceNightMode();
  Engine::Routine LetDuskFall();
  Engine::Routine FallAsleep();
  Engine::Routine WakeUp();

  void SetNight(bool night);
  Engine::Motion FadeCoverTo(float alpha);
  Engine::Routine PlayEmblem(Engine::Ref<Engine::RectNode> emblem, Engine::SoundRef sound,
                             EmblemTiming timing);
  void Release();

  std::shared_ptr<DayEndIntent> contIntent_;
  Engine::Motion coverFade_;
};

}  // namespace Vantorel::Museum
