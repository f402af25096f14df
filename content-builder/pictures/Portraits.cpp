#include "pictures/Portraits.h"

#include <fmt/format.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <regex>
#include <stdexcept>

#include "BuildQueue.h"
#include "pictures/Svg.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

// The SVG document of a character has a placeholder for the face, such as <include href="moods/cat/*"/>.
// Returns the folder in this placeholder. It contains one face for each mood.
fs::path FolderNamedInFacePlaceholder(const std::string& svgWithFacePlaceholder) {
  std::smatch match;
  if (!std::regex_search(svgWithFacePlaceholder, match, std::regex("<include href=\"([^\"]+)/\\*\"/>")))
    throw std::runtime_error("includes no folder of moods");
  return match.str(1);
}

// Replaces each <include> element of an SVG document with the content of the included file, and the
// placeholder for the face with the content of `faceFile`.
std::string InsertFaceAndIncludedFiles(const std::string& svgWithFacePlaceholder, const fs::path& faceFile,
                                       const fs::path& folderOfIncludedFiles) {
  const std::regex include("<include href=\"([^\"]+)\"/>");
  std::string finished, unfinished = svgWithFacePlaceholder;
  for (std::smatch match; std::regex_search(unfinished, match, include);) {
    const std::string includedName = match.str(1);
    const bool isFacePlaceholder = includedName.ends_with('*');
    const fs::path includedFile = isFacePlaceholder ? faceFile : folderOfIncludedFiles / includedName;
    finished += match.prefix().str();
    // The inserted file can include others.
    unfinished = SplitSvgIntoTagAndContent(ReadFile(includedFile)).second + match.suffix().str();
  }
  return finished + unfinished;
}

// Returns how far a point of a portrait moves to the right when the character turns slightly. The middles of
// the head and of the chest move farthest. All lengths are in units of the SVG document.
float ShiftWhenCharacterTurns(float x, float y) {
  const auto bulge = [&](float middle, float width, float height) {
    const float right = (x - 200) / width, down = (y - middle) / height;
    return std::pow(std::max(0.f, 1 - right * right - down * down), 1.4f);
  };
  return 27 * bulge(235, 118, 175) + 26 * bulge(520, 170, 190);
}

// Averages pixels. Transparent pixels don't influence the colour.
class PixelAverage {
 public:
  void Add(const Pixel& pixel) {
    alpha_ += pixel.alpha;
    colour_[0] += pixel.red * pixel.alpha;
    colour_[1] += pixel.green * pixel.alpha;
    colour_[2] += pixel.blue * pixel.alpha;
    ++count_;
  }

  Pixel Result() const {
    if (alpha_ == 0) return {};
    const auto divide = [](float sum, float count) { return static_cast<uint8_t>(std::lround(sum / count)); };
    return {divide(colour_[0], alpha_), divide(colour_[1], alpha_), divide(colour_[2], alpha_),
            divide(alpha_, count_)};
  }

 private:
  std::array<float, 3> colour_{};
  float alpha_ = 0, count_ = 0;
};

// Makes a character who looks straight ahead look slightly to the right, by shifting parts of the picture.
Picture TurnCharacterToTheRight(const Picture& frontView) {
  constexpr float viewBoxWidth = 400;
  const auto [width, height] = frontView.GetSize();
  const float pixelsPerSvgUnit = static_cast<float>(width) / viewBoxWidth;
  Picture turnedPicture({width, height});
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      const float shiftInPixels =
          pixelsPerSvgUnit * ShiftWhenCharacterTurns(x / pixelsPerSvgUnit, y / pixelsPerSvgUnit);
      const int columnInFrontView = std::max(0, static_cast<int>(std::lround(x - shiftInPixels)));
      turnedPicture.At(x, y) = frontView.At(columnInFrontView, y);
    }
  }
  return turnedPicture;
}

Picture ShrinkToHalfSize(const Picture& picture) {
  const auto [width, height] = picture.GetSize();
  Picture smallPicture({width / 2, height / 2});
  for (int y = 0; y < height / 2; ++y) {
    for (int x = 0; x < width / 2; ++x) {
      PixelAverage averageOfFourPixels;
      for (const auto& [right, down] : {Point{0, 0}, {1, 0}, {0, 1}, {1, 1}})
        averageOfFourPixels.Add(picture.At(2 * x + right, 2 * y + down));
      smallPicture.At(x, y) = averageOfFourPixels.Result();
    }
  }
  return smallPicture;
}

}  // namespace

SvgByPortraitName ReadPortraitDrawings(const fs::path& contentFolder) {
  const DrawingLibrary library(contentFolder / "pictures");
  const fs::path portraitFolder = contentFolder / "museum/art/portraits";
  SvgByPortraitName portraits;
  for (const fs::path& characterFile : fs::directory_iterator(portraitFolder)) {
    if (characterFile.extension() != ".svg") continue;
    try {
      const std::string character = characterFile.stem(), svgWithFacePlaceholder = ReadFile(characterFile);
      const auto addPortraitForEachMood = [&](const fs::path& folderOfFaces) {
        for (const fs::path& faceFile : fs::directory_iterator(folderOfFaces)) {
          const std::string mood = faceFile.stem();
          const std::string svgWithFace =
              InsertFaceAndIncludedFiles(svgWithFacePlaceholder, faceFile, portraitFolder);
          portraits.emplace(character + "-" + mood, library.MakeSelfContainedSvg(svgWithFace));
        }
      };
      const fs::path usualFaces = portraitFolder / FolderNamedInFacePlaceholder(svgWithFacePlaceholder);
      addPortraitForEachMood(usualFaces);
      const fs::path additionalFaces = portraitFolder / "moods" / character;
      if (fs::exists(additionalFaces)) addPortraitForEachMood(additionalFaces);
    } catch (const std::exception& problem) {
      throw std::runtime_error(fmt::format("{}: {}", characterFile.string(), problem.what()));
    }
  }
  return portraits;
}

Picture PaintPortrait(const std::string& portraitSvg) {
  constexpr float doubleSize = 2;
  return ShrinkToHalfSize(TurnCharacterToTheRight(Svg(portraitSvg).Paint(doubleSize)));
}

Picture PaintFacePart(const FacePart& part, const std::string& portraitSvg,
                      const Picture& portraitToCompareWith) {
  const Picture nothingToPaint({1, 1});
  const bool hasPart = portraitSvg.find(fmt::format("class=\"{}\"", part.name)) != std::string::npos;
  if (!hasPart) return nothingToPaint;
  const std::string cssThatShowsPart =
      fmt::format(".{} {{ display: none }} .{} {{ display: inline }}", part.replacedClass, part.name);
  const Picture portraitWithPart = PaintPortrait(WithCssRules(portraitSvg, cssThatShowsPart));
  Picture changedPixels(part.size);
  bool hasChanges = false;
  for (int y = 0; y < part.size.height; ++y) {
    for (int x = 0; x < part.size.width; ++x) {
      const Point inPortrait{part.at.x + x, part.at.y + y};
      const Pixel& pixel = portraitWithPart.At(inPortrait.x, inPortrait.y);
      if (pixel == portraitToCompareWith.At(inPortrait.x, inPortrait.y)) continue;
      changedPixels.At(x, y) = pixel;
      hasChanges = true;
    }
  }
  return hasChanges ? changedPixels : nothingToPaint;
}

}  // namespace ContentBuilder
