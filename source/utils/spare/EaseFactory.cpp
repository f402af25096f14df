/*
 * Turns a curve number into a plain function pointer, taken from a table with one captureless
 * lambda for each number below kCount.
 */
#include "utils/spare/EaseFactory.h"

namespace Zelbrook::Utils {
namespace {

constexpr size_t kCount = 41;

template <size_t... Numbers>
constexpr auto MakeEquations(std::index_sequence<Numbers...>) {
  return std::array<EaseFactory::Equation, kCount>{
      [](float x) { return Engine::Evaluate(static_cast<Ease>(Numbers), x); }...};
}

constexpr auto kEquations = MakeEquations(std::make_index_sequence<kCount>());

}  // namespace

EaseFactory::Equation EaseFactory::GetEquation(Ease ease) {
  // A negative number would become a huge one here, so the single check below refuses it too.
  const auto number = static_cast<size_t>(ease);
  if (number >= kCount)
    throw std::out_of_range(fmt::format("ease: there is no curve {}", static_cast<int>(ease)));
  return kEquations[number];
}

}  // namespace Zelbrook::Utils
