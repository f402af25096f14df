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

// How much wider strokes get if the font weight grows by 10, as a fraction of the font size.
constexpr float kStrokeWidthPerBoldness = 0.0014f;
constexpr float kSlant = 0.2f;
// A quarter of a pixel in the units of FreeType, which are 1/64 of a pixel.
constexpr FT_Pos kQuarterPixel = 16;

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

std::unique_ptr<CreatedOutline> WidenOutline(FT_Outline& outline, FT_Fixed radius) {
  FT_Stroker stroker = nullptr;
  FT_Stroker_New(FreeTypeLibrary(), &stroker);
  FT_Stroker_Set(stroker, radius, FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  const FT_StrokerBorder border = FT_Outline_GetOutsideBorder(&outline);
  FT_Stroker_ParseOutline(stroker, &outline, false);
  FT_UInt points = 0, contours = 0;
  FT_Stroker_GetBorderCounts(stroker, border, &points, &contours);
  auto widened = std::make_unique<CreatedOutline>(points, contours);
  FT_Stroker_ExportBorder(stroker, border, &widened->Get());
  FT_Stroker_Done(stroker);
  return widened;
}

// Renders an outline. `margin` is the number of transparent pixels on each side, which are needed for
// blurring and for smooth movement.
GlyphPicture RenderOutline(FT_Outline& outline, int margin) {
  FT_BBox box;
  FT_Outline_Get_CBox(&outline, &box);
  const int left = static_cast<int>(box.xMin >> 6) - margin,
            bottom = static_cast<int>(box.yMin >> 6) - margin;
  const int width = static_cast<int>((box.xMax + 63) >> 6) + margin - left;
  const int height = static_cast<int>((box.yMax + 63) >> 6) + margin - bottom;
  GlyphPicture drawn{Picture(width, height, 1), {}};
  drawn.place = {static_cast<float>(left), static_cast<float>(bottom), static_cast<float>(width),
                 static_cast<float>(height)};
  FT_Outline_Translate(&outline, -left * 64, -bottom * 64);
  FT_Bitmap bitmap{};
  bitmap.width = static_cast<unsigned>(width);
  bitmap.rows = static_cast<unsigned>(height);
  bitmap.pitch = width;
  bitmap.buffer = drawn.picture.pixels.data();
  bitmap.num_grays = 256;
  bitmap.pixel_mode = FT_PIXEL_MODE_GRAY;
  FT_Outline_Get_Bitmap(FreeTypeLibrary(), &outline, &bitmap);
  return drawn;
}

// Blurs a picture horizontally, and swaps its rows and columns. A second call then blurs the other direction
// and swaps them back.
Picture BlurAndTranspose(const Picture& from, const std::vector<float>& weights) {
  const int reach = static_cast<int>(weights.size()) - 1;
  Picture to(from.height, from.width, 1);
  for (int y = 0; y < from.height; ++y) {
    const uint8_t* row = from.pixels.data() + static_cast<size_t>(y) * from.width;
    for (int x = 0; x < from.width; ++x) {
      float sum = 0;
      const int first = std::max(-reach, -x), last = std::min(reach, from.width - 1 - x);
      for (int step = first; step <= last; ++step) sum += weights[std::abs(step)] * row[x + step];
      to.pixels[static_cast<size_t>(x) * to.width + y] = static_cast<uint8_t>(sum + 0.5f);
    }
  }
  return to;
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

// Returns the average colour of a part of a picture. The edges of this part can be between whole pixels.
Vec4 AverageColor(const FT_Bitmap& picture, const Rect& area) {
  const auto coveredLength = [](int pixel, float begin, float end) {
    return std::min(end, static_cast<float>(pixel + 1)) - std::max(begin, static_cast<float>(pixel));
  };
  const int right = std::min(static_cast<int>(std::ceil(area.Right())), static_cast<int>(picture.width));
  const int bottom = std::min(static_cast<int>(std::ceil(area.Top())), static_cast<int>(picture.rows));
  Vec4 sum(0);
  for (int y = static_cast<int>(area.y); y < bottom; ++y) {
    for (int x = static_cast<int>(area.x); x < right; ++x) {
      const uint8_t* pixel = picture.buffer + y * picture.pitch + x * 4;
      const float weight = coveredLength(x, area.x, area.Right()) * coveredLength(y, area.y, area.Top());
      sum += Vec4(pixel[2], pixel[1], pixel[0], pixel[3]) * weight;
    }
  }
  return sum / (area.width * area.height);
}

// Returns a smaller copy of a picture. The colours of `from` are premultiplied with their opacity, those of
// the copy aren't.
Picture Shrink(const FT_Bitmap& from, int width, int height) {
  Picture to(width, height);
  const Vec2 largest(from.width, from.rows), step = largest / Vec2(width, height);
  uint8_t* pixel = to.pixels.data();
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x, pixel += 4) {
      const Vec2 corner = Vec2(x, y) * step, extent = glm::min(corner + step, largest) - corner;
      const Vec4 mean = AverageColor(from, {corner.x, corner.y, extent.x, extent.y});
      const Vec4 plain = mean.w > 0 ? Vec4(Vec3(mean) / mean.w * 255.f, mean.w) : Vec4(0);
      for (int channel = 0; channel < 4; ++channel) {
        pixel[channel] = static_cast<uint8_t>(std::min(plain[channel], 255.f) + 0.5f);
      }
    }
  }
  return to;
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
  if (data &&
      !FT_New_Memory_Face(FreeTypeLibrary(), reinterpret_cast<const FT_Byte*>(data), length, 0, &face)) {
    hb_face_t* shapes = hb_face_create(blob, 0);  // also keeps the data that `face` uses in memory
    opened.reset(new FontFace(face, hb_font_create(shapes)));
    hb_face_destroy(shapes);
  } else {
    ReportError("The font {} can't be read", file);
  }
  hb_blob_destroy(blob);
  return opened;
}

FontFace::FontFace(FT_Face face, hb_font_t* shaper)
    : face_(face), shaper_(shaper), hasColors_(FT_HAS_COLOR(face)) {
  const auto units = static_cast<float>(hb_face_get_upem(hb_font_get_face(shaper)));
  unitsPerSize_ = units;
  ascent_ = static_cast<float>(face->ascender) / units;
  descent_ = -static_cast<float>(face->descender) / units;
  lineHeight_ = std::max(static_cast<float>(face->height) / units, ascent_ + descent_);
  const auto* measures = static_cast<const TT_OS2*>(FT_Get_Sfnt_Table(face, FT_SFNT_OS2));
  if (measures) weight_ = std::clamp<int>(measures->usWeightClass, 100, 900);
  if (measures && measures->version >= 2 && measures->sCapHeight > 0 && measures->sxHeight > 0) {
    capitalHeight_ = static_cast<float>(measures->sCapHeight) / units;
    smallHeight_ = static_cast<float>(measures->sxHeight) / units;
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
  return glyph ? static_cast<float>(hb_font_get_glyph_h_advance(shaper_, glyph)) / unitsPerSize_ : boxAdvance;
}

float FontFace::AddedWidth(uint8_t boldness) {
  return kStrokeWidthPerBoldness * boldness;
}

GlyphPicture FontFace::Draw(uint32_t glyph, const GlyphLook& look) const {
  return hasColors_ && glyph ? DrawColors(glyph, look) : DrawCoverage(glyph, look);
}

GlyphPicture FontFace::DrawCoverage(uint32_t glyph, const GlyphLook& look) const {
  const FT_Pos size = look.size * kQuarterPixel;
  std::unique_ptr<CreatedOutline> createdOutline;
  if (glyph == 0) {
    createdOutline = MakeMissingGlyphBox(size);
  } else {
    FT_Set_Char_Size(face_, 0, size, 0, 0);
    if (FT_Load_Glyph(face_, glyph, FT_LOAD_NO_BITMAP | FT_LOAD_TARGET_LIGHT)) return {};
    if (face_->glyph->format != FT_GLYPH_FORMAT_OUTLINE) return {};
  }
  FT_Outline& outline = createdOutline ? createdOutline->Get() : face_->glyph->outline;
  if (outline.n_points == 0) return {};

  if (look.boldness) {
    const auto strength = static_cast<FT_Pos>(static_cast<float>(size) * AddedWidth(look.boldness));
    FT_Outline_Embolden(&outline, strength);
    FT_Outline_Translate(&outline, -strength / 2, -strength / 2);
  }
  if (look.slanted) {
    const FT_Matrix slant{0x10000, static_cast<FT_Fixed>(kSlant * 0x10000), 0, 0x10000};
    FT_Outline_Transform(&outline, &slant);
  }
  FT_Outline_Translate(&outline, look.shift * kQuarterPixel, 0);
  std::unique_ptr<CreatedOutline> widened;
  if (look.outline) widened = WidenOutline(outline, look.outline * kQuarterPixel);

  const float blur = static_cast<float>(look.blur) / 4;
  GlyphPicture drawn =
      RenderOutline(widened ? widened->Get() : outline, 1 + static_cast<int>(std::ceil(blur)));
  if (look.blur) Blur(drawn.picture, blur);
  return drawn;
}

// Glyphs with their own colours, such as emojis, are stored as pictures of one size. They are only reduced
// here, because the graphics card can enlarge them.
GlyphPicture FontFace::DrawColors(uint32_t glyph, const GlyphLook& look) const {
  if (face_->num_fixed_sizes == 0 || FT_Select_Size(face_, 0)) return {};
  if (FT_Load_Glyph(face_, glyph, FT_LOAD_COLOR | FT_LOAD_RENDER)) return {};
  const FT_Bitmap& bitmap = face_->glyph->bitmap;
  if (bitmap.pixel_mode != FT_PIXEL_MODE_BGRA || bitmap.width == 0 || bitmap.rows == 0) return {};

  const float wantedSize = static_cast<float>(look.size) / 4;
  const float storedSize = static_cast<float>(face_->available_sizes[0].y_ppem) / 64;
  const float scale = wantedSize / storedSize;
  const Vec2 scaled = Vec2(bitmap.width, bitmap.rows) * scale;
  const Vec2 pixels = glm::clamp(glm::round(scaled), Vec2(1), Vec2(bitmap.width, bitmap.rows));
  GlyphPicture drawn;
  drawn.picture = Shrink(bitmap, static_cast<int>(pixels.x), static_cast<int>(pixels.y));
  const Vec2 drawnSize = scale < 1 ? pixels : scaled;
  const float left = static_cast<float>(face_->glyph->bitmap_left) * scale;
  const float top = static_cast<float>(face_->glyph->bitmap_top) * scale;
  drawn.place = {std::round(left), std::round(top - drawnSize.y), drawnSize.x, drawnSize.y};
  return drawn;
}

}  // namespace Engine
