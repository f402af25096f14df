/*
 * Plays through the gallery like a user and saves pictures on the way. TryAllPagesOfWidgetGallery
 * hands one tester to a fixed series of visits, one for each page. A visit opens its page, taps or
 * drags some nodes, waits, and takes a picture. The visits share the running game, so each one
 * starts from the state that the one before has left behind. The waits decide which moment of an
 * animation a picture shows.
 */
#include "app/gallery/Visit.h"

#include "app/Game.h"
#include "engine/application/UiAutomation.h"
#include "engine/canvas/RectNode.h"
#include "engine/space/Camera.h"

namespace App {

using namespace Engine;

namespace {

// A type of its own makes the number readable at the call, as in PauseAfterEach{0.5}.
struct PauseAfterEach {
  double seconds;
};

// A simulated user, who opens the pages of the gallery and tries the widgets there.
class WidgetGalleryTester : public UiAutomation {
 public:
  using UiAutomation::UiAutomation;

  // Waits until the old sheet is gone, because its nodes could otherwise be found in place of
  // those on the new page.
  void Open(const std::string& page) {
    Tap("Tabs/" + page);
    WaitUntil("the old sheet to go", [this] { return !Find("Old/Sheet"); });
  }

  // Taps the nodes with these names one after the other, with a pause after each.
  void TapAll(std::initializer_list<const char*> names, PauseAfterEach pause = {0}) {
    for (const char* name : names) {
      Tap(name);
      Wait(pause.seconds);
    }
  }

  // Drags from one point of a node to another. The points are fractions of the node's width and height.
  void DragOn(const std::string& name, Vec2 startFraction, Vec2 endFraction) {
    // If the node's corner is at (100, 50) and its size is 200 by 40, the fractions (0.65, 0.5)
    // and (0.85, 0.5) give a drag from (230, 70) to (270, 70).
    const Rect area = WaitFor(name).ScreenRect();
    const Vec2 corner(area.x, area.y);
    Drag(corner + startFraction * area.Size(), corner + endFraction * area.Size());
  }

  // Prints the path of the picture, so that the output lists what was saved.
  void SavePicture(const std::string& name) { fmt::print("{}\n", TakePicture(name).string()); }
};

// The only visit that doesn't tap a tab, because its page must be open already. It therefore has
// to stay first in the list of visits.
void VisitWidgets(WidgetGalleryTester& tester) {
  tester.Wait(1);
  tester.DragOn("Values/Slider", {0.65f, 0.5f}, {0.85f, 0.5f});
  tester.Tap("Entries/Name");
  tester.Type("Nora");
  tester.TapAll({"Hints", "Night", "Help"});
  tester.Wait(0.4);
  tester.SavePicture("Widgets");
  // These come after the picture, so they are tried but not shown in it.
  tester.TapAll({"Entries/Room", "Choice"}, PauseAfterEach{0.3});
}

void VisitText(WidgetGalleryTester& tester) {
  tester.Open("Text");
  tester.Wait(1);
  tester.SavePicture("Text");
}

void VisitPictures(WidgetGalleryTester& tester) {
  tester.Open("Pictures");
  tester.Wait(0.8);
  tester.SavePicture("Pictures");
}

// Taps the tab directly, because Open would wait until the old sheet has gone. The picture
// "Curtain" is taken 0.3 seconds after the tap, during the change of pages. The longer wait
// afterwards replaces the one in Open.
void VisitEffects(WidgetGalleryTester& tester) {
  tester.Tap("Tabs/Effects");
  tester.Wait(0.3);
  tester.SavePicture("Curtain");
  tester.Wait(1.2);
  tester.TapAll({"Dissolve", "Guess", "Blur", "Unlock"});
  tester.Wait(0.4);
  tester.SavePicture("Effects");
}

void VisitParticles(WidgetGalleryTester& tester) {
  tester.Open("Particles");
  tester.TapAll({"Confetti"}, PauseAfterEach{1});
  tester.TapAll({"Sparkle burst", "Museum"});
  tester.Wait(0.2);
  tester.SavePicture("Particles");
}

void VisitMotion(WidgetGalleryTester& tester) {
  tester.Open("Motion");
  // There is no pause between these taps, so the animations start almost together and the picture
  // can show them side by side.
  tester.TapAll({"ScreenMoveTo", "Sequence", "AlongPath", "ExtraScaleTo", "TintTo", "PunchScale", "TurnTo"});
  tester.Wait(0.2);
  tester.SavePicture("Motion");
}

void VisitClips(WidgetGalleryTester& tester) {
  tester.Open("Clips");
  tester.TapAll({"Dance", "Open"});
  tester.Wait(1.5);
  tester.SavePicture("Clips");
}

void VisitFilm(WidgetGalleryTester& tester) {
  tester.Open("Film");
  tester.TapAll({"Projector/Stop", "Projector/Play"});
  tester.Wait(1.5);
  tester.SavePicture("Film");
}

void VisitSpace(WidgetGalleryTester& tester) {
  tester.Open("Space");
  const auto& vase = World::Current().Scene().Find("Exhibits/Picture/Exhibit")->As<SpaceNode>();
  tester.Wait(0.8);
  // The vase is a node in 3D space, so the tap needs its position converted to the screen by the
  // main camera. The wait before it gives the page time to settle, since the position is read only
  // once.
  tester.TapAt(Camera::Main()->WorldToScreen(vase.WorldPosition()));
  tester.Wait(0.3);
  tester.SavePicture("Space");
}

void VisitRoom(WidgetGalleryTester& tester) {
  tester.Open("Room");
  tester.Tap("RoomPage");
  tester.Wait(0.8);
  tester.SavePicture("Room");
}

void VisitLists(WidgetGalleryTester& tester) {
  tester.Open("Lists");
  tester.DragOn("Viewport", {0.5f, 0.2f}, {0.5f, 0.7f});
  tester.Wait(0.5);
  tester.TapAll({"Globe"}, PauseAfterEach{0.5});
  tester.SavePicture("Lists");
}

void VisitScreens(WidgetGalleryTester& tester) {
  constexpr char kOpenPopup[] = "Stack/Open", kOpenAnotherPopup[] = "Another",
                 kOpenGameRules[] = "Panel/Open";
  tester.Open("Screens");
  tester.SavePicture("Screens");
  tester.TapAll({"Question/Open"}, PauseAfterEach{0.5});
  tester.SavePicture("Question");
  // "Yes" answers the question first. Then one popup is opened, and two more from the button
  // "Another", so that the picture shows them stacked.
  tester.TapAll({"Yes", kOpenPopup, kOpenAnotherPopup, kOpenAnotherPopup}, PauseAfterEach{0.4});
  tester.SavePicture("Popups");
  tester.TapAll({"CloseAll", kOpenGameRules}, PauseAfterEach{0.5});
  tester.SavePicture("Rules");
  // Leaves the rules before the next visit taps a tab.
  tester.PressBack();
  tester.Wait(0.5);
}

void TakePicturesOfOutdatedAnimations(WidgetGalleryTester& tester) {
  constexpr char kDonate[] = "Donations/Open", kLetRewardsFly[] = "Flights/Open";
  tester.TapAll({kDonate, kDonate, kDonate, kLetRewardsFly}, PauseAfterEach{0.6});
  tester.SavePicture("OlderFlights");
  // The short pause catches the transition while it is running. The wait of one second after the
  // picture gives it time to end before other buttons are tapped.
  tester.TapAll({"Transition/Open"}, PauseAfterEach{0.4});
  tester.SavePicture("OlderTransition");
  tester.Wait(1);
}

struct OutdatedWindow {
  const char *openButton, *pictureName;
};
constexpr OutdatedWindow kOutdatedWindows[]{{"OlderDonationButton/Button", "OlderDonationBox"},
                                            {"Settings/Open", "OlderSettings"},
                                            {"Cat/Open", "OlderCatName"},
                                            {"Level/Open", "OlderLevelStart"}};

// Presses the back button after each picture, so that one window is gone before the next is
// opened. A new entry in the table must therefore be a window that this button closes.
void TakePicturesOfOutdatedWindows(WidgetGalleryTester& tester) {
  for (const auto& [openButton, pictureName] : kOutdatedWindows) {
    tester.TapAll({openButton}, PauseAfterEach{0.4});
    tester.SavePicture(pictureName);
    tester.PressBack();
    tester.Wait(0.4);
  }
}

// Visits the museum's screens and animations that newer ones have replaced, or that few players meet.
void VisitOutdatedWindowsAndAnimations(WidgetGalleryTester& tester) {
  tester.Open("Older");
  TakePicturesOfOutdatedAnimations(tester);
  tester.SavePicture("Older");
  TakePicturesOfOutdatedWindows(tester);
  // The consent window is not in the table because it is left with "Accept" instead of the back
  // button.
  tester.TapAll({"Consent/Open"}, PauseAfterEach{0.4});
  tester.SavePicture("OlderConsent");
  tester.TapAll({"Accept"}, PauseAfterEach{0.4});
}

void VisitSound(WidgetGalleryTester& tester) {
  tester.Open("Sound");
  // Lowers the music from 95 % to 70 % of the slider's width before it is played.
  tester.DragOn("Volumes/Rows/Music", {0.95f, 0.5f}, {0.7f, 0.5f});
  tester.TapAll({"Success", "Music/Play"});
  tester.Wait(0.4);
  tester.SavePicture("Sound");
}

}  // namespace

// The visits run one after the other in the order of this list, and share the tester and its
// picture folder.
void TryAllPagesOfWidgetGallery(Game& game, const std::filesystem::path& pictureFolder) {
  WidgetGalleryTester tester(game.GetApplication(), pictureFolder);
  for (const auto visit : {VisitWidgets, VisitText, VisitPictures, VisitEffects, VisitParticles, VisitMotion,
                           VisitClips, VisitFilm, VisitSpace, VisitRoom, VisitLists, VisitScreens,
                           VisitOutdatedWindowsAndAnimations, VisitSound}) {
    visit(tester);
  }
}

}  // namespace App
