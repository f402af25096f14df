#include "app/gallery/Visit.h"

#include "app/Game.h"
#include "engine/application/Driver.h"
#include "engine/canvas/RectNode.h"
#include "engine/space/Camera.h"

namespace App {

using namespace Engine;

namespace {

// A simulated user of the gallery.
class Visitor : public Driver {
 public:
  using Driver::Driver;

  void Open(const std::string& page) {
    Tap("Tabs/" + page);
    WaitUntil("the old sheet to go", [this] { return !Find("Old/Sheet"); });
  }

  // Taps the nodes with these names one after the other, with a pause after each.
  void TapAll(std::initializer_list<const char*> names, double pause = 0) {
    for (const char* name : names) {
      Tap(name);
      Wait(pause);
    }
  }

  // Drags from one point of a node to another. The points are fractions of the node's width and height.
  void DragOn(const std::string& name, Vec2 from, Vec2 to) {
    const Rect place = WaitFor(name).ScreenRect();
    Drag(Vec2(place.x, place.y) + from * place.Size(), Vec2(place.x, place.y) + to * place.Size());
  }

  void Shoot(const std::string& picture) { fmt::print("{}\n", TakePicture(picture).string()); }
};

void VisitWidgets(Visitor& visitor) {
  visitor.Wait(1);
  visitor.DragOn("Values/Slider", {0.65f, 0.5f}, {0.85f, 0.5f});
  visitor.Tap("Entries/Name");
  visitor.Type("Nora");
  visitor.TapAll({"Hints", "Night", "Help"});
  visitor.Wait(0.4);
  visitor.Shoot("Widgets");
  visitor.TapAll({"Entries/Room", "Choice"}, 0.3);
}

void VisitText(Visitor& visitor) {
  visitor.Open("Text");
  visitor.Wait(1);
  visitor.Shoot("Text");
}

void VisitPictures(Visitor& visitor) {
  visitor.Open("Pictures");
  visitor.Wait(0.8);
  visitor.Shoot("Pictures");
}

void VisitEffects(Visitor& visitor) {
  visitor.Tap("Tabs/Effects");
  visitor.Wait(0.3);
  visitor.Shoot("Curtain");
  visitor.Wait(1.2);
  visitor.TapAll({"Dissolve", "Guess", "Blur", "Unlock"});
  visitor.Wait(0.4);
  visitor.Shoot("Effects");
}

void VisitParticles(Visitor& visitor) {
  visitor.Open("Particles");
  visitor.TapAll({"Confetti"}, 1);
  visitor.TapAll({"Sparkle burst", "Museum"});
  visitor.Wait(0.2);
  visitor.Shoot("Particles");
}

void VisitMotion(Visitor& visitor) {
  visitor.Open("Motion");
  visitor.TapAll({"ScreenMoveTo", "Sequence", "AlongPath", "ExtraScaleTo", "TintTo", "PunchScale", "TurnTo"});
  visitor.Wait(0.2);
  visitor.Shoot("Motion");
}

void VisitClips(Visitor& visitor) {
  visitor.Open("Clips");
  visitor.TapAll({"Dance", "Open"});
  visitor.Wait(1.5);
  visitor.Shoot("Clips");
}

void VisitFilm(Visitor& visitor) {
  visitor.Open("Film");
  visitor.TapAll({"Projector/Stop", "Projector/Play"});
  visitor.Wait(1.5);
  visitor.Shoot("Film");
}

void VisitSpace(Visitor& visitor) {
  visitor.Open("Space");
  const auto& vase = World::Current().Scene().Find("Exhibits/Picture/Exhibit")->As<SpaceNode>();
  visitor.Wait(0.8);
  visitor.TapAt(Camera::Main()->WorldToScreen(vase.WorldPosition()));
  visitor.Wait(0.3);
  visitor.Shoot("Space");
}

void VisitRoom(Visitor& visitor) {
  visitor.Open("Room");
  visitor.Tap("RoomPage");
  visitor.Wait(0.8);
  visitor.Shoot("Room");
}

void VisitLists(Visitor& visitor) {
  visitor.Open("Lists");
  visitor.DragOn("Viewport", {0.5f, 0.2f}, {0.5f, 0.7f});
  visitor.Wait(0.5);
  visitor.TapAll({"Globe"}, 0.5);
  visitor.Shoot("Lists");
}

void VisitScreens(Visitor& visitor) {
  visitor.Open("Screens");
  visitor.Shoot("Screens");
  visitor.TapAll({"Question/Open"}, 0.5);
  visitor.Shoot("Question");
  visitor.TapAll({"Yes", "Stack/Open", "Another", "Another"}, 0.4);
  visitor.Shoot("Popups");
  visitor.TapAll({"CloseAll", "Panel/Open"}, 0.5);
  visitor.Shoot("Rules");
  visitor.PressBack();
  visitor.Wait(0.5);
}

void VisitOlder(Visitor& visitor) {
  visitor.Open("Older");
  visitor.TapAll({"Donations/Open", "Donations/Open", "Donations/Open", "Flights/Open"}, 0.6);
  visitor.Shoot("OlderFlights");
  visitor.TapAll({"Transition/Open"}, 0.4);
  visitor.Shoot("OlderTransition");
  visitor.Wait(1);
  visitor.Shoot("Older");
  const std::pair<const char*, const char*> screens[]{{"OlderDonationButton/Button", "OlderDonationBox"},
                                                      {"Settings/Open", "OlderSettings"},
                                                      {"Cat/Open", "OlderCatName"},
                                                      {"Level/Open", "OlderLevelStart"}};
  for (const auto& [opener, picture] : screens) {
    visitor.TapAll({opener}, 0.4);
    visitor.Shoot(picture);
    visitor.PressBack();
    visitor.Wait(0.4);
  }
  visitor.TapAll({"Consent/Open"}, 0.4);
  visitor.Shoot("OlderConsent");
  visitor.TapAll({"Accept"}, 0.4);
}

void VisitSound(Visitor& visitor) {
  visitor.Open("Sound");
  visitor.DragOn("Volumes/Rows/Music", {0.95f, 0.5f}, {0.7f, 0.5f});
  visitor.TapAll({"Success", "Music/Play"});
  visitor.Wait(0.4);
  visitor.Shoot("Sound");
}

}  // namespace

void VisitGallery(Game& game, const std::filesystem::path& pictures) {
  Visitor visitor(game.GetApplication(), pictures);
  for (const auto visit :
       {VisitWidgets, VisitText, VisitPictures, VisitEffects, VisitParticles, VisitMotion, VisitClips,
        VisitFilm, VisitSpace, VisitRoom, VisitLists, VisitScreens, VisitOlder, VisitSound}) {
    visit(visitor);
  }
}

}  // namespace App
