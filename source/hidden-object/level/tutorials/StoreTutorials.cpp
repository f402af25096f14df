/*
 * Runs the two tutorials in which the player gets something for free in a store: a booster or
 * energy. The booster tutorial has two steps and uses the item in the store itself. The energy
 * tutorial has five steps and uses a temporary component with buttons of its own, which opens the
 * store, books the energy, lets a bolt fly to the energy display and closes the store again. Steps
 * advance by a tap, by an event passed to ContinueOn(), by a condition or by a direct Continue().
 * While the energy tutorial runs, the shared tutLevel says so, which also prevents a second start.
 */
#include "engine/scene/Template.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/BoosterStoreItem.h"
#include "hidden-object/economy/stores/EnergyStore.h"
#include "hidden-object/economy/stores/StoreLaunchers.h"
#include "hidden-object/level/tutorials/FakeEnergyHUDButton.h"
#include "hidden-object/level/tutorials/Tutorial.h"
#include "hidden-object/level/tutorials/TutorialActions.h"
#include "hidden-object/presentation/flights/PathItemAnimator.h"

namespace HiddenObject {

using namespace Engine;
using namespace TutorialActions;
using metagame::Api;

namespace {

// The tutorial about the energy store. This component creates the tutorial's steps and the buttons that they
// use. Its node is destroyed when the last step begins, or when the tutorial is cancelled before that.
class EnergyTutorial : public Widget {
 public:
  // The lambdas hold a plain `this`, so the steps that use it must not run after the component is
  // destroyed. Their order matters as well: `store_` and `offer_` are set by one step and used by
  // later ones.
  std::vector<TutStep> Steps() {
    return {{.name = "open the energy store",
             .txt = Localisation::translate("Out of Energy? Let's get some more!"),
             .backdropAlpha = kDarkBackdrop,
             .onTextComplete = [this] { AskPlayerToOpenStore(); }},

            {.name = "await the energy store",
             .txt = Localisation::translate("Tap on the button to get free energy"),
             .onEnter = [this] { StartOpeningStore(); },
             .isDone =
                 [this] {
                   // A null `store_` counts as closed, so that the tutorial goes on if the store
                   // disappears before its opening animation has finished. This relies on onEnter
                   // having set `store_` before the condition is checked.
                   const bool hasStoreBeenClosed = !store_;
                   return hasStoreOpened_ || hasStoreBeenClosed;
                 }},

            {.name = "take the energy",
             .onEnter = [this] { OfferEnergyAndWaitForTap(); },
             .onLeave = [this] { GiveEnergy(); }},

            {.name = "await the bolt", .onEnter = [this] { FlyEnergyBoltToHudThenContinue(); }},

            {.name = "play on",
             .txt = Localisation::translate("Great! Now you can play more levels!"),
             .showTapInstruction = true,
             .anyClickEnabled = true,
             .onEnter = [this] { CloseStoreAndRemoveTutorialButtons(); },
             .onLeave =
                 [] {
                   // This lambda captures nothing, because the component has already been
                   // destroyed in this step's onEnter.
                   ReportInformation("hideEnergyStoreTutorial");
                   ReportTutorialFinished("ENERGY_STORE");
                   Api::RemoteSave();
                 }}};
  }

 private:
  void OnCreate() override {
    Self().FillParent();
    // The copy is a child of this component's node and is removed together with it.
    hudButton_ = Template::Load("hidden-object/lessons/energy-button")->Copy<FakeEnergyHUDButton>(Self());
  }
  void OnDestroy() override {
    // Covers both the normal end and a cancelled tutorial. The store may never have been opened or
    // may already be gone, hence the check.
    if (store_) store_->AnimateOut();
  }

  // Destroying the node is enough: OnDestroy() closes the store, and the buttons are children of
  // the node.
  void CloseStoreAndRemoveTutorialButtons() { Self().Destroy(); }

  static void AskForTap(RectNode& target, Side side, Event<>& tapped) {
    TheTutorialStage().animatedArrow->PointAt(target, side);
    TheTutorialStage().ContinueOn(tapped);
  }

  void AskPlayerToOpenStore() { AskForTap(hudButton_->Self(), Side::Below, hudButton_->button->onClick); }

  void StartOpeningStore() {
    store_ = StoreLaunchers::ShowEnergyStoreForTutorial();
    TheTutorialStage().ResumeBackKeyHandling();
    // The condition of the current step reads this flag, so the next step does not place its
    // button before the store has finished appearing.
    store_->onAnimationInFinished.Subscribe(*this, [this] { hasStoreOpened_ = true; });
  }

  void OfferEnergyAndWaitForTap() {
    ReportInformation("ShowEnergyStoreTutorial2DEBUG");
    // GiveEnergy() and the flight of the bolt read the amount and the icon from this object, so it
    // has to stay until the last step.
    offer_ = Template::Load("hidden-object/stores/energy-lesson")->Copy<FakeEnergyStoreButton>(Self());
    AskForTap(offer_->btn->Self(), Side::Below, offer_->Chosen);
  }

  // Saves the free energy together with the mark that the tutorial was seen. Otherwise the player could get
  // the energy twice if the game is closed in between.
  void GiveEnergy() {
    // The energy is booked when the player leaves the step with the offer, before the bolt flies.
    // The flight is just for show, and closing the game during it loses nothing.
    Api::IncrementEnergy(offer_->EnergyVal());
    PlayerRecord::Instance().Change([](UserDataVO& record) { record.EnergyTutorialSeen = true; });
    Api::CommitSave();
  }

  void FlyEnergyBoltToHudThenContinue() {
    // The step that calls this has no text, tap or condition to end it, so the tutorial goes on
    // through this callback. The component can be destroyed during the flight, which is why the
    // callback is tied to it.
    PathItemAnimator::Instance()->AnimateOnPath(PathItemAnimator::Type3D::BOLT, offer_->boltIco(),
                                                hudButton_->boltIco,
                                                Guarded(*this, [] { TheTutorialStage().Continue(); }));
  }

  Ref<FakeEnergyHUDButton> hudButton_;
  // Null before the store is opened and again after it is destroyed.
  Ref<EnergyStore> store_;
  // Null until the step "take the energy" begins. The code that uses it does not check it.
  Ref<FakeEnergyStoreButton> offer_;
  bool hasStoreOpened_ = false;
};

Ref<EnergyTutorial> CreateEnergyTutorial() {
  RectNode& layerAboveBackdrop = *TheTutorialStage().contentLevel;
  return layerAboveBackdrop.AddChild<RectNode>("EnergyTutorial").Add<EnergyTutorial>();
}

// The level may have a tutorial of its own, which comes after this one. So the old value of tutLevel is
// restored at the end.
void SetCurrentTutorialUntilItEnds(TutLevel tutorial) {
  TutLevel& currentTutorial = Shared<TutorialSO>().tutLevel;
  // For example, if tutLevel was the tutorial of a booster, it is ENERGY_STORE from here on and
  // gets the booster's value back at the end. The lambda below refers to the field in the shared
  // object, not to a local variable.
  const TutLevel previousTutorial = std::exchange(currentTutorial, tutorial);
  TheTutorialStage().CallWhenTutorialEnds(
      [&currentTutorial, previousTutorial] { currentTutorial = previousTutorial; });
}

}  // namespace

// In this tutorial, the player gets a free booster. The class BoosterStore saves the booster together with
// the information that the player has seen the tutorial.
void Tutorial::ShowBoosterStoreTutorial(RectNode& boosterInStore, Action onClosed) {
  const Ref item = boosterInStore.Get<BoosterStoreItem>();
  TheTutorialStage().Play({.subject = boosterInStore,
                           .kind = TutorialPlan::Kind::PopUp,
                           .avatarPos = Pos::BOTTOM_RIGHT,
                           .dialogOffset = -0.6f,  // places the speech bubble above the buttons of the store

                           .steps = {{.name = "meet the booster store",
                                      .txt = Localisation::translate("Out of Boosters? Let's get some more!"),
                                      .showTapInstruction = true,
                                      .anyClickEnabled = true,
                                      .backdropAlpha = 0.3f},

                                     {.name = "take the booster",
                                      .txt = Localisation::translate("Tap the button to get a free booster!"),
                                      .onTextComplete =
                                          [item] {
                                            // Without the item there is no button to wait for, and
                                            // the tutorial would stay at this step.
                                            if (!item) return TheTutorialStage().Continue();
                                            item->ToggleForTutorial(true);
                                            TheTutorialStage().animatedArrow->PointAt(item->btn->Self(),
                                                                                      Side::Below);
                                            TheTutorialStage().ContinueOn(item->btnEvent);
                                          },
                                      .onLeave =
                                          [] {
                                            // Reverses the call of RaiseAboveBackdrop() at the end
                                            // of this function.
                                            TheTutorialStage().PutNodesBackBehindBackdrop();
                                            ReportTutorialFinished("BOOSTER_STORE");
                                            ReportTutorialFinished("BUY_BOOSTER");
                                          }}},
                           .onTutHelpClosed = std::move(onClosed)});
  if (item) item->setFree();
  TheTutorialStage().RaiseAboveBackdrop(boosterInStore);
  // The tutorial is reported under two names. Both must also be reported as finished in the last
  // step's onLeave, or the numbers of starts and ends would not match.
  ReportTutorialStarted("BOOSTER_STORE");
  ReportTutorialStarted("BUY_BOOSTER");
}

void Tutorial::ShowEnergyStoreTutorial(RectNode& panel) {
  const bool isAlreadyRunning = Shared<TutorialSO>().tutLevel == TutLevel::ENERGY_STORE;
  // A second call would otherwise create another set of buttons and restart the steps. The value
  // checked here is set at the end of this function and restored when the tutorial ends.
  if (isAlreadyRunning) return;
  const Ref<EnergyTutorial> energyTutorial = CreateEnergyTutorial();
  TheTutorialStage().Play(
      {.subject = panel, .kind = TutorialPlan::Kind::PopUp, .steps = energyTutorial->Steps()});
  TheTutorialStage().CallWhenTutorialEnds([energyTutorial] {
    // After a complete run, the last step has already destroyed the node and the reference is
    // null. If the tutorial is cancelled earlier, this removes the buttons and, through
    // OnDestroy(), closes the store.
    if (energyTutorial) energyTutorial->Self().Destroy();
  });
  SetCurrentTutorialUntilItEnds(TutLevel::ENERGY_STORE);
}

}  // namespace HiddenObject
