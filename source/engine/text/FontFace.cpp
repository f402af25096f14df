#include "engine/text/FontFace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include FT_TRUETYPE_TABLES_H
#include <hb-ot.h>

#include "engine/base/Assets.h"
#include "engine/base/Report.h"

namespace Engine {
namespace {

// The added width of a stroke for each unit of GlyphRenderOptions::boldness, as a fraction of the font size.
constexpr float kStrokeWidthPerBoldness = 0.0014f;
constexpr float kSlant = 0.2f;
// FreeType measures lengths in units of 1/64 of a pixel.
constexpr FT_Pos kUnitsPerQuarterPixel = 16, kUnitsPerPixel = 64;
constexpr float kQuartersPerPixel = 4;

FT_Library FreeTypeLibrary() {
  static const FT_Library library = [] {
    FT_Library made = nullptr;
    FT_Init_FreeType(&made);
    return made;
  }();
  return library;
}

// An outline that is created here instead of loaded from a font.
class CreatedOutline {
 public:
  CreatedOutline(size_t points, size_t contours) {
    FT_Outline_New(FreeTypeLibrary(), static_cast<FT_UInt>(points), static_cast<FT_Int>(contours), &outline_);
    outline_.n_points = outline_.n_contours = 0;
  }
  ~CreatedOutline() { FT_Outline_Done(FreeTypeLibrary(), &outline_); }
  CreatedOutline(const CreatedOutline&) = delete;
  CreatedOutline& operator=(const CreatedOutline&) = delete;

  FT_Outline& Get() { return outline_; }

  void AddRectangle(FT_Pos left, FT_Pos bottom, FT_Pos right, FT_Pos top) {
    for (const FT_Vector corner : {FT_Vector{left, bottom}, {left, top}, {right, top}, {right, bottom}}) {
      outline_.tags[outline_.n_points] = FT_CURVE_TAG_ON;
      outline_.points[outline_.n_points++] = corner;
    }
    outline_.contours[outline_.n_contours++] = static_cast<short>(outline_.n_points - 1);
  }

 private:
  FT_Outline outline_;
};

// Returns the outline of a box, which is drawn for characters that no font has.
std::unique_ptr<CreatedOutline> MakeMissingGlyphBox(FT_Pos size) {
  auto box = std::make_unique<CreatedOutline>(8, 2);
  const FT_Pos side = size / 12, width = size / 2, height = size * 7 / 10,
               line = std::max<FT_Pos>(size / 16, 64);
  box->AddRectangle(side, 0, side + width, height);
  // A hole, because its corners run in the other direction.
  box->AddRectangle(side + width - line, line, side + line, height - line);
  return box;
}

// Returns an outline that is larger by `borderWidth` on all sides.
std::unique_ptr<CreatedOutline> AddBorder(FT_Outline& outline, FT_Fixed borderWidth) {
  FT_Stroker stroker = nullptr;
  FT_Stroker_New(FreeTypeLibrary(), &stroker);
  FT_Stroker_Set(stroker, borderWidth, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  const FT_StrokerBorder border = FT_Outline_GetOutsideBorder(&outline);
  FT_Stroker_ParseOutline(stroker, &outline, false);
  FT_UInt points = 0, contours = 0;
  FT_Stroker_GetBorderCounts(stroker, border, &points, &contours);
  auto withBorder = std::make_unique<CreatedOutline>(points, contours);
  FT_Stroker_ExportBorder(stroker, border, &withBorder->Get());
  FT_Stroker_Done(stroker);
  return withBorder;
}

void Embolden(FT_Outline& outline, float addedWidth) {
  const auto strength = static_cast<FT_Pos>(addedWidth);
  FT_Outline_Embolden(&outline, strength);
  FT_Outline_Translate(&outline, -strength / 2, -strength / 2);
}

void Slant(FT_Outline& outline) {
  constexpr FT_Fixed kOne = 0x10000;
  const FT_Matrix slant{kOne, static_cast<FT_Fixed>(kSlant * kOne), 0, kOne};
  FT_Outline_Transform(&outline, &slant);
}

void RasterizeOutline(FT_Outline& outline, Picture& picture) {
  FT_Bitmap bitmap{};
  bitmap.width = static_cast<unsigned>(picture.width);
  bitmap.rows = static_cast<unsigned>(picture.height);
  bitmap.pitch = picture.width;
  bitmap.buffer = picture.pixels.data();
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(FreeTypeLibrary(), &outline, &bitmap);
}

// Renders an outline. `margin` is the number of transparent pixels on each side, which are needed for
// blurring and for smooth movement.
GlyphPicture RenderOutline(FT_Outline& outline, int margin) {
  const auto roundDownToPixels = [](FT_Pos length) { return static_cast<int>(length >> 6); };
  const auto roundUpToPixels = [](FT_Pos length) { return static_cast<int>((length + 63) >> 6); };
  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  const int left = roundDownToPixels(box.xMin) - margin, bottom = roundDownToPixels(box.yMin) - margin;
  const int width = roundUpToPixels(box.xMax) + margin - left;
  const int height = roundUpToPixels(box.yMax) + margin - bottom;
  GlyphPicture drawn{Picture(width, height, 1), {}};
  drawn.bounds = {static_cast<float>(left), static_cast<float>(bottom), static_cast<float>(width),
                  static_cast<float>(height)};
  FT_Outline_Translate(&outline, -left * kUnitsPerPixel, -bottom * kUnitsPerPixel);
  RasterizeOutline(outline, drawn.picture);
  return drawn;
}

// Loads the outline of a glyph into `face->glyph`. Returns false if the font has none for it.
bool LoadOutline(FT_Face face, uint32_t glyph, FT_Pos fontSize) {
  FT_Set_Char_Size(face, 0, fontSize, 0, 0);
  if (FT_Load_Glyph(face, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return false;
  return face->glyph->format == FT_GLYPH_FORMAT_OUTLINE;
}

// Blurs a picture horizontally, and swaps its rows and columns. A second call then blurs the other direction
// and swaps them back.
Picture BlurAndTranspose(const Picture& source, const std::vector<float>& weightsByDistance) {
  const int radius = static_cast<int>(weightsByDistance.size()) - 1;
  Picture result(source.height, source.width, 1);
  for (int y = 0; y < source.height; ++y) {
    const uint8_t* row = source.pixels.data() + static_cast<size_t>(y) * source.width;
    for (int x = 0; x < source.width; ++x) {
      float sum = 0;
      const int first = std::max(-radius, -x), last = std::min(radius, source.width - 1 - x);
      for (int offset = first; offset <= last; ++offset)
        sum += weightsByDistance[std::abs(offset)] * row[x + offset];
      result.pixels[static_cast<size_t>(x) * result.width + y] = static_cast<uint8_t>(sum + 0.5f);
    }
  }
  return result;
}

void Blur(Picture& picture, float radius) {
  std::vector<float> weights(static_cast<size_t>(std::ceil(radius)) + 1);
  float total = 0;
  for (size_t i = 0; i < weights.size(); ++i) {
    const float distance = 2 * static_cast<float>(i) / radius;
    weights[i] = std::exp(-distance * distance / 2);
    total += weights[i] * (i == 0 ? 1 : 2);
  }
  for (float& weight : weights) weight /= total;
  picture = BlurAndTranspose(BlurAndTranspose(picture, weights), weights);
}

GlyphPicture RenderBlurred(FT_Outline& outline, uint8_t blurInQuarterPixels) {
  const float blurRadius = static_cast<float>(blurInQuarterPixels) / kQuartersPerPixel;
  const int margin = 1 + static_cast<int>(std::ceil(blurRadius));
  GlyphPicture drawn = RenderOutline(outline, margin);
  if (blurRadius > 0) Blur(drawn.picture, blurRadius);
  return drawn;
}

// Returns the average colour of a part of a picture. The edges of this part can be between whole pixels.
Vec4 AverageColor(const FT_Bitmap& picture, const Rect& area) {
  const auto coveredLength = [](int pixel, float begin, float end) {
    return std::min(end, static_cast<float>(pixel + 1)) - std::max(begin, static_cast<float>(pixel));
  };
  const float areaEndX = area.x + area.width, areaEndY = area.y + area.height;
  const int endColumn = std::min(static_cast<int>(std::ceil(areaEndX)), static_cast<int>(picture.width));
  const int endRow = std::min(static_cast<int>(std::ceil(areaEndY)), static_cast<int>(picture.rows));
  Vec4 sum(0);
  for (int y = static_cast<int>(area.y); y < endRow; ++y) {
    for (int x = static_cast<int>(area.x); x < endColumn; ++x) {
      const uint8_t* pixel = picture.buffer + y * picture.pitch + x * 4;
      const float weight = coveredLength(x, area.x, areaEndX) * coveredLength(y, area.y, areaEndY);
      sum += Vec4(pixel[2], pixel[1], pixel[0], pixel[3]) * weight;
    }
  }
  return sum / (area.width * area.height);
}

// Returns a copy of a picture in the same size or smaller. The colours of `source` are premultiplied with
// their opacity, those of the copy aren't.
Picture CopyInSize(const FT_Bitmap& source, int width, int height) {
  Picture result(width, height);
  const Vec2 sourceSize(source.width, source.rows), sourcePixelsPerPixel = sourceSize / Vec2(width, height);
  uint8_t* pixel = result.pixels.data();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x, pixel += 4) {
      const Vec2 corner = Vec2(x, y) * sourcePixelsPerPixel;
      const Vec2 extent = glm::min(corner + sourcePixelsPerPixel, sourceSize) - corner;
      const Vec4 premultiplied = AverageColor(source, {corner.x, corner.y, extent.x, extent.y});
      const float alpha = premultiplied.w;
      const Vec4 unmultiplied = alpha > 0 ? Vec4(Vec3(premultiplied) / alpha * 255.f, alpha) : Vec4(0);
      for (int channel = 0; channel < 4; ++channel) {
        pixel[channel] = static_cast<uint8_t>(std::min(unmultiplied[channel], 255.f) + 0.5f);
      }
    }
  }
  return result;
}

// Loads the stored picture of a glyph that has its own colours. Returns null if there is none.
const FT_Bitmap* LoadColorPicture(FT_Face face, uint32_t glyph) {
  const bool hasStoredPictures = face->num_fixed_sizes > 0;
  if (!hasStoredPictures || FT_Select_Size(face, 0)) return nullptr;
  if (FT_Load_Glyph(face, glyph, FT_LOAD_COLOR | FT_LOAD_RENDER)) return nullptr;
  const FT_Bitmap& picture = face->glyph->bitmap;
  const bool isEmpty = picture.width == 0 || picture.rows == 0;
  return picture.pixel_mode == FT_PIXEL_MODE_BGRA && !isEmpty ? &picture : nullptr;
}

// Returns the font size in pixels for which the pictures of coloured glyphs are stored.
float FontSizeOfStoredPictures(FT_Face face) {
  return static_cast<float>(face->available_sizes[0].y_ppem) / kUnitsPerPixel;
}

}  // namespace

FontFace* FontFace::Load(const std::string& file) {
  return Assets::Load<FontFace>(file, Assets::Keep::Forever, [&] { return Open(file); }).get();
}

std::unique_ptr<FontFace> FontFace::Open(const std::string& file) {
  std::unique_ptr<FontFace> opened;
  hb_blob_t* blob = hb_blob_create_from_file_or_fail(file.c_str());
  unsigned length = 0;
  const char* data = blob ? hb_blob_get_data(blob, &length) : nullptr;
  FT_Face face = nullptr;
  const auto* bytes = reinterpret_cast<const FT_Byte*>(data);
  const bool isReadable = data && FT_New_Memory_Face(FreeTypeLibrary(), bytes, length, 0, &face) == FT_Err_Ok;
  if (isReadable) {
    // FreeType's `face` continues to read the data of the blob. HarfBuzz's face keeps the blob in memory.
    hb_face_t* faceForShaping = hb_face_create(blob, 0);
    opened.reset(new FontFace(face, hb_font_create(faceForShaping)));
    hb_face_destroy(faceForShaping);
  } else {
    ReportError("The font {} can't be read", file);
  }
  hb_blob_destroy(blob);
  return opened;
}

FontFace::FontFace(FT_Face face, hb_font_t* shaper)
    : face_(face), shaper_(shaper), hasColors_(FT_HAS_COLOR(face)) {
  fontUnitsPerEm_ = static_cast<float>(hb_face_get_upem(hb_font_get_face(shaper)));
  const auto toFractionOfSize = [this](int units) { return static_cast<float>(units) / fontUnitsPerEm_; };
  ascent_ = toFractionOfSize(face->ascender);
  descent_ = -toFractionOfSize(face->descender);
  lineHeight_ = std::max(toFractionOfSize(face->height), ascent_ + descent_);
  const auto* metrics = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
  if (!metrics) return;
  weight_ = std::clamp<int>(metrics->usWeightClass, 100, 900);
  const bool hasLetterHeights = metrics->version >= 2 && metrics->sCapHeight > 0 && metrics->sxHeight > 0;
  if (hasLetterHeights) {
    capitalHeight_ = toFractionOfSize(metrics->sCapHeight);
    smallHeight_ = toFractionOfSize(metrics->sxHeight);
  }
}

FontFace::~FontFace() {
  FT_Done_Face(face_);
  hb_font_destroy(shaper_);
}

uint32_t FontFace::GlyphOf(char32_t codePoint) const {
  hb_codepoint_t glyph = 0;
  return hb_font_get_nominal_glyph(shaper_, codePoint, &glyph) ? glyph : 0;
}

float FontFace::AdvanceOf(uint32_t glyph) const {
  constexpr float boxAdvance = 2.f / 3;
  return glyph ? static_cast<float>(hb_font_get_glyph_h_advance(shaper_, glyph)) / fontUnitsPerEm_
               : boxAdvance;
}

float FontFace::AddedWidth(uint8_t boldness) {
  return kStrokeWidthPerBoldness * boldness;
}

GlyphPicture FontFace::Draw(uint32_t glyph, const GlyphRenderOptions& options) const {
  return hasColors_ && glyph ? DrawColorGlyph(glyph, options) : DrawCoverage(glyph, options);
}

static GlyphPicture DrawOutline(FT_Outline& outline, const GlyphRenderOptions& options) {
  const bool isBlank = outline.n_points == 0;
  if (isBlank) return {};
  const auto fontSize = static_cast<float>(options.size * kUnitsPerQuarterPixel);
  if (options.boldness) Embolden(outline, fontSize * FontFace::AddedWidth(options.boldness));
  if (options.slanted) Slant(outline);
  FT_Outline_Translate(&outline, options.shift * kUnitsPerQuarterPixel, 0);
  if (!options.borderWidth) return RenderBlurred(outline, options.blur);
  const auto withBorder = AddBorder(outline, options.borderWidth * kUnitsPerQuarterPixel);
  return RenderBlurred(withBorder->Get(), options.blur);
}

GlyphPicture FontFace::DrawCoverage(uint32_t glyph, const GlyphRenderOptions& options) const {
  const FT_Pos fontSize = options.size * kUnitsPerQuarterPixel;
  const bool isMissingInFont = glyph == 0;
  if (isMissingInFont) return DrawOutline(MakeMissingGlyphBox(fontSize)->Get(), options);
  return LoadOutline(face_, glyph, fontSize) ? DrawOutline(face_->glyph->outline, options) : GlyphPicture();
}

static float FontSizeInPixels(const GlyphRenderOptions& options) {
  return static_cast<float>(options.size) / kQuartersPerPixel;
}

// Glyphs with their own colours, such as emojis, are stored as pictures of one size. If this size is too
// large, the picture is made smaller here. If it is too small, the graphics card enlarges the picture later.
GlyphPicture FontFace::DrawColorGlyph(uint32_t glyph, const GlyphRenderOptions& options) const {
  const FT_Bitmap* stored = LoadColorPicture(face_, glyph);
  if (!stored) return {};
  const float scale = FontSizeInPixels(options) / FontSizeOfStoredPictures(face_);
  const Vec2 storedSize(stored->width, stored->rows);
  Vec2 sizeOnScreen = storedSize * scale, pictureSize = storedSize;
  const bool isStoredPictureTooLarge = scale < 1;
  if (isStoredPictureTooLarge)
    sizeOnScreen = pictureSize = glm::clamp(glm::round(sizeOnScreen), Vec2(1), storedSize);
  GlyphPicture drawn;
  drawn.picture = CopyInSize(*stored, static_cast<int>(pictureSize.x), static_cast<int>(pictureSize.y));
  const float left = static_cast<float>(face_->glyph->bitmap_left) * scale;
  const float top = static_cast<float>(face_->glyph->bitmap_top) * scale;
  drawn.bounds = {std::round(left), std::round(top - sizeOnScreen.y), sizeOnScreen.x, sizeOnScreen.y};
  return drawn;
}

}  // namespace Engine
