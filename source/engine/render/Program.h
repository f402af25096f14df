#pragma once

#include <span>
#include <string>

namespace Engine {

// Shaders from content/shaders, compiled and linked on the graphics card.
class Program {
 public:
  // Made of vertex.glsl in that folder, and of fragment.glsl followed by the named file. The switches whose
  // bits are set are defined as macros. What is missing or does not compile or link is reported.
  Program(const std::string& folder, const std::string& name, std::span<const char* const> switches,
          unsigned bits);
  ~Program();
  Program(const Program&) = delete;
  Program& operator=(const Program&) = delete;

  // For when all that a picture needs has been made: the driver's compiler takes some megabytes, and is
  // seldom needed again. False if it was unloaded already.
  static bool UnloadCompiler();

  bool Works() const { return id_ != 0; }
  void Use() const;
  // -1, which takes any value and does nothing, when there is no such uniform.
  int PlaceOf(const char* uniform) const;

 private:
  unsigned id_ = 0;
};

}  // namespace Engine
