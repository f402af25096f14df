#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <utility>

#include "pictures/Picture.h"

namespace ContentBuilder {

// Splits a document into its opening <svg ...> tag and what the element holds.
std::pair<std::string, std::string> SplitDocument(const std::string& document);

// The document with more CSS, which outdoes its own.
std::string Restyled(const std::string& document, const std::string& style);

// What all drawings have in common: the colours of palette.json, written ${brass}, and the gradients,
// filters, styles and shapes in the folder "shared", used as url(#brass) and <use href="#coin"/>.
class DrawingKit {
 public:
  explicit DrawingKit(const std::filesystem::path& pictures);

  // The drawing as a complete SVG document.
  std::string Complete(const std::string& drawing) const;

 private:
  std::string FillInColours(const std::string& text) const;

  std::map<std::string, std::string> palette_;
  std::string shared_;
};

// A complete SVG document that can be painted.
class Svg {
 public:
  explicit Svg(std::string document);

  // The size in pixels when painted at a scale.
  Size GetSize(float scale) const;
  Picture Paint(float scale) const;

 private:
  std::string document_;
};

}  // namespace ContentBuilder
