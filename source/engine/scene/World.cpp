#include "engine/scene/World.h"

#include "engine/base/Assets.h"
#include "engine/base/MainThread.h"
#include "engine/base/MustHold.h"
#include "engine/scene/Shared.h"
#include "engine/scene/Template.h"

namespace Engine {
namespace {

World* currentWorld = nullptr;

}  // namespace

World& World::Current() {
  if (!currentWorld) throw std::logic_error("There is no world yet");
  return *currentWorld;
}

bool World::Exists() {
  return currentWorld != nullptr;
}

World::World() {
  currentWorld = this;
  MainThread::UseCurrentThread();
  shared = std::make_unique<SharedObjects>();
  root_.reset(new Node);
  root_->world_ = this;
  root_->isActive_ = true;
  scene_ = &root_->AddChild("Scene");
}

// Stops the systems and delivers the results of other threads while the scene still exists. Then destroys the
// nodes, the shared objects and finally the systems. Preferences is a system, so nodes and shared objects can
// still change preferences while they are destroyed.
World::~World() {
  Leaving.Raise();
  for (auto system = systems_.rbegin(); system != systems_.rend(); ++system) (*system)->Stop();
  MainThread::RunPostedFunctions();
  root_->MarkTreeDestroyed();
  root_->CallDestructionCallbacks();
  DeleteDestroyed();
  root_.reset();
  SharedObjects& sharedObjects = *shared;
  sharedObjects.Clear();
  while (!systems_.empty()) systems_.pop_back();
  MainThread::StopAcceptingFunctions();
  currentWorld = nullptr;
}

void World::LoadScene(std::string sceneName) {
  nextScene_ = std::move(sceneName);
}

void World::Step(double seconds) {
  MustHold(MainThread::IsCurrent());
  clock.Advance(seconds);
  MustHold(clock.delta >= 0 && std::isfinite(clock.now));
  MainThread::RunPostedFunctions();
  RunSystems(&System::BeforeComponentUpdates);
  StartComponents();
  RunCallbacks(componentsWithOnFrame_, "OnFrame", &Component::OnFrame, &Component::wantsFrame_);
  motions.Step();
  routines.Step();
  RunCallbacks(componentsWithOnAnimate_, "OnAnimate", &Component::OnAnimate, &Component::wantsAnimate_);
  RunCallbacks(componentsWithOnLateFrame_, "OnLateFrame", &Component::OnLateFrame,
               &Component::wantsLateFrame_);
  RunSystems(&System::AfterComponentUpdates);
}

// Catches exceptions, because systems can also call code of the game, for example to draw objects in 3D
// space.
void World::RunSystems(void (System::*method)()) {
  for (const auto& system : systems_) {
    try {
      (*system.*method)();
    } catch (...) {
      ReportCaughtException("A part of the engine failed in this frame");
    }
  }
}

void World::FinishFrame() {
  DeleteDestroyed();
  if (!nextScene_.empty()) SwitchToRequestedScene();
}

// OnStart can create further components. They are added to the list and started in the same frame.
void World::StartComponents() {
  for (size_t i = 0; i < componentsToStart_.size(); ++i) {
    Component& component = *componentsToStart_[i];
    const bool canStart = component.isActiveAndEnabled_ && !component.isStarted_ && component.IsAlive();
    if (!canStart) continue;
    component.isStarted_ = true;
    component.Call("OnStart", &Component::OnStart);
    componentsWithOnFrame_.push_back(&component);
    componentsWithOnAnimate_.push_back(&component);
    componentsWithOnLateFrame_.push_back(&component);
  }
  componentsToStart_.clear();
}

void World::RunCallbacks(std::vector<Component*>& list, const char* name, void (Component::*callback)(),
                         bool Component::* isWanted) {
  // Components are scattered in memory. So each step prefetches the component that is called a few steps
  // later.
  constexpr size_t kPrefetchDistance = 8;
  const size_t count = list.size();
  for (size_t i = 0; i < count; ++i) {
    __builtin_prefetch(list[std::min(i + kPrefetchDistance, count - 1)]);
    Component& component = *list[i];
    if (component.isActiveAndEnabled_ && component.IsAlive()) component.Call(name, callback);
  }
  std::erase_if(list, [isWanted](const Component* component) { return !(component->*isWanted); });
}

void World::DeleteAfterFrame(std::unique_ptr<Node> node) {
  nodesToDelete_.push_back(std::move(node));
}
void World::DeleteAfterFrame(Component& component) {
  componentsToDelete_.push_back(&component);
}

// Deletes everything that was destroyed in this frame. The last callbacks can destroy more objects, so this
// is repeated until nothing is left.
void World::DeleteDestroyed() {
  std::vector<std::unique_ptr<Node>> nodes;
  while (!nodesToDelete_.empty() || !componentsToDelete_.empty()) {
    const auto components = std::exchange(componentsToDelete_, {});
    std::ranges::move(std::exchange(nodesToDelete_, {}), std::back_inserter(nodes));
    CallDestructionCallbacks(components, nodes);
    DeleteComponents(components);
    // The callbacks may have destroyed more components, which can belong to these nodes. Then the nodes are
    // kept until these components have been deleted.
    const bool areAllComponentsDeleted = componentsToDelete_.empty();
    if (areAllComponentsDeleted) nodes.clear();
  }
}

void World::CallDestructionCallbacks(const std::vector<Component*>& components,
                                     const std::vector<std::unique_ptr<Node>>& nodes) {
  for (Component* component : components) component->CallDestructionCallbacks();
  for (const auto& node : nodes) node->CallDestructionCallbacks();
  // Marks these trees again, because callbacks may have added nodes to them.
  for (const auto& node : nodes) node->MarkTreeDestroyed();
}

void World::DeleteComponents(const std::vector<Component*>& components) {
  const auto isDestroyed = [](const Component* component) { return !component->IsAlive(); };
  for (auto* callbackList :
       {&componentsToStart_, &componentsWithOnFrame_, &componentsWithOnAnimate_, &componentsWithOnLateFrame_})
    std::erase_if(*callbackList, isDestroyed);
  for (Component* component : components) {
    std::erase(component->Self().components_, component);
    delete component;
  }
}

void World::SwitchToRequestedScene() {
  const std::string previousScene = std::exchange(sceneName_, std::exchange(nextScene_, {}));
  scene_->Destroy();
  DeleteDestroyed();
  scene_ = &root_->AddChild("Scene");
  Template::Load("scenes/" + sceneName_)->Copy(*scene_);
  // If the same scene is loaded again, it needs the same assets, so they are kept.
  if (!previousScene.empty() && previousScene != sceneName_) Assets::ReleaseUnused();
  SceneLoaded.Raise(sceneName_);
}

}  // namespace Engine
