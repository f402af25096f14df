/*
 * Turns drawings into complete SVG documents and renders them with librsvg. A DrawingLibrary loads
 * the palette and the shared elements once, then merges them into each drawing and checks the
 * references in the result. An Svg keeps only the text of such a document, and parses it again for
 * each call of GetSize or Paint. Problems are reported as exceptions whose messages don't name the
 * file, so a caller that knows the file has to add it.
 */
#include "pictures/Svg.h"

#include <fmt/format.h>
#include <librsvg/rsvg.h>

#include <cmath>
#include <memory>
#include <regex>
#include <set>
#include <stdexcept>
#include <vector>

#include "BuildQueue.h"
#include "Json.h"
#include "pictures/Cairo.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

using Handle = std::unique_ptr<RsvgHandle, Deleter<g_object_unref>>;

// Takes ownership of the error. The message is copied first, because g_clear_error frees it. A
// null error is allowed and gives a general message.
[[noreturn]] void Throw(GError* error) {
  const std::string message = error ? error->message : "not a drawing";
  g_clear_error(&error);
  throw std::runtime_error(message);
}

Handle Open(const std::string& document) {
  GError* error = nullptr;
  Handle handle(
      rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(document.data()), document.size(), &error));
  if (!handle) Throw(error);
  return handle;
}

Size SizeOf(const Handle& handle, float scale) {
  double width = 0, height = 0;
  if (!rsvg_handle_get_intrinsic_size_in_pixels(handle.get(), &width, &height)) {
    throw std::runtime_error("the drawing has no width and height in pixels");
  }
  // Rounding up keeps a partly covered last row or column: a width of 33 at scale 1.5 is 49.5,
  // which becomes 50 pixels.
  return {static_cast<int>(std::ceil(width * scale)), static_cast<int>(std::ceil(height * scale))};
}

// Returns what the first group of the pattern matched, not the whole match, so each pattern needs
// a group.
std::vector<std::string> FindAll(const std::string& text, const char* pattern) {
  const std::regex regex(pattern);
  std::vector<std::string> found;
  for (std::sregex_iterator match(text.begin(), text.end(), regex), end; match != end; ++match) {
    found.push_back((*match)[1]);
  }
  return found;
}

// Throws if an SVG document refers to a missing id or defines an id twice. Otherwise such a drawing would
// look wrong without any error message.
void CheckReferences(const std::string& document) {
  std::set<std::string> definedIds;
  // The whitespace before "id" keeps attributes whose names merely end in these letters from
  // counting as definitions.
  for (const std::string& id : FindAll(document, "\\sid=\"([^\"]+)\"")) {
    const bool isDefinedForFirstTime = definedIds.insert(id).second;
    if (!isDefinedForFirstTime)
      throw std::runtime_error(fmt::format("there are two things called \"{}\"", id));
  }
  // Covers references such as url(#gold) and href="#button". A link without "#" isn't checked.
  for (const std::string& usedId : FindAll(document, "(?:url\\(|href=\")#([^\")]+)")) {
    if (!definedIds.contains(usedId))
      throw std::runtime_error(fmt::format("uses \"#{}\", which does not exist", usedId));
  }
}

}  // namespace

std::pair<std::string, std::string> SplitSvgIntoTagAndContent(const std::string& svgDocument) {
  // Searching for the last closing tag keeps nested <svg> elements inside the content. Anything
  // before the first opening tag, such as an XML declaration, is dropped, so the content can be
  // inserted into another document.
  const size_t start = svgDocument.find("<svg"), end = svgDocument.rfind("</svg>");
  if (start == std::string::npos || end == std::string::npos)
    throw std::runtime_error("lacks an <svg> element");
  const size_t contentStart = svgDocument.find('>', start) + 1;
  return {svgDocument.substr(start, contentStart - start),
          svgDocument.substr(contentStart, end - contentStart)};
}

// Of two CSS rules with equal specificity, the later one wins. That is why the new rules go to the
// very end of the document, which must have a closing </svg> tag.
std::string WithCssRules(const std::string& svgDocument, const std::string& cssRules) {
  return fmt::format("{}<style>{}</style></svg>", svgDocument.substr(0, svgDocument.rfind("</svg>")),
                     cssRules);
}

DrawingLibrary::DrawingLibrary(const fs::path& pictures) : palette_(ReadJson(pictures / "palette.json")) {
  // A directory is listed in no particular order. The set sorts the paths, so that the same files
  // always give the same `shared_`.
  std::set<fs::path> files;
  for (const auto& entry : fs::directory_iterator(pictures / "shared")) files.insert(entry.path());
  for (const fs::path& file : files) shared_ += SplitSvgIntoTagAndContent(ReadFile(file)).second;
}

std::string DrawingLibrary::MakeSelfContainedSvg(const std::string& svgDrawing) const {
  const auto [tag, content] = SplitSvgIntoTagAndContent(svgDrawing);
  // The drawing's own tag is kept, and with it the drawing's size. Colours are replaced after
  // joining, so shared elements can use the palette too. Likewise, the check sees the whole
  // document and finds an id that both the drawing and a shared file define.
  const std::string document = ReplaceColourNames(tag + shared_ + content + "</svg>");
  CheckReferences(document);
  return document;
}

// Copies the text between the placeholders and inserts the colours. For "a${red}b", `start` is 1
// and `end` is 6, so the name is the 3 characters from index 3, and copying goes on at index 7.
// Inserted colours aren't searched for further placeholders.
std::string DrawingLibrary::ReplaceColourNames(const std::string& svgDocument) const {
  std::string result;
  size_t copiedUntil = 0;
  for (size_t start = svgDocument.find("${"); start != std::string::npos;
       start = svgDocument.find("${", copiedUntil)) {
    const size_t end = svgDocument.find('}', start);
    const std::string name = svgDocument.substr(start + 2, end - start - 2);
    const auto colour = palette_.find(name);
    if (colour == palette_.end())
      throw std::runtime_error(fmt::format("the palette has no colour \"{}\"", name));
    result.append(svgDocument, copiedUntil, start - copiedUntil).append(colour->second);
    copiedUntil = end + 1;
  }
  return result.append(svgDocument, copiedUntil);
}

Svg::Svg(std::string document) : document_(std::move(document)) {}

Size Svg::GetSize(float scale) const {
  return SizeOf(Open(document_), scale);
}

Picture Svg::Paint(float scale) const {
  const Handle handle = Open(document_);
  const Size size = SizeOf(handle, scale);
  const CairoSurface surface = CreateCairoSurface(size);
  const CairoContext context(cairo_create(surface.get()));
  // librsvg fits the drawing into this rectangle, so the scale takes effect through the
  // rectangle's size and the context needs no scaling.
  const RsvgRectangle all{0, 0, static_cast<double>(size.width), static_cast<double>(size.height)};
  GError* error = nullptr;
  if (!rsvg_handle_render_document(handle.get(), context.get(), &all, &error)) Throw(error);
  return ToPicture(surface);
}

}  // namespace ContentBuilder

// Called by LeakSanitizer in builds with sanitizers. The library fontconfig, which finds the fonts for texts
// in drawings, keeps its tables until the program ends. This is not a leak.
extern "C" const char* __lsan_default_suppressions() {
  // LeakSanitizer ignores leaks whose call stack contains a function, source file or module that
  // matches this name.
  return "leak:libfontconfig";
}
