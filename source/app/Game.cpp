#include "app/Game.h"

#include "app/gallery/Components.h"
#include "app/gallery/Gallery.h"
#include "engine/Components.h"
#include "engine/audio/AudioSource.h"
#include "engine/canvas/Button.h"
#include "engine/files/Content.h"
#include "engine/files/Files.h"
#include "ui/Components.h"
#include "ui/VtUserInterface.h"

namespace App {

using namespace Engine;
using Zelbrook::Vtui::VtUserInterface;

namespace {

// Without a display every frame takes as long as any other, so pictures come out the same each time.
constexpr double kOffscreenStep = 1. / 30;

WindowOptions WindowFor(const Settings& settings) {
  return {.title = "Quorvane",
          .width = settings.width,
          .height = settings.height,
          .offscreen = settings.offscreen,
          .fullscreen = settings.fullscreen,
          .fixedStep = settings.offscreen ? kOffscreenStep : 0};
}

}  // namespace

Game::Game(const Settings& settings) : application_(WindowFor(settings)) {
  FindFiles(settings);
  RegisterComponents();
  Template::Load("ui/UserInterface")->Copy(application_.GetWorld().Scene());
  ConnectSounds();
  Gallery::startPage = settings.page;
  application_.GetWorld().LoadScene("gallery");
}

void Game::FindFiles(const Settings& settings) {
  AddContentFolder(QUORVANE_CONTENT);
  AddContentFolder(QUORVANE_BUILT_CONTENT);
  if (!settings.content.empty()) AddContentFolder(settings.content);
  if (!settings.data.empty()) SetDataFolder(settings.data);
}

void Game::RegisterComponents() {
  RegisterEngineComponents();
  Zelbrook::Vtui::RegisterUiComponents();
  RegisterGalleryComponents();
}

void Game::ConnectSounds() {
  auto& source = application_.GetWorld().Root().AddChild("Interface sounds").Add<AudioSource>();
  const auto play = [&source](const SoundRef& sound, float volume, float) { source.PlayOnce(sound, volume); };
  VtUserInterface::Instance()->SetSoundEffectCallback(play);
  Button::playSound = [play](const std::string& name) { play(LoadSound("sounds/" + name), 1, 1); };
}

Game::~Game() {
  Button::playSound = nullptr;
}

}  // namespace App
