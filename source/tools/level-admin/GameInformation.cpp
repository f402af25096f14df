/*
 * Builds one long plain text about the running game by reading live state from shared objects and
 * formatting it with Fact and JoinFacts. DescribeGameForBugReport is the entry point: it fetches
 * the player and the level state once, hands them to small functions that each cover one topic,
 * and puts a heading above each group. Nothing is cached, so the text shows the values at the
 * moment of the call. The Describe functions return text that ends in a line break, which lets the
 * parts be joined by plain concatenation.
 */
#include "tools/level-admin/GameInformation.h"

#include <SDL.h>
#include <sys/utsname.h>

#include "engine/application/Version.h"
#include "engine/files/Files.h"
#include "engine/render/GraphicsDevice.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "services/device/Device.h"
#include "services/device/Reachability.h"
#include "tools/level-admin/Facts.h"

namespace Tools::DebugAdmin {

using namespace Engine;
using namespace HiddenObject;
using metagame::Api;
using Vantorel::RenovationGame::RenovationGameApi;
using Vantorel::RenovationGame::TimelineAPI;

namespace {

// Value for facts that the engine or the graphics driver doesn't provide.
constexpr char kUnknown[] = "N/A";

// The space at the end matters, because JoinFacts puts nothing between prefix and label:
// "HUDVisible" becomes "Game HUDVisible: True".
constexpr char kPrefixOfGameFacts[] = "Game ";

// For "User Data" this gives "********** User Data **********" and a line break, so the first fact
// starts on its own line.
std::string Heading(const char* title) {
  return fmt::format("********** {} **********\n", title);
}

// The casts pick the bool constructor of Fact, which prints True or False. Without them, a member
// of another type would match the template constructor and be formatted as that type, if fmt can
// format it at all.
std::string DescribeVisibleWindows(const GameSO& level) {
  return JoinFacts({{"showingPopUp", static_cast<bool>(level.showingPopUp)},
                    {"showingPanel", static_cast<bool>(level.showingPanel)},
                    {"showingStore", static_cast<bool>(level.showingStore)},
                    {"HUDVisible", level.HUDVisible}},
                   kPrefixOfGameFacts);
}

std::string DescribeProgress(const GameSO& level) {
  return JoinFacts({{"gameTransitioning", static_cast<bool>(level.gameTransitioning)},
                    {"maxBonusActive", level.maxBonusActive()},
                    {"doubleRewardsActive", level.doubleRewardsActive()},
                    {"starProgress", level.starProgress()}},
                   kPrefixOfGameFacts);
}

// The first three lines get no prefix, since their labels are already complete, while the rest
// start with "Game ". The concatenation at the end fixes the order: score, windows, state,
// progress.
std::string DescribeLevel(const GameSO& level) {
  // An int matches the template constructor of Fact exactly, which wins over a conversion to bool.
  // So 90 seconds print as "Level seconds: 90" and not as True.
  const std::string score = JoinFacts({{"Game score", level.gameScore()},
                                       {"Level points", level.levelPoints()},
                                       {"Level seconds", level.seconds()}});
  const std::string state = JoinFacts({{"powerupActive", static_cast<bool>(level.powerupActive)},
                                       {"playingIsEnabled", level.playingIsEnabled()},
                                       {"standaloneMode", level.standaloneMode},
                                       {"energyStoreUsed", level.energyStoreUsed}},
                                      kPrefixOfGameFacts);
  return score + DescribeVisibleWindows(level) + state + DescribeProgress(level);
}

// The labels are fixed text, separate from the field names, so a new kind of booster has to be
// added here by hand to show up in the report. With three hints the first line is "Number of
// Hints: 3".
std::string DescribeBoosterCounts(const UserDataVO& user) {
  return JoinFacts({{"Number of Hints", user.NumHints},
                    {"Number of Scanners", user.NumScanners},
                    {"Number of Times", user.NumTimes},
                    {"Number of Pinballs", user.NumPinballs},
                    {"Number of XRays", user.NumXRays},
                    {"Number of Flashlights", user.NumFlashlights},
                    {"Number of Keys", user.NumKeys},
                    {"Number of MaxBoosts", user.NumMaxBoosts}});
}

// These labels repeat the exact spelling of the fields, including XrayUnLocked, so a line in a
// report can be searched for in the code.
std::string DescribeUnlockedBoosters(const UserDataVO& user) {
  return JoinFacts({{"TimeUnlocked", user.TimeUnlocked},
                    {"XrayUnLocked", user.XrayUnLocked},
                    {"PinballUnLocked", user.PinballUnLocked}});
}

// Joins three blocks without empty lines between them, so they read as one list under the heading
// "User Data".
std::string DescribePlayer(const UserDataVO& user) {
  return DescribeBoosterCounts(user) + DescribeUnlockedBoosters(user) +
         JoinFacts({{"EnergyTutorialSeen", user.EnergyTutorialSeen},
                    {"BoosterStoreTutorialSeen", user.BoosterStoreTutorialSeen},
                    {"LevelCompleteTutorialSeen", user.LevelCompleteTutorialSeen},
                    {"RemoveAds", user.RemoveAds},
                    {"RemoveTimerEndLevel", user.RemoveTimerEndLevel},
                    {"UnlimitedEnergy", user.UnlimitedEnergy}});
}

// The level goes into a first line without a prefix, and the facts follow it: for a ch_Level of 2
// the text starts with "Challenge level 2:", and the next line starts with "Challenge IsOn: ".
std::string DescribeChallenge(const UserDataVO& user) {
  const std::vector<Fact> facts{{"IsOn", user.ch_IsOn},
                                {"Number of Scenes", user.ch_NumScenes},
                                {"Played", user.ch_Played},
                                {"Completed", user.ch_Completed},
                                {"Idx", user.ch_Idx}};
  return fmt::format("Challenge level {}:\n", user.ch_Level) + JoinFacts(facts, "Challenge ");
}

// Serves both kinds of quest, so their lines have the same labels. Several neighbouring parameters
// share a type, and bool and int convert into each other silently, so swapped arguments can
// compile and show up only as wrong lines in the report.
std::string DescribeQuest(int index, bool isOn, int scenes, int played, bool completed, bool finished,
                          int quests) {
  const std::vector<Fact> facts{{"IsOn", isOn},         {"NumScenes", scenes},
                                {"Played", played},     {"Completed", completed},
                                {"Finished", finished}, {"number of Quests", quests}};
  return fmt::format("Quest Idx {}:\n", index) + JoinFacts(facts, "Quest ");
}

// Reads the fields that start with q_. The section heading "Quest Data" is what tells this block
// from the one for room quests.
std::string DescribeLevelQuest(const UserDataVO& user) {
  return DescribeQuest(user.q_Idx, user.q_IsOn, user.q_NumScenes, user.q_Played, user.q_Completed,
                       user.q_Finished, user.q_numQuests);
}

// Passes the rq_ fields in the same order as DescribeLevelQuest passes the q_ fields. The lines
// still begin with "Quest ", not with "Room Quest ".
std::string DescribeRoomQuest(const UserDataVO& user) {
  return DescribeQuest(user.rq_Idx, user.rq_IsOn, user.rq_NumScenes, user.rq_Played, user.rq_Completed,
                       user.rq_Finished, user.rq_numQuests);
}

// Takes the timeline from the caller, so this block and DescribeLevelsWithNewFeatures print values
// from the same object.
std::string DescribeLevelsWithTutorials(const TimelineAPI& levels) {
  return JoinFacts({{"Base mechanics tutorial", levels.baseMechanicsTutorial},
                    {"Hint tutorial", levels.hintTutorial},
                    {"Keys tutorial", levels.keysTutorial},
                    {"Flashlight tutorial", levels.flashlightTutorial},
                    {"Scanner tutorial", levels.scannerTutorial},
                    {"Bonus bar tutorial", levels.bonusBarTutorial},
                    {"Max bonus tutorial", levels.maxBonusTutorial},
                    {"Watch ad tutorial", levels.watchAdTutorial},
                    {"Time display tutorial", levels.timeDisplayTutorial}});
}

// Label and field name differ in places: "Show ad at level" prints intAdShowAtLevel, for example.
std::string DescribeLevelsWithNewFeatures(const TimelineAPI& levels) {
  return JoinFacts({{"Show ad at level", levels.intAdShowAtLevel},
                    {"Show no add offer after level", levels.showNoAdOfferAfterLevel},
                    {"Show challenges after level", levels.showChallengesAfterLevel},
                    {"Show quests after level", levels.showQuestsAfterLevel},
                    {"Guaranteed stars til level", levels.guaranteedStarsTilLevel}});
}

// The line for the booster picker is joined on separately, which places it after the tutorials
// instead of among the other features.
std::string DescribeRemoteConfiguration() {
  const TimelineAPI& levels = RenovationGameApi::Timeline();
  return JoinFacts({{"Config Branch", ConfApi::GET_REMOTE_CONF()}}) + DescribeLevelsWithNewFeatures(levels) +
         DescribeLevelsWithTutorials(levels) +
         JoinFacts({{"Enable booster picker after level", levels.enableBoosterPickerAfterLevel}});
}

// Level, coins and energy come from the metagame's Api, whereas DescribePlayer reads UserDataVO.
// The number of levels is the size of the list that AssetsManager holds at this moment.
std::string DescribeBalances() {
  return JoinFacts({{"Number of levels", AssetsManager::Instance().levels.size()},
                    {"Current level", Api::GetLevel()},
                    {"Number of Coins", Api::GetCoins()},
                    {"Energy points", Api::GetEnergy()},
                    {"Is Energy Unlimited", Api::IsEnergyUnlimited()}});
}

// SDL returns one allocated block that the caller must free with SDL_free. The unique_ptr does
// this on every path and skips null. The list ends with an entry whose language is null, so an
// empty list and a failed call both yield "N/A". The returned string is built before the block is
// freed.
std::string SystemLanguage() {
  const std::unique_ptr<SDL_Locale, decltype(&SDL_free)> locales(SDL_GetPreferredLocales(), SDL_free);
  return locales && locales->language ? locales->language : kUnknown;
}

// uname returns 0 on success, and machine then holds the hardware name, such as "aarch64". The
// struct is local, so its text is copied into the returned string.
std::string ProcessorType() {
  utsname system{};
  return uname(&system) == 0 ? system.machine : kUnknown;
}

// Mixes values read at run time with literals. The build type, the name, the frame rate of 60 and
// the debug flag are fixed here and don't follow a change elsewhere in the program.
std::string DescribeProgram() {
  const auto& device = Shared<Services::Device>();
  // SDL_GetPlatform returns names such as "Android" and "iOS", and the check for a mobile platform
  // below compares with these exact spellings, including upper and lower case.
  const std::string_view platform = SDL_GetPlatform();
  const bool reachable = Shared<Services::Reachability>().HasNetworkConnection();
  return JoinFacts({{"Version", AppVersion()},
                    {"Build", "Development"},
                    {"ID", device.AppIdentifier()},
                    {"Name", "Quorvane"},
                    {"Platform", platform},
                    {"Language", SystemLanguage()},
                    {"Data Path", ProgramFolder().string()},
                    {"Persistent Data Path", DataFolder().string()},
                    {"Temporary Cache Path", std::filesystem::temp_directory_path().string()},
                    {"Target Frame Rate", 60},
                    {"Background Loading Priority", kUnknown},
                    {"Run In Background", kUnknown},
                    {"Install Mode", "DeveloperBuild"},
                    {"Sandbox Type", kUnknown},
                    {"Is Mobile Platform", platform == "Android" || platform == "iOS"},
                    {"Is Console Platform", false},
                    {"Is Editor", false},
                    {"Is Focused", SDL_GetKeyboardFocus() != nullptr},
                    {"Is Playing", true},
                    {"Is Batch Mode", std::string_view(SDL_GetCurrentVideoDriver()) == "offscreen"},
                    {"Is Debug Build", true},
                    {"Internet Reachability", reachable ? "Reachable" : "NotReachable"},
                    {"System Memory Size", device.SystemMemoryMegabytes()},
                    {"Processor Type", ProcessorType()},
                    {"Processor Count", SDL_GetCPUCount()}},
                   kPrefixOfGameFacts);
}

// Values that are the same for all OpenGL ES 3 drivers are written as constants.
std::string DescribeGraphics(const GraphicsDevice& device) {
  // A level of 31 gives True for compute shaders, but False for geometry shaders, tessellation
  // shaders and cubemap arrays, and "None" for copying textures. At 32 these become True and
  // "Basic", since OpenGL ES 3.2 includes them.
  return JoinFacts({{"Memory Size", kUnknown},
                    {"Device Name", device.name},
                    {"Device Vendor", device.vendor},
                    {"Device ID", kUnknown},
                    {"Device Vendor ID", kUnknown},
                    {"Device Type", "OpenGLES3"},
                    {"Device Version", device.version},
                    {"Shader Level", device.level},
                    {"Multi Threaded", false},
                    {"UV Starts At Top", false},
                    {"Device NPOT Support", "Full"},
                    {"Device Max Texture Size", device.maxTextureSize},
                    {"Device Max Cubemap Size", device.maxCubemapSize},
                    {"Device Max Compute Work Group Size", device.maxComputeGroupSize},
                    {"Device Supported Render Target Count", device.renderTargets},
                    {"Device Supports Sparse Textures", device.sparseTextures},
                    {"Device Supports 2D Array Textures", true},
                    {"Device Supports 3D Textures", true},
                    {"Device Supports Shadows", true},
                    {"Device Supports Raw Shadow Depth Sampling", true},
                    {"Device Supports Motion Vectors", kUnknown},
                    {"Device Supports Render To Cubemap", true},
                    {"Device Supports Image Effects", true},
                    {"Device Supports 3D Render Textures", true},
                    {"Device Supports Render Textures", true},
                    {"Device Supports Cubemap Array Textures", device.level >= 32},
                    {"Device Copy Texture Support", device.level >= 32 ? "Basic" : "None"},
                    {"Device Supports Compute Shader", device.level >= 31},
                    {"Device Supports Geometry Shaders", device.level >= 32},
                    {"Device Supports Tessellation Shaders", device.level >= 32},
                    {"Device Supports Instancing", true},
                    {"Device Supports Hardware Quad Topology", false},
                    {"Device Supports 32bits Index Buffer", true},
                    {"Device Supports Sparse Textures", device.sparseTextures},
                    {"Device Supported Random Write Target Count", device.randomWriteTargets},
                    {"Device Supports Multisampled Textures", device.samples},
                    {"Device Supports Multisample Auto Resolve", device.autoResolve},
                    {"Device Supports Mip Streaming", kUnknown},
                    {"Device Uses Reversed ZBuffer", false}},
                   "Game Graphics ");
}

}  // namespace

std::string DescribeGameForBugReport() {
  // Both are references to shared objects, not copies, so the sections below read the current
  // values directly.
  const UserDataVO& player = AssetsManager::Instance().UserData();
  const GameSO& stateOfCurrentLevel = Shared<GameSO>();
  // The initializers run from top to bottom, so the texts of all sections are complete before they
  // are joined, and the order of the entries is the order in the report. A new section needs only
  // another pair of title and text.
  const std::pair<const char*, std::string> sections[] = {
      {"Game SO Data", DescribeLevel(stateOfCurrentLevel)},
      {"User Data", DescribePlayer(player)},
      {"Challenge Data", DescribeChallenge(player)},
      {"Quest Data", DescribeLevelQuest(player)},
      {"Room Quest Data", DescribeRoomQuest(player)},
      {"Timeline & Conf variables", DescribeRemoteConfiguration()},
      {"Currency and Game data", DescribeBalances()},
      {"Technical Data", DescribeProgram() + DescribeGraphics(GraphicsDevice::Query())}};
  std::string text;
  // Each section already ends in a line break, so one more in front of the next heading makes an
  // empty line. text is empty only for the first section, which keeps the report from starting
  // with an empty line.
  for (const auto& [title, lines] : sections) text += (text.empty() ? "" : "\n") + Heading(title) + lines;
  return text;
}

}  // namespace Tools::DebugAdmin
