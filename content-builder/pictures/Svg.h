#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <utility>

#include "pictures/Picture.h"

namespace ContentBuilder {

// Splits an SVG document into its opening <svg ...> tag and the content of this element.
std::pair<std::string, std::string> SplitSvgIntoTagAndContent(const std::string& svgDocument);

// Returns the SVG document with additional CSS rules, which override its own.
std::string WithCssRules(const std::string& svgDocument, const std::string& cssRules);

// Everything that several drawings can use:
// - The colours in palette.json. For example, ${brass} in a drawing stands for the colour "brass".
// - The gradients, filters, styles and shapes in the folder "shared". Drawings refer to them by id. For
//   example, fill="url(#gold)" uses the gradient "gold", and <use href="#button"/> shows the shape "button".
class DrawingLibrary {
 public:
  explicit DrawingLibrary(const std::filesystem::path& pictures);

  // Returns the drawing as a complete SVG document, with the shared elements and the colours inserted.
  std::string MakeSelfContainedSvg(const std::string& svgDrawing) const;

 private:
  std::string ReplaceColourNames(const std::string& svgDocument) const;

  std::map<std::string, std::string> palette_;
  std::string shared_;
};

// A complete SVG document that can be rendered.
class Svg {
 public:
  explicit Svg(std::string document);

  // Returns the size in pixels of the picture that Paint returns at this scale.
  Size GetSize(float scale) const;
  Picture Paint(float scale) const;

 private:
  std::string document_;
};

}  // namespace ContentBuilder
