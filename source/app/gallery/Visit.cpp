#include "app/gallery/Visit.h"

#include "app/Game.h"
#include "engine/application/Driver.h"
#include "engine/canvas/RectNode.h"
#include "engine/space/Camera.h"

namespace App {

using namespace Engine;

namespace {

// A simulated user, who opens the pages of the gallery and tries the widgets there.
class Visitor : public Driver {
 public:
  using Driver::Driver;

  void Open(const std::string& page) {
    Tap("Tabs/" + page);
    WaitUntil("the old sheet to go", [this] { return !Find("Old/Sheet"); });
  }

  // Taps the nodes with these names one after the other, with a pause after each.
  void TapAll(std::initializer_list<const char*> names, Seconds pause = {0}) {
    for (const char* name : names) {
      Tap(name);
      Wait(pause.seconds);
    }
  }

  // Drags from one point of a node to another. The points are fractions of the node's width and height.
  void DragOn(const std::string& name, Vec2 startFraction, Vec2 endFraction) {
    const Rect area = WaitFor(name).ScreenRect();
    const Vec2 corner(area.x, area.y);
    Drag(corner + startFraction * area.Size(), corner + endFraction * area.Size());
  }

  void SavePicture(const std::string& name) { fmt::print("{}\n", TakePicture(name).string()); }
};

void VisitWidgets(Visitor& visitor) {
  visitor.Wait(1);
  visitor.DragOn("Values/Slider", {0.65f, 0.5f}, {0.85f, 0.5f});
  visitor.Tap("Entries/Name");
  visitor.Type("Nora");
  visitor.TapAll({"Hints", "Night", "Help"});
  visitor.Wait(0.4);
  visitor.SavePicture("Widgets");
  visitor.TapAll({"Entries/Room", "Choice"}, Seconds{0.3});
}

void VisitText(Visitor& visitor) {
  visitor.Open("Text");
  visitor.Wait(1);
  visitor.SavePicture("Text");
}

void VisitPictures(Visitor& visitor) {
  visitor.Open("Pictures");
  visitor.Wait(0.8);
  visitor.SavePicture("Pictures");
}

void VisitEffects(Visitor& visitor) {
  visitor.Tap("Tabs/Effects");
  visitor.Wait(0.3);
  visitor.SavePicture("Curtain");
  visitor.Wait(1.2);
  visitor.TapAll({"Dissolve", "Guess", "Blur", "Unlock"});
  visitor.Wait(0.4);
  visitor.SavePicture("Effects");
}

void VisitParticles(Visitor& visitor) {
  visitor.Open("Particles");
  visitor.TapAll({"Confetti"}, Seconds{1});
  visitor.TapAll({"Sparkle burst", "Museum"});
  visitor.Wait(0.2);
  visitor.SavePicture("Particles");
}

void VisitMotion(Visitor& visitor) {
  visitor.Open("Motion");
  visitor.TapAll({"ScreenMoveTo", "Sequence", "AlongPath", "ExtraScaleTo", "TintTo", "PunchScale", "TurnTo"});
  visitor.Wait(0.2);
  visitor.SavePicture("Motion");
}

void VisitClips(Visitor& visitor) {
  visitor.Open("Clips");
  visitor.TapAll({"Dance", "Open"});
  visitor.Wait(1.5);
  visitor.SavePicture("Clips");
}

void VisitFilm(Visitor& visitor) {
  visitor.Open("Film");
  visitor.TapAll({"Projector/Stop", "Projector/Play"});
  visitor.Wait(1.5);
  visitor.SavePicture("Film");
}

void VisitSpace(Visitor& visitor) {
  visitor.Open("Space");
  const auto& vase = World::Current().Scene().Find("Exhibits/Picture/Exhibit")->As<SpaceNode>();
  visitor.Wait(0.8);
  visitor.TapAt(Camera::Main()->WorldToScreen(vase.WorldPosition()));
  visitor.Wait(0.3);
  visitor.SavePicture("Space");
}

void VisitRoom(Visitor& visitor) {
  visitor.Open("Room");
  visitor.Tap("RoomPage");
  visitor.Wait(0.8);
  visitor.SavePicture("Room");
}

void VisitLists(Visitor& visitor) {
  visitor.Open("Lists");
  visitor.DragOn("Viewport", {0.5f, 0.2f}, {0.5f, 0.7f});
  visitor.Wait(0.5);
  visitor.TapAll({"Globe"}, Seconds{0.5});
  visitor.SavePicture("Lists");
}

void VisitScreens(Visitor& visitor) {
  visitor.Open("Screens");
  visitor.SavePicture("Screens");
  visitor.TapAll({"Question/Open"}, Seconds{0.5});
  visitor.SavePicture("Question");
  visitor.TapAll({"Yes", "Stack/Open", "Another", "Another"}, Seconds{0.4});
  visitor.SavePicture("Popups");
  visitor.TapAll({"CloseAll", "Panel/Open"}, Seconds{0.5});
  visitor.SavePicture("Rules");
  visitor.PressBack();
  visitor.Wait(0.5);
}

void VisitOlderAnimations(Visitor& visitor) {
  constexpr char kDonate[] = "Donations/Open", kLetRewardsFly[] = "Flights/Open";
  visitor.TapAll({kDonate, kDonate, kDonate, kLetRewardsFly}, Seconds{0.6});
  visitor.SavePicture("OlderFlights");
  visitor.TapAll({"Transition/Open"}, Seconds{0.4});
  visitor.SavePicture("OlderTransition");
  visitor.Wait(1);
}

void VisitOlderWindows(Visitor& visitor) {
  const std::pair<const char*, const char*> buttonsAndPictures[]{
      {"OlderDonationButton/Button", "OlderDonationBox"},
      {"Settings/Open", "OlderSettings"},
      {"Cat/Open", "OlderCatName"},
      {"Level/Open", "OlderLevelStart"}};
  for (const auto& [openButton, pictureName] : buttonsAndPictures) {
    visitor.TapAll({openButton}, Seconds{0.4});
    visitor.SavePicture(pictureName);
    visitor.PressBack();
    visitor.Wait(0.4);
  }
}

// Visits the museum's screens and animations that newer ones have replaced, or that few players meet.
void VisitOlderVersions(Visitor& visitor) {
  visitor.Open("Older");
  VisitOlderAnimations(visitor);
  visitor.SavePicture("Older");
  VisitOlderWindows(visitor);
  visitor.TapAll({"Consent/Open"}, Seconds{0.4});
  visitor.SavePicture("OlderConsent");
  visitor.TapAll({"Accept"}, Seconds{0.4});
}

void VisitSound(Visitor& visitor) {
  visitor.Open("Sound");
  visitor.DragOn("Volumes/Rows/Music", {0.95f, 0.5f}, {0.7f, 0.5f});
  visitor.TapAll({"Success", "Music/Play"});
  visitor.Wait(0.4);
  visitor.SavePicture("Sound");
}

}  // namespace

void TryAllGalleryPages(Game& game, const std::filesystem::path& pictureFolder) {
  Visitor visitor(game.GetApplication(), pictureFolder);
  for (const auto visit :
       {VisitWidgets, VisitText, VisitPictures, VisitEffects, VisitParticles, VisitMotion, VisitClips,
        VisitFilm, VisitSpace, VisitRoom, VisitLists, VisitScreens, VisitOlderVersions, VisitSound}) {
    visit(visitor);
  }
}

}  // namespace App
