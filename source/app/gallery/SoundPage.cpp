/*
 * Builds a card for each sound file and each volume group when the page is created, and controls a
 * separate source of music. The sound cards share the source `effects`, so the music methods leave
 * them alone.
 */
#include "app/gallery/SoundPage.h"

#include "app/gallery/Card.h"
#include "app/gallery/Sheet.h"
#include "engine/canvas/Slider.h"
#include "engine/files/Content.h"

namespace App {

using namespace Engine;

void SoundPage::OnCreate() {
  ListSounds();
  ListVolumes();
}

void SoundPage::ListSounds() {
  for (const std::filesystem::path file : ListContent("sounds")) {
    if (file.extension() != ".ogg") continue;
    Button& button = *Card::Make(*sound, *sounds, ReadableNameOf(file)).button;
    // Removes the button's own click sound, which would otherwise mix with the sound on show.
    button.sound.clear();
    button.onClick.Subscribe(
        *this, [this, played = LoadSound("sounds/" + file.stem().string())] { effects->PlayOnce(played); });
  }
}

void SoundPage::ListVolumes() {
  VisitEnum(SoundGroup{}, [this](const char* name, SoundGroup group) {
    auto& slider = *Card::Make(*volume, *volumes, name).Self().GetInChildren<Slider>();
    // Shows the current volume without an event, because onChange is there for changes by the
    // user.
    slider.SetWithoutEvent(Audio::GetVolume(group));
    slider.onChange.Subscribe(*this, [group](float loudness) { Audio::SetVolume(group, loudness); });
  });
}

void SoundPage::PlayMusic() {
  music->FadeTo(1, 0.3);
  music->Play();
  Sheet::FindSheetAround(*this).Say("Ladies and gentlemen: the museum's own orchestra!");
}

void SoundPage::FadeMusic() {
  // Stops the source only after the fade of two seconds, so the music doesn't break off.
  music->FadeTo(0, 2).OnEnd([this] { music->Stop(); });
  Sheet::FindSheetAround(*this).Say("The orchestra leaves, still playing.");
}

void SoundPage::ChangePitch() {
  // Switches between 1 and 0.75. The comparison is exact because both values are exact as floats.
  music->SetPitch(music->pitch == 1 ? 0.75f : 1);
  Sheet::FindSheetAround(*this).Say(music->pitch == 1 ? "Awake again." : "The conductor is getting tired.");
}

}  // namespace App
