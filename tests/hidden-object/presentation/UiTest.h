#pragma once

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "engine/base/Random.h"
#include "engine/canvas/Canvas.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"
#include "hidden-object/core/Components.h"
#include "hidden-object/presentation/Components.h"
#include "hidden-object/presentation/kit/Action.h"
#include "support/TestWorld.h"

namespace HiddenObject {

// A test world with the game's templates. It advances in steps of 0.01 seconds and records events with their
// times.
class UiTest : public testing::Test {
 protected:
  UiTest() {
    UseRealGameContent();
    RegisterCoreComponents();
    RegisterPresentationComponents();
    Engine::CreateSharedObject<Engine::Random>(1);
  }
  ~UiTest() override { EXPECT_THAT(stage.reports, testing::IsEmpty()); }

  template <class T>
  T& MakeFromTemplate(const std::string& templatePath) {
    const auto source = Engine::Template::Load("hidden-object/" + templatePath);
    auto& copy = static_cast<Engine::RectNode&>(source->Copy(stage.Canvas()));
    if (copy.Get<Engine::Canvas>()) copy.FillParent();
    return *copy.GetInChildren<T>();
  }
  void Wait(double seconds) { stage.Step(0.01, static_cast<int>(std::lround(seconds * 100))); }
  // Adds the event to `notes`, with the current time of the world in seconds.
  void RecordEvent(const std::string& event) {
    notes.push_back(fmt::format("{} {:.2f}", event, stage.world.clock.now));
  }
  Action RecordWhenCalled(std::string event) {
    return [this, event] { RecordEvent(event); };
  }

  TestWorld stage;
  Notes notes;
};

}  // namespace HiddenObject
