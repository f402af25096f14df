/*
 * Fills copies of a template with a caption and a picture, and turns file names into such
 * captions.
 */
#include "app/gallery/Card.h"

namespace App {

using namespace Engine;

Card& Card::Make(const Template& design, Node& parent, const std::string& caption, const SpriteRef& picture) {
  Card& card = design.Copy<Card>(parent);
  card.Self().name = caption;
  card.caption->SetText(caption);
  // Without a picture, the copy keeps what its template shows.
  if (picture) card.picture->SetSprite(picture);
  return card;
}

// Needs a file name that isn't empty.
std::string ReadableNameOf(const std::filesystem::path& file) {
  std::string caption = file.stem().string();
  std::ranges::replace(caption, '-', ' ');
  caption[0] = static_cast<char>(std::toupper(caption[0]));
  return caption;
}

}  // namespace App
