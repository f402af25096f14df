/*
 * Turns a folder of SVG drawings and a list of emojis into sprites, packs them onto atlas pages
 * and queues these pages and their index. Sizes, settings and fingerprints are found at once,
 * because the layout and the index need them, but pixels are painted only when the queue calls a
 * file's function. Settings decide which atlas a sprite joins. The index is queued last, when all
 * pages have added their sprites to it.
 */
#include "pictures/Atlases.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <memory>
#include <stdexcept>

#include "BuildQueue.h"
#include "Json.h"
#include "pictures/Emoji.h"
#include "pictures/Packing.h"
#include "pictures/Picture.h"
#include "pictures/Svg.h"

namespace ContentBuilder {

namespace fs = std::filesystem;

namespace {

constexpr int largestPageSide = 2048;
// Pixels on each side of a sprite. They count when sprites are packed, but the frames in the index
// leave them out.
constexpr int padding = 2;

struct Sprite {
  std::string name;
  Json settings;
  Size size;
  Fingerprint sourcesFingerprint;
  // Must return a picture of exactly `size`, since the layout is fixed before this is called.
  std::function<Picture()> paint;
};
// A shared pointer keeps the sprite alive, because the atlases are painted after AddAtlases has returned.
using SpritePointer = std::shared_ptr<const Sprite>;

// One atlas file, and the positions of the sprites on it.
struct Page {
  std::string file;
  Size size;
  std::vector<std::pair<SpritePointer, Point>> sprites;
};

// Returns the settings of a picture in pictures.json. Its own settings override those of its folder, which
// override those of the folders above.
Json SettingsFor(const std::string& name, const Json& all) {
  Json settings = all.value("", Json::object());
  // For "emoji/food/cake", this applies the settings of "emoji" and then of "emoji/food". The
  // entry "" came before them, and the full name follows. A name without settings adds an empty
  // object. A later value replaces an earlier one whole, even if both are objects.
  for (size_t slash = name.find('/'); slash != std::string::npos; slash = name.find('/', slash + 1)) {
    settings.update(all.value(name.substr(0, slash), Json::object()));
  }
  settings.update(all.value(name, Json::object()));
  return settings;
}

Sprite MakeDrawingSprite(const std::string& name, const fs::path& file, const Json& settings,
                         const DrawingLibrary& library) {
  try {
    const std::string document = library.MakeSelfContainedSvg(ReadFile(file));
    const Svg svg(document);
    const float scale = settings.value("scale", 1.0f);
    // The document already contains what it takes from the library, so a change to a shared part
    // also changes this fingerprint.
    const Fingerprint sourcesFingerprint = Fingerprint().Add(document).Add(settings.dump());
    return {name, settings, svg.GetSize(scale), sourcesFingerprint,
            [svg, scale] { return svg.Paint(scale); }};
  } catch (const std::exception& problem) {
    throw std::runtime_error(fmt::format("{}: {}", file.string(), problem.what()));
  }
}

std::vector<Sprite> MakeDrawingSprites(const fs::path& pictures, const Json& allSettings) {
  const DrawingLibrary library(pictures);
  // The map sorts the drawings by name. A directory iterator gives them in no specified order,
  // which could otherwise change the layout of the atlases from one build to the next.
  std::map<std::string, fs::path> filesByName;
  for (const auto& entry : fs::recursive_directory_iterator(pictures)) {
    const fs::path path = entry.path().lexically_relative(pictures);
    // Only a "shared" folder directly under `pictures` is left out; one deeper down would be
    // treated like others.
    const bool isInSharedFolder = *path.begin() == "shared";
    if (path.extension() != ".svg" || isInSharedFolder) continue;
    const std::string name = fs::path(path).replace_extension().generic_string();
    filesByName[name] = entry.path();
  }
  std::vector<Sprite> sprites;
  for (const auto& [name, file] : filesByName) {
    sprites.push_back(MakeDrawingSprite(name, file, SettingsFor(name, allSettings), library));
  }
  return sprites;
}

std::vector<Sprite> MakeEmojiSprites(const fs::path& pictures, const Json& allSettings) {
  std::vector<Sprite> sprites;
  const Json emojisByName = ReadJson(pictures / "emoji.json");
  // The font is read once here. Each emoji then extends its own copy of this fingerprint, so a new
  // font repaints them all.
  const Fingerprint fontFingerprint = Fingerprint().AddFile(EmojiFontFile());
  for (const auto& [nameInFolder, emoji] : emojisByName.items()) {
    const std::string name = "emoji/" + nameInFolder;
    const char32_t character = FirstCharacter(emoji);
    sprites.push_back({name, SettingsFor(name, allSettings), emojiSize,
                       Fingerprint(fontFingerprint).Add(emoji.get<std::string>()),
                       [character] { return PaintEmoji(character); }});
  }
  return sprites;
}

// Throws if pictures.json has settings for a picture or a folder that doesn't exist. Its name is probably
// misspelt.
void CheckSettingsAreUsed(const Json& allSettings, const std::vector<Sprite>& sprites) {
  for (const auto& [name, settings] : allSettings.items()) {
    const auto appliesTo = [&name = name](const Sprite& sprite) {
      // With the slash, settings for "emoji" apply to "emoji/cake" but not to a picture called
      // "emojis/cake".
      const bool isForAllPictures = name.empty(), isForFolder = sprite.name.starts_with(name + "/");
      return isForAllPictures || isForFolder || sprite.name == name;
    };
    if (std::ranges::none_of(sprites, appliesTo))
      throw std::runtime_error(fmt::format("pictures.json: there is no picture \"{}\"", name));
  }
}

Size WithPadding(Size size) {
  return {size.width + 2 * padding, size.height + 2 * padding};
}

// Packs the padded sizes, so `placements[i]`, `paddedSizes[i]` and `sprites[i]` all belong to the
// same sprite.
std::vector<Page> ArrangeOnPages(const std::string& atlas, const std::vector<SpritePointer>& sprites) {
  std::vector<Size> paddedSizes;
  for (const SpritePointer& sprite : sprites) paddedSizes.push_back(WithPadding(sprite->size));

  std::vector<Page> pages;
  const std::vector<PositionOnPage> placements = PackTightly(paddedSizes, largestPageSide);
  for (size_t i = 0; i < sprites.size(); ++i) {
    const auto [pageIndex, corner] = placements[i];
    // Adds pages until the index exists, so the order in which placements mention pages doesn't
    // matter. The pages of an atlas "ui" are called "ui-0.png", "ui-1.png" and so on.
    while (static_cast<int>(pages.size()) <= pageIndex) {
      const std::string fileName = fmt::format("{}-{}.png", atlas, pages.size());
      pages.push_back({.file = fileName, .size = {}, .sprites = {}});
    }
    Page& page = pages[pageIndex];
    // A page grows only as far as its outermost sprites, so a page with few sprites stays smaller
    // than the limit.
    page.size.width = std::max(page.size.width, corner.x + paddedSizes[i].width);
    page.size.height = std::max(page.size.height, corner.y + paddedSizes[i].height);
    // The sprite itself starts inside its padding: a corner at (68, 0) puts it at (70, 2).
    page.sprites.emplace_back(sprites[i], Point{corner.x + padding, corner.y + padding});
  }
  return pages;
}

Picture Paint(const Sprite& sprite) {
  Picture picture = sprite.paint();
  // The layout and the index rely on the size that was found earlier. A larger picture would run
  // into its neighbours.
  if (picture.GetSize() != sprite.size) throw std::runtime_error(sprite.name + " has an unusual size");
  picture.SpreadColoursToTransparentPixels();
  return picture;
}

std::string Paint(const Page& page) {
  Picture atlas(page.size);
  // Sprites are painted and pasted at the same time. This depends on their padded rectangles not
  // overlapping, so that no two tasks write the same pixels.
  RunInParallel(page.sprites.size(), [&](size_t i) {
    const auto& [sprite, at] = page.sprites[i];
    atlas.Paste(Paint(*sprite), at, padding);
  });
  return atlas.ToPng();
}

Json DescribeSprite(const Page& page, const Sprite& sprite, Point at) {
  Json entry{{"atlas", page.file}, {"frame", {at.x, at.y, sprite.size.width, sprite.size.height}}};
  for (const char* setting : {"border", "pivot"}) {
    if (sprite.settings.contains(setting)) entry[setting] = sprite.settings[setting];
  }
  return entry;
}

std::map<std::string, std::vector<SpritePointer>> GroupByAtlas(std::vector<Sprite> sprites) {
  std::map<std::string, std::vector<SpritePointer>> spritesByAtlas;
  for (Sprite& sprite : sprites) {
    // Throws if no level of the settings names an atlas. A picture that is to have its own file
    // needs an explicit empty text.
    const std::string atlas = sprite.settings.at("atlas");
    spritesByAtlas[atlas].push_back(std::make_shared<const Sprite>(std::move(sprite)));
  }
  return spritesByAtlas;
}

void AddPictureWithoutAtlas(const SpritePointer& sprite, BuildQueue& filesToBuild) {
  filesToBuild.Add({"pictures/" + sprite->name + ".png", sprite->sourcesFingerprint,
                    [sprite] { return Paint(*sprite).ToPng(); }});
}

// Adds an atlas file, and describes its sprites in `spriteList`.
void AddPage(const Page& page, Json& spriteList, BuildQueue& filesToBuild) {
  Fingerprint sourcesFingerprint;
  for (const auto& [sprite, position] : page.sprites) {
    const Json description = DescribeSprite(page, *sprite, position);
    spriteList[sprite->name] = description;
    // The description contains the position, so a page is also painted again if a sprite only
    // moves on it.
    sourcesFingerprint.Add(sprite->sourcesFingerprint.Text()).Add(description.dump());
  }
  filesToBuild.Add({"atlases/" + page.file, sourcesFingerprint, [page] { return Paint(page); }});
}

}  // namespace

void AddAtlases(const fs::path& pictures, BuildQueue& filesToBuild) {
  const Json settings = ReadJson(pictures / "pictures.json");
  std::vector<Sprite> sprites = MakeDrawingSprites(pictures, settings);
  std::ranges::move(MakeEmojiSprites(pictures, settings), std::back_inserter(sprites));
  // This has to come before the grouping, which moves the sprites out of the vector.
  CheckSettingsAreUsed(settings, sprites);

  Json index;
  for (const auto& [atlas, atlasSprites] : GroupByAtlas(std::move(sprites))) {
    const bool hasNoAtlas = atlas.empty();
    if (hasNoAtlas) {
      for (const SpritePointer& sprite : atlasSprites) AddPictureWithoutAtlas(sprite, filesToBuild);
    } else {
      for (const Page& page : ArrangeOnPages(atlas, atlasSprites))
        AddPage(page, index["sprites"], filesToBuild);
    }
  }
  const std::string indexText = index.dump(1);
  filesToBuild.Add({"atlases/sprites.json", Fingerprint().Add(indexText), [indexText] { return indexText; }});
}

}  // namespace ContentBuilder
