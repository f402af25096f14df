/*
 * Paints drawings onto sprite sheets, zips the sheets of a pack, and queues the archive together
 * with a JSON description of it. The drawings that packs.json lists are read at once as
 * self-contained SVG text, which also gives the pack's fingerprint. Painting and zipping wait in a
 * deferred future that the archive and its description share, so this work is done at most once
 * per pack, and not at all if nobody asks for the bytes.
 */
#include "packs/Packs.h"

#include <fmt/format.h>
#include <nettle/base64.h>
#include <nettle/md5.h>

#include "Json.h"
#include "Zip.h"
#include "pictures/Svg.h"

namespace ContentBuilder {

namespace {

// File names or SVG documents of the drawings on several sprite sheets. The key of the outer map is the name
// of a sheet. The key of the inner map is the asset id of a drawing, in hexadecimal.
using SheetDrawings = std::map<std::string, std::map<std::string, std::string>>;

// The 16 bytes of the digest become 24 characters, including the "=" padding. The string gets its
// full length beforehand, because base64_encode_raw writes into it and adds no terminating null.
std::string Md5InBase64(const std::string& bytes) {
  md5_ctx state;
  uint8_t digest[MD5_DIGEST_SIZE];
  md5_init(&state);
  md5_update(&state, bytes.size(), reinterpret_cast<const uint8_t*>(bytes.data()));
  md5_digest(&state, sizeof digest, digest);
  std::string text(BASE64_ENCODE_RAW_LENGTH(sizeof digest), ' ');
  base64_encode_raw(text.data(), sizeof digest, digest);
  return text;
}

std::string DescribeArchive(const std::string& archive) {
  return Json{{"size", std::to_string(archive.size())}, {"md5Hash", Md5InBase64(archive)}}.dump();
}

Files PaintSheets(const SheetDrawings& sheets) {
  constexpr float originalScale = 1;
  Files files;
  for (const auto& [sheetName, drawings] : sheets) {
    std::map<int, Picture> picturesByAssetId;
    for (const auto& [hexadecimalAssetId, svgDocument] : drawings) {
      // For example, "1F" becomes 31. An id from 80000000 upwards becomes a negative int, which
      // DescribeFrame casts back to unsigned, so the frame's name keeps the same eight digits.
      const auto assetId = static_cast<int>(std::stoul(hexadecimalAssetId, nullptr, 16));
      picturesByAssetId.emplace(assetId, Svg(svgDocument).Paint(originalScale));
    }
    std::ranges::move(MakeSpriteSheet(sheetName, picturesByAssetId), std::back_inserter(files));
  }
  return files;
}

SheetDrawings ReadDrawings(const SheetDrawings& fileNames, const std::filesystem::path& content,
                           const DrawingLibrary& library) {
  SheetDrawings svgDocuments;
  for (const auto& [sheet, sheetFileNames] : fileNames) {
    auto& sheetDocuments = svgDocuments[sheet];
    for (const auto& [assetId, fileName] : sheetFileNames)
      sheetDocuments[assetId] = library.MakeSelfContainedSvg(ReadFile(content / (fileName + ".svg")));
  }
  return svgDocuments;
}

}  // namespace

std::shared_future<std::string> AddFilesOfPack(const AssetPack& pack, BuildQueue& filesToBuild,
                                               const std::string& root) {
  // Both queued files copy this future. The first get() zips the pack on its own thread, and later
  // calls receive the same string.
  const std::shared_future<std::string> archive =  // deferred: created once, when it is first needed
      std::async(std::launch::deferred, [make = pack.makeFiles] { return ToZip(make()); });
  const std::string objectPath =
      fmt::format("quorvane-assetpacks/AssetBundles/v{}/{}", pack.version, pack.name);
  const std::string pathForAppStore = root + fmt::format("store/{0}/{0}", pack.name);
  const std::string pathOfDescription = root + "cdn/storage/v1/b/quorvane/o/" + objectPath;
  filesToBuild.Add({.file = root + "cdn/" + objectPath,
                    .sourcesFingerprint = pack.sourcesFingerprint,
                    .make = [archive] { return archive.get(); },
                    .hardLinkPaths = {pathForAppStore}});
  filesToBuild.Add({.file = pathOfDescription,
                    .sourcesFingerprint = pack.sourcesFingerprint,
                    .make = [archive] { return DescribeArchive(archive.get()); }});
  return archive;
}

void AddFilesOfAllPacks(const std::filesystem::path& content, BuildQueue& filesToBuild) {
  const DrawingLibrary library(content / "pictures");
  const Json packs = ReadJson(content / "packs.json");
  for (const auto& [name, pack] : packs.items()) {
    const SheetDrawings drawings = ReadDrawings(pack.at("sheets").get<SheetDrawings>(), content, library);
    // The fingerprint covers the text of the drawings rather than their file names, so an edited
    // drawing changes it although packs.json stays the same.
    AddFilesOfPack({name, pack.at("version"), Fingerprint().Add(Json(drawings).dump()),
                    [drawings] { return PaintSheets(drawings); }},
                   filesToBuild);
  }
}

}  // namespace ContentBuilder
