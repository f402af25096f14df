#include "museum/interface/hub/ScenePreview.h"

#include "engine/canvas/KeepAspect.h"
#include "engine/files/Http.h"
#include "engine/routines/Background.h"
#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
namespace fs = std::filesystem;

namespace {

// Returns an empty picture if the file can't be read. A file without a valid picture is deleted, so that it
// is downloaded again next time. For example, it may contain the login page of a hotel's network.
Picture ReadPicture(const fs::path& file) {
  const auto bytes = ReadBytes(file);
  if (!bytes) return {};
  try {
    return DecodePicture(*bytes);
  } catch (const std::runtime_error& problem) {
    ReportError("{} : loading preview image", problem.what());
    Delete(file);
    return {};
  }
}

void DeleteSuperseded(const fs::path& file) {
  if (file.empty()) return;
  ReportInformation("Deleting: {}", file.string());
  if (!Delete(file))
    ReportWarning("Could not delete the file: {} in {}", file.filename().string(),
                  file.parent_path().string());
}

}  // namespace

void ScenePreview::Show(const UI_LevelConfigVO& scene, fs::path file, fs::path superseded) {
  ++request_;
  img->SetEnabled(false);
  blank->SetActive(true);
  if (Exists(file)) return Decode(file);
  ReportInformation("File {} doesn't exist! | Downloading from CDN", file.string());
  Http::Download(RenovationGameApi::Services().CDN_LEVELS_URL + EncodePath(scene.PreviewPath()), file)
      ->Then(*this, [this, file, superseded, request = request_](const HttpResponse& answer) {
        if (!answer.Succeeded()) return ReportError("{} : loading preview image", answer.error);
        if (superseded != file) DeleteSuperseded(superseded);
        if (request == request_) Decode(file);
      });
}

void ScenePreview::Decode(fs::path file) {
  Background::Run([file] {
    return ReadPicture(file);
  })->Then(*this, [this, request = request_](const Picture& picture) {
    if (request != request_ || picture.IsEmpty()) return;
    img->SetSprite(SpriteFromTexture(std::make_shared<Texture>(picture)));
    img->SetEnabled(true);
    blank->SetActive(false);
    img->Self().Get<KeepAspect>()->SetAspect(img->sprite->Size().x / img->sprite->Size().y);
  });
}

}  // namespace Vantorel::Museum
