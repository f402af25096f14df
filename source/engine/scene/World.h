#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/motion/Motion.h"
#include "engine/routines/Routines.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Node.h"
#include "engine/scene/System.h"

namespace Engine {

class SharedObjects;

// All objects of the game, which are updated frame by frame. The order is: results from other threads,
// BeforeComponentUpdates of the systems, OnFrame of the components, motions and routines, OnAnimate,
// OnLateFrame, and AfterComponentUpdates of the systems. After drawing, destroyed objects are deleted, and a
// requested scene is loaded.
class World {
 public:
  World();
  ~World();

  // Returns the only world that exists. Each test creates its own one.
  static World& Current();
  static bool Exists();

  // Adds a system, which is a part of the engine such as Input. Systems are destroyed after the scene and all
  // shared objects, beginning with the newest.
  template <class T, class... Arguments>
  T& AddSystem(Arguments&&... arguments);
  // Returns a system: World::Current().Get<Input>()
  template <class T>
  T& Get() const;

  // Root() is the top of the tree of nodes. When the scene changes, only its child Scene() is replaced, and
  // all other children stay.
  Node& Root() { return *root_; }
  Node& Scene() { return *scene_; }

  // Replaces the scene at the end of this frame. The old scene is destroyed first, then the scene's template
  // is copied.
  void LoadScene(std::string sceneName);
  const std::string& SceneName() const { return sceneName_; }
  Event<const std::string&> SceneLoaded;

  // Raised with true when the game's window gets the focus, and with false when it loses it. This happens at
  // the start of a frame.
  Event<bool> FocusChanged;
  // Raised when the game goes to the background or ends. There may be no further frame, so handlers must save
  // everything immediately.
  Event<> Leaving;
  // Raised when the device has too little memory. Unused assets are released afterwards.
  Event<> LowMemory;
  // Ends the game after this frame.
  void Quit() { quitting_ = true; }
  bool IsGameQuitting() const { return quitting_; }

  // Step updates everything for the next frame. FinishFrame is called after drawing.
  void Step(double seconds);
  void FinishFrame();

  Clock clock;
  Motions motions{clock};
  Routines routines{clock};
  std::unique_ptr<SharedObjects> shared;

 private:
  friend class Component;
  friend class Node;

  void ScheduleOnStart(Component& component) { componentsToStart_.push_back(&component); }
  void DeleteAfterFrame(std::unique_ptr<Node> node);
  void DeleteAfterFrame(Component& component);
  void RunSystems(void (System::*method)());
  void StartComponents();
  // Calls a callback of all components in a list, and removes those that don't need it.
  void RunCallbacks(std::vector<Component*>& list, const char* name, void (Component::*callback)(),
                    bool Component::* isWanted);
  void DeleteDestroyed();
  static void CallDestructionCallbacks(const std::vector<Component*>& components,
                                       const std::vector<std::unique_ptr<Node>>& nodes);
  void DeleteComponents(const std::vector<Component*>& components);
  void SwitchToRequestedScene();

  std::vector<std::unique_ptr<System>> systems_;
  std::unique_ptr<Node> root_;
  Node* scene_ = nullptr;
  std::string sceneName_, nextScene_;
  bool quitting_ = false;
  std::vector<Component*> componentsToStart_, componentsWithOnFrame_, componentsWithOnAnimate_,
      componentsWithOnLateFrame_;
  std::vector<std::unique_ptr<Node>> nodesToDelete_;
  std::vector<Component*> componentsToDelete_;
};

inline const Clock& GameClock() {
  return World::Current().clock;
}

// Implementation

template <class T, class... Arguments>
T& World::AddSystem(Arguments&&... arguments) {
  systems_.push_back(std::make_unique<T>(std::forward<Arguments>(arguments)...));
  return static_cast<T&>(*systems_.back());
}

template <class T>
T& World::Get() const {
  for (const auto& system : systems_) {
    System& candidate = *system;
    if (typeid(candidate) == typeid(T)) return static_cast<T&>(candidate);
  }
  throw std::logic_error("The world has no system of this class");
}

}  // namespace Engine
