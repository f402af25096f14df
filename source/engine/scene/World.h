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

class SharedThings;

// Everything that lives and moves, stepped frame by frame. A frame goes in this order: results from other
// threads, the systems' first phase, per-frame callbacks, motions and routines, clips, late callbacks, the
// systems' second phase; then, after drawing, deferred destruction and scene loads.
class World {
 public:
  World();
  ~World();

  // The one world of the process; tests make their own for as long as they need it.
  static World& Current();
  static bool Exists();

  // A system lasts until the scene and all that is shared have ended; the youngest ends first.
  template <class T, class... Arguments>
  T& AddSystem(Arguments&&... arguments);
  // World::Current().Get<Input>()
  template <class T>
  T& Get() const;

  // Nodes here outlive scenes; Scene() is replaced by the next one.
  Node& Root() { return *root_; }
  Node& Scene() { return *scene_; }

  // Replaces the scene at the end of this frame: the old one is destroyed, then the template is copied.
  void LoadScene(std::string templateName);
  const std::string& SceneName() const { return sceneName_; }
  Event<const std::string&> SceneLoaded;

  // Raised when the player comes back to the game or leaves it, before anything else of that frame.
  Event<bool> FocusChanged;
  // The game goes to the background or ends, and may never have another frame: what is unsaved is saved now.
  Event<> Leaving;
  // The device is short of memory. Assets that nobody uses are released afterwards.
  Event<> LowMemory;
  // Ends the game after this frame.
  void Quit() { quitting_ = true; }
  bool IsQuitting() const { return quitting_; }

  // One frame up to the point where it can be drawn, and what follows the drawing.
  void Step(double seconds);
  void FinishFrame();

  Clock clock;
  Motions motions{clock};
  Routines routines{clock};
  std::unique_ptr<SharedThings> shared;

 private:
  friend class Component;
  friend class Node;

  void AddStarting(Component& component) { starting_.push_back(&component); }
  void Bury(std::unique_ptr<Node> node);
  void Bury(Component& component);
  void RunSystems(void (System::*phase)());
  void StartComponents();
  // Calls those on a list that still want it.
  void RunCallbacks(std::vector<Component*>& list, const char* name, void (Component::*callback)(),
                    bool Component::* isWanted);
  void DestroyBuried();
  void ReplaceScene();

  std::vector<std::unique_ptr<System>> systems_;
  std::unique_ptr<Node> root_;
  Node* scene_ = nullptr;
  std::string sceneName_, nextScene_;
  bool quitting_ = false;
  std::vector<Component*> starting_, frame_, animate_, lateFrame_;
  std::vector<std::unique_ptr<Node>> buriedNodes_;
  std::vector<Component*> buriedComponents_;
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
  throw std::logic_error("The world lacks a system that is asked for");
}

}  // namespace Engine
