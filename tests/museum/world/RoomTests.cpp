/*
 * Tests the rooms of the sample museum without drawing them: unlocking and finishing, darkness,
 * wallpapers and floorings, doors, and the search for rooms, furniture and paths. The fixture
 * notes the events for opened and finished rooms as text, so that tests can check their number and
 * order. Changes are started through the building and the furnisher, game time passes, and then
 * the materials of the first wall or floor part are read. Textures are compared by identity with
 * the ones that the asset records load.
 */
#include "engine/navigation/Navigation.h"
#include "engine/space/Light.h"
#include "museum/data/variables/GlobalVariables.h"
#include "museum/world/RoomsTest.h"
#include "museum/world/rooms/Doors.h"
#include "museum/world/streaming/SpritesheetZone.h"

namespace Vantorel::Museum {
namespace {

using namespace Sample;

struct RoomTest : RoomsTest {
  RoomTest() {
    Metagame().RoomUnlocked.Subscribe(
        *building, [this](RoomID id) { roomEvents.push_back(fmt::format("open {}", EnumText(id))); });
    Metagame().RoomFinished.Subscribe(
        *building, [this](RoomID id) { roomEvents.push_back(fmt::format("done {}", EnumText(id))); });
  }

  static void Complete(TaskId task, bool isFastForward = false) {
    // Raises the event directly, so no task has to be started or played.
    TaskManager::TaskCompleted().Raise({.TaskId = task}, isFastForward);
  }
  std::shared_ptr<Texture> Download(int id) {
    // The callback shares ownership of the place for the result, so it may still run after this
    // function has given up waiting.
    const auto texture = std::make_shared<std::shared_ptr<Texture>>();
    RenoDatabase::AssetDefinition(AssetId(id))->LoadTexture([texture](const auto& loaded) {
      *texture = loaded;
    });
    EXPECT_TRUE(stage->StepUntil([&] { return *texture != nullptr; }));
    return *texture;
  }
  MeshMaterial& SurfaceOf(ObjectId object) {
    // An object other than the wallpaper is taken for the flooring. The reference leads to the
    // material in use, so copy it if the old values are needed later.
    return *(object == kWallpaper ? Lobby().WallParts() : Lobby().FloorParts())[0]->Renderer().GetMaterial();
  }

  Notes roomEvents;
};

TEST_F(RoomTest, AnUnlockedRoomIsReportedAfterThePlayedTask) {
  // A report is expected just if the story holds a lock and the task was not fast-forwarded. That
  // case comes last, because the list of events is not cleared between the cases. Completing task
  // 91 as well shows that the report is not repeated.
  for (const auto& [locks, isFastForward, times] : {std::tuple(0, false, 0), {1, true, 0}, {1, false, 1}}) {
    Hall().Lock();
    story->locks = locks;
    EXPECT_TRUE(building->UnlockRoom(kHall));
    EXPECT_TRUE(Metagame().IsRoomUnlocked(RoomID::JURASSIC_EXHIBIT));
    EXPECT_THAT(roomEvents, IsEmpty());
    Complete(90, isFastForward);
    Complete(91);
    EXPECT_EQ(roomEvents, Notes(times, "open JURASSIC_EXHIBIT"));
  }
  EXPECT_THAT(building->LockedRooms(), IsEmpty());
  EXPECT_THAT(building->UnlockedRooms(), SizeIs(2));
  EXPECT_FALSE(building->UnlockRoom("attic"));
}

TEST_F(RoomTest, FinishedRoomsWaitInTheQueue) {
  Complete(2);
  Complete(2);
  EXPECT_TRUE(Metagame().IsRoomFinished(RoomID::MAIN_LOBBY));
  EXPECT_THAT(roomEvents, IsEmpty());
  // The lobby is finished by two completions and asked for once more, yet it leads to one event.
  // The events come out when the queue is consumed, in the order in which the rooms were finished.
  Metagame().MarkRoomFinishedRequested.Raise(RoomID::MAIN_LOBBY);
  Complete(3);
  building->ConsumeFinishQueue();
  building->ConsumeFinishQueue();
  EXPECT_THAT(roomEvents, ElementsAre("done MAIN_LOBBY", "done JURASSIC_EXHIBIT"));
  const auto crowded = EndsWith("MAIN_LOBBY, JURASSIC_EXHIBIT");
  EXPECT_THAT(TakeWarningsAndErrors(),
              ElementsAre("MAIN_LOBBY room finish already in queue", crowded, crowded));
}

TEST_F(RoomTest, TheSaveContainsTheTargetsOfRunningChanges) {
  building->UnlockRoom(kHall);
  building->SetRoomDarkness(kHall, 0.25f, 2);
  Complete(3);
  furnisher->SetPlacement(kWallpaper, 2);
  // Halfway from 1 to 0.25 the darkness is (1 + 0.25) / 2 = 0.625. The restored game must show the
  // target of 0.25 and not this value, and likewise the new wallpaper.
  Wait(1);
  EXPECT_NEAR(DesignOf(kBust, 0).Renderer().darkness, 0.625f, 0.05f);
  GlobalVariables::SetVariable("isNightMode", "true");

  SaveAndRestartGame();
  EXPECT_TRUE(Hall().Unlocked && Hall().Finished() && !Lobby().Finished());
  EXPECT_EQ(DesignOf(kBust, 0).Renderer().darkness, 0.25f);
  // The assets of a surface have consecutive IDs, so the one for design 2 is the first ID plus 2.
  const auto paper = Download(kPaper + 2);
  EXPECT_EQ(SurfaceOf(kWallpaper).texture, paper);
  EXPECT_EQ(building->Self().FindDeep("Main Light")->Get<Light>()->mode, Light::Mode::PerVertex);
}

TEST_F(RoomTest, DarknessSetAtOnceEndsItsTween) {
  building->SetRoomDarkness(kHall, 0, 1);
  // So short a time counts as at once. Without an end to the first tween, the darkness would still
  // run to 0 during the two seconds of waiting.
  building->SetRoomDarkness(kHall, 0.5f, 0.009f);
  Wait(2);
  EXPECT_EQ(Hall().Darkness.Value(), 0.5f);
}

TEST_F(RoomTest, TheLatestWallpaperAndFlooringAreShown) {
  for (const auto& [object, first] : {std::pair(kWallpaper, kPaper), {kFlooring, kTile}}) {
    furnisher->SetPlacement(object, 1, DesignChange::kAtOnce);
    furnisher->SetPlacement(object, 0, DesignChange::kAtOnce);
    // The blue texture is awaited too, although it is not compared. Its download must have ended
    // before the check, or a late replacement would go unnoticed.
    const auto plain = Download(first), golden = Download(first + 2), blue = Download(first + 1);
    EXPECT_EQ(SurfaceOf(object).texture, plain) << "a late download must not replace the newer look";

    // The third design is chosen while the second is still coming in, once animated and once at
    // once. Either way the surface must end with the golden look, the usual shader, no stencil and
    // no leftover helper node.
    for (const auto second : {DesignChange::kAnimated, DesignChange::kAtOnce}) {
      furnisher->SetPlacement(object, 0, DesignChange::kAtOnce);
      furnisher->SetPlacement(object, 1);
      Wait(0.5);
      // During the change the old texture stays on the surface itself.
      EXPECT_EQ(SurfaceOf(object).texture, plain);
      furnisher->SetPlacement(object, 2, second);
      Wait(3);
      EXPECT_EQ(SurfaceOf(object).texture, golden);
      EXPECT_EQ(SurfaceOf(object).shader, "standard");
      EXPECT_EQ(SurfaceOf(object).stencil.comparison, Comparison::Disabled);
      EXPECT_FALSE(Lobby().Self().FindDeep("Incoming"));
    }
  }
  furnisher->RemoveWallpapersAndFloorings();
  EXPECT_FALSE(SurfaceOf(kWallpaper).texture || SurfaceOf(kFlooring).texture);
}

TEST_F(RoomTest, AFloorShinesOnceItIsChosen) {
  const auto tiles = Download(kTile), golden = Download(kTile + 2);
  for (const bool isInterrupted : {false, true}) {
    furnisher->SetPlacement(kFlooring, 0, DesignChange::kAtOnce);
    // Choosing the design that is already there changes no texture but starts the shine. It either
    // runs to its end or is cut short by another design, and in both cases the second texture must
    // be released.
    furnisher->SetPlacement(kFlooring, 0);
    Wait(1);
    EXPECT_EQ(SurfaceOf(kFlooring).shader, "shine");
    if (isInterrupted) furnisher->SetPlacement(kFlooring, 2, DesignChange::kAtOnce);
    Wait(isInterrupted ? 0.1 : 3);
    EXPECT_EQ(SurfaceOf(kFlooring).shader, "standard");
    EXPECT_EQ(SurfaceOf(kFlooring).texture, isInterrupted ? golden : tiles);
    EXPECT_FALSE(SurfaceOf(kFlooring).secondTexture);
  }
  // The last round left design 2 on the floor, so choosing it again starts the shine. Design 0 is
  // chosen in the same moment and has to wait for the end of the effect.
  furnisher->SetPlacement(kFlooring, 2);
  furnisher->SetPlacement(kFlooring, 0);
  Wait(6);
  const auto finalTexture = SurfaceOf(kFlooring).texture;
  EXPECT_EQ(finalTexture, tiles) << "a look that is chosen during the effect appears after it";
}

TEST_F(RoomTest, ToolsColourFloorsAndChangeShaders) {
  const auto tiles = Download(kTile);
  // This is a copy on purpose. A reference would change along with the highlight, and the
  // comparison would then compare the colour with itself.
  const MeshMaterial usual = SurfaceOf(kFlooring);
  for (const bool isPointedAt : {true, false}) {
    Lobby().FloorParts()[0]->SetHighlighted(isPointedAt);
    EXPECT_EQ(SurfaceOf(kFlooring).color != usual.color, isPointedAt);
    EXPECT_EQ(SurfaceOf(kFlooring).texture, tiles);
  }

  furnisher->ReplaceCustomFurnisherShaders("flat");
  furnisher->SetPlacement(kWallpaper, 1, DesignChange::kAtOnce);
  EXPECT_EQ(SurfaceOf(kWallpaper).shader, "flat");
}

TEST_F(RoomTest, PreloadedWallpaperAppearsAtOnceAndStaysWhenChosen) {
  const auto first = SurfaceOf(kWallpaper).texture;
  RunToEnd(furnisher->Preload(kWallpaper, 2));
  furnisher->SetPlacement(kWallpaper, 2, DesignChange::kPreview);
  // No frame has passed since the preview was set, so the new texture can come just from the
  // preload.
  EXPECT_NE(SurfaceOf(kWallpaper).texture, first);
  const auto chosen = SurfaceOf(kWallpaper).texture;
  Wait(3);
  furnisher->SetPlacement(kWallpaper, 2);
  Wait(0.1);
  EXPECT_EQ(SurfaceOf(kWallpaper).texture, chosen);
  EXPECT_EQ(SurfaceOf(kWallpaper).secondTexture, chosen)
      << "the look stays the same, and only a light moves over it";
}

TEST_F(RoomTest, SurfacesWithoutARecordGetANewRecord) {
  Notes offers;
  for (const auto& offer : furnisher->GetAllCustomFurnishers()) {
    const ObjectId id = RenoDatabase::EngineObjectsIdMapping().at(offer.NamespacedEngineId());
    offers.push_back(
        fmt::format("{} {} {}", RenoDatabase::ObjectDefinition(id)->ObjectId, offer.EngineId, offer.Name));
  }
  // Recorded surfaces keep their IDs 1 to 3. The two without a record get IDs from 1000000000
  // upwards, far away from the recorded ones.
  EXPECT_THAT(offers, ElementsAre("1 wall-group-0 Back, Door", "2 floor-group-0 Tiles",
                                  "3 floor-group-0-alt Tiles Alt", "1000000000 wall-group-0 Walls",
                                  "1000000001 floor-group-0 Boards"));
}

TEST_F(RoomTest, RoomsFurnitureAndPathsAreFound) {
  Wait(0.2);
  EXPECT_EQ(building->GetRoomFromPoint({-3, 2, 3}), &Lobby());
  EXPECT_EQ(building->GetRoomFromPoint({6, 0, 0}), &Hall());
  EXPECT_EQ(building->GetRoomFromPoint({6, 50, 0}), nullptr);

  // The ray starts at (-23, 21, -17) and passes through (-3, 1, 3). With the furniture layers it
  // must find the exhibit alone, and with the other layers the floor comes first.
  const Ray ray{Vec3(-3, 1, 3) - Vec3(1, -1, 1) * 20.f, DirectionOf({1, -1, 1})};
  EXPECT_THAT(building->TryGetObjectsWithRay(ray, building->FurnitureLayers),
              ElementsAre(&DesignOf(kFirstExhibit, 0)));
  EXPECT_EQ(
      building->TryGetStructuralPartsWithRay(ray, ~building->FurnitureLayers).at(0)->NamespacedEngineId(),
      "main-lobby::floor-group-0");

  // Both ends have z = 3, so a straight way would keep that value. A corner below -0.5 shows that
  // the path goes around the wall.
  const auto way = stage->world.Get<Navigation>().FindPath({1.5f, 0, 3}, {7, 0, 3});
  EXPECT_THAT(way, Contains(Truly([](Vec3 corner) { return corner.z < -0.5f; })))
      << "the path must lead through the door";
  EXPECT_NEAR(way.back().x, 7, 0.01);

  const auto& zone = *Hall().Self().Get<SpritesheetZone>();
  EXPECT_EQ(zone.RoomId, kHall);
  EXPECT_TRUE(zone.Bounds().Contains({13, 3, -4}) && !zone.Bounds().Contains({4, 1, 0}));
}

TEST_F(RoomTest, ADoorCanCloseBeforeItIsOpen) {
  auto& door = Lobby().Self().AddChild("Door").Add<DoorAnimation>();
  door.OpenRotation = {0, 90, 0};
  door.Open();
  Wait(0.3);
  // The door turns from z towards x. A value above 0.5 means that it has turned by more than 30
  // degrees, so it closes from a partly open position.
  EXPECT_GT(door.Self().Forward().x, 0.5f);
  door.Close();
  Wait(0.7);
  EXPECT_NEAR(door.Self().Forward().z, 1, 1e-6);

  Node& museum = Template::FromText(R"({"place": {}, "children": [
    {"name": "In", "components": [{"type": "RoomDefinition"}]},
    {"name": "Out", "components": [{"type": "RoomDefinition"}]},
    {"name": "Beam", "components": [{"type": "MeshRenderer"}, {"type": "ClipPlayer"},
      {"type": "DoorLightAnimation", "DarkRoom": "In", "LightRoom": "Out", "Animator": "Beam",
       "OpenAnim": "museum/placements/fade-in", "CloseAnim": "museum/placements/fade-out"}]}]})",
                                    "test")
                     ->Copy(stage->world.Scene());
  auto& light = *museum.GetInChildren<DoorLightAnimation>();
  // The expected values fit a light that shows if the dark room has a darkness of at least 0.2 and
  // the other room at most 0.2. The first case lies on both limits. The second follows a visible
  // light, so opening must also be able to hide it.
  for (const auto& [in, out, opacity] :
       {std::tuple(0.2f, 0.2f, 1), {0.19f, 0.2f, 0}, {1, 0.3f, 0}, {1, 0, 1}}) {
    light.DarkRoom->SetSceneDarkness(in);
    light.LightRoom->SetSceneDarkness(out);
    light.Open();
    Wait(1.2);
    EXPECT_EQ(light.Self().Get<MeshRenderer>()->opacity, opacity) << in << " " << out;
  }
}

}  // namespace
}  // namespace Vantorel::Museum
