/*
 * Checks when the launchers open a store and that the museum's camera stays locked while one is
 * open. OpenStores takes the place of the real stores: it shows nothing and keeps the callbacks it
 * receives. A test closes a store by calling the kept callback, and the launcher then has to
 * release what it locked.
 */
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/PresentationStage.h"
#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/museum-side/StoreLaunchers.h"
#include "ui/Components.h"
#include "ui/UiElementInstance.h"
#include "ui/VtUserInterface.h"

namespace HiddenObject {
namespace {

using namespace Engine;
using namespace StoreLaunchers;
using namespace testing;
using namespace Zelbrook::Vtui;
using metagame::Api;

struct OpenStores : Stores {
  void ShowEnergyStore(Closed onClosed) override { open.push_back(onClosed); }
  void ShowCoinStoreFromMetagame(Closed onClosed) override { open.push_back(onClosed); }
  void ShowBoosterStore(int, Closed onClosed) override { open.push_back(onClosed); }
  void ShowOffersStore(LOCATION, std::function<void(Purchased)> onClosed) override {
    // The offer store reports what was bought. Wrapping the callback with a fixed purchase lets it
    // be kept and called like the others.
    open.push_back([onClosed] { onClosed(Purchased::REMOVE_ADS); });
  }
  std::vector<Closed> open;
};

struct CameraBlocker : UiElementInstance {};

using Launchers = PresentationStage;

TEST_F(Launchers, TheEnergyStoreOpensOnceAndNotTooEarly) {
  auto& open = Provide<Stores, OpenStores>().open;
  Api::SetLevel(2);
  ShowEnergyStore(false);
  EXPECT_THAT(open, IsEmpty());
  ShowEnergyStore(true);
  // The first store has not been closed yet, so this call must be ignored.
  ShowEnergyStore(true);
  ASSERT_THAT(open, SizeIs(1));
  open[0]();
  Api::SetLevel(3);
  // From level 3 the call with false is accepted, but not during a transition, so the number of
  // stores stays at 1 until the flag is cleared.
  Shared<GameSO>().gameTransitioning = true;
  ShowEnergyStore(false);
  EXPECT_THAT(open, SizeIs(1));
  Shared<GameSO>().gameTransitioning = false;
  ShowEnergyStore(false);
  EXPECT_THAT(open, SizeIs(2));
}

TEST_F(Launchers, TheMuseumsCameraIsLockedUntilTheStoreCloses) {
  RegisterUiComponents();
  // The name must be registered before the prefab is used, because the text below refers to the
  // component by it.
  ComponentTypes::Register<CameraBlocker>("CameraBlocker");
  auto& screens = Template::Load("ui/UserInterface")->Copy<VtUserInterface>(stage.world.Root());
  // Copies an existing element to inherit its other settings. The new name and prefab have to be
  // set before the element is added and registered.
  const auto blocker = std::make_shared<UiElement>(*screens.TryFindElement("ConfirmBox"));
  blocker->Name = "CameraBlocker";
  blocker->PanelPrefab =
      Template::FromText(R"({"rect": {}, "components": [{"type": "CameraBlocker"}]})", "test");
  screens.Elements.push_back(blocker);
  screens.EnsureElementsAreRegistered();
  const auto isLocked = [&] {
    // The wait gives the blocker time to appear or disappear.
    Wait(1);
    return screens.IsVisible(blocker);
  };
  const auto listening = MuseumScreens::ButtonsChanged().Subscribe([&] { notes.push_back("rearranged"); });
  const Action launchers[]{ShowCoinStore, ShowBoosterStoreFromMetagame,
                           [&] { OpenOfferStore([&] { notes.push_back("closed"); }); }};

  // Without stores, each is answered at once.
  for (const Action& launch : launchers) {
    launch();
    EXPECT_FALSE(isLocked());
  }
  // Stores are provided only now, since the loop above needs them to be absent.
  auto& open = Provide<Stores, OpenStores>().open;
  for (const Action& launch : launchers) {
    launch();
    EXPECT_TRUE(isLocked());
    open.back()();
    EXPECT_FALSE(isLocked());
  }
  // Only the third launcher writes "closed", once per round, and each time the buttons are
  // rearranged after it.
  EXPECT_THAT(notes, ElementsAre("closed", "rearranged", "closed", "rearranged"));
}

}  // namespace
}  // namespace HiddenObject
