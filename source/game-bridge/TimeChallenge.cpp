#include "game-bridge/TimeChallenge.h"

#include "engine/base/Json.h"
#include "engine/files/Files.h"

namespace Vantorel::RenovationGame {

using namespace Engine;
using namespace Zelbrook::Utils;

namespace {

bool IsComplete(const TimeChallenge& challenge) {
  return challenge.numScenes > 0 && challenge.numScenes == std::ssize(challenge.levels) &&
         challenge.reward.size() >= TimeChallenge::kMinRewards && ParseLocalTime(challenge.startDate) &&
         ParseLocalTime(challenge.endDate);
}

}  // namespace

LocalTime TimeChallenge::Start() const {
  return ParseLocalTime(startDate).value_or(LocalTime());
}

LocalTime TimeChallenge::End() const {
  return ParseLocalTime(endDate).value_or(LocalTime());
}

std::filesystem::path ChallengeFiles::Folder() {
  return DataFolder() / "timechallenge";
}

std::filesystem::path ChallengeFiles::ChallengeFile() const {
  return Folder() / (isNext ? "nextTimeChallenge.json" : "timechallenge.json");
}

std::filesystem::path ChallengeFiles::PreviewFile() const {
  return Folder() / (isNext ? "nextChallenge.jpg" : "challenge.jpg");
}

std::optional<TimeChallenge> ChallengeFiles::ReadChallenge() const {
  const auto json = TryParseJson(ReadText(ChallengeFile()).value_or(""));
  if (!json) return std::nullopt;
  TimeChallenge challenge;
  JsonReader reader(ChallengeFile().filename());
  reader.Read(*json, challenge);
  return !reader.HasProblems() && IsComplete(challenge) ? std::optional(challenge) : std::nullopt;
}

}  // namespace Vantorel::RenovationGame
