#pragma once

#include <memory>
#include <string>
#include <unordered_map>

#include "engine/render/DrawList.h"
#include "engine/render/Material.h"
#include "engine/render/Picture.h"

namespace Engine {

// Draws draw lists with OpenGL ES 3. Exists while there is a window, seen or unseen.
class Renderer {
 public:
  Renderer();
  ~Renderer();
  Renderer(const Renderer&) = delete;
  Renderer& operator=(const Renderer&) = delete;

  static bool IsReady();

  void Draw(const DrawList& list, int screenWidth, int screenHeight);
  // What is on the screen now.
  Picture ReadScreen(int width, int height) const;

  // Calls of the last Draw.
  size_t CallCount() const { return callCount_; }

 private:
  struct Program {
    unsigned id;
    int screen, values, time;
  };

  const Program& ProgramFor(const std::string& shader);
  void ReserveIndices(size_t quads);

  std::unordered_map<std::string, Program> programs_;
  unsigned vertexArray_ = 0, vertices_ = 0, indices_ = 0;
  size_t indexedQuads_ = 0, callCount_ = 0;
};

}  // namespace Engine
