#pragma once

#include <span>
#include <string>

namespace Engine {

// Shaders from content/shaders, compiled and linked on the graphics card.
class Program {
 public:
  // Files are named without ending; those of the fragment shader follow each other. Each switch is defined as
  // a macro in both. What is missing or does not compile or link is reported.
  Program(const std::string& vertexFile, std::span<const std::string> fragmentFiles,
          std::span<const std::string> switches);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  bool Works() const { return id_ != 0; }
  void Use() const;
  // -1, which takes any value and does nothing, when there is no such uniform.
  int PlaceOf(const char* uniform) const;

 private:
  unsigned id_ = 0;
};

}  // namespace Engine
