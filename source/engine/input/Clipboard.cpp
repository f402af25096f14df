/*
 * Passes text to and from SDL's clipboard; a failed copy is only reported, and a null result is
 * returned as empty text.
 */
#include "engine/input/Clipboard.h"

#include <SDL.h>

#include "engine/base/Report.h"

namespace Engine {

void SetClipboard(const std::string& text) {
  if (SDL_SetClipboardText(text.c_str()) != 0)
    ReportWarning("The text could not be copied to the clipboard: {}", SDL_GetError());
}

std::string Clipboard() {
  const std::unique_ptr<char, decltype(&SDL_free)> text(SDL_GetClipboardText(), SDL_free);
  return text ? text.get() : "";
}

}  // namespace Engine
