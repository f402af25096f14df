#include "app/gallery/SoundPage.h"

#include "app/gallery/Card.h"
#include "app/gallery/Sheet.h"
#include "engine/files/Content.h"

namespace App {

using namespace Engine;

void SoundPage::OnCreate() {
  for (const std::filesystem::path file : ListContent("sounds")) {
    if (file.extension() != ".ogg") continue;
    Button& button = *Card::Make(*design, *sounds, CaptionOf(file)).button;
    button.sound.clear();
    button.onClick.Subscribe(
        *this, [this, sound = LoadSound("sounds/" + file.stem().string())] { effects->PlayOnce(sound); });
  }
}

void SoundPage::PlayMusic() {
  music->FadeTo(1, 0.3);
  music->Play();
  Sheet::Under(*this).Say("Ladies and gentlemen: the museum's own orchestra!");
}

void SoundPage::FadeMusic() {
  music->FadeTo(0, 2).OnEnd([this] { music->Stop(); });
  Sheet::Under(*this).Say("The orchestra leaves, still playing.");
}

void SoundPage::ChangePitch() {
  music->SetPitch(music->pitch == 1 ? 0.75f : 1);
  Sheet::Under(*this).Say(music->pitch == 1 ? "Awake again." : "The conductor is getting tired.");
}

}  // namespace App
