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

fs::path FindMoodFolder(const std::string& drawing) {
  std::smatch match;
  if (!std::regex_search(drawing, match, std::regex("<include href=\"([^\"]+)/\\*\"/>")))
    throw std::runtime_error("includes no folder of moods");
  return match.str(1);
}

std::string InsertParts(std::string drawing, const fs::path& folder, const fs::path& mood) {
  const std::regex include("<include href=\"([^\"]+)\"/>");
  std::string finished;
  for (std::smatch match; std::regex_search(drawing, match, include);) {
    const fs::path part = match.str(1).ends_with('*') ? mood : folder / match.str(1);
    finished += match.prefix().str();
    // The inserted file can include others.
    drawing = SplitSvg(ReadFile(part)).second + match.suffix().str();
  }
  return finished + drawing;
}

// Returns how far a point of a portrait moves to the right when the character turns slightly. The middles of
// the head and of the chest move farthest. All lengths are in units of the drawing.
float ShiftWhenTurned(float x, float y) {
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

// Returns a portrait that is turned slightly to the right. The picture `front` shows the character from the
// front, at twice the size of the result.
Picture TurnSlightly(const Picture& front) {
  constexpr float kUnitsAcross = 400;
  const auto [width, height] = front.GetSize();
  const float scale = static_cast<float>(width) / kUnitsAcross;
  Picture turned({width / 2, height / 2});
  for (int y = 0; y < height / 2; ++y) {
    for (int x = 0; x < width / 2; ++x) {
      PixelAverage average;
      for (const auto& [right, down] : {Point{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
        const int column = 2 * x + right, row = 2 * y + down;
        const float shift = scale * ShiftWhenTurned(column / scale, row / scale);
        average.Add(front.At(std::max(0, static_cast<int>(std::lround(column - shift))), row));
      }
      turned.At(x, y) = average.Result();
    }
  }
  return turned;
}

}  // namespace

std::map<std::string, std::string> ReadPortraitDrawings(const fs::path& content) {
  const DrawingLibrary library(content / "pictures");
  const fs::path folder = content / "museum/art/portraits";
  std::map<std::string, std::string> drawings;
  for (const fs::path& file : fs::directory_iterator(folder)) {
    if (file.extension() != ".svg") continue;
    try {
      const std::string drawing = ReadFile(file);
      const auto draw = [&](const fs::path& moods) {
        for (const fs::path& mood : fs::directory_iterator(moods))
          drawings.emplace(file.stem().string() + "-" + mood.stem().string(),
                           library.MakeDocument(InsertParts(drawing, folder, mood)));
      };
      draw(folder / FindMoodFolder(drawing));
      if (const fs::path own = folder / "moods" / file.stem(); fs::exists(own)) draw(own);
    } catch (const std::exception& problem) {
      throw std::runtime_error(fmt::format("{}: {}", file.string(), problem.what()));
    }
  }
  return drawings;
}

Picture PaintPortrait(const std::string& drawing) {
  return TurnSlightly(Svg(drawing).Paint(2));
}

Picture PaintFacePart(const FacePart& part, const std::string& drawing, const Picture& bust) {
  if (drawing.find(fmt::format("class=\"{}\"", part.name)) == std::string::npos) return Picture({1, 1});
  const Picture withPart = PaintPortrait(WithStyle(
      drawing, fmt::format(".{} {{ display: none }} .{} {{ display: inline }}", part.gone, part.name)));
  Picture painted(part.size);
  bool differs = false;
  for (int y = 0; y < part.size.height; ++y) {
    for (int x = 0; x < part.size.width; ++x) {
      const Pixel& pixel = withPart.At(part.at.x + x, part.at.y + y);
      if (pixel == bust.At(part.at.x + x, part.at.y + y)) continue;
      painted.At(x, y) = pixel;
      differs = true;
    }
  }
  return differs ? painted : Picture({1, 1});
}

}  // namespace ContentBuilder
