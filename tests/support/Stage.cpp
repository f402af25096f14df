/*
 * Sets up a world with a canvas for engine tests, collects warnings and errors in `reports`, and
 * advances frames on request.
 */
#include "support/Stage.h"

#include "engine/Components.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Canvases.h"
#include "engine/input/Input.h"

using namespace Engine;

Stage::Stage() {
  // The sink captures `this`, so the destructor must put the previous one back.
  previousSink_ = SetReportSink([this](Severity severity, const std::string& line) {
    if (severity != Severity::Information) reports.push_back(line);
  });
  RegisterEngineComponents();
  Template::ForgetAll();
  world.canvases->SetScreenSize({1000, 500});
  canvas_ = &world.Scene().AddChild<RectNode>("Canvas");
  canvas_->Add<Engine::Canvas>();
}

Stage::~Stage() { SetReportSink(previousSink_); }

void Stage::Step(double seconds, int frames) {
  // `seconds` applies to each frame: `Step(0.1, 5)` advances the world by 0.5.
  for (int i = 0; i < frames; ++i) {
    world.Step(seconds);
    world.FinishFrame();
  }
}

Node& Stage::Make(const std::string& definition) { return Template::FromText(definition, "test")->Copy(*canvas_); }

void Stage::Tap(Vec2 place) {
  // Both events arrive before the same frame.
  world.input->Press(place);
  world.input->Release(place);
  Step();
}
