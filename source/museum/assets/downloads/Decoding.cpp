/*
 * Has one DecodeAsset specialisation for each supported type: textures, meshes, sounds and raw
 * bytes. Three of them work from memory alone and ignore the location; sounds also need a file.
 */
#include "museum/assets/downloads/Decoding.h"

#include <fmt/ranges.h>

#include "engine/audio/SoundClip.h"
#include "engine/audio/SoundDecoder.h"
#include "engine/files/Files.h"
#include "engine/render/Texture.h"
#include "museum/assets/Digest.h"
#include "museum/modelling/model/VantorelModelFile.h"

namespace Vantorel::Museum {

using namespace Engine;

template <>
std::shared_ptr<Texture> DecodeAsset(const std::string& bytes, const std::string&) {
  return std::make_shared<Texture>(DecodePicture(AsBytes(bytes)));
}

template <>
MeshRef DecodeAsset(const std::string& bytes, const std::string&) {
  Modelling::VantorelModelFile model;
  model.LoadFileData(bytes);
  return model.BuildMesh(0);
}

// Saves the downloaded bytes first, because sounds are played from files.
template <>
std::shared_ptr<const SoundClip> DecodeAsset(const std::string& bytes, const std::string& location) {
  // The MD5 of the location gives a name of 32 hex digits, so characters of a URL that are not
  // allowed in file names do no harm, and a repeated download goes to the same file.
  const auto file = DataFolder() / "DownloadedSounds" / fmt::format("{:02x}", fmt::join(Md5Of(location), ""));
  if (!WriteFile(file, bytes)) throw std::runtime_error("the sound could not be saved");
  const double length = SoundDecoder(file).Length();
  if (length > 0) return std::make_shared<SoundClip>(SoundClip{location, file, length});
  // Without this, the unplayable file would stay in the data folder.
  Delete(file);
  throw std::runtime_error("the file is not a valid sound");
}

template <>
std::shared_ptr<const std::vector<uint8_t>> DecodeAsset(const std::string& bytes, const std::string&) {
  return std::make_shared<std::vector<uint8_t>>(bytes.begin(), bytes.end());
}

}  // namespace Vantorel::Museum
