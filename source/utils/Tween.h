#pragma once

#include <concepts>
#include <tuple>

#include "engine/motion/Curve.h"
#include "engine/routines/Routine.h"

namespace Zelbrook::Utils {

using Engine::Ease;

template <class T>
concept Tweenable = std::same_as<T, float> || std::same_as<T, double> || std::same_as<T, Engine::Color> ||
                    std::same_as<T, Engine::Vec2> || std::same_as<T, Engine::Vec3> ||
                    std::same_as<T, Engine::Vec4> || std::same_as<T, Engine::Quat>;

// Routines that animate values over a duration in game time. Start them with the CoroutineDirector or a
// component, or wait for them with co_await:
//
//   co_await Tween::Start(0.3, 0.f, 1.f, [=](float opacity) { panel->SetOpacity(opacity); });
//   co_await Tween::Start(0.3, std::tuple(zoom, place), std::tuple(2.f, door),
//                         [=](float zoom, Vec3 place) { ... }, {}, Ease::BackEaseOut);
//
// The update function is called once per frame. The first call gets the start value and the last call exactly
// the end value; then `onComplete` is called. Some easing curves go beyond these two values in between.
class Tween {
 public:
  using Update = std::function<void(float progress)>;
  using Complete = std::function<void()>;

  // Passes only the eased progress, from 0 to 1, to the update function.
  static Engine::Routine Start(double duration, Update onUpdate, Complete onComplete = {},
                               Engine::Curve ease = Ease::QuadEaseInOut);

  // Changes one value.
  template <Tweenable T, std::invocable<T> OnUpdate>
  static Engine::Routine Start(double duration, T start, T end, OnUpdate onUpdate, Complete onComplete = {},
                               Engine::Curve ease = Ease::QuadEaseInOut) {
    return Start(duration, std::tuple(start), std::tuple(end), std::move(onUpdate), std::move(onComplete),
                 std::move(ease));
  }

  // Changes several values at the same time, and passes them all to the update function.
  template <Tweenable... T, std::invocable<T...> OnUpdate>
  static Engine::Routine Start(double duration, std::tuple<T...> start, std::tuple<T...> end,
                               OnUpdate onUpdate, Complete onComplete = {},
                               Engine::Curve ease = Ease::QuadEaseInOut) {
    auto update = [start, end, onUpdate = std::move(onUpdate)](float t) mutable {
      [&]<size_t... I>(std::index_sequence<I...>) {
        onUpdate(Engine::Mix(std::get<I>(start), std::get<I>(end), t)...);
      }(std::index_sequence_for<T...>());
    };
    return Start(duration, Update(std::move(update)), std::move(onComplete), std::move(ease));
  }
};

}  // namespace Zelbrook::Utils
